using System.Reflection;
using Xunit;

namespace Shared.Tests;

public sealed class EveryMessageTests
{
    private readonly velmorSerializer _serializer = new();

    [Fact]
    public void EveryFieldOfEveryClassTravels()
    {
        Assert.Equal(502,
            MessageFiller.Classes.Count(type => type.GetCustomAttribute<MessageAttribute>()!.Key != MessageAttribute.NoKey));
        var random = new Random(1);
        foreach (var type in MessageFiller.Classes)
        {
            var record = MessageFiller.Fill(type, random);

            var copy = _serializer.Deserialize(type, new ProtoReader(_serializer.Serialize(record).ToArray()));

            Assert.Equivalent(record, copy, strict: true);
        }
    }

    // Both ends are built from the same classes, so a round trip can't see that a number has changed.
    // Stored worlds and other peers do.
    [Fact]
    public void FieldsKeepTheirNumbers()
    {
        using var reader = new StreamReader(typeof(EveryMessageTests).Assembly.GetManifestResourceStream("messages.tsv")!);
        var known = reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split('\t'))
            .ToDictionary(cells => cells[0], cells => cells[1]);
        foreach (var type in MessageFiller.Classes.Where(type => known.ContainsKey(type.Name)))
        {
            Assert.Equal(known[type.Name],
                string.Join(", ", type.GetFields().Select(field => $"{NumberOf(field)} {field.Name}")));
        }

        static int NumberOf(FieldInfo field) =>
            field.GetCustomAttribute<AlwaysAttribute>()?.Number ?? field.GetCustomAttribute<FieldAttribute>()!.Number;
    }

    // Records bent in a few places, and plain noise: each gives a record or a clear error, and soon.
    [Fact]
    public void AnyBytesGiveARecordOrAnError()
    {
        var random = new Random(2);
        var (records, errors) = (0, 0);
        foreach (var type in MessageFiller.Classes)
        {
            var whole = _serializer.Serialize(MessageFiller.Fill(type, random)).ToArray();
            for (var round = 0; round < 400; round++)
            {
                try
                {
                    Assert.IsType(type,
                        _serializer.Deserialize(type, new ProtoReader(Bend(whole, random), maxDepth: 8, maxList: 1000)));
                    records++;
                }
                catch (InvalidDataException)
                {
                    errors++;
                }
            }
        }

        Assert.True(records > 10_000 && errors > 10_000, $"{records} records, {errors} errors");
    }

    [Theory]
    [InlineData("0B")] // groups in groups, never closed
    [InlineData("0A 80 80 7F")] // lengths far beyond the end
    [InlineData("30 01")] // a list without end
    public void AHostileBodyEndsAtTheLimits(string pattern)
    {
        var piece = Convert.FromHexString(pattern.Replace(" ", ""));
        var body = Enumerable.Repeat(piece, FrameCodec.MaxBodyLength / piece.Length).SelectMany(bytes => bytes).ToArray();

        Assert.Throws<InvalidDataException>(() =>
            _serializer.Deserialize(typeof(velmorprotocol.MercenaryItem), new ProtoReader(body, maxDepth: 8, maxList: 1000)));
    }

    private static byte[] Bend(byte[] whole, Random random)
    {
        if (random.Next(4) == 0)
        {
            var noise = new byte[random.Next(64)];
            random.NextBytes(noise);
            return noise;
        }

        var bent = whole.AsSpan(0, random.Next(2) == 0 ? whole.Length : random.Next(whole.Length + 1)).ToArray();
        for (var i = random.Next(4); i > 0 && bent.Length > 0; i--)
        {
            bent[random.Next(bent.Length)] = (byte)random.Next(256);
        }

        return bent;
    }
}
