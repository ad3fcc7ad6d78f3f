using System.Globalization;
using Engine;

namespace Client;

// What the device remembers of the world boss.
public partial class SYSGlobalBossSystem
{
    public const string PrefInitMovie = "InitMovie";
    public const string mPrefStr = "GlobalBossVedio";
    public const string mGuideCirclePref = "GlobalBossGuideCircle";
    public const string mAdventurePref = "GlobalBossAdventure";
    public const string mGuideValuePref = "GlobalBossGuideValue";

    /// <summary>The guide value last read or saved.</summary>
    public string mGuideValue = "";

    /// <summary>Each version has its own opening film.</summary>
    public string InitMovieKey => $"{PrefInitMovie}_{Game.Instance()?.Data?.GameVersion.VersionString}";

    /// <summary>What the player has saved for the guide; empty for nothing.</summary>
    public string Guide => mGuideValue = Lines().LastOrDefault(IsOwn)?[OwnMark.Length..] ?? "";

    private static string OwnMark => string.Create(CultureInfo.InvariantCulture, $"{PlayerId}:");

    /// <summary>Plays the opening film, if there is one. It can be skipped when it was seen before.</summary>
    public void TryShowMovie(Action callback, string movieName)
    {
        if (string.IsNullOrEmpty(movieName))
        {
            callback();
            return;
        }

        SYSMsgWaitSystem.Instance().DestroyOpenedBaffle();
        UIManager.Instance().ShowMovie(movieName, HasWatchMovie(), callback, null);
        OnWatchedMovie();
    }

    public bool HasWatchMovie() => Prefs.Int(InitMovieKey) > 0;

    public void OnWatchedMovie() => Prefs.Set(InitMovieKey, 1);

    public void OnCircleShowed() => Prefs.Set(mGuideCirclePref, 1);

    public bool HasShowCircle() => Prefs.Int(mGuideCirclePref) > 0;

    public void SaveAdventurePref(string info) => Prefs.Set(mAdventurePref, info);

    public string GetAdventurePref() => Prefs.Text(mAdventurePref);

    /// <summary>Keeps one line for each player.</summary>
    public void SaveGuide(string saveInfo)
    {
        mGuideValue = $"{OwnMark}{saveInfo}\n";
        Prefs.Set(mGuideValuePref,
            string.Concat(Lines().Where(static line => !IsOwn(line)).Select(static line => line + "\n")) + mGuideValue);
    }

    public void ResetPref()
    {
        Prefs.Set(string.Create(CultureInfo.InvariantCulture, $"{Game.Instance()?.m_iUID ?? 0}:{mPrefStr}"), 0);
        Prefs.Set(mGuideCirclePref, 0);
        Prefs.Set(mAdventurePref, "");
        Prefs.Set(mGuideValuePref, "");
        ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.ShowGlobalBossDie, true);
    }

    private static string[] Lines() => Prefs.Text(mGuideValuePref).Split('\n', StringSplitOptions.RemoveEmptyEntries);

    // With the colon, or player 12 would take the line of player 123.
    private static bool IsOwn(string line) => line.StartsWith(OwnMark, StringComparison.Ordinal);
}
