using Server.Tests.fights;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.KUNGFU_EVENT_TTYPE;

namespace Server.Tests.teams;

public sealed class KungfuTests : DemoTest
{
    private const int OutcomeSource = (int)ERewardSourceType.RST_KUNGFU;

    private CSVKungfuConf.Item Settings => Told(static () => KungfuRules.Settings!);

    [Fact]
    public void ARunGoesFromItsTicketToItsChest()
    {
        var info = Ask(_demo, EK_ENTER);
        Assert.Equal((KungfuStage.PicksCards, 1, false), (Stage(info), info.kMySelf!.iChallCount, info.kMySelf.bRewarded));
        Assert.Equal("Kungfu_NotOffered", Refused(EK_PICK_CARD,
            Told(() => CSVCard.Instance().m_kItems.Keys.Except(info.kMySelf.kWarriorCardToChoose!).First())));
        info = Draft(_demo);
        Assert.Equal((KungfuStage.Ready, Settings.iWarriorNum, Settings.iWeaponNum),
            (Stage(info), info.kMySelf!.kPickedCards!.Distinct().Count(), info.kMySelf.kPickedWeapons!.Distinct().Count()));
        Assert.Equal(KungfuRules.Troops, info.kMySelf.kTroopPlan!.Count);

        while (Stage(info) == KungfuStage.Ready)
        {
            Assert.Equal(KungfuStage.Searches, Stage(Ask(_demo, EK_SEARCH)));
            var room = Pass(Settings.iSearchTime).kRoom!;
            Assert.Equal((KungfuRoomStage.Looks, _demo.PlayerId, KungfuRules.NeedsNoWaiting),
                ((KungfuRoomStage)room.iRoomState, room.kRed!.iPlayerId, room.kBlue!.iRegionId));
            Assert.Equal(KungfuRoomStage.Forms, (KungfuRoomStage)Pass(Settings.iLookCardTime).kRoom!.iRoomState);

            // Once he is ready himself, and once his time runs out.
            var fights = info.kMySelf!.kCurrentFail?.Count ?? 0;
            info = fights % 2 == 0 ? Ask(_demo, EK_BUZHEN_FINISH) : Pass(Settings.iSetTroopTime);
            var fight = Fought(_demo);
            Assert.Equal((fights + 1, fight.bFromWin ? 0 : 1),
                (info.kMySelf!.kCurrentFail!.Count, info.kMySelf.kCurrentFail[^1]));
            Assert.Equal((int)EBattleType.EBT_Kungfu, Records.Find(_host.World, fight.kBattleInfo!.bid)!.type);
        }

        Assert.True(Stage(info) == KungfuStage.Over && Told(() => KungfuRules.IsOver(info.kMySelf!.kCurrentFail!)));
        var wins = info.kMySelf!.kCurrentFail!.Count(static lost => lost == 0);
        info = Ask(_demo, EK_REWARD);
        var chest = _demo.Last<SCNormalRewardInfo>(ProtocolType.SC_NORMAL_REWARD_INFO);
        Assert.Equal((OutcomeSource, Told(() => Mails.Attachments(CSVKungfuChest.Instance().GetItem(wins)!.iRewardMail).Count)),
            (chest.nRewardSource, chest.goods!.Count));
        Assert.Equal((KungfuStage.Idle, true), (Stage(info), info.kMySelf!.bRewarded));
        Assert.Equal(Refusal.NotEarned, Refused(EK_REWARD));
        Assert.Equal(wins, Row(ERankType.ERT_KungfuDaily).param1);
    }

    [Fact]
    public void TicketsRunOutAndTheLastOneHasAPrice()
    {
        var money = Money();
        foreach (var ticket in Told(static () => CSVKungfuTicket.Instance().m_kItems.Values))
        {
            money -= ticket.iNormalEntrance;
            Ask(_demo, EK_ENTER);
            Assert.Equal((money, Refusal.AlreadyDone), (Money(), Refused(EK_ENTER)));
            _demo.Command("kungfu 0 3");
            Ask(_demo, EK_REWARD);
        }

        Assert.Equal("UI_Kungfu_EnterCountOut_Tip", Refused(EK_ENTER));

        int Money() => Told(() => Assets.Held(_host.World.Players.Find(_demo.PlayerId)!, ERewardType.RT_Money));
    }

    [Fact]
    public void TroopsAreMadeOfTheDraftAlone()
    {
        Ask(_demo, EK_ENTER);
        var own = Draft(_demo).kMySelf!;
        var (cards, weapons) = (own.kPickedCards!, own.kPickedWeapons!);
        (SimpleTroop[] Troops, string Reason)[] wrong =
        [
            ([new()], "UI_InvalidTroopSetting"),
            ([new() { iChief = Told(() => CSVCard.Instance().m_kItems.Keys.Except(cards).First()) }], "Kungfu_NotOffered"),
            ([new() { iChief = cards[0], iForward = cards[0] }], "Kungfu_NotOffered"),
            ([new() { iChief = cards[0], iWeapon = weapons[0] }, new() { iChief = cards[1], iWeapon = weapons[0] }], "Kungfu_NotOffered"),
            ([new() { iChief = cards[0] }, new() { iForward = cards[1] }], Refusal.Malformed),
        ];
        _host.As(_demo, turn =>
        {
            foreach (var (troops, reason) in wrong)
            {
                Assert.Equal(reason, Assert.Throws<Refusal>(() => KungfuRuns.SavePlan(turn, [.. troops])).Texts[0]);
            }

            var run = turn.Player.Part<KungfuRun>();
            var before = KungfuPlans.ArmyOf(turn.Player, run)!.warriors!;
            (before[1].fStartPosX, before[1].nSkillPriority) = (before[1].fStartPosX + 3, 1);
            KungfuRuns.SavePlan(turn, [new() { iChief = cards.Find(card => before.TrueForAll(old => old.csvid != card)) },
                new() { iChief = before[1].csvid, iWeapon = weapons[1] }]);
            var after = KungfuPlans.ArmyOf(turn.Player, run)!.warriors!;
            Assert.Equal((before[1].fStartPosX, 1), (after[1].fStartPosX, after[1].nSkillPriority));
            Assert.NotEqual((after[0].fStartPosX, after[0].fStartPosY), (after[1].fStartPosX, after[1].fStartPosY));
        });
    }

    [Fact]
    public void TwoPlayersSeeTheSameFightAndNobodyWaitsForOneWhoLeaves()
    {
        using var other = GameClient.Enter(_host, "early");
        other.Command("army 3");
        Ask(_demo, EK_ENTER);
        Ask(other, EK_ENTER);
        Draft(_demo);
        Draft(other);
        Ask(_demo, EK_SEARCH);
        var room = Ask(other, EK_SEARCH).kRoom!;
        Assert.Equal((_demo.PlayerId, other.PlayerId, 0), (room.kRed!.iPlayerId, room.kBlue!.iPlayerId, room.kBlue.iRegionId));
        Pass(Settings.iLookCardTime);
        Assert.Equal(KungfuRules.BlueIsReady, Ask(other, EK_BUZHEN_FINISH).kRoom!.iBuzhenFinish);
        Ask(_demo, EK_BUZHEN_FINISH);
        other.CatchUp();
        Assert.Equal((Fought(_demo).kBattleInfo!.bid, Fought(_demo).bFromWin),
            (Fought(other).kBattleInfo!.bid, Fought(other).bFromWin));

        // They are a win apart now, which is near enough.
        Ask(_demo, EK_SEARCH);
        Assert.NotNull(Ask(other, EK_SEARCH).kRoom);
        Pass(Settings.iLookCardTime);
        other.Vanish(_host);
        Assert.Equal(2, Ask(_demo, EK_BUZHEN_FINISH).kMySelf!.kCurrentFail!.Count);
    }

    [Fact]
    public void AStopEndsTheRoomAndKeepsTheRun()
    {
        Ask(_demo, EK_ENTER);
        var cards = Draft(_demo).kMySelf!.kPickedCards;
        Ask(_demo, EK_SEARCH);
        Pass(Settings.iSearchTime);
        _host.Restart();
        _demo = GameClient.Enter(_host, "demo");
        var info = Info();
        Assert.Equal((KungfuStage.Ready, null, null), (Stage(info), info.kRoom, info.kMySelf!.kCurrentFail));
        Assert.Equal(cards, info.kMySelf.kPickedCards);
        Assert.Equal(KungfuStage.Searches, Stage(Ask(_demo, EK_SEARCH)));

        // Closing the lobby ends the search for an opponent.
        Assert.Equal(KungfuStage.Ready, Stage(Ask(_demo, EK_CLOSE_UI, (int)KUNGFU_UI_TYPE.EK_UI_CLOSE)));
    }

    [Fact]
    public void TheLobbyTalksAndHearsOfAPerfectRun()
    {
        using var other = GameClient.Enter(_host, "early");
        var line = new ChatMsg { iChatType = (int)EChatMsgType.CMT_Kungfu, strContent = "Who has the umbrella?" };
        Ask(_demo, EK_CLOSE_UI, (int)KUNGFU_UI_TYPE.EK_UI_OPEN);
        other.Send(ProtocolType.CHAT_MSG, line);
        Assert.Equal("UI_ChatNotice01", other.Refusal());
        Ask(other, EK_CLOSE_UI, (int)KUNGFU_UI_TYPE.EK_UI_OPEN);
        other.Send(ProtocolType.CHAT_MSG, line);
        other.CatchUp();
        _demo.CatchUp();
        Assert.Equal((line.strContent, other.PlayerId),
            (_demo.Last<ChatMsg>(ProtocolType.CHAT_MSG).strContent, _demo.Last<ChatMsg>(ProtocolType.CHAT_MSG).iSrcID));

        _host.As(_demo,
            static turn => KungfuNews.Tell(turn, new KungfuRun { results = [.. new int[KungfuRuns.Settings.iMaxWin + 1]] }));
        other.CatchUp();
        var told = other.Last<ChatMsg>(ProtocolType.CHAT_MSG);
        Assert.Equal(((int)EChatMsgType.CMT_Kungfu_System, 7204, 8), (told.iChatType, told.iSrcID, told.iParams![0]));
    }

    private static KungfuStage Stage(SCKungfuInfo info) => (KungfuStage)info.kMySelf!.iState;

    private static SCKungfuInfo Draft(GameClient client)
    {
        var info = Ask(client, EK_KUNGFU_INFO);
        while (Stage(info) is KungfuStage.PicksCards or KungfuStage.PicksWeapons)
        {
            info = info.kMySelf!.kWarriorCardToChoose is [var card, ..]
                ? Ask(client, EK_PICK_CARD, card)
                : Ask(client, EK_PICK_WEAPON, info.kMySelf.kWeaponCardToChoose![0]);
        }

        return info;
    }

    private static KungfuRoom Fought(GameClient client) =>
        client.Received.Where(static message => message.Id == ProtocolType.SC_KUNGFU_INFO)
            .Select(message => client.Read<SCKungfuInfo>(message.Body).kRoom)
            .Last(static room => room?.iRoomState == (int)KungfuRoomStage.Fought)!;

    private static SCKungfuInfo Ask(GameClient client, KUNGFU_EVENT_TTYPE operation, int number = 0)
    {
        client.Send(ProtocolType.CS_KUNGFU_EVENT, new GameEvent { eventtype = (int)operation, intparam = [number, 0] });
        client.CatchUp();
        return client.Last<SCKungfuInfo>(ProtocolType.SC_KUNGFU_INFO);
    }

    // The tables are those of the server's own thread.
    private T Told<T>(Func<T> read)
    {
        T? told = default;
        _host.World.Ask(_ => told = read());
        return told!;
    }

    private SCKungfuInfo Info() => Ask(_demo, EK_KUNGFU_INFO);

    private string Refused(KUNGFU_EVENT_TTYPE operation, int number = 0)
    {
        _demo.Send(ProtocolType.CS_KUNGFU_EVENT, new GameEvent { eventtype = (int)operation, intparam = [number, 0] });
        return _demo.Refusal();
    }

    private SCKungfuInfo Pass(int seconds)
    {
        _clock.Now += TimeSpan.FromSeconds(seconds);
        _host.World.Ask(static _ => { });
        return Info();
    }

    private SCTopItem Row(ERankType ranking)
    {
        _demo.Send(ProtocolType.CS_TOPLIST_QUERY, (int)ranking, 0);
        return _demo.Wait<SCTopList>(ProtocolType.SC_TOPLIST_REP).topItems!.Find(row => row.playerID == _demo.PlayerId)!;
    }
}
