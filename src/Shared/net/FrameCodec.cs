using System.Buffers.Binary;

namespace Shared;

/// <summary>What the received bytes begin with.</summary>
public enum FrameState
{
    Incomplete,
    Complete,

    /// <summary>The length field is shorter than the header; nothing after it can be trusted.</summary>
    Broken,
}

/// <summary>
/// The frame around every message: the length with the header (16 bits), two zero bytes, the message id
/// (16 bits) and the sender's user id (32 bits), all big-endian, then the body.
/// </summary>
public static class FrameCodec
{
    public const int HeaderLength = 10;

    public const int MaxBodyLength = ushort.MaxValue - HeaderLength;

    public static byte[] Encode(int id, uint userId, ReadOnlySpan<byte> body)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(body.Length, MaxBodyLength);
        var frame = new byte[HeaderLength + body.Length];
        BinaryPrimitives.WriteUInt16BigEndian(frame, (ushort)frame.Length);
        BinaryPrimitives.WriteInt16BigEndian(frame.AsSpan(4), (short)id);
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(6), userId);
        body.CopyTo(frame.AsSpan(HeaderLength));
        return frame;
    }

    /// <summary>Looks at the first frame; its body lies between the header and the length.</summary>
    public static FrameState Peek(ReadOnlySpan<byte> input, out int length, out int id)
    {
        (length, id) = (0, 0);
        if (input.Length < 2)
        {
            return FrameState.Incomplete;
        }

        length = BinaryPrimitives.ReadUInt16BigEndian(input);
        if (length < HeaderLength)
        {
            return FrameState.Broken;
        }

        if (input.Length < length)
        {
            return FrameState.Incomplete;
        }

        id = BinaryPrimitives.ReadInt16BigEndian(input[4..]);
        return FrameState.Complete;
    }
}
