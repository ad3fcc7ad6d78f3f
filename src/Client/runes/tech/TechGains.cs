using System.Globalization;
using Shared;

namespace Client;

/// <summary>What rows of soldiers and of tech levels add up to, as shares of a general's base.</summary>
public readonly record struct TechGains(double Force, double Intelligence, double Troops)
{
    private const int Percents = 100;
    private const int Digits = 3;

    public double[] All => [Force, Intelligence, Troops];

    public static TechGains operator +(TechGains a, TechGains b) =>
        new(a.Force + b.Force, a.Intelligence + b.Intelligence, a.Troops + b.Troops);

    public static TechGains Of(IEnumerable<CSVSoldier.Item> soldiers) => soldiers.Aggregate(default(TechGains),
        static (sum, row) => sum + new TechGains(row.fWuliBonus, row.fZhiliBonus, row.fBingliBonus));

    public static TechGains Of(IEnumerable<CSVTechLevel.Item> steps) => steps.Aggregate(default(TechGains),
        static (sum, row) => sum + new TechGains(row.fWuliBonus, row.fZhiliBonus, row.fBingliBonus));

    /// <summary>Of all that the player's soldiers of an arm have learned.</summary>
    public static TechGains OfPlayer(EMiliType arm) =>
        Of(TechSystem.GetPlayerSoldierUpgradePath(arm)) + Of(TechSystem.GetPlayerTechUpgradePath(arm));

    /// <summary>How much harder the soldiers hit the arm that they beat, as a share.</summary>
    public static double Restraint(EMiliType arm, IEnumerable<CSVTechLevel.Item> steps) =>
        steps.Where(step => step.nResMiliType == (int)TechSystem.ResTarget[(int)arm]).Sum(static step => step.fResBonus);

    /// <summary>The share by which the arm's special attack hits harder.</summary>
    public static double SpecialAttack(EMiliType arm, IEnumerable<CSVSoldier.Item> soldiers, IEnumerable<CSVTechLevel.Item> steps)
    {
        var kind = TechSystem.MiliSpAtkType[(int)arm];
        return soldiers.Where(row => row.nSpAtkType == kind).Sum(static row => (double)row.fSpAtkBonus)
            + steps.Where(row => row.nSpAtkType == kind).Sum(static row => row.fSpAtkBonus);
    }

    /// <summary>In whole percent, rounded up. The rounding errors of such sums don't count.</summary>
    public static int Percent(double share) => (int)MathF.Ceiling(MathF.Round((float)share * Percents, Digits));

    public static int NearestPercent(double share) => (int)Math.Round(share * Percents);

    public static int FullPercent(double share) => (int)MathF.Floor(MathF.Round((float)share * Percents, Digits));

    public static string Name(EMiliType arm) => UTF8String.ms_StrMiliName[(int)arm];

    internal static string Text(int number) => number.ToString(CultureInfo.CurrentCulture);
}
