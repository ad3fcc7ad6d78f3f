using System.IO.Compression;
using Xunit;

namespace Shared.Tests.resources;

public sealed class TextBundleReaderTests : IDisposable
{
    private const int Entries = 60;

    private readonly string _file = Path.GetTempFileName();

    [Fact]
    public void SeveralThreadsReadAtOnce()
    {
        using var cipher = new TextCipher("a key");
        using (var archive = new ZipArchive(File.Create(_file), ZipArchiveMode.Create))
        {
            for (var i = 0; i < Entries; i++)
            {
                var content = ContentOf(i);
                cipher.Encipher(content);
                using var entry = archive.CreateEntry($"{i}.csv").Open();
                entry.Write(content);
            }
        }

        using var reader = new TextBundleReader(_file, cipher);
        Parallel.For(0, Entries * 10, i => Assert.Equal(ContentOf(i % Entries), reader.Read($"{i % Entries}.CSV")));
        Assert.Null(reader.Read("missing.csv"));
    }

    public void Dispose() => File.Delete(_file);

    private static byte[] ContentOf(int entry)
    {
        var content = new byte[5000];
        new Random(entry).NextBytes(content);
        return content;
    }
}
