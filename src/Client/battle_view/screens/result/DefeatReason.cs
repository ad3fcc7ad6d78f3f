using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Why a battle was lost, in sentences that say what to change.</summary>
public static class DefeatReason
{
    /// <summary>An army with less than this percentage of its strength loses to its equals.</summary>
    private const int Tired = 90;

    private static readonly string[] _ofArm =
        ["BattleResult_LostToSpears", "BattleResult_LostToArchers", "BattleResult_LostToCavalry"];

    /// <summary>Borrowed generals can't be raised. The player can only choose others against this enemy.</summary>
    public static string OfBorrowed(BattleTroop? own, BattleTroop? enemy) =>
        ConstString.Lan(DefeatLessons.Of(own, enemy, hasRoom: false).Where(static lesson => lesson.Lesson == EDefeatLesson.Arm)
            .Select(static lesson => _ofArm[lesson.Value]).FirstOrDefault("BattleDefeatStrategyDescString"));

    /// <param name="moraleWasFull">The loser could have cast skills but didn't: no other general would have helped him.</param>
    /// <param name="timeWasUp">Both armies were still in the field, and the healthier one has won.</param>
    /// <param name="hasRoom">The loser could have led one more troop.</param>
    /// <param name="hasSouls">The loser can pay for another level of one of his generals.</param>
    /// <param name="nextSouls">What a victory brings that waits for the loser in the campaign; 0 for none.</param>
    /// <param name="isFar">Whether an enemy who is stronger by that percentage is beyond what the loser can become soon.</param>
    /// <param name="reserve">A general who stayed at home, a far weaker one who led a troop, and the arm of the first.</param>
    /// <param name="strength">In per cent, what was left of the loser's army before the battle.</param>
    public static string Of(BattleTroop? own, BattleTroop? enemy, bool moraleWasFull, bool timeWasUp, bool hasRoom, bool hasSouls,
        int strength = 100, (string Better, string Leader, int Arm)? reserve = null, int nextSouls = 0, Func<int, bool>? isFar = null)
    {
        if (strength < Tired)
        {
            return ConstString.LanFormat("BattleResult_LostToFatigue", strength);
        }

        if (moraleWasFull && DefeatLessons.Lead(own, enemy) < DefeatLessons.FarStronger)
        {
            return ConstString.Lan("BattleResult_MoraleLeft");
        }

        if (timeWasUp)
        {
            return ConstString.Lan("BattleResult_LostToTime");
        }

        var lessons = DefeatLessons.Of(own, enemy, hasRoom, reserve?.Arm);
        return lessons.Count == 0
            ? ConstString.Lan("BattleDefeatStrategyDescString")
            : string.Join('\n', lessons.Select(lesson => lesson switch
            {
                (EDefeatLesson.Arm, var arm) => ConstString.Lan(_ofArm[arm]),
                (EDefeatLesson.Room, _) => ConstString.Lan("BattleResult_RoomForTroop"),
                (EDefeatLesson.Reserve, _) =>
                    ConstString.LanFormat("BattleResult_Reserve", reserve?.Better ?? "", reserve?.Leader ?? ""),
                (EDefeatLesson.Strength, var stronger) =>
                    ConstString.LanFormat(WayUp(isFar?.Invoke(stronger) == true, nextSouls > 0, hasSouls), stronger, nextSouls),
                (_, var level) =>
                    ConstString.LanFormat(hasSouls ? "BattleResult_WeakLink" : "BattleResult_WeakLinkWantsSouls", level),
            }));
    }

    private static string WayUp(bool isFar, bool hasNextLevel, bool hasSouls) =>
        hasSouls && !isFar ? "BattleResult_LostToStrength"
        : hasNextLevel ? "BattleResult_StrengthWantsVictory"
        : isFar ? "BattleResult_StrengthWantsTime"
        : "BattleResult_StrengthWantsSouls";
}
