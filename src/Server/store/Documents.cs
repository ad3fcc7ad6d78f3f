using System.Buffers;

namespace Server;

/// <summary>
/// All documents, and what changes in them. A turn ends with Keep or Undo; Save brings everything that was
/// kept since the last time to the disk at once.
/// </summary>
internal sealed class Documents(Database database)
{
    private readonly Dictionary<string, Document> _documents = [];
    private readonly HashSet<DocumentPart> _used = [];
    private readonly Dictionary<DocumentPart, Row> _changed = [];
    private readonly ArrayBufferWriter<byte> _buffer = new();
    private List<PartRepair> _repairs = [];

    public Document Get(string key)
    {
        if (!_documents.TryGetValue(key, out var document))
        {
            _documents.Add(key, document = new Document(key, this));
        }

        return document;
    }

    /// <summary>
    /// A document that somebody from outside has named, for reading only: one of which nothing is saved takes no room.
    /// </summary>
    public Document Find(string key) =>
        _documents.ContainsKey(key) || PartNames(key).Any() ? Get(key) : new Document(key, this);

    public List<Document> WithPart<T>() => [.. database.Documents(PartShape.NameOf(typeof(T))).Select(Get)];

    public byte[]? Read(string document, string part) => database.Read(document, part);

    /// <summary>
    /// Puts the newest whole copy of a damaged part in its place, and what is damaged beside it; null where no backup has one.
    /// </summary>
    public byte[]? Restore(string document, string part, byte[] damaged, Func<byte[], bool> isWhole)
    {
        var (content, time) = database.Copies(document, part).FirstOrDefault(copy => isWhole(copy.Content));
        database.Save([new Row(document, part, content), new Row(document, part + " damaged", damaged)]);
        _repairs.Add(new PartRepair(document, part, content is null ? null : time));
        return content;
    }

    /// <summary>The parts that were found damaged since this was last asked: whoever asks tells those whom it concerns.</summary>
    public List<PartRepair> TakeRepairs()
    {
        var found = _repairs;
        if (found.Count > 0)
        {
            _repairs = [];
        }

        return found;
    }

    public IEnumerable<string> PartNames(string document) => database.Parts(document).Select(row => row.Part);

    public void Use(DocumentPart part) => _used.Add(part);

    /// <summary>Ends a turn that went well.</summary>
    public void Keep()
    {
        // All or nothing: a part that cannot be written leaves the others to Undo.
        foreach (var (part, row) in _used.Select(part => (part, row: part.Change(_buffer)))
            .Where(change => change.row is not null).ToList())
        {
            part.Keep(row!);
            _changed[part] = row!;
        }

        _used.Clear();
    }

    /// <summary>Ends a turn that failed: its changes never were.</summary>
    public void Undo()
    {
        foreach (var part in _used)
        {
            part.Undo();
        }

        _used.Clear();
    }

    /// <summary>Saves what was kept. If that fails, it waits for the next time.</summary>
    public void Save()
    {
        if (_changed.Count > 0)
        {
            database.Save(_changed.Values);
            _changed.Clear();
        }
    }
}
