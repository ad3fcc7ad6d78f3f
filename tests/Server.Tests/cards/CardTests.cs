using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.cards;

public sealed class CardTests : DemoTest
{
    private readonly List<OneCard> cards;

    public CardTests()
        : base(bots: 0)
    {
        cards = _demo.Last<SCDataCards>(ProtocolType.SC_MYCARDS).cards!;
    }

    [Fact]
    public void LevelsCostTheirSouls()
    {
        var card = cards[^1];
        var souls = _demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).cardsoul;

        _demo.Send(ProtocolType.CS_CARD_UPGRADE, new CSCardUpgrade { cardguid = card.guid, levelnum = 2 });

        var told = _demo.Wait(EGameEvent.GE_Card).intparam!;
        Assert.Equal([2, card.guid, card.cardID, card.caredLevel + 2], told[..4]);
        var left = _demo.Wait<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).cardsoul;
        Assert.InRange(left, 0, souls - 1);
        _demo.Wait(ProtocolType.CS_CARD_UPGRADE);
    }

    [Fact]
    public void AGeneralAtWorkOrLockedStays()
    {
        var free = cards[^1].guid;
        _demo.Send(ProtocolType.CS_CARD_LOCK, free);
        Assert.Equal([free, 1], _demo.Wait<GameEvent>(ProtocolType.SC_CARD_LOCK).intparam!);

        foreach (var kept in new[] { free, cards[0].guid, 99999 })
        {
            _demo.Send(ProtocolType.CS_CARD_DECOMPOSE, new CSCardDecompose { cardguid = [cards[^2].guid, kept] });
            _demo.Wait(EGameEvent.GE_PopMessageBox);
        }

        _demo.Send(ProtocolType.CS_CARD_DECOMPOSE, new CSCardDecompose { cardguid = [cards[^2].guid] });
        Assert.Equal([1, cards[^2].guid], _demo.Wait(EGameEvent.GE_Card).intparam![..2]);
    }

    [Fact]
    public void ACommanderIsReplacedAndAWrongOneCorrected()
    {
        _demo.Send(ProtocolType.CS_TROOPS_ROLE_CHANGED,
            new CSTroopsRoleChanged { roletype = 1, troopindex = 0, newroleindex = cards[^1].guid });
        Assert.Equal(cards[^1].guid, _demo.Wait<SCDataTroops>(ProtocolType.SC_TROOPS).troops![0].commandercardguid);

        _demo.Send(ProtocolType.CS_TROOPS_ROLE_CHANGED,
            new CSTroopsRoleChanged { roletype = 1, troopindex = 1, newroleindex = cards[^1].guid });
        _demo.Wait(EGameEvent.GE_PopMessageBox);
        Assert.Equal(cards[1].guid, _demo.Wait<SCDataTroops>(ProtocolType.SC_TROOPS).troops![1].commandercardguid);
    }

    [Fact]
    public void AFullBagTakesNoMoreGenerals()
    {
        using var fresh = TestHost.Start(options => options with { Bots = 0 });
        using var collector = GameClient.Enter(fresh, "new");
        for (var gift = 0; gift < 25; gift++)
        {
            collector.Command("give 1 105 20");
            collector.Wait(ProtocolType.SC_NORMAL_REWARD_INFO);
        }

        collector.Command("give 1 105 1");

        Assert.Equal(["Rewards_Mailed"], collector.Wait(EGameEvent.GE_PopMessageBox).strparam!);
        using var again = GameClient.Enter(fresh, "new");
        Assert.Equal(500, again.Last<SCDataCards>(ProtocolType.SC_MYCARDS).cards!.Count);
    }
}
