namespace Widgets;

/// <summary>For texts that strangers have written: their colour marks must not colour anything.</summary>
public static class TextMarks
{
    private const char LooksLikeBracket = '［';

    /// <summary>The text with its marks to be read as they were typed.</summary>
    public static string Show(string text)
    {
        if (!text.Contains('['))
        {
            return text;
        }

        var shown = text.ToCharArray();
        for (var i = 0; i < shown.Length; i++)
        {
            shown[i] = shown[i] == '[' && Markup.LengthAt(text, i) > 0 ? LooksLikeBracket : shown[i];
        }

        return new string(shown);
    }

    /// <summary>The text as a label shows it, without its marks.</summary>
    public static string Remove(string text) => Markup.Read(text, true).Plain;
}
