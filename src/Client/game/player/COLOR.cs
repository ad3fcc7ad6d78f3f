namespace Client;

/// <summary>Colour codes of the text markup; "[-]" closes each of them.</summary>
public static class COLOR
{
    public static string ms_colorOrange = "[ed7c04]";
    public static string ms_colorYellow = "[ffe400]";
    public static string ms_colorBlue = "[1b8faa]";
    public static string ms_colorGreen = "[1b9800]";
    public static string ms_colorGolden = "[ffcc00]";
    public static string ms_colorRed = "[ff0000]";
}
