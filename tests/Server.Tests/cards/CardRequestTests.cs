using System.Text.Json;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ERewardType;
using static Shared.ProtocolType;

namespace Server.Tests.cards;

/// <summary>
/// Everything that can be done with a general:
/// what it costs, what changes, and that a refusal changes nothing.
/// </summary>
public sealed class CardRequestTests() : DemoTest(bots: 0)
{
    private const int Gold = 102;
    private const int GoldsForm = 601;
    private const int Oath = 701;
    private const int Diamond = 101;
    private const int DiamondsForm = 611;
    private const int Rebel = 605;
    private const int DiamondsSkin = 802;
    private const int Stranger = 999_999;

    private static readonly JsonSerializerOptions _withFields = new() { IncludeFields = true };

    [Theory]
    [InlineData(Gold, false)]
    [InlineData(Diamond, true)]
    public void LevelsCostSoulsAndFromDiamondOnBloodToo(int id, bool paysBlood)
    {
        var guid = New(id, card => card.caredLevel = 110);
        var (from, to) = Read(_ => (CSVCardLevel.Instance().GetItem(110)!, CSVCardLevel.Instance().GetItem(115)!));

        var paid = Paid(() => Do(CS_CARD_UPGRADE, new CSCardUpgrade { cardguid = guid, levelnum = 5 }, CS_CARD_UPGRADE),
            RT_CardSoul, RT_Blood);

        Assert.Equal(paysBlood ? [to.nFSTotalCardSoul - from.nFSTotalCardSoul, to.nTotalBloodJade - from.nTotalBloodJade]
            : [to.nTotalCardSoul - from.nTotalCardSoul, 0], paid);
        Assert.Equal(115, Card(guid).caredLevel);
        Refused("Card_Refused_LevelLimit", CS_CARD_UPGRADE, new CSCardUpgrade { cardguid = guid, levelnum = 6 });
        Refused("Card_Refused_LevelLimit", CS_CARD_UPGRADE, new CSCardUpgrade { cardguid = guid, levelnum = int.MaxValue });
        Refused(Refusal.Malformed, CS_CARD_UPGRADE, new CSCardUpgrade { cardguid = guid, levelnum = -1 });
        Refused(Refusal.NotOwned, CS_CARD_UPGRADE, new CSCardUpgrade { cardguid = Stranger, levelnum = 1 });
        _host.As(_demo, turn => Assets.Of(turn.Player).cardsoul = 1);
        Refused("CardSoulNotEnough", CS_CARD_UPGRADE, new CSCardUpgrade { cardguid = guid, levelnum = 1 });
    }

    [Fact]
    public void AnAdvanceTakesItsWeightExactlyAndPaysForMakingUpLesserCards()
    {
        var guid = New(Gold, card => (card.caredLevel, card.cardAdvLevel) = (29, 1));
        List<int> given = [.. Enumerable.Range(0, 4).Select(_ => New(Gold)),
            .. Enumerable.Range(0, 2).Select(_ => New(Gold, card => card.cardAdvLevel = 1))];

        Refused("Card_Refused_TooGreen", CS_CARD_ADVANCED, With(given));
        _host.As(_demo, turn => Cards.Own(turn, guid).caredLevel = 30);
        Refused("OfferingCardIsInSufficient", CS_CARD_ADVANCED, With(given[1..]));
        Refused("Card_Refused_TooMany", CS_CARD_ADVANCED, With([.. given, New(Gold)]));
        Refused("Card_Refused_Twice", CS_CARD_ADVANCED, With([given[1], .. given[1..]]));
        Refused("Card_Refused_Unfit", CS_CARD_ADVANCED, With([New(Diamond), .. given[1..]]));
        Refused("Card_Refused_Unfit", CS_CARD_ADVANCED, With([.. given[..^1], guid]));

        // The second advance of a gold general, and the first once more for the four plain ones.
        Assert.Equal([8000 + 2000], Paid(() => Do(CS_CARD_ADVANCED, With(given), CS_CARD_ADVANCED), RT_CardSoul));
        Assert.Equal(2, Card(guid).cardAdvLevel);
        Assert.All(given, gone => Assert.Null(Read(player => Cards.Find(player, gone))));

        CSCardAdvanced With(List<int> sacrifices) => new() { advcardguid = guid, sacrificeCardList = sacrifices };
    }

    [Fact]
    public void EverybodyHearsOfAGoldGeneralAndOfHisAdvance()
    {
        using var other = GameClient.Enter(_host, "early");
        _host.As(_demo, turn => Cards.Add(turn, Gold));
        Assert.True(other.Wait(EGameEvent.GE_Broadcast) is { intparam: [2001, Gold], strparam: ["Demo"] });

        var request = new CSCardAdvanced { advcardguid = New(Gold), sacrificeCardList = [New(Gold), New(Gold), New(Gold)] };
        Do(CS_CARD_ADVANCED, request, CS_CARD_ADVANCED);
        Assert.True(other.Wait(EGameEvent.GE_Broadcast) is { intparam: [2002, Gold, 1], strparam: ["Demo"] });
    }

    [Fact]
    public void DecomposingPaysThePreviewAndHandsBackSkinStonesAndBooks()
    {
        const int Book = 11;
        var guid = New(Diamond,
            card => (card.caredLevel, card.cardSkinId, card.arrStoneLevel) = (20, DiamondsSkin, [3, 3, 3, 3]));
        _host.As(_demo, turn => (turn.Player.Part<TrainingCardInfo>().kTrainingCardData ??= [])
            .Add(new() { iGUID = guid, iBookID = [Book, 0, 0, 0, 0] }));
        var (card, oath) = (Card(guid), new OneCard { cardID = Oath, caredLevel = 1 });
        var (souls, blood) = Read(_ => (CardPrices.Decompose(card) + (2 * CardPrices.Decompose(oath)),
            CardPrices.DecomposeBlood(card) + (2 * CardPrices.DecomposeBlood(oath))));
        var (skins, books, stones, percent) = (Held(RG_CARD_SKIN, DiamondsSkin), Books(), Read(_ => CardStones.Spent(card, 0)), 0);
        _host.As(_demo,
            turn => percent = CSVGuildTech.Instance().GetItem(Guilds.Of(turn.World, turn.Player)!.level)!.nCardDecPercentCount);
        Refused(Refusal.NotOwned, CS_CARD_DECOMPOSE, With(4));
        Refused(Refusal.Malformed, CS_CARD_DECOMPOSE, With(-1));

        var paid = Paid(() => Do(CS_CARD_DECOMPOSE, With(2), SC_DATA_MYASSETS), RT_CardSoul, RT_Blood, RT_DragonStone);

        Assert.True(percent > 0);
        Assert.Equal([-(souls + (souls * percent / 100)), -blood, -stones], paid);
        Assert.Equal((skins + 1, books + 1), (Held(RG_CARD_SKIN, DiamondsSkin), Books()));

        CSCardDecompose With(int oaths) => new() { cardguid = [guid], rescard = [new() { key = Oath, value = oaths }] };
        int Books() => Read(player => School.Books(player).kTrainingBookInfo!.Find(pile => pile.iBookID == Book)!.iCount);
    }

    [Fact]
    public void AGeneralWhoIsLockedShownOrAtWorkIsNotGivenAway()
    {
        var (shown, commander) = (New(Gold), Read(player => Cards.Commanders(player).First(card => !card.locked).guid));
        Do(CS_PLAYER_SET_SHOW_CARD, Numbers(shown), SC_PLAYER_SET_SHOW_CARD);
        foreach (var (guid, why) in new[]
        {
            (New(Gold, card => card.locked = true), Refusal.Locked), (shown, "Card_Refused_Shown"), (commander, Refusal.AtWork),
        })
        {
            Refused(why, CS_CARD_DECOMPOSE, new CSCardDecompose { cardguid = [New(Gold), guid] });
        }
    }

    [Fact]
    public void StonesRiseToTheFullLightAndComeBackWhole()
    {
        var guid = New(Gold, card => card.caredLevel = 9);
        Refused("Card_Refused_TooGreen", CS_CARDSTONE_UPGRADE, Numbers(guid, 0));
        _host.As(_demo, turn => (Cards.Own(turn, guid).caredLevel, Assets.Of(turn.Player).nSmritiReel) = (10, 1));
        Refused(Refusal.Malformed, CS_CARDSTONE_UPGRADE, Numbers(guid, 4));
        var reset = new CSCardSmritiRequest { nInCardGuid = guid, nSmritiType = (int)ECardSmritiType.CST_STONE_RETURN };
        Refused("Card_Refused_NothingChanges", CS_CARD_SMRITI_REQUEST, reset);

        var paid = Paid(() => Enumerable.Range(0, 35).ToList().ForEach(_ =>
            Do(CS_CARDSTONE_UPGRADE, Numbers(guid, 1), CS_CARDSTONE_UPGRADE)), RT_TigerStone, RT_CardSoul);

        Assert.Equal((9, 3, 824 / 4), (Card(guid).arrStoneLevel![1], Card(guid).arrStoneStar![1], paid[0]));
        Refused(Refusal.AtHighest, CS_CARDSTONE_UPGRADE, Numbers(guid, 1));

        // A light of 206 costs 250 gems, half of it while "Handover" runs, and the one reel stands for a hundred.
        var returned =
            Paid(() => Do(CS_CARD_SMRITI_REQUEST, reset, CS_CARD_SMRITI_REQUEST), RT_TigerStone, RT_CardSoul,
                RT_SmritiReel, RT_Money);
        Assert.Equal([-paid[0], -paid[1], 1, 25], returned);
        Assert.Equal([1, 1, 1, 1], Card(guid).arrStoneLevel);
    }

    [Theory]
    [InlineData(ECardSmritiType.CST_NORMAL, 50, 700, 2)]
    [InlineData(ECardSmritiType.CST_STONES, 10, 100, 5)]
    [InlineData(ECardSmritiType.CST_NORMAL_AND_STONES, 50, 700, 5)]
    public void TheReceiverEndsWithTheBetterOfWhatIsPassed(ECardSmritiType type, int level, int experience, int stone)
    {
        var giver = New(Diamond, card =>
            (card.caredLevel, card.arrStoneLevel, card.juexingActive, card.juexingExp, card.juexingTalent) =
                (50, [5, 1, 1, 1], true, 700, [1, 2, 0, 0]));
        var receiver = New(Diamond,
            card => (card.caredLevel, card.arrStoneLevel, card.juexingActive, card.juexingExp) = (10, [2, 4, 1, 1], true, 100));
        var request = new CSCardSmritiRequest { nInCardGuid = receiver, nOutCardGuid = giver, nSmritiType = (int)type };
        Refused("Card_Refused_OtherQuality", CS_CARD_SMRITI_REQUEST,
            new CSCardSmritiRequest { nInCardGuid = New(Gold), nOutCardGuid = giver, nSmritiType = (int)type });

        Do(CS_CARD_SMRITI_REQUEST, request, CS_CARD_SMRITI_REQUEST);

        var (got, left) = (Card(receiver), Card(giver));
        Assert.Equal((level, experience, stone, 4),
            (got.caredLevel, got.juexingExp, got.arrStoneLevel![0], got.arrStoneLevel[1]));
        Assert.Equal((60 - level, 800 - experience, 7 - stone, 1),
            (left.caredLevel, left.juexingExp, left.arrStoneLevel![0], left.arrStoneLevel[1]));
        Assert.Equal([1, left.juexingExp == 700 ? 2 : 0, 0, 0], left.juexingTalent);
        Refused("Card_Refused_NothingChanges", CS_CARD_SMRITI_REQUEST, request);
    }

    [Fact]
    public void AnAwakeningMovesOnlyToAGeneralWhoHasNone()
    {
        var (giver, receiver) =
            (New(Diamond, card => (card.juexingActive, card.juexingExp, card.juexingTalent) = (true, 300, [1, 0, 0, 0])),
                New(Diamond));
        var request =
            new CSCardSmritiRequest
            {
                nInCardGuid = receiver,
                nOutCardGuid = giver,
                nSmritiType = (int)ECardSmritiType.CST_JUEXING_CHANGE,
            };

        Do(CS_CARD_SMRITI_REQUEST, request, CS_CARD_SMRITI_REQUEST);

        Assert.True(Card(receiver) is { juexingActive: true, juexingExp: 300, juexingTalent: [0, 0, 0, 0] });
        Assert.True(Card(giver) is { juexingActive: false, juexingExp: 0, juexingTalent: null });
        Refused("Card_Refused_NothingChanges", CS_CARD_SMRITI_REQUEST, request);
    }

    [Fact]
    public void ACommanderWhoPassesOnHisLevelsOrHisAwakeningLosesWhatTheyAllowed()
    {
        var (veteran, follower) = (New(Gold, card => card.caredLevel = 100), New(Gold));
        var awakened = New(Diamond, card => card.juexingActive = true);
        _host.As(_demo, turn =>
        {
            var plans = Troops.Of(turn.Player).plans!;
            (plans[1].troops![0].commandercardguid, plans[1].troops![0].fujiangcardguid) = (veteran, follower);
            (plans[0].troops![0].commandercardguid, plans[0].jianghunCard) = (awakened, (uint)awakened);
        });

        Pass(veteran, New(Gold), ECardSmritiType.CST_NORMAL);
        Assert.True(_demo.Last<SCDataTroops>(SC_PLAN_TROOPS) is { planindex: 1, troops: [{ fujiangcardguid: 0 }, ..] });
        Pass(awakened, New(Diamond), ECardSmritiType.CST_JUEXING_CHANGE);
        Assert.Equal(0u, Read(player => Troops.Of(player).InUse.jianghunCard));

        void Pass(int giver, int receiver, ECardSmritiType type) => Do(CS_CARD_SMRITI_REQUEST,
            new CSCardSmritiRequest { nOutCardGuid = giver, nInCardGuid = receiver, nSmritiType = (int)type },
            CS_CARD_SMRITI_REQUEST);
    }

    [Fact]
    public void ASkinBringsItsHeadPicture()
    {
        using var early = GameClient.Enter(_host, "early");
        var face = Read(static _ => new SelfAvatar
        {
            iAvatarIconType = (int)EAvatarIconType.EAIT_SKIN,
            iAvatarIcon = CSVAvatar.Instance().GetItem(DiamondsSkin)!.nIndex,
            iAvatarFrame = Avatars.Default(0).iAvatarFrame,
        });
        early.Send(CS_CHANGE_SELF_AVATAR, face);
        Assert.Equal(Refusal.NotOwned, early.Refusal());

        early.Command($"give {(int)RG_CARD_SKIN} {DiamondsSkin} 1");
        Assert.Equal([(int)ECardOperation.CO_SkinCol, face.iAvatarIcon], early.Wait(EGameEvent.GE_Card).intparam);
        early.Send(CS_CHANGE_SELF_AVATAR, face);
        Assert.Equal(face.iAvatarIconType, early.Wait<SelfAvatar>(SC_SELF_AVATAR).iAvatarIconType);
    }

    [Fact]
    public void TokensMakeTheMaterialThatAStarUpTakes()
    {
        var guid = New(Gold, card => (card.caredLevel, card.cardAdvLevel, card.arrStoneLevel) = (39, 3, [4, 1, 1, 1]));
        var request = new CSCardAdvStarRequest { nparentCardGuid = guid, targetCardCsvId = GoldsForm };
        Refused("Card_Refused_NotReady", CS_CARD_ADVSTAR_REQUEST, request);
        _host.As(_demo, turn => (Cards.Own(turn, guid).caredLevel, Cards.Of(turn.Player).res) = (62, null));
        Refused("Card_Refused_NoMaterial", CS_CARD_ADVSTAR_REQUEST, request);
        Refused(Refusal.Malformed, CS_CARD_ADVSTAR_REQUEST,
            new CSCardAdvStarRequest { nparentCardGuid = guid, targetCardCsvId = DiamondsForm });

        Do(CS_CARD_COMPOUND_REQUEST, Numbers(Oath), SC_CHALLENGE_ASSET);
        Do(CS_CARD_COMPOUND_REQUEST, Numbers(Oath), SC_CHALLENGE_ASSET);
        _host.As(_demo, static turn => Challenges.Of(turn.Player).ChallengeItems!.ForEach(static held => held.iValue = 1));
        Refused("UI_Challenge_ItemNotEnough", CS_CARD_COMPOUND_REQUEST, Numbers(Oath));
        var paid = Paid(() => Do(CS_CARD_ADVSTAR_REQUEST, request, CS_CARD_ADVSTAR_REQUEST), RT_CardSoul, RT_Jade);

        Assert.Equal([20000, 200], paid);
        Assert.True(Card(guid) is { cardID: GoldsForm, caredLevel: 62, cardAdvLevel: 0, arrStoneLevel: [4, ..] });
        Assert.Equal(1, Read(player => Cards.Of(player).res![0].value));
    }

    [Fact]
    public void AShiningStarNeedsAnAwakeningKeepsHisLevelAndIsTalkedOf()
    {
        using var other = GameClient.Enter(_host, "early");
        var guid = New(Diamond, card => (card.caredLevel, card.cardSkinId) = (33, DiamondsSkin));
        var request = new CSCardAdvStarRequest { nparentCardGuid = guid, targetCardCsvId = DiamondsForm };
        var (pieces, skins) = (Held(RG_TIANMIN_PIECE, DiamondsForm), Held(RG_CARD_SKIN, DiamondsSkin));
        Refused("Card_Refused_NotReady", CS_CARD_ADVSTAR_REQUEST, request);

        Do(CS_CARD_JUEXING_ACTIVE, Numbers(guid), SC_CARD_JUEXING_ACTIVE);
        Do(CS_CARD_ADVSTAR_REQUEST, request, CS_CARD_ADVSTAR_REQUEST);

        Assert.True(Card(guid) is { cardID: DiamondsForm, caredLevel: 33, juexingActive: true, cardSkinId: 0 });
        Assert.Equal((pieces - 60, skins + 1), (Held(RG_TIANMIN_PIECE, DiamondsForm), Held(RG_CARD_SKIN, DiamondsSkin)));
        Assert.True(other.Wait(EGameEvent.GE_Broadcast) is { intparam: [2003, DiamondsForm], strparam: ["Demo"] });
    }

    [Fact]
    public void AnAwakeningGrowsAsFarAsTheLightAllowsAndOffersTalents()
    {
        var guid = New(Diamond);
        Refused("Card_Refused_Unfit", CS_CARD_JUEXING_ACTIVE, Numbers(New(Gold)));
        Refused("Card_Refused_Asleep", CS_CARD_JUEXING_EATE_CARD, Numbers(guid, New(Gold)));
        Assert.Equal([100_000], Paid(() => Do(CS_CARD_JUEXING_ACTIVE, Numbers(guid), SC_CARD_JUEXING_ACTIVE), RT_CardSoul));
        Refused(Refusal.AlreadyDone, CS_CARD_JUEXING_ACTIVE, Numbers(guid));
        Refused("Card_Refused_TooDim", CS_CARD_JUEXING_EATE_CARD, Numbers(guid, New(Gold)));
        Refused(Refusal.NotEarned, CS_CARD_JUEXING_CHOICE_TALENT, Numbers(guid, 2, 1));

        // A light of 20 allows the second level, at 100 exp: one gold general is worth that much.
        _host.As(_demo, turn => Cards.Own(turn, guid).arrStoneLevel = [3, 1, 1, 1]);
        Refused("Card_Refused_Unfit", CS_CARD_JUEXING_EATE_CARD, Numbers(guid, guid));
        Refused(Refusal.Malformed, CS_CARD_JUEXING_EATE_CARD, Numbers([guid, .. Enumerable.Range(0, 6).Select(_ => New(Gold))]));
        var needless = New(Gold);
        Do(CS_CARD_JUEXING_EATE_CARD, Numbers(guid, New(Gold, card => card.cardAdvLevel = 1), needless), SC_CARD_UPDATE);
        Assert.NotNull(Card(needless));
        Assert.Equal((100, 100), (_demo.Last<GameEvent>(SC_CARD_JUEXING_EATE_CARD).intparam![0], Card(guid).juexingExp));

        Refused(Refusal.Malformed, CS_CARD_JUEXING_CHOICE_TALENT, Numbers(guid, 2, 3));
        Do(CS_CARD_JUEXING_CHOICE_TALENT, Numbers(guid, 2, 2), SC_CARD_UPDATE);
        Assert.Equal([2, 0, 0, 0], Card(guid).juexingTalent);
        Refused(Refusal.AlreadyDone, CS_CARD_JUEXING_CHOICE_TALENT, Numbers(guid, 2, 1));
        Do(CS_CARD_JUEXING_CLEAR_TALENT, Numbers(guid), SC_CARD_JUEXING_CLEAR_TALENT);
        Refused("Card_Refused_NothingChanges", CS_CARD_JUEXING_CLEAR_TALENT, Numbers(guid));
    }

    [Fact]
    public void TalentsAgainstFateOpenEachOtherUpToTheLastSkill()
    {
        var guid = New(Rebel);
        Refused(Refusal.NotEarned, CS_CARD_REBEL_FATE_TALENT, Numbers(guid, 3));
        Refused(Refusal.Malformed, CS_CARD_REBEL_FATE_TALENT, Numbers(New(Diamond), 1));

        var paid = Paid(() => Array.ForEach([1, 1, 1, 1, 1, 3, 3, 3, 5], talent =>
            Do(CS_CARD_REBEL_FATE_TALENT, Numbers(guid, talent), SC_CARD_REBEL_FATE_TALENT)), RG_REBEL_FATE_RESOUCE);

        Assert.Equal([(5 * 10) + (3 * 25) + 80], paid);
        Assert.True(Read(player => RebelFate.Of(Cards.Find(player, guid)!))
            is { IsFinished: true, Skill: 2403, PassiveSkills: [21193], Bonus: (92, 32, 32) });
        Refused(Refusal.AtHighest, CS_CARD_REBEL_FATE_TALENT, Numbers(guid, 1));
    }

    [Fact]
    public void ADestinyTakesNoMoreThanItsStepsHoldAndOpensWhenTheyAreFull()
    {
        const int Ink = 90;
        var (guid, ink) = (New(DiamondsForm), Held(RG_NORMAL, Ink));
        Refused("Card_Refused_Unfit", CS_MINGWEI_EXP, Numbers(New(Diamond), 1));
        Refused(Refusal.Malformed, CS_MINGWEI_EXP, Numbers(guid, 0));
        Refused(Refusal.NotEarned, CS_MINGHE_ACT, Numbers(guid));

        Do(CS_MINGWEI_EXP, Numbers(guid, int.MaxValue), SC_TIANMING_INFO);
        Assert.Equal((250, ink - 25), (Card(guid).mingweiExp, Held(RG_NORMAL, Ink)));
        Refused("Card_Refused_DestinyFull", CS_MINGWEI_EXP, Numbers(guid, 1));

        Do(CS_MINGHE_ACT, Numbers(guid), SC_TIANMING_INFO);
        Assert.Equal([guid, 1, 0], _demo.Last<GameEvent>(SC_TIANMING_INFO).intparam);
    }

    [Fact]
    public void ASkinIsWornByOneGeneralWhomItFits()
    {
        var (first, second) = (New(Diamond), New(Diamond));
        Refused("Card_Refused_Unfit", CS_CARD_SKIN_CHANGE, Numbers(New(Gold), DiamondsSkin));
        Do(CS_CARD_SKIN_CHANGE, Numbers(first, DiamondsSkin), SC_CARD_SKIN_CHANGE);
        Refused(Refusal.NotOwned, CS_CARD_SKIN_CHANGE, Numbers(second, DiamondsSkin));

        Do(CS_CARD_SKIN_CHANGE, Numbers(first, 0), SC_CARD_SKIN_CHANGE);
        Do(CS_CARD_SKIN_CHANGE, Numbers(second, DiamondsSkin), SC_CARD_SKIN_CHANGE);

        Assert.Equal((0, DiamondsSkin), (Card(first).cardSkinId, Card(second).cardSkinId));
    }

    [Fact]
    public void ASystemThatIsNotReachedTakesNoRequests()
    {
        using var early = GameClient.Enter(_host, "early");
        early.Send(CS_CARDSTONE_UPGRADE, early.Last<SCDataCards>(SC_MYCARDS).cards![0].guid, 0);
        Assert.Equal(Refusal.NotOpen, early.Refusal());
    }

    private static GameEvent Numbers(params int[] numbers) => new() { intparam = [.. numbers] };

    private T Read<T>(Func<Player, T> read) => base.Read(turn => read(turn.Player));

    private int New(int id, Action<OneCard>? change = null) => Read(player =>
    {
        var card = Cards.Put(player, id);
        change?.Invoke(card);
        return card.guid;
    });

    private OneCard Card(int guid) => Read(player => Cards.Find(player, guid)!);

    private int[] Paid(Action deed, params ERewardType[] kinds)
    {
        var before = Array.ConvertAll(kinds, kind => Held(kind));
        deed();
        return [.. kinds.Select((kind, index) => before[index] - Held(kind))];
    }

    private void Do(ProtocolType id, object request, ProtocolType answer)
    {
        _demo.Send(id, request);
        _demo.Wait(answer);
    }

    private void Refused(string why, ProtocolType id, object request)
    {
        var before = State();
        _demo.Send(id, request);
        Assert.Equal(why, _demo.Refusal());
        Assert.Equal(before, State());

        string State() => Read(player => JsonSerializer.Serialize<object[]>([Cards.Of(player), Assets.Of(player)], _withFields));
    }
}
