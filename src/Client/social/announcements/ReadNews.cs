using Engine;

namespace Client;

/// <summary>Which announcements the player has read on this device, so that they don't open by themselves again.</summary>
internal static class ReadNews
{
    private const string Key = "ReadNews";
    private const string LanguageKey = "ReadNewsIn";
    private const int Kept = 20;
    private const char Between = ' ';

    /// <summary>Nothing that is announced now would be new. In another language it says the same.</summary>
    public static bool IsAllRead
    {
        get
        {
            var data = Game.Instance()!.Data!;
            string?[] texts = [data.AnnouncementContent, data.ChannelAnnouncementContent];
            if (Marks.Length > 0 && Prefs.Int(LanguageKey) != (int)Game.Instance()!.Language)
            {
                Add(texts);
            }

            // After a slow entrance nothing is known yet: the board then asks by itself, and who has never read it sees it.
            return Marks.Length > 0 && Array.TrueForAll(texts, Has);
        }
    }

    private static string[] Marks => Prefs.Text(Key).Split(Between, StringSplitOptions.RemoveEmptyEntries);

    public static bool Has(string? text) => string.IsNullOrEmpty(text) || Marks.Contains(Mark(text));

    public static void Add(params string?[] texts)
    {
        Prefs.Set(LanguageKey, (int)Game.Instance()!.Language);
        Prefs.Set(Key, string.Join(Between,
            Marks.Union(texts.Where(static text => !string.IsNullOrEmpty(text)).Select(static text => Mark(text!))).TakeLast(Kept)));
    }

    private static string Mark(string text) => $"{TVG.HashCollection.BkdrHash(text)}";
}
