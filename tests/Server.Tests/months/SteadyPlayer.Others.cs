using Shared;
using velmorprotocol;

namespace Server.Tests.months;

// What he does with others and against them, at its time of the hour.
internal sealed partial class SteadyPlayer
{
    private const int DaysBetweenDuels = 7;
    private const int SecondsUntilTeamIsFull = 9;
    private const int BanditTeamsASitting = 2;

    /// <summary>The great ones take turns: each wants an evening of its own.</summary>
    private void GoOut()
    {
        Action[] evenings = [FightForGuild, FightForCountry, PlayForTheCup];
        evenings[_clock.Now.DayOfYear % evenings.Length]();
    }

    private void MeetOthers()
    {
        HuntBandits();
        ClimbToTheTop();
        Do(KungfuRun, 200);
        if (_clock.Now.DayOfYear % DaysBetweenDuels == 0)
        {
            Duel();
        }
    }

    private void FightForGuild()
    {
        while (!IsTired && See(Guild) is > 0 and var guild
            && Ask(new Wish("guild war", ProtocolType.CS_REQ_GUILD_WAR_INFO,
                new CSReqGuildWarInfo { guild_id = (uint)guild, server_id = 1 }, 5)))
        {
            // He goes where his people are, and takes what stands next to them. The second side sees the map turned half round.
            var way = See(turn => GuildWarOrders.MapOf(GuildWar.Mode.Advance(turn).state, guild) is not { isOver: false } map
                || turn.Now < map.begins || map.Find(turn.Player.Id) is not { Stands: true, used: < WarRoads.BattlesToLose } me
                ? null
                : Enumerable.Range(1, WarRoads.Buildings).Where(building => map.At(building).owner != me.side)
                    .Select(building => WarRoads.Way(me.to, building, next => map.At(next).owner == me.side)).OfType<List<int>>()
                    .MinBy(static way => way.Count)?.ConvertAll(building => me.side == 1 ? WarRoads.Buildings + 1 - building : building));
            if (way is not null)
            {
                Ask(new Wish("guild war", ProtocolType.CS_REQ_GUILD_WAR_ACT, new CSReqGuildWarAct
                {
                    act_type = (uint)player_act_type.ACT_BUILDING_MOVE_TO,
                    building_id = (uint)way[^1],
                    path_nodes = way.ConvertAll(static building => (uint)building),
                }));
            }

            Pass("guild war", 15);
        }

        static int Guild(Turn turn)
        {
            var (mode, guild) = (GuildWar.Mode, Guilds.Of(turn.World, turn.Player)?.id ?? 0);
            return guild != 0 && (guild_war_stage)mode.CalendarOf(turn.World).At(turn.Now).Phase
                is guild_war_stage.STAGE_ROUND_DEPLOY or guild_war_stage.STAGE_ROUND_BATTLE
                && mode.Advance(turn).state.guilds.Exists(one => one.Id == guild) ? guild : 0;
        }
    }

    private void FightForCountry()
    {
        while (!IsTired && See(static turn => Has(turn, ELimitIndex.LI_CupCountry) && Phase(turn) == CountryWar.War)
            && Ask(new Wish("country war", ProtocolType.CC_QUERY_INFO, null, 5)))
        {
            if (See(Order) is not { } order || !Ask(order))
            {
                Pass("country war", 30);
            }
        }

        if (See(static turn => Phase(turn) == CountryWar.End && CountryWar.Mode.Kept(turn).soldiers
            .GetValueOrDefault(turn.Player.Id)?.own is { isPaid: false, reward.selfZhangong: > 0 }))
        {
            Ask(Wish.Of("country war", ProtocolType.CC_REWARD_ZHANGONG));
        }

        static int Phase(Turn turn) => CountryWar.Mode.CalendarOf(turn.World).At(turn.Now).Phase;

        static Wish? Order(Turn turn)
        {
            const int Ladder = 0, Grain = 2, SecondsToTheGate = 75;
            var war = Theatre.Of(turn);
            var (me, own) = (war.Me, war.Me.own!);
            if (me.team != 0 || me.city == 0)
            {
                return null;
            }

            if (me.troops < war.MostTroops(me) / 2 && own.resources[Grain] >= CountryWar.Rules.nBuyBlCostLc)
            {
                return Wish.Of("country war", ProtocolType.CC_BUY_BINGLI);
            }

            if (own.engines[Ladder] == 0)
            {
                return Wish.Of("country war", ProtocolType.CC_CREATE_QIXIE, Ladder);
            }

            var target = war.Neighbours(war.City(me.city))
                .Where(city => city.faction != me.country && !war.IsProtected(city.faction)).MinBy(static city => city.chengfang);
            return me.troops == 0 || target is null ? null
                : Wish.Of("country war", ProtocolType.CC_JOIN_TEAM, Ladder, 0, target.csvID, 0) with
                {
                    Seconds = SecondsToTheGate,
                };
        }
    }

    private void PlayForTheCup()
    {
        while (!IsTired && See(static turn => Has(turn, ELimitIndex.LI_Arena)
            && Cup.StageNow(turn) == ECompetitorStage.ECOMP_STAGE_OPENED)
            && Ask(new Wish("world cup", ProtocolType.CS_COMPETITOR_FIND_TARGET, null, 5))
            && Fight(new Wish("world cup", ProtocolType.CS_COMPETITOR_DO_BATTLE_TARGET)) is not null)
        {
        }

        while (!IsTired
            && See(static turn => Has(turn, ELimitIndex.LI_Arena)
                && Cup.StageNow(turn) is > ECompetitorStage.ECOMP_STAGE_OPENED and < ECompetitorStage.ECOMP_STAGE_SHOW))
        {
            if (See(Bet) is not { } bet || !Ask(bet))
            {
                var target = See(Target);
                if (target == 0 || Fight(Wish.Of("world cup", ProtocolType.CS_CUP_TEAM_CHALL, target)) is null)
                {
                    Pass("world cup", 30);
                }
            }
        }

        static Wish? Bet(Turn turn)
        {
            var (finals, now) = (Cup.Instance.Advance(turn).state.finals, Cup.FinalsNow(turn));
            return finals.stakes.Find(stake =>
                stake.player == turn.Player.Id && !stake.isTaken && CupBets.HasWon(finals, stake) == true) is { } won
                ? Wish.Of("world cup", ProtocolType.CS_CUP_TEAM_GET_REWARD, won.round)
                : now.Stage != FinalsStage.Bets
                    || finals.stakes.Exists(stake => stake.player == turn.Player.Id && stake.round == now.Round) ? null
                : Wish.Of("world cup", ProtocolType.CS_CUP_TEAM_GUESS, finals.PairsOf(now.Round).Select(static pair => pair.first)
                    .MaxBy(team => FinalsPlay.PowerOf(turn.World, finals.teams[team])), now.Round);
        }

        static int Target(Turn turn)
        {
            var (finals, now) = (Cup.Instance.Advance(turn).state.finals, Cup.FinalsNow(turn));
            var made = finals.MadeBy(now.Round, turn.Player.Id);
            return now.Stage != FinalsStage.Challenges || made.Count >= CupRules.Flags
                || finals.PairOf(now.Round, finals.TeamOf(turn.Player.Id)) is not { } pair
                ? 0
                : finals.teams[pair.Other(finals.TeamOf(turn.Player.Id))].members.Where(member =>
                    !made.Exists(challenge => challenge.target == member)
                        && finals.ProtectedUntil(now.Round, member, FinalsPlay.Settings.nProtectTime) <= turn.Now)
                    .OrderBy(member => Power.Of(turn.World.Players.Find(member)!)).FirstOrDefault();
        }
    }

    private void HuntBandits()
    {
        for (var hunt = 0; hunt < BanditTeamsASitting && !IsTired && See(Camp) is { } level; hunt++)
        {
            if (!Ask(Team(ETeamOperation.Found, level.id, 0) with { Seconds = SecondsUntilTeamIsFull })
                || !Ask(Team(ETeamOperation.Start)) || Fight(Team(ETeamOperation.Ready)) is not { bWin: true })
            {
                break;
            }

            Ask(Team(ETeamOperation.Leave));
        }

        static Wish Team(ETeamOperation operation, params int[] numbers) =>
            new("bandits", ProtocolType.CS_TEAM,
                new GameEvent { eventtype = (int)operation, intparam = [(int)ETeamType.Bandits, .. numbers] });

        static CSVLevel.Item? Camp(Turn turn)
        {
            var (theme, stars) =
                (BanditSeason.ThemeOf(BanditSeason.Instance.Now(turn).Cycle), Campaign.Of(turn.Player).banditstars!);
            return !Has(turn, ELimitIndex.LI_Bandit) ? null : CSVBanditLevel.Instance().m_kItems.Values
                .Where(camp =>
                    camp.nTheme == theme && (camp.nIndex == 1 || stars[camp.Place - 1] > 0) && Bandits.CanPay(turn, camp.nLevel))
                .Select(static camp => CSVLevel.Instance().GetItem(camp.nLevel)!)
                .LastOrDefault(level => level.nStandardZhanli <= Power.Of(turn.Player));
        }
    }

    private void ClimbToTheTop()
    {
        Do(Rewards);
        while (!IsTired && See(static turn => Has(turn, ELimitIndex.LI_TopArena)
            && Held(turn, ERewardType.RG_NORMAL, (int)ENormalRewardType.RNT_TOPARENA_CHANCE) > 0)
            && Ask(Top(ETopArenaOp.ETA_FIND_TARGET)) && Fight(Top(ETopArenaOp.ETA_DO_BATTLE)) is not null)
        {
        }

        static Wish Top(ETopArenaOp operation, params int[] numbers) =>
            new("top arena", ProtocolType.CS_TOPARENA, new GameEvent { eventtype = (int)operation, intparam = [.. numbers] });

        static IEnumerable<Wish> Rewards(Turn turn) =>
            from row in CSVTopArenaReward.Instance().m_kItems.Values
            where Has(turn, ELimitIndex.LI_TopArena)
            let own = turn.Player.Look<TopArenaStanding>()
            where (ETopArenaReward)row.nType switch
            {
                ETopArenaReward.Title => TopArenaRules.TitleOf(own.highest)?.id >= row.nCond
                    && (own.titleRewards & (1 << row.nLevel)) == 0,
                ETopArenaReward.Advance => own.highestEver >= row.nCond && !own.advanceRewards.Contains(row.nLevel),
                _ => false,
            }
            select Top(ETopArenaOp.ETA_GET_REWARD, row.nType, row.nLevel);
    }

    /// <summary>The next step of a run, as far as the free tickets go.</summary>
    private static IEnumerable<Wish> KungfuRun(Turn turn)
    {
        const int SecondsOfAFight = 45;
        if (!Has(turn, ELimitIndex.LI_Kungfu))
        {
            return [];
        }

        var (run, match, settings) = (turn.Player.Look<KungfuRun>(), KungfuRooms.Of(turn), KungfuRuns.Settings);
        var hasTicket = CSVKungfuTicket.Instance().m_kItems.Values.ElementAtOrDefault(Daily.Part<KungfuDay>(turn).runs)
            is { iNormalEntrance: 0 };
        return run.StageIn(match) switch
        {
            KungfuStage.Idle => hasTicket ? [Step(KUNGFU_EVENT_TTYPE.EK_ENTER)] : [],
            KungfuStage.PicksCards => [Step(KUNGFU_EVENT_TTYPE.EK_PICK_CARD,
                run.offered.MaxBy(static card => CSVCard.Instance().GetItem(card)!.nQuality))],
            KungfuStage.PicksWeapons => [Step(KUNGFU_EVENT_TTYPE.EK_PICK_WEAPON, run.offered[0])],
            KungfuStage.Ready => [Step(KUNGFU_EVENT_TTYPE.EK_SEARCH) with { Seconds = settings.iSearchTime }],
            KungfuStage.Meets when match!.stage == KungfuRoomStage.Forms =>
                [Step(KUNGFU_EVENT_TTYPE.EK_BUZHEN_FINISH) with { Seconds = SecondsOfAFight }],
            KungfuStage.Over => [Step(KUNGFU_EVENT_TTYPE.EK_REWARD)],
            _ => [Step(KUNGFU_EVENT_TTYPE.EK_KUNGFU_INFO)],
        };

        static Wish Step(KUNGFU_EVENT_TTYPE operation, int number = 0) =>
            new("kungfu", ProtocolType.CS_KUNGFU_EVENT, new GameEvent { eventtype = (int)operation, intparam = [number, 0] });
    }

    private void Duel()
    {
        const int Room = 77, SecondsUntilSomebodyComes = 15, SecondsOfADuel = 60;
        if (!IsTired && See(static turn => Has(turn, ELimitIndex.LI_Date))
            && Ask(Date(EDateOP.ED_ENTER_ROOM, Room, (int)EDateEnter.EDE_FIGHT))
            && Ask(Date(EDateOP.ED_SEND_LINK) with { Seconds = SecondsUntilSomebodyComes })
            && Ask(Date(EDateOP.ED_READY) with { Seconds = SecondsOfADuel }))
        {
            Ask(Date(EDateOP.ED_BATTLE_OVER));
            Ask(Date(EDateOP.ED_QUIT_ROOM));
        }

        static Wish Date(EDateOP operation, params int[] numbers) =>
            new("duels", ProtocolType.CS_DATE, new GameEvent { eventtype = (int)operation, intparam = [.. numbers] });
    }
}
