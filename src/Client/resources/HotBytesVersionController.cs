using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;
using Shared;

namespace Client;

/// <summary>Which bundles a download brings: those that the game needs to start, or the rest.</summary>
public enum BatchDownloadMode
{
    Essential,
    Deffered,
}

/// <summary>What is known of one batch.</summary>
public class HotBytesBatchItem
{
    public string? md5;
    public bool procceed;
}

/// <summary>A mode's version and its batches by id.</summary>
public class HotBytesBatch
{
    public int Version { get; set; }
    public Dictionary<int, HotBytesBatchItem> BatchDownloadStateMapping { get; } = [];
}

/// <summary>Keeps the state of all download batches in a file of the persistent folder.</summary>
[ClosedToScripts]
public class HotBytesVersionController
{
    public static readonly string VERSION_FILE_NAME = "Version";

    private const int EssentialBatch = 0;

    // The essential mode is asked first.
    private readonly OrderedDictionary<BatchDownloadMode, HotBytesBatch> _batchMapping = new()
    {
        [BatchDownloadMode.Essential] = new HotBytesBatch(),
        [BatchDownloadMode.Deffered] = new HotBytesBatch(),
    };

    private BatchDownloadMode _currentDownloadMode = BatchDownloadMode.Essential;

    public HotBytesVersionController() => Load();

    public static string VersionFilePath => Path.Combine(Device.PersistentFolder, VERSION_FILE_NAME);

    public void SetCurrentDownloadMode(BatchDownloadMode downloadMode) => _currentDownloadMode = downloadMode;

    public BatchDownloadMode GetCurrentDownloadMode() => _currentDownloadMode;

    public void Reload()
    {
        Clear();
        Load();
    }

    /// <summary>Forgets everything; the file stays.</summary>
    public void Clear()
    {
        foreach (var batch in _batchMapping.Values)
        {
            batch.Version = 0;
            batch.BatchDownloadStateMapping.Clear();
        }
    }

    public void Save(string? newPath) => SafeFile.Write(newPath ?? VersionFilePath, JsonSerializer.Serialize(new VersionFile(
        Record(BatchDownloadMode.Essential), Record(BatchDownloadMode.Deffered))));

    public void ClearBatchData(BatchDownloadMode mode) => _batchMapping[mode].BatchDownloadStateMapping.Clear();

    public void ClearCurrentBatchData() => ClearBatchData(_currentDownloadMode);

    public void UpdateChange(BatchDownloadMode mode, int version, int batchId, string md5, bool processed)
    {
        _batchMapping[mode].Version = version;
        _batchMapping[mode].BatchDownloadStateMapping[batchId] = new HotBytesBatchItem { md5 = md5, procceed = processed };
    }

    public void UpdateCurrentChange(int version, int batchId, string md5, bool processed) =>
        UpdateChange(_currentDownloadMode, version, batchId, md5, processed);

    public bool IsBatchProcessed(int batchId) =>
        _batchMapping.Values.Select(batch => batch.BatchDownloadStateMapping.GetValueOrDefault(batchId))
            .FirstOrDefault(item => item is not null)?.procceed == true;

    public bool IsEssentialBatch(int batchId) => batchId == EssentialBatch;

    public int GetVersion(BatchDownloadMode mode) => _batchMapping[mode].Version;

    public int GetCurrentVersion() => GetVersion(_currentDownloadMode);

    public List<int> GetDownloadableBatchList(BatchDownloadMode mode) =>
        [.. _batchMapping[mode].BatchDownloadStateMapping.Where(batch => !batch.Value.procceed).Select(batch => batch.Key)];

    public List<int> GetCurrentDownloadableBatchList() => GetDownloadableBatchList(_currentDownloadMode);

    public HotBytesBatchItem? GetBatchItem(BatchDownloadMode mode, int batchId) =>
        _batchMapping[mode].BatchDownloadStateMapping.GetValueOrDefault(batchId);

    public HotBytesBatchItem? GetCurrentBatchItem(int batchId) => GetBatchItem(_currentDownloadMode, batchId);

    private void Load()
    {
        if (!File.Exists(VersionFilePath))
        {
            Save(null);
        }

        VersionFile? file = null;
        try
        {
            file = JsonSerializer.Deserialize<VersionFile>(File.ReadAllText(VersionFilePath));
        }
        catch (JsonException damage)
        {
            // As on the first start: every batch counts as still to come.
            EngineLog.Warning($"{VersionFilePath}: {damage.Message}");
        }

        Take(BatchDownloadMode.Essential, file?.Essential);
        Take(BatchDownloadMode.Deffered, file?.Deffered);
    }

    private void Take(BatchDownloadMode mode, ModeRecord? record)
    {
        _batchMapping[mode].Version = record?.Version ?? 0;
        foreach (var batch in record?.Batches ?? [])
        {
            _batchMapping[mode].BatchDownloadStateMapping.Add(batch.Id,
                new HotBytesBatchItem { md5 = batch.Md5, procceed = batch.Processed });
        }
    }

    private ModeRecord Record(BatchDownloadMode mode) => new(
        _batchMapping[mode].Version,
        [.. _batchMapping[mode].BatchDownloadStateMapping.Select(batch =>
            new BatchRecord(batch.Key, batch.Value.md5, batch.Value.procceed))]);

    private sealed record VersionFile([property: JsonPropertyName("essential")] ModeRecord? Essential,
        [property: JsonPropertyName("deffered")] ModeRecord? Deffered);

    private sealed record ModeRecord(
        [property: JsonPropertyName("version")] int Version, [property: JsonPropertyName("batches")] BatchRecord[]? Batches);

    private sealed record BatchRecord(
        [property: JsonPropertyName("id")] int Id,
        [property: JsonPropertyName("md5")] string? Md5,
        [property: JsonPropertyName("processed")] bool Processed);
}
