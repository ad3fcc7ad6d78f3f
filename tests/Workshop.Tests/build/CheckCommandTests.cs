using Xunit;

namespace Workshop.Tests.build;

public sealed class CheckCommandTests
{
    [Fact]
    public void ACheckThatStumblesHidesNothing()
    {
        Func<IContentCheck> stumbles = static () => throw new KeyNotFoundException();
        Func<IContentCheck> cannotRead = static () =>
            throw new InvalidOperationException("", new InvalidDataException("a.tsv:3: 2 columns"));

        Assert.Equal(["a.tsv:3: 2 columns", "b.csv:5: taken"],
            CheckCommand.Problems([stumbles, cannotRead, static () => new Finds("b.csv:5: taken")]));
        Assert.Throws<InvalidOperationException>(() => CheckCommand.Problems([stumbles, static () => new Finds()]));
    }

    private sealed class Finds(params string[] problems) : IContentCheck
    {
        public IEnumerable<string> Problems() => problems;
    }
}
