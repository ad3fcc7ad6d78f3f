using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ECardOperation;

namespace Client.Tests.cards;

public sealed class CardStoreTests : ArmyTest
{
    private const int Oath = 701;

    [Fact]
    public void AMessageReplacesOnlyThePartsThatItCarries()
    {
        Own(General(1, Archer), General(2, Gold));
        var seen = Cards.GetDirtyFlag();

        Receive(ProtocolType.SC_MYCARDS, new SCDataCards { res = [new() { key = Oath, value = 2 }], arrCollectFlag = [0b10] });

        Assert.Equal([1, 2], Cards.GetAllCardGuid());
        Assert.Equal([Oath, Oath], Cards.GetAllResCardGuid());
        Assert.Equal((seen + 2, true, false), (Cards.GetDirtyFlag(), Cards.Collected(Archer), Cards.Collected(Gold)));
    }

    [Fact]
    public void ACountBeyondAllReasonDoesNotFillTheMemory()
    {
        Receive(ProtocolType.SC_MYCARDS, new SCDataCards { res = [new() { key = Oath, value = int.MaxValue }], arrCollectFlag = [0] });

        Assert.Equal((int.MaxValue, 9999), (Cards.GetCardCountByCsvID(Oath, false), Cards.GetAllResCardGuid().Count));
    }

    [Fact]
    public void ANewGeneralComesLastAlsoWhereAnotherHasGone()
    {
        Own(General(1, Archer), General(2, Gold));

        Change(CO_Delete, 1, Archer, 1, 0);
        Change(CO_Add, 3, Gold, 1, 0);

        Assert.Equal([2, 3], Cards.GetAllCardGuid());
    }

    [Fact]
    public void EventsChangeACardAndRaiseTheirCounters()
    {
        var (seen, upgrades) = (Cards.GetDirtyFlag(), PlayerData.Changes(DataTypeIndex.DTI_UpgradeSuccess));

        Change(CO_Add, 7, Gold, 1, 0);
        Change(CO_Upgrade, 7, Gold, 60, 3);
        Change(CO_StoneLevel, 7, Gold, 60, 3, 2, 5);
        Change(CO_StoneStar, 7, Gold, 60, 3, 2, 1);
        Cards.FindOneCard(7)!.SetSkinId(803);
        Change(CO_AdvStar, 7, 601, 60, 0);
        ReceiveEvent(EGameEvent.GE_Card, (int)CO_Collect, 601, 424242);

        var card = Cards.FindOneCard(7)!;
        Assert.Equal((601, 5, 60, 0, 5, 1, 0),
            (card.GetCsvId(), card.Quality(), card.GetLevel(), card.GetAdvancedLevel(),
            card.GetStoneLevel(2), card.GetStoneStar(2), card.GetSkinId()));
        Assert.Equal((seen + 6, upgrades + 1),
            (Cards.GetDirtyFlag(), PlayerData.Changes(DataTypeIndex.DTI_UpgradeSuccess)));
        Assert.Equal($"1/{Cards.GetAllPhotoCSVCardList().Count}", Cards.GetCardCollectCount());
    }

    [Fact]
    public void AnEventThatDoesNotFitTheStoreChangesNothing()
    {
        Own(General(1, Archer));
        var seen = Cards.GetDirtyFlag();

        Change(CO_Add, 1, Gold, 1, 0);
        Change(CO_Upgrade, 2, Gold, 9, 0);
        Change(CO_Delete, 0, Oath, 0, 0, 0, 1);
        ReceiveEvent(EGameEvent.GE_Card, (int)CO_Delete, 1);

        Assert.Equal((seen, Archer), (Cards.GetDirtyFlag(), Cards.FindOneCard(1)!.GetCsvId()));
    }

    [Fact]
    public void CountedCardsComeOneByOneAndGoInNumbers()
    {
        Enumerable.Range(0, 3).ToList().ForEach(_ => Change(CO_Add, 0, Oath, 1, 0));
        Assert.Equal((3, Oath), (Cards.GetCardCountByCsvID(Oath, true), Cards.GetCardByCSVID(Oath)));

        Change(CO_Delete, 0, Oath, 0, 0, 0, 3);
        Assert.Equal((0, 0), (Cards.GetCardCountByCsvID(Oath, true), Cards.GetCardByCSVID(Oath)));
    }

    [Fact]
    public void AGeneralIsWhereThePlanInUseHasHimBeforeAnyOther()
    {
        Own([.. Enumerable.Range(1, 6).Select(static guid => General(guid, Gold))]);
        Field(new SCDataTroops.OneTroop { commandercardguid = 1, shinvcardguid = 2 });
        Field(new SCDataTroops { planindex = 2, troops = [new() { commandercardguid = 2, junshicardguid = 3 }] });
        Field(new SCDataTroops { planindex = 5, troops = [new() { commandercardguid = 3 }] });
        Receive(ProtocolType.SC_SCHOOL_INFO, new SchoolInfo { iLevel = 1, kFields = [new() { iCardId = 4 }] });

        Assert.Equal([1, 5, 23, 8, 31], Enumerable.Range(1, 5).Select(static guid => (int)Cards.CardUsingState(guid, false)));
        Assert.Equal([1, 5, 26, 8, 0],
            Enumerable.Range(1, 5).Select(static guid => (int)Cards.GenerateCardUsingStateCache(false).GetValueOrDefault(guid)));
        Assert.Equal(ECardUsingState.CUS_Free, Cards.CardUsingState(3, true));
        Assert.Equal((6, 2), (Cards.GetCardCountByCsvID(Gold, false), Cards.GetCardCountByCsvID(Gold, true)));
    }

    [Fact]
    public void TheSmritiPreviewsShareOutBothGeneralsAndLeaveThemAlone()
    {
        var (receiver, giver) = (General(1, Gold, 40, 0), General(2, Gold, 10, 2));
        (receiver.arrStoneLevel, giver.arrStoneLevel, giver.arrStoneStar) = ([3, 1, 1, 1], [2, 2, 1, 1], [3, 1, 0, 0]);
        Own(receiver, giver, General(3, Archer));

        Assert.True(SYSCardSystem.GetSmritiCard(1, 2, out var better) & SYSCardSystem.GetAssCard(1, 2, out var lesser));

        Assert.True(
            better.Record is { caredLevel: 40, cardAdvLevel: 2, arrStoneLevel: [3, 2, 1, 1], arrStoneStar: [0, 1, 0, 0] });
        Assert.True(
            lesser.Record is { caredLevel: 10, cardAdvLevel: 0, arrStoneLevel: [2, 1, 1, 1], arrStoneStar: [3, 0, 0, 0] });
        Assert.Equal(2, Cards.FindOneCard(2)!.GetStoneLevel(1));
        Assert.False(SYSCardSystem.GetSmritiCard(1, 3, out _));
    }

    [Theory]
    [InlineData(250, 1f, 1, 1, 150)]
    [InlineData(250, 1f, 5, 3, 0)]
    [InlineData(250, 0.5f, 1, 1, 25)]
    [InlineData(250, 1f, -1, 0, 250)]
    public void ReelsPayBeforeGems(int price, float discount, int held, int reels, int gems) =>
        Assert.Equal((reels, gems), Smriti.Split(price, discount, held));

    [Theory]
    [InlineData(119, 0, 120)]
    [InlineData(120, 1, 300)]
    [InlineData(823, 3, 824)]
    [InlineData(824, 4, 0)]
    public void LightHasFourLevels(int light, int level, int next) =>
        Assert.Equal((level, next), (CardStones.LightLevel(light), CardStones.NextLight(light)));

    [Fact]
    public void TheNewsNamesPlayerAndGeneral()
    {
        Assert.True(SYSCardSystem.CardBroadcastParse(2003, ["Demo"], [Archer], out var news));
        Assert.Equal("Demo raised Tie Hongmei to a Shining Star!", news);
        Assert.True(SYSCardSystem.CardBroadcastParse(2002, ["Demo"], [Gold, 3], out _));
        Assert.False(SYSCardSystem.CardBroadcastParse(2002, ["Demo"], [Gold, 4], out _));

        Errors.Expect("card broadcast param count error");
        Assert.False(SYSCardSystem.CardBroadcastParse(2002, ["Demo"], [Gold], out _));
    }

    private static void Change(ECardOperation operation, int guid, int id, int level, int advance, int index =
        0, int value = 0) =>
            ReceiveEvent(EGameEvent.GE_Card, (int)operation, guid, id, level, advance, index, value);
}
