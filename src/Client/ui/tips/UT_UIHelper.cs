namespace Client;

/// <summary>Colour markup of texts, and the players' head sprites.</summary>
public static class UT_UIHelper
{
    public const string COLORWHITE = "[ffffff]";

    private static readonly string[] _heads =
        ["M1_mani_head", "M2_mani_head", "M3_mani_head", "W1_mani_head", "W2_mani_head", "W3_mani_head"];

    /// <param name="bAddC">Shows the colour as written, untinted by the label's.</param>
    public static string AddColor(string strMain, string strColor, bool bAddC) =>
        bAddC ? $"[c]{strColor}{strMain}[-][/c]" : $"{strColor}{strMain}[-]";

    public static string GetHeadSprite(int iAvatarID) => _heads.ElementAtOrDefault(iAvatarID) ?? "";
}
