using Engine;
using TVG;

namespace Client;

/// <summary>The player's choices that concern the whole game: music and language.</summary>
public partial class Game
{
    private const string VolumeKey = "Volume";

    /// <summary>The switch for all sound; the effects also have one of their own.</summary>
    public static bool IsMusicOn
    {
        get => ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.Effect_MusicValue, true);
        set
        {
            ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.Effect_MusicValue, value);
            ApplyVolume();
        }
    }

    /// <summary>Of everything, in percent.</summary>
    public static int Volume
    {
        get => Prefs.Int(VolumeKey, 100);
        set
        {
            Prefs.Set(VolumeKey, Math.Clamp(value, 0, 100));
            ApplyVolume();
        }
    }

    public ELanguage Language => Data!.GetCurrentLanguage(true);

    /// <summary>A language is offered under its own name, so that those who need it can read it.</summary>
    public static string LanguageName(ELanguage language) => ConstString.Lan($"Language_{language}");

    /// <summary>Restarts the resources in another language; what all languages share is taken over.</summary>
    public bool SetLanguage(ELanguage language)
    {
        if (!Data!.SetCurrentLanguage(language))
        {
            return false;
        }

        var paths = ResourceMgr.GetPathProvider() ?? throw new InvalidOperationException("the resources aren't up");
        var (old, fresh) = (new UabInfoFile(), new UabInfoFile());
        old.Load(paths.UabListPath);
        paths.Reload(Device.PersistentFolder, "", language.ToString());
        fresh.Load(paths.UabListPath);

        var names = fresh.UabList.Select(static item => item.Name).ToHashSet();
        fresh.UabList.AddRange(UabInfoFile.Merge(fresh, old).UabList.Where(item =>
            names.Add(item.Name) && !item.Name.Contains('@', StringComparison.Ordinal)));
        fresh.Save(paths.UabListPath, fresh.UabList);

        ResourceMgr.CurrentLanguage = language;
        ResourceMgr.Release(CacheType.Persistent);
        ResourceMgr.Init(new PathProvider(Device.PersistentFolder, "", language.ToString()), GetNativeOs(), Data.UseOBB);
        WidgetSource.Install();
        TellWebLanguage();
        return true;
    }

    /// <summary>Tables, texts and pictures all differ, so the game boots again. The account stays logged in.</summary>
    public void RestartIn(ELanguage language)
    {
        if (m_bLoadingScene || !SetLanguage(language))
        {
            return;
        }

        Prefs.Save();
        SYSNameSystem.Release();
        SYSServerSystem.Instance().ClearServerList();
        if (m_eCurScene == ELevel.LVL_Start)
        {
            UIManager.Instance().ClearUI();
            RunRoutine(_LoadScene(ELevel.LVL_Start));
        }
        else
        {
            PostLogout();
        }
    }

    private static void ApplyVolume() => SoundOut.Volume = IsMusicOn ? Volume / 100f : 0;

    private void TellWebLanguage() => WebCall.Language = Language.ToString().Replace('_', '-');
}
