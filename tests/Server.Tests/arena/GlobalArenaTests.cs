using Shared;
using velmorprotocol;
using Xunit;
using static Shared.EGlobalArenaOp;

namespace Server.Tests.arena;

// Twelve o'clock: seats are being taken.
public sealed class GlobalArenaTests : DemoTest
{
    [Fact]
    public void AnHourGoesFromSeatsToAChampionWithRecordsOfAllRounds()
    {
        Assert.Equal([0, 0, 0, 1], Standing(0, 3, 4, 5));
        Assert.All(Divisions(), static division => Assert.Null(division.kMatchStageInfo));

        Pass(minutes: 11);
        var seat = Standing(0, 3, 4);
        Assert.Equal((1, 16), (seat[0], seat[2]));
        Assert.InRange(seat[1], 1, 16);
        Assert.Equal([8, 8], Divisions().Take(2)
            .Select(static division => division.kPlayers!.Select(static player => player.iPlayerId).Distinct().Count()));
        Assert.Equal([0, 0, 0, 0], Matches(0, 0).Select(static match => match.nCurrRound));

        Pass(minutes: 9);
        var first = Matches(0, 0);
        Assert.All(first, static match => Assert.InRange(match.nCurrRound, 2, 3));
        Ask(EGA_GET_BATTLE_RECORD, new GameEvent { strparam = [first[0].kMatchResults![0].strBattleId!] });
        var record = _demo.Read<BattleData>(Answer(EGA_GET_BATTLE_RECORD).bytesparam![0]);
        Assert.Equal(first[0].kMatchResults![0].nWinnerSide == 0, record.fromwin);

        // The winners meet in the order of their matches.
        Pass(minutes: 1);
        Assert.Equal([Winner(first[0]), Winner(first[1])], Matches(0, 1)[0].nPlayerIndex);

        Pass(minutes: 38);
        var playOffs = Divisions()[2];
        var final = playOffs.kMatchStageInfo![1].kMatchInfo!.Single();
        Ask(EGA_HONOR_BOARD);
        var best = Answer(EGA_HONOR_BOARD).bytesparam!.ConvertAll(_demo.Read<GlobalPlayer>);
        Assert.Equal(playOffs.kPlayers![Winner(final)].iPlayerId, best[0].iPlayerId);
        Assert.Equal(3, best.Select(static player => player.iPlayerId).Distinct().Count());

        // His first troop can be fought at his statue.
        _demo.Send(ProtocolType.CS_CASUAL_FIGHT, new GameEvent { eventtype = 1, intparam = [best[0].iPlayerId, 18, 0, 1] });
        Assert.Equal(best[0].strName, _demo.Wait<BattleInfo>(ProtocolType.SC_PRO_BATTLE_INFO).battledata!.defence!.pname);

        // The next hour begins empty, and the seat is paid once.
        Pass(minutes: 2);
        Assert.All(Divisions(), static division => Assert.Null(division.kMatchStageInfo));
        Assert.Single(Letters(), static letter => letter is >= 153 and <= 157);

        static int Winner(MatchInfo match) => match.nPlayerIndex![match.kMatchResults!.GroupBy(static round => round.nWinnerSide)
            .First(static won => won.Count() == 2).Key];
    }

    [Fact]
    public void ABetIsPaidForOnceAndItsGainsAreTakenOrMailed()
    {
        Pass(minutes: 11);
        var own = Divisions().FindIndex(division => division.kPlayers!.Exists(player => player.iPlayerId == _demo.PlayerId));
        var ownMatch = Matches(own, 0).FindIndex(match =>
            match.nPlayerIndex!.Exists(place => Divisions()[own].kPlayers![place].iPlayerId == _demo.PlayerId));
        Refused("GlobalArena_OwnMatch", EGA_BET_MATCH, own, ownMatch, 0);
        var souls = Souls();
        for (var match = 0; match < 2; match++)
        {
            Ask(EGA_BET_MATCH, new GameEvent { intparam = [1 - own, match, 0] });
            Assert.Equal([4 - match, 0, 10, 0], Answer(EGA_BET_CHEER_INFO).intparam);
        }

        Assert.Equal(souls - 4000, Souls());
        Refused("GlobalArena_OtherSide", EGA_BET_MATCH, 1 - own, 0, 1);
        Refused(Refusal.Malformed, EGA_BET_MATCH, 1 - own, 0, 2);
        Refused(Refusal.NotEarned, EGA_GET_BET_REWARD, 1 - own, 0, 0);
        Assert.Equal(souls - 4000, Souls());

        // Both bets win, whoever fights: one gain is taken now, the other one comes by mail, even after a restart.
        Pass(minutes: 8);
        Refused("GlobalArena_Begun", EGA_BET_MATCH, 1 - own, 2, 0);
        _host.As(_demo, turn =>
        {
            var state = GlobalArenaSeason.Instance.Advance(turn).state;
            state.stakes.ForEach(stake => stake.side = state.Find(stake.At()).Winner()!.Value);
        });
        Ask(EGA_GET_BET_REWARD, new GameEvent { intparam = [1 - own, 0, 0] });
        var bets = Answer(EGA_GET_BET_REWARD).intparam!;
        Assert.Equal((12, 3, 1), (bets.Count, bets[5], bets[11]));
        Assert.InRange(Souls() - souls + 4000, 3000, 10_000);
        Refused(Refusal.AlreadyDone, EGA_GET_BET_REWARD, 1 - own, 0, 0);

        _clock.Now += TimeSpan.FromDays(400);
        Standing(0);
        Standing(0);
        Assert.Single(Letters(), static letter => letter == 151);
    }

    [Fact]
    public void TroopsAreChosenOrderedAndSeenByOthers()
    {
        Ask(EGA_SET_TROOP_INFO, new GameEvent { intparam = [2, 1, 0] });
        var troops = Answer(EGA_GET_TROOP_INFO);
        Assert.Equal([0, _demo.PlayerId, 1, 2, 3], troops.intparam);
        Assert.All(troops.bytesparam!, troop => Assert.Equal(5, _demo.Read<TroopAbstract>(troop).csvid!.Count));
        Refused("Troops_PlanEmpty", EGA_SET_TROOP_INFO, 0, 1, 4);

        Refused("GlobalArena_NoMatch", EGA_CHANGE_TROOP_ORDER, 0, 0, 3, 1, 2);
        Pass(minutes: 11);
        var own = Divisions().FindIndex(division => division.kPlayers!.Exists(player => player.iPlayerId == _demo.PlayerId));
        Refused(Refusal.Malformed, EGA_CHANGE_TROOP_ORDER, own, 0, 3, 3, 2);
        Ask(EGA_CHANGE_TROOP_ORDER, new GameEvent { intparam = [own, 0, 3, 1, 2] });
        Assert.Equal([own, 0, 3, 1, 2], Answer(EGA_CHANGE_TROOP_ORDER).intparam);
        Ask(EGA_GET_TROOP_INFO, new GameEvent { intparam = [0, _demo.PlayerId] });
        Assert.Equal([3, 1, 2], Answer(EGA_GET_TROOP_INFO).intparam!.Skip(2));

        Ask(EGA_GET_TROOP_INFO, new GameEvent { intparam = [0, Divisions()[1 - own].kPlayers![0].iPlayerId] });
        Assert.Equal(3, Answer(EGA_GET_TROOP_INFO).bytesparam!.Count);
    }

    [Fact]
    public void ATroopGrowsWithTheGeneralsOfItsPlan()
    {
        var before = Power();
        _host.As(_demo, static turn => Cards.Of(turn.Player).cards!.ForEach(static card => card.caredLevel += 5));
        Assert.True(Power() > before);

        int Power()
        {
            Ask(EGA_GET_TROOP_INFO, new GameEvent { intparam = [0, _demo.PlayerId] });
            return _demo.Read<TroopAbstract>(Answer(EGA_GET_TROOP_INFO).bytesparam![0]).zhanli;
        }
    }

    /// <summary>A match that can't be fought would hold up all others.</summary>
    [Fact]
    public void WhoHasDismissedHisGeneralsIsLentOthersAtOnce() => _host.As(_demo, static turn =>
    {
        Cards.Of(turn.Player).cards!.Clear();
        Assert.All(Enumerable.Range(1, GlobalTroops.Count),
            index => Assert.NotEmpty(GlobalTroops.Army(turn.World, turn.Player, index).warriors!));
    });

    [Fact]
    public void TakingPlansAgainKeepsWhatWasArrangedForThem()
    {
        const int Last = 1 << 12;
        _host.As(_demo, static turn => GlobalTroops.Of(turn.World, turn.Player)
            .ForEach(static troop => troop.battleTroop!.warriors![0].nSkillPriority = Last));
        Ask(EGA_SET_TROOP_INFO, new GameEvent { intparam = [0, 2, 1] });
        Answer(EGA_GET_TROOP_INFO);
        _host.As(_demo, static turn => Assert.Equal([Last, 1, 1],
            GlobalTroops.Of(turn.World, turn.Player).Select(static troop => troop.battleTroop!.warriors![0].nSkillPriority)));
    }

    [Fact]
    public void ATroopThatIsGivenUpAfterTheDrawHoldsUpNobody()
    {
        Pass(minutes: 11);

        // The fifth plan is empty, and takes the place of the first troop.
        const int First = (int)EBattleType.EBT_GLOBAL_ARENA;
        _demo.Send(ProtocolType.CS_BATTLE_TROOPS_LOAD, new CSLoadBattleTroop { iBattleType = First, iTroopIndex = [4] });
        _demo.Send(ProtocolType.CS_BATTLE_TROOPS_CHANGE_ORDER,
            new CSChangeBattleTroopOrder { iBattleType = First, iOrder = [4, 1] });
        _demo.CatchUp();
        _host.As(_demo, static turn => Assert.False(GlobalTroops.AreReady(turn.Player)));

        Pass(minutes: 9);
        Assert.All(Matches(0, 0).Concat(Matches(1, 0)), static match => Assert.InRange(match.nCurrRound, 2, 3));
    }

    [Fact]
    public void AroundAMatchPeopleCheerWatchAndTalk()
    {
        Pass(minutes: 12);
        Ask(EGA_RECOMAND_MATCH);
        var match = Answer(EGA_RECOMAND_MATCH).intparam!;
        Say("Too early");
        Assert.Equal("GlobalArena_NoMatch", _demo.Refusal());
        Ask(EGA_REGISTER_CHAT, new GameEvent { intparam = match });
        Say("Well  fought");
        var line = _demo.Wait<ChatMsg>(ProtocolType.CHAT_MSG);
        while (line.iChatType != (int)EChatMsgType.CMT_SingleArena)
        {
            line = _demo.Wait<ChatMsg>(ProtocolType.CHAT_MSG);
        }

        Assert.Equal(("Demo", null, "Well  fought"), (line.strSrcName, line.strContent, line.strParams!.Single()));
        Ask(EGA_MATCH_DETAIL, new GameEvent { intparam = [match[0], match[1], 0] });
        var detail = _demo.Wait<GlobalArenaMatchDetail>(ProtocolType.SC_GA_MATCH_DETAIL);
        Assert.Equal((match[0], 0, match[1], "Demo"),
            (detail.nDivisionIdx, detail.nMatchStage, detail.nMatchIdx, detail.kWachters![0].strName));
        Assert.All(detail.nBetCount!.Concat(detail.nCheerCount!), static count => Assert.True(count > 0));

        var champion = detail.kWachters[1].iPlayerId;
        Ask(EGA_FAVORITE, new GameEvent { intparam = [1, 0, champion] });
        Ask(EGA_FAVORITE, new GameEvent { intparam = [0, 0, 0] });
        Assert.Equal(1, Answer(EGA_FAVORITE).intparam![0]);
        Assert.Equal((uint)champion, Answer(EGA_FAVORITE).uintparam![1]);

        // The next stage has only two matches, but the fourth of this one can still be looked at.
        Pass(minutes: 10);
        Ask(EGA_REGISTER_CHAT, new GameEvent { intparam = [0, 3] });
        _demo.CatchUp();
        _host.As(_demo, static turn => Assert.Equal(4, turn.Player.Look<GlobalStanding>().hall));

        void Say(string text) =>
            _demo.Send(ProtocolType.CHAT_MSG, new ChatMsg { iChatType = (int)EChatMsgType.CMT_SingleArena, strParams = [text] });
    }

    private void Pass(int minutes)
    {
        _clock.Now += TimeSpan.FromMinutes(minutes);
        _demo.CatchUp();
    }

    private void Ask(EGlobalArenaOp operation, GameEvent? request = null)
    {
        request ??= new GameEvent();
        request.eventtype = (int)operation;
        _demo.Send(ProtocolType.CS_GLOBALARENA, request);
    }

    private GameEvent Answer(EGlobalArenaOp operation)
    {
        while (true)
        {
            if (_demo.Wait<GameEvent>(ProtocolType.SC_GLOBALARENA) is var told && told.eventtype == (int)operation)
            {
                return told;
            }
        }
    }

    private void Refused(string reason, EGlobalArenaOp operation, params int[] numbers)
    {
        _demo.CatchUp();
        Ask(operation, new GameEvent { intparam = [.. numbers] });
        Assert.Equal(reason, _demo.Refusal());
    }

    private List<DivisionInfo> Divisions()
    {
        _demo.CatchUp();
        Ask(EGA_QUALIFICATION_INFO);
        return [.. Enumerable.Range(0, 3).Select(_ => _demo.Read<DivisionInfo>(Answer(EGA_UPDATE).bytesparam![0]))];
    }

    private List<MatchInfo> Matches(int division, int stage) => Divisions()[division].kMatchStageInfo![stage].kMatchInfo!;

    private int[] Standing(params int[] places)
    {
        _demo.CatchUp();
        Ask(EGA_QUALIFICATION_INFO);
        var told = Answer(EGA_QUALIFICATION_INFO).intparam!;
        return [.. places.Select(place => told[place])];
    }

    private int Souls()
    {
        var souls = 0;
        _host.As(_demo, turn => souls = Assets.Held(turn.Player, ERewardType.RT_CardSoul));
        return souls;
    }

    private List<int> Letters()
    {
        List<int> letters = [];
        _host.As(_demo, turn => letters = Mails.Of(turn.Player).ConvertAll(static mail => mail.iFormIndex));
        return letters;
    }
}
