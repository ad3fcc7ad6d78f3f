using System.Text.Json;
using Engine;

namespace Client;

/// <summary>Whether a host serves the resources now, could, or has failed.</summary>
public enum CdnState
{
    InUse,
    Available,
    OutOfService,
}

/// <summary>Chooses the host that serves the resources, and moves on to the next one when it fails.</summary>
public static class CdnStrategy
{
    public const string CDN_SERIALIZED_KEY = "CdnInfo";

    // In the order in which the hosts were first given.
    private static readonly OrderedDictionary<string, CdnState> _cdnTable = [];
    private static readonly Random _random = new();
    private static string? _currentCdn;

    public static void SetCdn(string[] cdnUrls)
    {
        var saved = ReadStored();
        foreach (var url in cdnUrls)
        {
            var state = saved?.TryGetValue(url, out var known) == true ? known : CdnState.Available;
            if (state == CdnState.InUse)
            {
                _currentCdn = url;
            }

            _cdnTable[url] = state;
        }

        Store();
    }

    /// <summary>The host in use. Without one the next usable host becomes it, or any at all.</summary>
    public static string? GetCdn(bool forceDoRandom)
    {
        if (_currentCdn is null)
        {
            if (!forceDoRandom)
            {
                ChooseNext();
            }
            else if (_cdnTable.Count > 0)
            {
                _currentCdn = _cdnTable.GetAt(_random.Next(_cdnTable.Count)).Key;
            }
        }

        return _currentCdn;
    }

    /// <summary>Marks the host in use as failed and gives the next one.</summary>
    public static string SwitchCdn()
    {
        if (_currentCdn is null)
        {
            return "";
        }

        _cdnTable[_currentCdn] = CdnState.OutOfService;
        ChooseNext();
        Store();
        EngineLog.Info("switch cdn: " + _currentCdn);
        return _currentCdn;
    }

    /// <summary>Forgets all hosts of this run; what is stored stays.</summary>
    internal static void Forget()
    {
        _cdnTable.Clear();
        _currentCdn = null;
    }

    private static void ChooseNext()
    {
        foreach (var state in new[] { CdnState.InUse, CdnState.Available })
        {
            var index = _cdnTable.Values.ToList().IndexOf(state);
            if (index >= 0)
            {
                _currentCdn = _cdnTable.GetAt(index).Key;
                _cdnTable.SetAt(index, CdnState.InUse);
                return;
            }
        }
    }

    // When every host has failed, all start over.
    private static Dictionary<string, CdnState>? ReadStored()
    {
        if (!Prefs.Has(CDN_SERIALIZED_KEY))
        {
            return null;
        }

        Dictionary<string, CdnState>? saved = null;
        try
        {
            saved = JsonSerializer.Deserialize<Dictionary<string, CdnState>>(Prefs.Text(CDN_SERIALIZED_KEY));
        }
        catch (JsonException damage)
        {
            EngineLog.Warning($"{CDN_SERIALIZED_KEY}: {damage.Message}");
        }

        if (saved?.Values.All(state => state == CdnState.OutOfService) != false)
        {
            Prefs.Delete(CDN_SERIALIZED_KEY);
            return null;
        }

        return saved;
    }

    private static void Store()
    {
        if (_cdnTable.Count > 0)
        {
            Prefs.Set(CDN_SERIALIZED_KEY, JsonSerializer.Serialize<IDictionary<string, CdnState>>(_cdnTable));
            Prefs.Save();
        }
    }
}
