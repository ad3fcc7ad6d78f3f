using velmorprotocol;

namespace Shared;

/// <summary>
/// The type model: the fixed list of message classes and, by a class's key, its writer and reader.
/// Those are generated from the classes marked [Message].
/// </summary>
public sealed partial class velmorSerializer
{
    // One for each thread: worlds of one process share the serializers of their features.
    private readonly ThreadLocal<ProtoWriter> _writer = new(() => new ProtoWriter());

    /// <summary>The key of a message class, or -1 for any other class.</summary>
    public int GetKeyImpl(Type type) => _keys.GetValueOrDefault(type, -1);

    /// <summary>Gives a record's fields as bytes, which last until the next record is written.</summary>
    public ReadOnlySpan<byte> Serialize(object record)
    {
        var writer = _writer.Value!;
        writer.Clear();
        Serialize(Key(record.GetType()), record, writer);
        return writer.Written;
    }

    /// <summary>Writes a record's fields to a stream, and nothing else.</summary>
    public void Serialize(Stream stream, object record) => stream.Write(Serialize(record));

    public object Deserialize(Type type, ProtoReader reader) => Deserialize(Key(type), null, reader)!;

    /// <summary>Reads a record from the stream's position to its end.</summary>
    public object Deserialize(Stream stream, object? record, Type type)
    {
        var rest = new byte[stream.Length - stream.Position];
        stream.ReadExactly(rest);
        return Deserialize(Key(type), record, new ProtoReader(rest))!;
    }

    public T? DeepClone<T>(T? record)
        where T : class =>
        record is null ? null : (T)Deserialize(record.GetType(), new ProtoReader(Serialize(record).ToArray()));

    /// <summary>Writes the one enumeration among the message classes: its value as field 1.</summary>
    public static void Write(EPlayerAssetType value, ProtoWriter writer) => writer.Int(1, (int)Defined(value));

    /// <summary>Reads field 1; without it the starting value stays.</summary>
    public static EPlayerAssetType Read(EPlayerAssetType? start, ProtoReader reader)
    {
        var value = start ?? 0;
        while (reader.NextField() is > 0 and var number)
        {
            if (number == 1)
            {
                value = Defined((EPlayerAssetType)reader.Int());
            }
            else
            {
                reader.Skip();
            }
        }

        return value;
    }

    private static EPlayerAssetType Defined(EPlayerAssetType value) =>
        Enum.IsDefined(value) ? value : throw new InvalidDataException($"{(int)value} is no player asset type.");

    private static int Key(Type type) =>
        _keys.TryGetValue(type, out var key)
            ? key
            : throw new InvalidOperationException($"{type.FullName} is not a message class.");
}
