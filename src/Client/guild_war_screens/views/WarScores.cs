using System.Globalization;

namespace Client;

/// <summary>How both sides stand, as the views of the war write it.</summary>
internal static class WarScores
{
    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    /// <summary>The red side's part of all points; before the first one they are even.</summary>
    public static float RedShare =>
        War.GetPointRed() + War.GetPointBlue() is > 0 and var all ? (float)War.GetPointRed() / all : 0.5f;

    public static void Show(UIAtlasTypography red, UIAtlasTypography blue)
    {
        red.Show(Digits(War.GetPointRed()), 0, true);
        blue.Show(Digits(War.GetPointBlue()), 0, true);
    }

    public static string Troops(EGuildType side) =>
        ConstString.Lan("UI_GuildWar_Troops_Count") + War.GetAliveCount(side) + "/"
        + (side == EGuildType.EGT_RED ? War.GetTotalMemberRed() : War.GetTotalMemberBlue());

    /// <summary>A sprite for each digit; none for 0.</summary>
    private static List<string> Digits(int score) =>
        score <= 0 ? [] : [.. score.ToString(CultureInfo.InvariantCulture).Select(static digit => $"D{digit}")];
}
