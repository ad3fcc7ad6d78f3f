using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The systems of the game that are open to a player, and the gifts that come with them.</summary>
internal static class Limits
{
    private const int FirstCardLevel = 20;
    private const int LastGift = 63;
    private const int LatePower = 14_000;

    // Every few power levels, generals may grow by some more levels.
    private const int RanksAStep = 5;
    private const int CardLevelsAStep = 10;

    // When the late systems opened in the first worlds: the level of the campaign or the power that it took.
    private static readonly (int System, int Level)[] _firstLevels =
    [
        (1004, 3), (1006, 8), (1009, 6), (1012, 3), (1016, 16), (1017, 1), (1019, 7), (1024, 33), (1026, 10), (1028, 8),
        (1029, 33), (1030, 3), (1033, 35), (1048, 14), (1049, 6), (1050, 8), (1053, 18),
    ];

    private static readonly (int System, int Power)[] _firstPowers =
    [
        (1007, 14_000), (1021, 10_000), (1027, 16_000), (1031, 13_000), (1032, 5200), (1034, 7600), (1035, 18_000),
        (1036, 18_000), (1038, 6000), (1039, 9200), (1040, 10_000), (1042, 8000), (1043, 18_000), (1046, 20_000),
        (1054, 23_000), (1055, 21_500),
    ];

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_OPEN_LIMIT, TakeGifts, Send);
        routes.AtLogin(LoginStep.Assets, turn =>
        {
            KeepOpen(turn.Player);
            KeepGifts(turn.Player);
            Send(turn);
        });
        routes.EachDay(Send);
    }

    public static LimitAsset Of(Player player) =>
        player.Part(() => new LimitAsset { bitFlag = [], IntFlag = [TroopCount.First, FirstCardLevel], rewardFlag = [] });

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_LIMIT_ASSET, Of(turn.Player));

    /// <summary>Refuses the request if the player hasn't come as far as this system.</summary>
    public static void Require(Turn turn, ELimitIndex system) => Refusal.Unless(Has(turn.Player, system), Refusal.NotOpen);

    /// <summary>The player has come as far as this system.</summary>
    public static bool Has(Player player, ELimitIndex system) =>
        Bits.Has(Of(player).bitFlag, (int)system) || Reached(player).Exists(row => row.id == (int)system);

    /// <summary>
    /// Raises the numbers and opens every system whose conditions are met now.
    /// The game announces those that have a place among the flags, and the later ones whose row says so.
    /// </summary>
    public static void OpenDue(Turn turn)
    {
        var limits = Of(turn.Player);
        Raise(turn, ELimitIntIndex.LII_TroopCount, ERewardType.RT_LimitTroopCount,
            TroopCount.First + TroopCount.Levels.Count(level => Campaign.IsOpen(turn.Player, level)));
        var cardLevel = FirstCardLevel + (Power.Level(turn.Player) / RanksAStep * CardLevelsAStep);
        Raise(turn, ELimitIntIndex.LII_CardUpgrade, ERewardType.RT_LimitCardUpgrade,
            Math.Min(cardLevel, CSVCardLevel.Instance().m_kItems.Keys.Max()));
        var due = Reached(turn.Player).Where(row => !Bits.Has(limits.bitFlag, row.id)).ToList();
        if (due.Count > 0)
        {
            due.ForEach(row => limits.bitFlag = Bits.With(limits.bitFlag, row.id));
            Send(turn);
            if (turn.Player.Session is not null)
            {
                turn.World.Routes.Modes.FindAll(mode => due.Exists(row => row.id == (int?)mode.System))
                    .ForEach(mode => mode.SendStage(turn));
                turn.World.Routes.Openings.FindAll(opening => due.Exists(row => row.id == (int)opening.System))
                    .ForEach(opening => opening.Send(turn));
            }

            due.FindAll(static row => HasFlag(row) || row.sendMessage != 0).ForEach(row => turn.Event(EGameEvent.GE_LimitOpen, row.id));
        }
    }

    /// <summary>What was once open stays open, even if the tables ask for more by now.</summary>
    private static void KeepOpen(Player player)
    {
        var limits = Of(player);
        if (Campaign.IsOpen(player, 1) && !Bits.Has(limits.bitFlag, (int)ELimitIndex.LI_Config))
        {
            var open = _firstLevels.Where(first => Campaign.IsOpen(player, first.Level)).Select(static first => first.System)
                .Concat(_firstPowers.Where(first => Power.Of(player) >= first.Power).Select(static first => first.System))
                .Append((int)ELimitIndex.LI_Config);
            limits.bitFlag = open.Aggregate(limits.bitFlag, Bits.With);
        }
    }

    /// <summary>
    /// In the first worlds the arena's gift had the flag that weapons have now, and the other way round.
    /// Nobody has taken the gift of an arena that is still closed: it was that of weapons.
    /// </summary>
    private static void KeepGifts(Player player)
    {
        var (limits, rows) = (Of(player), CSVSystemLimit.Instance());
        var (arena, weapons) =
            (rows.GetItem((int)ELimitIndex.LI_Arena)!.nOrder, rows.GetItem((int)ELimitIndex.LI_Weapon)!.nOrder);
        if (Bits.Has(limits.rewardFlag, arena) && !Has(player, ELimitIndex.LI_Arena))
        {
            limits.rewardFlag = Bits.With(limits.rewardFlag, weapons);
            limits.rewardFlag[arena / 8] &= (byte)~(1 << (arena % 8));
        }
    }

    /// <summary>
    /// Opens every system that has a flag, as if its gift was taken long ago.
    /// Those of the late systems still wait.
    /// </summary>
    public static void OpenAll(Player player)
    {
        var limits = Of(player);
        foreach (var row in CSVSystemLimit.Instance().m_kItems.Values.Where(HasFlag).Union(Reached(player)))
        {
            limits.bitFlag = HasFlag(row) ? Bits.With(limits.bitFlag, row.id) : limits.bitFlag;
            if (HasGift(row) && row.zhanliLimit < LatePower)
            {
                limits.rewardFlag = Bits.With(limits.rewardFlag, row.nOrder);
            }
        }
    }

    private static void Raise(Turn turn, ELimitIntIndex limit, ERewardType kind, int value)
    {
        var numbers = Of(turn.Player).IntFlag!;
        if (value > numbers[(int)limit])
        {
            numbers[(int)limit] = value;
            Send(turn);
            turn.Event(EGameEvent.GE_LimitValue, (int)kind, 0, value);
        }
    }

    private static void TakeGifts(Turn turn, GameEvent request)
    {
        OpenDue(turn);
        var limits = Of(turn.Player);
        foreach (var row in CSVSystemLimit.Instance().m_kItems.Values.Where(row => request.intparam?.Contains(row.id) == true
            && row.bOpen != 0 && Has(turn.Player, (ELimitIndex)row.id) && HasGift(row) && !Bits.Has(limits.rewardFlag, row.nOrder)))
        {
            limits.rewardFlag = Bits.With(limits.rewardFlag, row.nOrder);
            Rewards.Grant(turn, [new Reward((ERewardType)row.arrExtraReward[0], row.arrExtraReward[1], row.arrExtraReward[2])],
                ERewardSourceType.RST_Normal);
        }
    }

    private static bool HasFlag(CSVSystemLimit.Item row) =>
        row.id is >= (int)ELimitIndex.LI_Begin and < (int)ELimitIndex.LI_Count;

    private static bool HasGift(CSVSystemLimit.Item row) => row.nOrder is >= 0 and <= LastGift && row.arrExtraReward[0] != 0;

    private static List<CSVSystemLimit.Item> Reached(Player player) => [.. CSVSystemLimit.Instance().m_kItems.Values.Where(row =>
        row.bOpen != 0 && Power.Of(player) >= row.zhanliLimit && Story.Finished(player) >= row.taskLimit
        && Campaign.IsOpen(player, row.guanQiaLimit[1]))];
}
