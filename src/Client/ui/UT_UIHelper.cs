namespace Client;

/// <summary>Colour markup of texts.</summary>
public static class UT_UIHelper
{
    public static string AddColor(string strMain, string strColor, bool bAddC) => bAddC ? $"[c]{strColor}{strMain}[-][/c]" : $"{strColor}{strMain}[-]";
}
