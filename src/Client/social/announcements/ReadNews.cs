using Engine;

namespace Client;

/// <summary>Which announcements the player has read on this device, so that they don't open by themselves again.</summary>
internal static class ReadNews
{
    private const string Key = "ReadNews";
    private const int Kept = 20;
    private const char Between = ' ';

    /// <summary>In which he has read them since the program started.</summary>
    private static ELanguage? _language;

    private static string[] Marks => Prefs.Text(Key).Split(Between, StringSplitOptions.RemoveEmptyEntries);

    public static bool IsAllRead =>
        Game.Instance()!.Data is { } data && Has(data.AnnouncementContent ?? "") && Has(data.ChannelAnnouncementContent ?? "");

    public static bool Has(string text)
    {
        if (text.Length > 0 && _language is { } before && before != Game.Instance()!.Language)
        {
            // Another language says the same.
            Add(text);
        }

        return text.Length == 0 || Marks.Contains(Mark(text));
    }

    public static void Add(params IEnumerable<string?> texts)
    {
        _language = Game.Instance()!.Language;
        Prefs.Set(Key, string.Join(Between,
            Marks.Union(texts.Where(static text => !string.IsNullOrEmpty(text)).Select(static text => Mark(text!))).TakeLast(Kept)));
    }

    private static string Mark(string text) => $"{TVG.HashCollection.BkdrHash(text)}";
}
