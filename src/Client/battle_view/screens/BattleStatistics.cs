using Shared;

namespace Client;

/// <summary>What one general did in the battle.</summary>
/// <param name="Values">Damage dealt, damage taken, healing, highest force, highest intelligence.</param>
public sealed record GeneralStatistics(int Card, int Skill, int Skin, List<float> Values)
{
    public float Dealt => Values[0];

    public float Taken => Values[1];
}

/// <summary>The figures of the player's generals, read from the rules.</summary>
internal static class BattleStatistics
{
    private const int NeutralCamp = 2;

    /// <summary>The extra warrior of this master level fights on the neutral side.</summary>
    public static bool HasNeutralGuest =>
        SYSBuzhen.Instance().IsMasterlevel() && SYSBuzhen.Instance().GetExWarriorType() == NeutralCamp;

    /// <summary>The generals of one seat with the level's extra warriors, in the order of the roster and one to a card.</summary>
    public static List<GeneralStatistics> GetStatictisData(int seat)
    {
        var isMaster = SYSBuzhen.Instance().IsMasterlevel();
        var generals = WarriorsOf(ESide.SIDE_Red)
            .Where(w => !w.IsCreature() && (w.GetData()?.m_nController == seat || (isMaster && IsExtra(w))));
        var guest = HasNeutralGuest ? WarriorsOf(ESide.SIDE_Neutral).Where(IsExtra).Take(1) : [];
        return [.. generals.Concat(guest).GroupBy(static warrior => warrior.GetCSVID(), static (_, same) => Read(same.Last()))];
    }

    /// <summary>The first general of each seat that has any, by its seat.</summary>
    public static IEnumerable<(int Seat, Warrior First)> Seats() =>
        from warrior in WarriorsOf(ESide.SIDE_Red)
        where !warrior.IsCreature()
        group warrior by warrior.GetData()?.m_nController ?? 0 into seat
        orderby seat.Key
        select (seat.Key, seat.First());

    public static Warrior? ExtraWarrior() =>
        WarriorsOf(HasNeutralGuest ? ESide.SIDE_Neutral : ESide.SIDE_Red).FirstOrDefault(IsExtra);

    private static bool IsExtra(Warrior warrior) => SYSBuzhen.Instance().IsExWarrior(warrior.GetCSVID());

    private static IEnumerable<Warrior> WarriorsOf(ESide side) =>
        SYSBattleSystem.Instance().GetSideGids(side)!
            .Select(static id => BattleState.GetBattlefield()?.GetWarriors()?.GetWarriorByGlobalID(id)).OfType<Warrior>();

    private static GeneralStatistics Read(Warrior warrior)
    {
        LogicDllInterface.GetWarriorBattleResultStatistics(warrior.GetGlobalIndex(), out var dealt, out var taken, out var cured,
            out var force, out var wit);
        return new(warrior.GetCSVID(), warrior.GetSkillID(), warrior.wSkinID, [dealt, taken, cured, force, wit]);
    }
}
