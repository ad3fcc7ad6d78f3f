using System.Buffers;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Server;

/// <summary>A part in memory, with the bytes that it was last kept as; those are null while there is no such part.</summary>
internal sealed class DocumentPart(Document document, string name, byte[]? kept)
{
    private byte[]? _kept = kept;
    private object? _value;
    private bool _removed;

    public static JsonSerializerOptions Format { get; } = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public string Name => name;

    /// <summary>A damaged one gives way to its newest copy that is whole; null where there is none.</summary>
    public T? Get<T>()
        where T : class
    {
        if (_value is null && _kept is not null && !_removed)
        {
            _value = Read<T>(_kept);
            if (_value is null)
            {
                _kept = document.Restore(name, _kept, copy => (_value = Read<T>(copy)) is not null);
            }
        }

        return (T?)_value;
    }

    public T Set<T>(T value)
    {
        (_value, _removed) = (value, false);
        return value;
    }

    public void Remove() => (_value, _removed) = (null, true);

    /// <summary>The row that the part has become, or null when that is kept already.</summary>
    public Row? Change(ArrayBufferWriter<byte> buffer)
    {
        if (_value is null)
        {
            return _removed ? new Row(document.Key, name, null) : null;
        }

        buffer.ResetWrittenCount();
        using (var writer = new Utf8JsonWriter(buffer, new JsonWriterOptions { Encoder = Format.Encoder }))
        {
            JsonSerializer.Serialize(writer, _value, _value.GetType(), Format);
        }

        return _kept is not null && buffer.WrittenSpan.SequenceEqual(_kept)
            ? null
            : new Row(document.Key, name, buffer.WrittenSpan.ToArray());
    }

    public void Keep(Row row) => (_kept, _removed) = (row.Content, false);

    /// <summary>Takes back what was changed since the part was last kept.</summary>
    public void Undo() => (_value, _removed) = (null, false);

    private static T? Read<T>(byte[] content)
        where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(content, Format);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
