using System.Text;
using Xunit;

namespace Shared.Tests.resources;

public sealed class TextCipherTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(32)]
    [InlineData(33)]
    [InlineData(4096 + 32)]
    [InlineData(100_001)]
    public void DeciphersInPlaceWhatItEnciphered(int length)
    {
        using var cipher = new TextCipher("a key");
        using var other = new TextCipher("another key");
        var plain = Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat("id,name\n", (length / 8) + 1)))[..length];
        var content = plain.AsSpan().ToArray();

        cipher.Encipher(content);
        Assert.Equal(length == 0, content.AsSpan().SequenceEqual(plain));
        var withOtherKey = content.AsSpan().ToArray();
        other.Decipher(withOtherKey);
        Assert.Equal(length == 0, withOtherKey.AsSpan().SequenceEqual(plain));
        cipher.Decipher(content);
        Assert.Equal(plain, content);
    }

    [Fact]
    public void FilesThatDifferInTheirLastByteShareNothing()
    {
        using var cipher = new TextCipher("a key");
        var one = new byte[4096];
        var two = new byte[4096];
        two[^1] = 1;
        cipher.Encipher(one);
        cipher.Encipher(two);

        // By chance about 16 of 4096 bytes are equal.
        Assert.InRange(one.Zip(two).Count(pair => pair.First == pair.Second), 0, 60);
    }
}
