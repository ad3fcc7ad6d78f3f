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

    public T? Get<T>()
        where T : class
    {
        try
        {
            return (T?)(_value ??= _kept is null || _removed ? null : JsonSerializer.Deserialize<T>(_kept, Format));
        }
        catch (JsonException damage)
        {
            throw new InvalidDataException(
                $"{document.Key}: its part {name} is damaged and stays as it is. {damage.Message}", damage);
        }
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

    public void Forget() => document.Forget(this);
}
