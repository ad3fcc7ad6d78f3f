using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Why a battle was lost, in a sentence that says what to change.</summary>
public static class DefeatReason
{
    /// <summary>An enemy who is by so many per cent stronger wins against nearly any line-up, also against all its skills.</summary>
    private const int FarStronger = 15;

    /// <summary>A general whose level is so many times below another's falls first, and leaves the others alone.</summary>
    private const int FarBehind = 2;

    /// <summary>Below so many per cent of its strength an army loses to its equals.</summary>
    private const int Tired = 90;

    private static readonly string[] _ofArm =
        ["BattleResult_LostToSpears", "BattleResult_LostToArchers", "BattleResult_LostToCavalry"];

    /// <param name="moraleWasFull">He could have cast skills, and hasn't: no other general would have helped him.</param>
    /// <param name="timeWasUp">Both armies were still in the field, and the healthier one has won.</param>
    /// <param name="hasRoom">The loser could have led one more troop.</param>
    /// <param name="hasSouls">The loser can pay for another level of one of his generals.</param>
    /// <param name="strength">In per cent, what was left of the loser's army before the battle.</param>
    public static string Of(BattleTroop? own, BattleTroop? enemy, bool moraleWasFull, bool timeWasUp, bool hasRoom, bool hasSouls,
        int strength = 100)
    {
        if (strength < Tired)
        {
            return ConstString.LanFormat("BattleResult_LostToFatigue", strength);
        }

        var (ours, theirs) = (own?.warriors ?? [], enemy?.warriors ?? []);
        var stronger = own?.zhanli > 0 && enemy?.zhanli > 0
            ? Lead(enemy.zhanli, own.zhanli)
            : Lead(StrengthOf(theirs), StrengthOf(ours));
        if (moraleWasFull && stronger < FarStronger)
        {
            return ConstString.Lan("BattleResult_MoraleLeft");
        }

        if (timeWasUp)
        {
            return ConstString.Lan("BattleResult_LostToTime");
        }

        // Spears stop riders, riders catch archers, archers thin spears.
        if (stronger < FarStronger && MainArm(theirs) is { } arm
            && ours.Count(general => ArmOf(general) == (arm + 1) % _ofArm.Length) * 2 < ours.Count)
        {
            return ConstString.Lan(_ofArm[arm]);
        }

        return hasRoom ? ConstString.Lan("BattleResult_RoomForTroop")
            : stronger >= FarStronger ? ConstString.LanFormat(
                hasSouls ? "BattleResult_LostToStrength" : "BattleResult_StrengthWantsSouls", stronger)
            : ours.Count > 0 && ours.Min(LevelOf) is var lowest && lowest * FarBehind <= ours.Max(LevelOf)
                ? ConstString.LanFormat(
                    hasSouls ? "BattleResult_WeakLink" : "BattleResult_WeakLinkWantsSouls", lowest)
            : ConstString.Lan("BattleDefeatStrategyDescString");
    }

    /// <summary>In per cent. The powers are those that the formation screen has shown.</summary>
    private static int Lead(long theirs, long ours) => (int)((100 * theirs / Math.Max(1, ours)) - 100);

    private static long StrengthOf(List<WarriorDesc> army) =>
        army.Sum(static general => (long)general.nForce + general.nIntelligence + general.nTroops);

    private static int LevelOf(WarriorDesc general) => general.nLevel;

    private static int? MainArm(List<WarriorDesc> army) =>
        army.CountBy(ArmOf).Where(arm => arm.Value * 2 > army.Count && arm.Key < _ofArm.Length)
            .Select(static arm => (int?)arm.Key).FirstOrDefault();

    /// <summary>Elite soldiers fight as those whom they come from.</summary>
    private static int ArmOf(WarriorDesc general) => CSVSoldireTech.Instance().m_kItems.Values
        .FirstOrDefault(soldiers => soldiers.nType == general.nMiliType)?.nBaseType ?? general.nMiliType;
}
