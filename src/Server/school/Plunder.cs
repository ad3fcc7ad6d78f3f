using Shared;
using velmorprotocol;
using static Shared.EBattleType;

namespace Server;

/// <summary>The player plunders: somebody of about his power, a camp of the campaign, or whoever plundered him.</summary>
internal static class Plunder
{
    /// <summary>One in this many targets is a camp.</summary>
    private const int Camps = 4;

    /// <summary>One in this many targets has an errand under way, a part of which can be had.</summary>
    private const int TargetsOnErrands = 3;

    private const int Candidates = 6;

    public static void Register(Routes routes)
    {
        routes.On<CSPvPFindTarget>(ProtocolType.CS_PVP_FIND_RES_TARGET, Search);
        routes.On<CSStartPvP>(ProtocolType.CS_RES_PRODUCE_DO_PLUNDER, Fight);
        routes.Settles(EBT_RES_PRODUCE_PVP, Settle);
        routes.Settles(EBT_PlunderPVEBattle, Settle);
        routes.AtLogin(LoginStep.Progress, SendTarget);
    }

    /// <summary>
    /// The souls of one win at the highest campaign level that the player has won:
    /// the measure of what he can lose or win.
    /// </summary>
    public static int OneWin(Player player) =>
        150 + (16 * Math.Max(0, Campaign.Stars(player, EGuanQiaType.GQ_Normal).FindLastIndex(static stars => stars > 0)));

    /// <summary>
    /// The souls that a war pays by its ranking, in such wins:
    /// one less for each place, down to the fewest, which also those without a place get.
    /// </summary>
    public static Reward ByPlace(Player player, int place, int mostWins, int fewestWins, double share)
    {
        var wins = place < 0 ? fewestWins : Math.Max(fewestWins, mostWins - place);
        return new Reward(ERewardType.RT_CardSoul, 0, (int)(wins * OneWin(player) * share));
    }

    private static void Search(Turn turn, CSPvPFindTarget request)
    {
        Limits.Require(turn, ELimitIndex.LI_Manor);
        Limits.Require(turn, ELimitIndex.LI_PVP);
        if (request.pvptype == (int)EPlunderTarget.Raider)
        {
            var enemy = Raids.Find(turn, request.targetid, ERaidResult.Lost);
            var avenged = turn.World.Players.Find(enemy.iEnemyPID) ?? throw new Refusal(Refusal.NoSuchPlayer);

            // Asking is free, so whoever asks again is offered the same.
            var chance = new Random(ServerClock.SeedOf(turn.World, $"revenge of {turn.Player.Id}", enemy.RecordID));
            Offer(turn, Describe(turn, avenged, Math.Max(enemy.LostRes, OneWin(turn.Player)), chance), enemy.RecordID);
            return;
        }

        Refusal.Unless(request.pvptype == (int)EPlunderTarget.Anybody, Refusal.Malformed);
        if (Draw(turn) is not { } found)
        {
            turn.Event(EGameEvent.GE_PLUNDER_NOT_FOUND_TARGET);
            return;
        }

        var estates = School.Estates(turn.Player);
        Assets.Pay(turn, ERewardType.RT_CardSoul, Estates.SearchPrice(
            estates.successcount, Power.Level(turn.Player), Manor.GuildLevel(turn), Manor.Activity(turn).Search));
        Assets.Send(turn);
        Offer(turn, found, 0);
    }

    private static void Offer(Turn turn, SCPvPInfo target, int avenges)
    {
        var robbery = turn.Player.Part<Robbery>();
        (robbery.target, robbery.avenges) = (target, avenges);
        SendTarget(turn);
    }

    // What was paid for stays on offer until it is fought.
    private static void SendTarget(Turn turn)
    {
        if (turn.Player.Look<Robbery>().target is { } target)
        {
            turn.Send(ProtocolType.SC_PVP_INFO, target);
        }
    }

    private static SCPvPInfo? Draw(Turn turn)
    {
        var camps = CSVResProductNpcConfig.Instance().m_kItems.Values.Select(row => CSVLevel.Instance().GetItem(row.nLevelId))
            .OfType<CSVLevel.Item>().Where(level => Campaign.Stars(turn.Player, level) > 0).TakeLast(2).ToArray();
        if (camps.Length > 0 && turn.Random.Next(Camps) == 0)
        {
            var camp = turn.Random.One(camps);
            return new SCPvPInfo
            {
                nid = turn.Player.NewGuid(),
                battleType = (int)EBT_PlunderPVEBattle,
                ntargetplayerid = camp.id,
                strName = camp.strSectionName,
            };
        }

        var last = turn.Player.Look<Robbery>().target?.ntargetplayerid;
        var near = Bots.Near(turn.World, Power.Of(turn.Player), Candidates, turn.Random, bot => bot.Id != last).ToArray();
        return near.Length == 0 ? null : Describe(turn, turn.Random.One(near), OneWin(turn.Player), turn.Random);
    }

    private static SCPvPInfo Describe(Turn turn, Player other, int souls, Random chance)
    {
        var (plan, cards) = (Troops.Of(other).For(EBT_RES_PRODUCE_PVP), new List<SPvPWarriorInfo>());
        var (army, sum) = (Power.Army(other, plan), default(Abilities));
        foreach (var troop in plan.troops!)
        {
            if (Cards.Find(other, troop.commandercardguid) is { } card)
            {
                sum += army.Commander(troop);
                cards.Add(new SPvPWarriorInfo
                {
                    csvcardid = card.cardID,
                    ilevel = card.caredLevel,
                    iLevelAdvance = card.cardAdvLevel,
                    iZhanli = army.Of(troop),
                    kTroopInfo = card,
                });
            }
        }

        var power = Power.Of(turn.Player);
        var errands = CSVResProductTask.Instance().m_kItems.Values.Where(row => row.nLowPower <= power && power <= row.nHighPower)
            .ToArray();
        return new SCPvPInfo
        {
            nid = turn.Player.NewGuid(),
            battleType = (int)EBT_RES_PRODUCE_PVP,
            ntargetplayerid = other.Id,
            force = sum.Force,
            intelligence = sum.Intelligence,
            troops = sum.Troops,
            resourcevalue = souls,
            strName = other.Face.playername,
            kWarriorInfo = cards,
            targetPlunderInfo = errands.Length > 0 && chance.Next(TargetsOnErrands) == 0
                ? new SCPvpPlunderInfo { csvTaskId = chance.One(errands).id, maxLevel = 1 }
                : null,
        };
    }

    // A target can be fought once.
    private static void Fight(Turn turn, CSStartPvP request)
    {
        var robbery = turn.Player.Part<Robbery>();
        var target = robbery.target ?? throw new Refusal(Refusal.Gone);
        var isCamp = target.battleType == (int)EBT_PlunderPVEBattle;
        Refusal.Unless(request.nid == (isCamp ? target.ntargetplayerid : target.nid), Refusal.Gone);
        var battle = isCamp
            ? LevelFights.Set(turn, EBT_PlunderPVEBattle,
                CSVLevel.Instance().GetItem(target.ntargetplayerid) ?? throw new Refusal(Refusal.Gone))
            : Fights.Set(turn, EBT_RES_PRODUCE_PVP, Armies.Of(turn.World, turn.Player, EBT_RES_PRODUCE_PVP), Armies.Of(
                turn.World, turn.World.Players.Find(target.ntargetplayerid) ?? throw new Refusal(Refusal.Gone),
                EBT_RES_PRODUCE_PVP));
        Fights.Begin(turn, battle, request.nid);
        (robbery.fought, robbery.target, robbery.avenged, robbery.avenges) = (target, null, robbery.avenges, 0);
    }

    private static void Settle(Turn turn, Fight fight)
    {
        var robbery = turn.Player.Part<Robbery>();
        if (robbery.fought is not { } target)
        {
            return;
        }

        robbery.fought = null;
        var estates = School.Estates(turn.Player);

        // A player who only attacks a camp keeps his own protection.
        estates.lastplundertime = target.battleType == (int)EBT_RES_PRODUCE_PVP ? turn.Now : estates.lastplundertime;
        if (fight.Won)
        {
            (estates.successcount, estates.lastsuccesstime) = (estates.successcount + 1, turn.Now);
            Raids.Forget(turn, robbery.avenged);
            var spoils = Spoils(turn, target);
            Server.Spoils.OfBattle(turn, spoils);
            var souls = spoils.Where(static reward => reward.Kind == ERewardType.RT_CardSoul).Sum(static reward => reward.Count);
            WeeklyRankings.Raided(turn, souls);
            turn.Event(EGameEvent.GE_PlunderResMsg, [souls], [target.strName ?? ""]);
            News.Tell(turn, EBroadcastType.EB_ResProduct_Plunder_Win, souls);
        }

        Manor.Send(turn);
    }

    private static List<Reward> Spoils(Turn turn, SCPvPInfo target)
    {
        if (target.battleType == (int)EBT_PlunderPVEBattle)
        {
            var level = CSVLevel.Instance().GetItem(target.ntargetplayerid)!;
            return Server.Spoils.Roll(turn, level.nDropBagID, level.nDropMaxCount);
        }

        var errand = target.targetPlunderInfo is { } plundered
            ? CSVResProductTaskReward.Instance().TiersOf(plundered.csvTaskId).Take(plundered.maxLevel)
                .Select(static tier => tier.Reward)
            : [];
        return [new Reward(ERewardType.RT_CardSoul, 0, target.resourcevalue), .. Rewards.Read([.. errand])];
    }

    private sealed class Robbery
    {
        public SCPvPInfo? target;

        /// <summary>The record of the log that a win strikes out; 0 for none.</summary>
        public int avenges;

        public SCPvPInfo? fought;
        public int avenged;
    }
}
