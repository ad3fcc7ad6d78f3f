using Xunit;

namespace Shared.Tests;

public sealed class FrameCodecTests
{
    [Fact]
    public void PutsTheHeaderInFrontOfTheBody() =>
        Assert.Equal("000C0000001901020304AABB", Convert.ToHexString(FrameCodec.Encode(25, 0x01020304, [0xAA, 0xBB])));

    [Theory]
    [InlineData("", FrameState.Incomplete, 0, 0)]
    [InlineData("00", FrameState.Incomplete, 0, 0)]
    [InlineData("0009", FrameState.Broken, 9, 0)]
    [InlineData("000A00000011000000", FrameState.Incomplete, 10, 0)]
    [InlineData("000A0000001100000000", FrameState.Complete, 10, 17)]
    [InlineData("000A00008000000000000000", FrameState.Complete, 10, -32768)]
    public void LooksAtTheFirstFrame(string input, FrameState state, int length, int id) =>
        Assert.Equal((state, length, id),
            (FrameCodec.Peek(Convert.FromHexString(input), out var foundLength, out var foundId), foundLength, foundId));

    [Fact]
    public void TakesTheLongestBodyAndNoLonger()
    {
        var frame = FrameCodec.Encode(1, 0, new byte[FrameCodec.MaxBodyLength]);

        Assert.Equal(FrameState.Complete, FrameCodec.Peek(frame, out var length, out _));
        Assert.Equal(frame.Length, length);
        Assert.Throws<ArgumentOutOfRangeException>(() => FrameCodec.Encode(1, 0, new byte[FrameCodec.MaxBodyLength + 1]));
    }
}
