using System.Globalization;
using Widgets;

namespace Client;

/// <summary>The place of a row: a badge for the first ones, a number for the others.</summary>
internal static class RankPlace
{
    public const int Badges = 3;

    public static void Show(int place, bool hasBadge, UIPicture badge, UILabel number)
    {
        badge.Owner.SetActive(hasBadge);
        number.Owner.SetActive(!hasBadge);
        if (hasBadge)
        {
            RenderUtility.LoadUITextureColored(badge,
                string.Create(CultureInfo.InvariantCulture, $"UI/Icon/Badge_1{place}"), true);
        }
    }

    /// <summary>The sprite under a row; the first places have their metals, and a champion above them (0) has his red.</summary>
    public static string GroundOf(int place) =>
        place is >= 0 and <= Badges ? string.Create(CultureInfo.InvariantCulture, $"Kuang0{place + 1}") : "Bg03";

    public static void Show(UISprite ground, string sheet, string sprite) =>
        (ground.Sheet, ground.Sprite) = (WidgetAssets.Source.FindSheet(sheet) ?? ground.Sheet, sprite);
}
