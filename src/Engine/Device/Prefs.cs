using System.Text.Json;

namespace Engine;

/// <summary>
/// Small settings that outlast the program, in one file of the persistent folder.
/// Passwords and keys go to <see cref="SafeStore"/>.
/// </summary>
public static class Prefs
{
    private const int TriesForATurn = 200;

    // The local server's calls read the language on threads of their own.
    private static readonly Lock _lock = new();

    // A second program on this machine may use the same file, so only what changed here is written over it.
    private static readonly HashSet<string> _changed = [];
    private static Dictionary<string, object>? _values;
    private static string? _readFrom;

    /// <summary>Keeps everything in memory: for tests.</summary>
    public static bool InMemory { get; set; }

    private static string FilePath => Path.Combine(Device.PersistentFolder, "prefs.json");

    public static bool Has(string key) => Get(key) is not null;

    /// <summary>The default when there is none, or one of another kind.</summary>
    public static int Int(string key, int otherwise = 0) => Get(key) is int value ? value : otherwise;

    public static float Float(string key, float otherwise = 0) =>
        Get(key) is float value ? value : otherwise;

    public static string Text(string key, string otherwise = "") =>
        Get(key) is string value ? value : otherwise;

    /// <summary>A text that other programs on this machine may have changed since this one began.</summary>
    public static string Latest(string key)
    {
        lock (_lock)
        {
            return (InMemory ? Values() : Merged(Values())).GetValueOrDefault(key) as string ?? "";
        }
    }

    public static void Set(string key, int value) => Put(key, value);

    public static void Set(string key, float value) => Put(key, value);

    public static void Set(string key, string value) => Put(key, value ?? "");

    public static void Delete(string key)
    {
        lock (_lock)
        {
            if (Values().Remove(key))
            {
                _changed.Add(key);
            }
        }
    }

    public static void DeleteAll()
    {
        lock (_lock)
        {
            Values().Keys.ToList().ForEach(Delete);
        }
    }

    /// <summary>Writes the file; also done when the program quits or goes to the background.</summary>
    public static void Save()
    {
        lock (_lock)
        {
            if (_values is null || InMemory)
            {
                return;
            }

            try
            {
                using var turn = TakeTurn();
                Write(Merged(_values));
                _changed.Clear();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                EngineLog.Error($"The preferences can't be saved: {e.Message}");
            }
        }
    }

    /// <summary>Called now and then, in case the program is ended from outside.</summary>
    public static void SaveChanges()
    {
        if (_changed.Count > 0)
        {
            Save();
        }
    }

    /// <summary>
    /// No other program writes the file until this is disposed. Null when another one holds it for too long:
    /// this one then writes all the same, since its changes count more.
    /// </summary>
    private static FileStream? TakeTurn()
    {
        var held = _readFrom + ".held";
        Directory.CreateDirectory(Path.GetDirectoryName(held)!);
        for (var tries = 0; tries < TriesForATurn; tries++)
        {
            try
            {
                return new FileStream(held, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException) when (File.Exists(held))
            {
                Thread.Sleep(10);
            }
        }
        return null;
    }

    private static void Write(Dictionary<string, object> values)
    {
        // A letter in front tells the kinds apart, which the file form alone doesn't.
        var texts = values.OrderBy(v => v.Key, StringComparer.Ordinal).ToDictionary(v => v.Key, v => v.Value switch
        {
            int i => "i" + i.ToString(System.Globalization.CultureInfo.InvariantCulture),
            float f => "f" + f.ToString("R", System.Globalization.CultureInfo.InvariantCulture),
            var text => "s" + text,
        });
        SafeFile.Write(_readFrom!, JsonSerializer.SerializeToUtf8Bytes(texts));
    }

    /// <summary>What belongs in the file now: the changes of other programs, and over them those of this one.</summary>
    private static Dictionary<string, object> Merged(Dictionary<string, object> own)
    {
        if (!File.Exists(_readFrom) || TryRead(_readFrom) is not { } stored)
        {
            return own;
        }
        foreach (var key in _changed)
        {
            stored.Remove(key);
            if (own.TryGetValue(key, out var value))
            {
                stored[key] = value;
            }
        }
        return stored;
    }

    private static void Put(string key, object value)
    {
        lock (_lock)
        {
            var values = Values();
            if (!value.Equals(values.GetValueOrDefault(key)))
            {
                values[key] = value;
                _changed.Add(key);
            }
        }
    }

    private static object? Get(string key)
    {
        lock (_lock)
        {
            return Values().GetValueOrDefault(key);
        }
    }

    private static Dictionary<string, object> Values()
    {
        // Another folder or mode means other preferences.
        var source = InMemory ? "" : FilePath;
        if (_values is null || _readFrom != source)
        {
            _readFrom = source;
            _values = InMemory ? [] : Read(source);
            _changed.Clear();
        }
        return _values;
    }

    /// <summary>A file that could be read is copied beside itself, for a later start that finds it damaged.</summary>
    private static Dictionary<string, object> Read(string file)
    {
        var kept = file + ".kept";
        if (!File.Exists(file))
        {
            return [];
        }
        if (TryRead(file) is not { } values)
        {
            return (File.Exists(kept) ? TryRead(kept) : null) ?? [];
        }
        try
        {
            File.Copy(file, kept, true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The preferences can't be kept twice: {e.Message}");
        }
        return values;
    }

    private static Dictionary<string, object>? TryRead(string file)
    {
        var values = new Dictionary<string, object>();
        try
        {
            foreach (var (key, text) in JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)) ?? [])
            {
                var rest = text.Length > 0 ? text[1..] : "";
                var invariant = System.Globalization.CultureInfo.InvariantCulture;
                values[key] = text.Length == 0 ? "" : text[0] switch
                {
                    'i' => int.Parse(rest, invariant),
                    'f' => float.Parse(rest, invariant),
                    _ => rest,
                };
            }
            return values;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException or FormatException
            or OverflowException)
        {
            EngineLog.Error($"The preferences in \"{file}\" can't be read: {e.Message}");
            return null;
        }
    }
}
