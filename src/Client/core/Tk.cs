using System.Globalization;
using System.Numerics;
using Engine;

namespace Client;

/// <summary>
/// A general kit: assets and identity here; the object tree, enumerations,
/// lists and fields in the other files.
/// </summary>
public static partial class Tk
{
    public static bool isGamePlaying => true;

    public static T? TryLoadResource<T>(string path) where T : EngineObject =>
        TVG.ResourceMgr.SyncLoadResourceBase<T>(path, false, false, null);

    public static T? LoadResource<T>(string path) where T : EngineObject
    {
        T? found = TryLoadResource<T>(path);
        if (found == null)
        {
            DebugEx.LogWarning($"Cannot load resource {typeof(T).Name} \"{path}\"");
        }

        return found;
    }

    public static Template? LoadPrefab(string path) => LoadResource<Template>(path);

    public static Texture? LoadTexture(string path) => LoadResource<Texture>(path);

    public static Texture? LoadTexture2D(string path) => LoadResource<Texture>(path);

    public static Material? LoadMaterial(string path) => LoadResource<Material>(path);

    public static PoseClip? LoadAnimClip(string path) => LoadResource<PoseClip>(path);

    public static Template? TryLoadPrefab(string path) => TryLoadResource<Template>(path);

    public static Texture? TryLoadTexture(string path) => TryLoadResource<Texture>(path);

    public static Texture? TryLoadTexture2D(string path) => TryLoadResource<Texture>(path);

    public static Material? TryLoadMaterial(string path) => TryLoadResource<Material>(path);

    public static PoseClip? TryLoadAnimClip(string path) => TryLoadResource<PoseClip>(path);

    public static SceneObject? LoadSceneObject(string path, bool objectUsingPrefabName)
    {
        Template? template = LoadPrefab(path);
        SceneObject? copy = template.OrNull()?.Make();
        if (copy != null && objectUsingPrefabName)
        {
            copy.Name = template!.Name;
        }

        return copy;
    }

    public static SceneObject? TryLoadSceneObject(string path) => TryLoadPrefab(path).OrNull()?.Make();

    /// <summary>The time since 1970, in whole seconds or milliseconds.</summary>
    public static long GetTimeStamp(bool bflag)
    {
        TimeSpan passed = Device.Clock.GetUtcNow().UtcDateTime - DateTime.UnixEpoch;
        return (long)Math.Round(bflag ? passed.TotalSeconds : passed.TotalMilliseconds);
    }

    public static TimeSpan GetCountdown(DateTime t) => t - UT_TimeSystem.Instance().GetServerDateTime();

    public static string genRandomDeviceID() => KeepNewId(ConfigSystem.ConfigType.Account_DeviceID);

    public static string genRandomMacID() => KeepNewId(ConfigSystem.ConfigType.Account_MacID);

    /// <summary>Made when it is first asked for, and kept from then on.</summary>
    public static string getDeviceID() =>
        ConfigSystem.Instance().GetString(ConfigSystem.ConfigType.Account_DeviceID) is { Length: > 0 } id
            ? id
            : genRandomDeviceID();

    /// <summary>Reads "(x, y, z)", with or without the brackets.</summary>
    public static Vector3 StringToVector3(string? str)
    {
        string[] parts = (str ?? "").Replace('(', ' ').Replace(')', ' ').Split(',');
        return parts.Length < 3 ? Vector3.Zero : new Vector3(Number(parts[0]), Number(parts[1]), Number(parts[2]));
    }

    public static void AddPtr(ref nint p, int offset) => p += offset;

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private static string KeepNewId(ConfigSystem.ConfigType entry)
    {
        string id = string.Create(CultureInfo.InvariantCulture, $"{GetTimeStamp(true)}{Chance.Range(1, 9999999)}");
        ConfigSystem.Instance().SetString(entry, id);
        return id;
    }
}
