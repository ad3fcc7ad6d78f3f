using System.Buffers;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Server;

/// <summary>
/// A player, a guild or the world itself: a set of parts, each of one class, loaded when first asked for
/// and saved as a row of its own. Fields that hold 0, false or nothing are left out of the row, so a
/// part's class starts every field so; a part that starts otherwise is given its start.
/// </summary>
internal sealed class Document(string key, Documents store)
{
    private readonly Dictionary<Type, DocumentPart?> parts = [];

    public string Key => key;

    /// <summary>The part as it stands; what a turn changes in it is saved at the turn's end.</summary>
    public T Part<T>(Func<T>? start = null)
        where T : class, new()
    {
        if (Find(typeof(T)) is not { } part)
        {
            part = new DocumentPart(this, typeof(T), null) { Value = start?.Invoke() ?? new T() };
            parts[typeof(T)] = part;
        }

        store.Use(part);
        return (T)part.Value!;
    }

    /// <summary>The part, for reading only: spares the look for changes where many documents are walked through.</summary>
    public T Look<T>(Func<T>? start = null)
        where T : class, new() => (T?)Find(typeof(T))?.Value ?? start?.Invoke() ?? new T();

    public void Forget(DocumentPart part) => parts.Remove(part.Type);

    // Null for a part that was never saved; that too is remembered.
    private DocumentPart? Find(Type type)
    {
        if (!parts.TryGetValue(type, out var part))
        {
            part = store.Read(key, type) is { } saved ? new DocumentPart(this, type, saved) : null;
            parts.Add(type, part);
        }

        return part;
    }
}

/// <summary>A part in memory, with the bytes that it was last saved as.</summary>
internal sealed class DocumentPart
{
    private static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private readonly Document document;
    private byte[]? saved;

    public DocumentPart(Document document, Type type, byte[]? saved)
    {
        (this.document, Type, this.saved) = (document, type, saved);
        Restore();
    }

    public Type Type { get; }

    public object? Value { get; set; }

    /// <summary>What the part now holds as bytes, or null when that is saved already.</summary>
    public byte[]? Change(ArrayBufferWriter<byte> buffer)
    {
        buffer.ResetWrittenCount();
        using (var writer = new Utf8JsonWriter(buffer, new JsonWriterOptions { Encoder = options.Encoder }))
        {
            JsonSerializer.Serialize(writer, Value, Type, options);
        }

        return saved is not null && buffer.WrittenSpan.SequenceEqual(saved) ? null : buffer.WrittenSpan.ToArray();
    }

    public Row Keep(byte[] content)
    {
        saved = content;
        return new Row(document.Key, Type.Name, content);
    }

    /// <summary>Takes back what was changed since the last save.</summary>
    public void Undo()
    {
        Restore();
        if (Value is null)
        {
            Forget();
        }
    }

    public void Forget() => document.Forget(this);

    private void Restore()
    {
        try
        {
            Value = saved is null ? null : JsonSerializer.Deserialize(saved, Type, options);
        }
        catch (JsonException damage)
        {
            throw new InvalidDataException($"{document.Key}: its part {Type.Name} is damaged and stays as it is. {damage.Message}", damage);
        }
    }
}
