namespace Client;

/// <summary>Colours of card names by quality, as text markup.</summary>
public static class CardNameColor
{
    public static string[] ms_strCardColor = ["[00ff0c]", "[1b8faa]", "[da70d6]", "[ed7c04]"];
}
