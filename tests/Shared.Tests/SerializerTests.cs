using Shared;
using velmorprotocol;
using Xunit;

namespace Shared.Tests;

public sealed class SerializerTests
{
    private readonly velmorSerializer _serializer = new();

    public static TheoryData<object, string> Records => new()
    {
        { new ValuePair { key = 1, value = 300 }, "08 01 10 AC 02" },
        { new ValuePair(), "08 00 10 00" },
        { new ValuePair { key = -1 }, "08 FF FF FF FF FF FF FF FF FF 01 10 00" },
        { new point2 { x = 1 }, "0D 00 00 80 3F 15 00 00 00 00" },
        { new SelfAvatar(), "" },
        { new MercenaryItem { strName = "", avatarInfo = new(), iCsvCards = [5, 0], iCardSkins = [] }, "1A 00 22 00 30 05 30 00" },
        { new ValueGroup { values = [new(), new() { key = 1 }] }, "0A 04 08 00 10 00 0A 04 08 01 10 00" },
    };

    [Theory]
    [MemberData(nameof(Records))]
    public void WritesTheWireFormatAndReadsItBack(object record, string hex)
    {
        var bytes = Write(record);

        Assert.Equal(hex.Replace(" ", ""), Convert.ToHexString(bytes));
        Assert.Equal(bytes, Write(_serializer.Deserialize(new MemoryStream(bytes), null, record.GetType())));
    }

    [Theory]
    [InlineData("32 03 01 02 03 08 07")] // packed
    [InlineData("30 01 30 02 30 03 08 07")] // one field each
    [InlineData("30 01 A0 06 05 A2 06 01 09 A3 06 08 01 A4 06 32 02 02 03 08 09 08 07")] // unknown fields; the last number wins
    [InlineData("08 07 32 03 01 02 03 00 08 09")] // a zero byte ends the record
    public void ReadsEveryAcceptedForm(string hex)
    {
        var item = Read<MercenaryItem>(hex);

        Assert.Equal([1, 2, 3], item.iCsvCards);
        Assert.Equal(7, item.iPid);
    }

    [Fact]
    public void ThreadsShareASerializer() => Parallel.For(0, 200_000, i =>
    {
        var bytes = _serializer.Serialize(new ValuePair { key = i, value = i });
        var read = (ValuePair)_serializer.Deserialize(typeof(ValuePair), new ProtoReader(bytes.ToArray()));
        Assert.Equal((i, i), (read.key, read.value));
    });

    [Fact]
    public void MergesANestedRecordThatComesTwice()
    {
        var avatar = Read<MercenaryItem>("22 04 08 01 10 02 22 02 10 03").avatarInfo!;

        Assert.Equal((1, 3), (avatar.iAvatarIcon, avatar.iAvatarIconType));
    }

    [Theory]
    [InlineData("22 03 08 01 00")] // a zero byte inside a nested record
    [InlineData("1A 05 61")] // cut inside a text
    [InlineData("08 80")] // cut inside a number
    [InlineData("1A FF FF FF FF 07 61")] // a length beyond the end
    [InlineData("0A 01 01")] // a text where a number belongs
    public void RefusesWrongInput(string hex) => Assert.Throws<InvalidDataException>(() => Read<MercenaryItem>(hex));

    [Fact]
    public void RefusesAFlagOfTwo() => Assert.Throws<InvalidDataException>(() => Read<BanditInfo>("18 02"));

    private byte[] Write(object record)
    {
        using var stream = new MemoryStream();
        _serializer.Serialize(stream, record);
        return stream.ToArray();
    }

    private T Read<T>(string hex) =>
        (T)_serializer.Deserialize(new MemoryStream(Convert.FromHexString(hex.Replace(" ", ""))), null, typeof(T));
}
