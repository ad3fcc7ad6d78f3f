using velmorprotocol;

namespace Shared;

/// <summary>What a loser can change before he tries again.</summary>
public enum EDefeatLesson
{
    /// <summary>Most of his generals are of no use against the arm with the given number.</summary>
    Arm,

    /// <summary>One more troop could march.</summary>
    Room,

    /// <summary>A general who is far stronger than one of his leaders has stayed at home.</summary>
    Reserve,

    /// <summary>The enemy was stronger by the given percentage.</summary>
    Strength,

    /// <summary>A general of the given level lags far behind the best.</summary>
    WeakLink,
}

/// <summary>The lessons of a lost battle. A player who only heard one at a time would lose once for each.</summary>
public static class DefeatLessons
{
    /// <summary>
    /// An enemy who is stronger by this many per cent wins against nearly any line-up, even one with all its skills.
    /// </summary>
    public const int FarStronger = 15;

    /// <summary>A general whose level is this many times lower than another's falls first, and leaves the others alone.</summary>
    private const int FarBehind = 2;

    /// <summary>Nobody reads more than that between two battles.</summary>
    private const int AtOnce = 2;

    private const int Arms = 3;

    /// <summary>The arm that beats most of an army; none where no arm does.</summary>
    public static int? Hunters(BattleTroop? enemy) => MainArm(GeneralsOf(enemy)) is { } arm ? Hunter(arm) : null;

    /// <summary>Elite soldiers fight as those whom they come from.</summary>
    public static int ArmOf(int soldiers) => CSVSoldireTech.Instance().m_kItems.Values
        .FirstOrDefault(row => row.nType == soldiers)?.nBaseType ?? soldiers;

    /// <summary>Those that help most, the most helpful first.</summary>
    /// <param name="reserve">The arm of a far stronger general who has stayed at home; null for none.</param>
    public static List<(EDefeatLesson Lesson, int Value)> Of(BattleTroop? own, BattleTroop? enemy, bool hasRoom, int? reserve = null)
    {
        var (ours, stronger) = (GeneralsOf(own), Lead(own, enemy));
        var isWeaker = stronger >= FarStronger && !hasRoom;
        var lessons = new List<(EDefeatLesson, int)>();

        // Spears stop riders, riders catch archers, archers thin spears.
        if (!isWeaker && MainArm(GeneralsOf(enemy)) is { } arm
            && ours.Count(general => ArmOf(general) == Hunter(arm)) * 2 < ours.Count)
        {
            lessons.Add((EDefeatLesson.Arm, arm));
        }

        if (hasRoom)
        {
            lessons.Add((EDefeatLesson.Room, 0));
        }

        // If another arm is wanted, the reserve must be of that arm. He takes the place of the lowest general, so nobody is left
        // to raise.
        var hasReserve = reserve is not null
            && (lessons.Count == 0 || (lessons is [(EDefeatLesson.Arm, var beaten)] && reserve == Hunter(beaten)));
        if (hasReserve)
        {
            lessons.Add((EDefeatLesson.Reserve, 0));
        }

        if (isWeaker)
        {
            lessons.Add((EDefeatLesson.Strength, stronger));
        }
        else if (!hasReserve && WorthRaising(ours, lessons) is { Count: > 0 } worthy
            && worthy.Min(LevelOf) is var lowest && lowest * FarBehind <= ours.Max(LevelOf))
        {
            lessons.Add((EDefeatLesson.WeakLink, lowest));
        }

        return [.. lessons.Take(AtOnce)];
    }

    /// <summary>Generals whom the enemy's arm beats are to make room for others: souls would be wasted on them.</summary>
    private static List<WarriorDesc> WorthRaising(List<WarriorDesc> ours, List<(EDefeatLesson Lesson, int Value)> lessons) =>
        lessons is [(EDefeatLesson.Arm, var arm), ..] ? ours.FindAll(general => Hunter(ArmOf(general)) != arm) : ours;

    /// <summary>How much stronger the enemy is, in per cent. The powers are those that the formation screen has shown.</summary>
    public static int Lead(BattleTroop? own, BattleTroop? enemy)
    {
        var (ours, theirs) = own?.zhanli > 0 && enemy?.zhanli > 0
            ? (own.zhanli, enemy.zhanli)
            : (StrengthOf(own), StrengthOf(enemy));
        return (int)((100 * theirs / Math.Max(1, ours)) - 100);
    }

    private static long StrengthOf(BattleTroop? army) =>
        army?.warriors?.Sum(static general => (long)general.nForce + general.nIntelligence + general.nTroops) ?? 0;

    /// <summary>The machines of war equipment fight among them, always at level 1.</summary>
    private static List<WarriorDesc> GeneralsOf(BattleTroop? army) =>
        army?.warriors?.FindAll(static warrior => !warrior.summonedunit) ?? [];

    private static int LevelOf(WarriorDesc general) => general.nLevel;

    private static int? MainArm(List<WarriorDesc> army) =>
        army.CountBy(ArmOf).Where(arm => arm.Value * 2 > army.Count && arm.Key < Arms)
            .Select(static arm => (int?)arm.Key).FirstOrDefault();

    private static int ArmOf(WarriorDesc general) => ArmOf(general.nMiliType);

    private static int Hunter(int arm) => (arm + 1) % Arms;
}
