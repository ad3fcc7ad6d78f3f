using System.Buffers.Binary;
using System.Text;

namespace Shared;

internal enum WireType
{
    Varint = 0,
    Fixed64 = 1,
    Length = 2,
    StartGroup = 3,
    EndGroup = 4,
    Fixed32 = 5,
}

/// <summary>
/// Reads fields in the Protocol Buffers wire format; wrong input is an InvalidDataException, and so are
/// records nested deeper and lists longer than the limits.
/// </summary>
public sealed class ProtoReader(ReadOnlyMemory<byte> input, int maxDepth = 64, int maxList = int.MaxValue)
{
    private int _position;
    private int _end = input.Length;
    private int _depth;
    private int _group;
    private int _field;
    private WireType _type;

    /// <summary>
    /// The number of the next field; 0 at the end of the record. A zero byte or the end of a group
    /// that was not opened ends the record too and stays unread, so a nested record fails on it.
    /// </summary>
    public int NextField()
    {
        var start = _position;
        var header = start == _end ? 0 : Varint();
        if (header > uint.MaxValue)
        {
            throw Wrong("a field number out of range");
        }

        (_field, _type) = ((int)(header >> 3), (WireType)(header & 7));
        if (_type == WireType.EndGroup && _field == _group)
        {
            return 0;
        }

        if (header == 0 || _type == WireType.EndGroup)
        {
            _position = start;
            return 0;
        }

        return _field > 0 ? _field : throw Wrong("a field number of 0");
    }

    public int Int() => (int)Long();

    public uint UInt() => (uint)Long();

    public ulong ULong() => (ulong)Long();

    public long Long() => _type switch
    {
        WireType.Varint => (long)Varint(),
        WireType.Fixed32 => BinaryPrimitives.ReadInt32LittleEndian(Take(4)),
        WireType.Fixed64 => BinaryPrimitives.ReadInt64LittleEndian(Take(8)),
        _ => throw Misfit(),
    };

    public bool Bool() => Long() switch
    {
        0 => false,
        1 => true,
        _ => throw Wrong("a flag other than 0 or 1"),
    };

    public float Float() => (float)Double();

    public double Double() => _type switch
    {
        WireType.Fixed32 => BinaryPrimitives.ReadSingleLittleEndian(Take(4)),
        WireType.Fixed64 => BinaryPrimitives.ReadDoubleLittleEndian(Take(8)),
        _ => throw Misfit(),
    };

    public string String() => Encoding.UTF8.GetString(Block());

    /// <summary>Reads a byte array behind the bytes that the field already holds.</summary>
    public byte[] Bytes(byte[]? before = null) => before is null ? Block().ToArray() : [.. before, .. Block()];

    /// <summary>Appends one number, or a packed run of them.</summary>
    public List<T> Numbers<T>(List<T>? list, Func<ProtoReader, T> read)
        where T : struct
    {
        list ??= [];
        if (_type != WireType.Length)
        {
            Append(list, read(this));
            return list;
        }

        var outer = Open();
        _type = typeof(T) == typeof(float) ? WireType.Fixed32 : typeof(T) == typeof(double) ? WireType.Fixed64 : WireType.Varint;
        while (_position < _end)
        {
            Append(list, read(this));
        }

        Close(outer);
        return list;
    }

    /// <summary>Appends one nested record.</summary>
    public List<T> Records<T>(List<T>? list, Func<ProtoReader, T> read)
        where T : class
    {
        list ??= [];
        var outer = Open();
        Append(list, read(this));
        Close(outer);
        return list;
    }

    /// <summary>Appends one text or byte array.</summary>
    public List<T> Blocks<T>(List<T>? list, T item)
    {
        list ??= [];
        Append(list, item);
        return list;
    }

    /// <summary>Enters the nested record of the current field; what it gives goes to Close.</summary>
    public (int End, int Group) Open()
    {
        if (++_depth > maxDepth)
        {
            throw Wrong("records nested too deeply");
        }

        var outer = (_end, _group);
        if (_type == WireType.StartGroup)
        {
            _group = _field;
            return outer;
        }

        var size = Size();
        (_end, _group) = (_position + size, 0);
        return outer;
    }

    public void Close((int End, int Group) outer)
    {
        var complete = _group == 0 ? _position == _end : _type == WireType.EndGroup && _field == _group;
        if (!complete)
        {
            throw Wrong("a nested record that ends early");
        }

        (_end, _group) = outer;
        _depth--;
    }

    /// <summary>Passes over the current field.</summary>
    public void Skip()
    {
        switch (_type)
        {
            case WireType.Varint: Varint(); break;
            case WireType.Fixed32: Take(4); break;
            case WireType.Fixed64: Take(8); break;
            case WireType.Length: Block(); break;
            case WireType.StartGroup:
                var outer = Open();
                while (NextField() > 0)
                {
                    Skip();
                }

                Close(outer);
                break;
            default: throw Misfit();
        }
    }

    private void Append<T>(List<T> list, T item)
    {
        if (list.Count == maxList)
        {
            throw Wrong("a list that is too long");
        }

        list.Add(item);
    }

    private ReadOnlySpan<byte> Block() => _type == WireType.Length ? Take(Size()) : throw Misfit();

    private int Size()
    {
        if (_type != WireType.Length)
        {
            throw Misfit();
        }

        var size = Varint();
        return size <= (ulong)(_end - _position) ? (int)size : throw Wrong("a length beyond the end");
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        if (_end - _position < count)
        {
            throw Wrong("an end inside a value");
        }

        _position += count;
        return input.Span.Slice(_position - count, count);
    }

    private ulong Varint()
    {
        var span = input.Span[_position.._end];
        ulong value = 0;
        for (var i = 0; i < 10 && i < span.Length; i++)
        {
            value |= (ulong)(span[i] & 0x7F) << (7 * i);
            if (span[i] < 0x80)
            {
                _position += i + 1;
                return value;
            }
        }

        throw Wrong("an integer without an end");
    }

    private InvalidDataException Misfit() => Wrong($"wire type {_type}, which does not fit");

    private InvalidDataException Wrong(string what) => new($"Field {_field} at byte {_position}: {what}.");
}
