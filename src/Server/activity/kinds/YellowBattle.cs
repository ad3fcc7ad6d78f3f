using Shared;
using velmorprotocol;
using static Shared.EActivityYellowBattleMsgType;

namespace Server;

/// <summary>A player's part in the day's war game: an area, an enemy who fits, and strength that every fight costs.</summary>
internal static class YellowBattle
{
    private const int FullStrength = 100;
    private const int SecondsOfRest = 600;
    private const int SecondsToRecover = 600;
    private const int Recovered = 5;
    private const int PriceOfStrength = 100;

    // What the game shows as the troops' state: rested ones fight better than usual.
    private const int Fresh = 25;

    private const int WithoutOrders = -1;

    /// <summary>The rows of leaders in CSVYellowBattleLevel begin behind this one.</summary>
    private const int Leaders = 100;

    private const int OneOfSoManyIsTheLeader = 3;
    private const double LeadersStrength = 1.15;
    private const int PowerForASoul = 14;
    private const int JigsawPiece = 27;

    /// <summary>The enemies of the areas, measured by the player.</summary>
    private static readonly double[] _areas = [0.85, 1, 1.15];

    private static readonly YellowField _field = new();

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_YellowBattle, Act);

        // The formation screen closes its request with an empty one.
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_None, static (_, _) => { });
        routes.On(ProtocolType.CS_REQ_GUILD_HUANGJIN_RANKING,
            turn => turn.Send(ProtocolType.SC_GUILD_HUANGJIN_RANKING, _field.Guilds(turn)));
        routes.WithActivities(Tell);
        routes.EachDay(Tell);
        routes.Runs(_field);
        Activities.KeepsTimes<YellowTroops>(routes, static (own, times) =>
        {
            times.Past(ref own.recovered);
            times.End(ref own.restsUntil, SecondsOfRest);
        });
    }

    /// <summary>What the player's guild has done today; null for none.</summary>
    public static GuildHuangjinRankingNode? OwnGuild(Turn turn) => _field.Guilds(turn).self_guild_info;

    public static void Settle(Turn turn, CSVActivity.Item _, Fight fight)
    {
        if (CSVLevel.Instance().GetItem(fight.Notes[0]) is not { } level)
        {
            return;
        }

        var army = fight.Data.defence!.warriors!.Sum(static warrior => (long)warrior.nTroops);

        // Damage is counted in hit points, of which every man has many.
        var fallen = (long)(fight.Damage / CSVDamageFormula.Instance().GetItem(0)!.fHPTroopsCoef);
        var kills = fight.Won ? army : Math.Min(army / 2, fallen);
        _field.Beat(turn, (int)kills, level.nStandardZhanli * kills / Math.Max(1, army));
        if (fight.Won)
        {
            Spoils.OfBattle(turn, [new Reward(ERewardType.RT_CardSoul, 0, level.nStandardZhanli / PowerForASoul),
                new Reward(ERewardType.RG_ACTIVITY_LIMIT, JigsawPiece, 1)]);
        }

        Tell(turn);
    }

    private static void Tell(Turn turn)
    {
        foreach (var activity in Activities.Open(turn, EActivityType.EAT_YellowBattle))
        {
            turn.Send(ProtocolType.SC_YELLOWBATTLE_ACTIVITYINFO, _field.Describe(turn, 0));
            SendOwn(turn, Rested(turn, activity));
        }
    }

    private static void Act(Turn turn, GameEvent request)
    {
        var activity = Activities.Asked(turn, request);
        var (own, value) = (Rested(turn, activity), request.Number(2));
        switch ((EActivityYellowBattleMsgType)request.Number(1))
        {
            case YBMT_Level:
                Choose(turn, activity, own, value);
                break;
            case YBMT_Fight:
                Refusal.Unless(own.level != 0, Refusal.NotEarned);
                var level = CSVLevel.Instance().GetItem(own.level)!;
                own.level = 0;
                ActivityFights.Begin(turn, activity, level, own.state / (double)FullStrength, own.state);
                break;
            case YBMT_Buy:
                Restore(turn, activity, own);
                break;
            case YBMT_Drop:
                own.level = 0;
                break;
            case YBMT_Fatigue or YBMT_Playerinfo:
                SendOwn(turn, own);
                break;
            case YBMT_Baseinfo:
                turn.Send(ProtocolType.SC_YELLOWBATTLE_ACTIVITYINFO, _field.Describe(turn, value));
                break;
            case YBMT_Notice:
                turn.Send(ProtocolType.SC_YELLOWBATTLE_NOTICE, _field.News(turn, value));
                break;
            default:
                throw new Refusal(Refusal.Malformed);
        }
    }

    /// <summary>Finds an enemy for an area. The march costs orders and strength, whether the player then fights or not.</summary>
    private static void Choose(Turn turn, CSVActivity.Item activity, YellowTroops own, int area)
    {
        Refusal.Unless(area >= 1 && area <= _areas.Length, Refusal.Malformed);
        Refusal.Unless(own.restsUntil == 0, "FatigueOut");
        var left = _field.Left(turn);
        Refusal.Unless(left > 0, Refusal.NotOpen);
        var meetsLeader = left < YellowField.Threshold(area) && turn.Random.Next(OneOfSoManyIsTheLeader) == 0;
        var level = ActivityFights.Near(Power.Of(turn.Player) * _areas[area - 1] * (meetsLeader ? LeadersStrength : 1));
        if (Assets.Held(turn.Player, ERewardType.RT_Junling) < level.nNeedMilitaryOrder)
        {
            turn.Event(EGameEvent.GE_Activity, activity.id, (int)YBMT_Level, WithoutOrders, 0);
            return;
        }

        var enemy = meetsLeader ? Leaders + area : Math.Max(1, CSVZhanliLevel.Instance().LevelOf(level.nStandardZhanli));
        Assets.Pay(turn, ERewardType.RT_Junling, level.nNeedMilitaryOrder);
        Assets.Send(turn);
        (own.level, own.state) = (level.id, Math.Min(FullStrength, FullStrength - own.lost) + Fresh);
        own.lost = Math.Min(FullStrength, own.lost + (CSVYellowBattleLevel.Instance().GetItem(enemy)?.nFatigue ?? 0));
        if (own.lost == FullStrength)
        {
            own.restsUntil = turn.Now + SecondsOfRest;
        }

        turn.Event(EGameEvent.GE_Activity, activity.id, (int)YBMT_Level, level.id, enemy);
        SendOwn(turn, own);
    }

    private static void Restore(Turn turn, CSVActivity.Item activity, YellowTroops own)
    {
        var isPaid = own.lost > 0 && Assets.Held(turn.Player, ERewardType.RT_Money) >= PriceOfStrength;
        if (isPaid)
        {
            Assets.Pay(turn, ERewardType.RT_Money, PriceOfStrength);
            Assets.Send(turn);
            (own.lost, own.restsUntil) = (0, 0);
            SendOwn(turn, own);
        }

        turn.Event(EGameEvent.GE_Activity, activity.id, (int)YBMT_Buy, isPaid ? 0 : 1);
    }

    /// <summary>The player's troops as they are now: strength comes back with time, and all of it after a forced rest.</summary>
    private static YellowTroops Rested(Turn turn, CSVActivity.Item activity)
    {
        var own = Activities.Part<YellowTroops>(turn, activity);
        var before = own.lost;
        if (own.restsUntil != 0 && turn.Now >= own.restsUntil)
        {
            (own.lost, own.restsUntil) = (0, 0);
            turn.Event(EGameEvent.GE_Activity, activity.id, (int)YBMT_Fatigue, before);
        }
        else if (own.restsUntil == 0)
        {
            own.lost = (int)Math.Max(0, own.lost - (Math.Max(0, turn.Now - own.recovered) / SecondsToRecover * Recovered));
        }

        // The part of a step that has gone by counts for the next.
        own.recovered = own.lost == 0 || own.restsUntil != 0
            ? turn.Now
            : turn.Now - ((turn.Now - own.recovered) % SecondsToRecover);
        return own;
    }

    private static void SendOwn(Turn turn, YellowTroops own) =>
        turn.Send(ProtocolType.SC_YELLOWBATTLE_PLAYERINFO, new SCYellowBattlePlayerInfo
        {
            nFatigue = FullStrength - own.lost,
            nKilledWarriors = _field.Kills(turn),
            nLeftTime = (int)Math.Max(0, own.restsUntil - turn.Now),
        });

    private sealed class YellowTroops
    {
        /// <summary>Of their strength.</summary>
        public int lost;

        /// <summary>Up to when strength that has come back is counted.</summary>
        public long recovered;

        /// <summary>0 while they need no rest.</summary>
        public long restsUntil;

        /// <summary>The enemy who waits; 0 for none.</summary>
        public int level;

        /// <summary>In percent, on the day of the march.</summary>
        public int state;
    }
}
