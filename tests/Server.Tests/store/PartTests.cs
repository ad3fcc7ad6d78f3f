using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.store;

public sealed class PartTests
{
    [Theory]
    [InlineData(typeof(Twin), "same name")]
    [InlineData(typeof(Guild), "same name")]
    [InlineData(typeof(StartsAtThree), "tries has an initial value")]
    [InlineData(typeof(HoldsOneThatStartsAtThree), "tries has an initial value")]
    [InlineData(typeof(Secretive), "Hidden must be public")]
    [InlineData(typeof(HoldsAnything), "doesn't come back")]
    public void AClassThatWouldComeBackWrongIsRefused(Type type, string why) =>
        Assert.Contains(why, Assert.Throws<InvalidOperationException>(() => PartShape.NameOf(type)).Message,
            StringComparison.Ordinal);

    [Fact]
    public void ARenamedPartFindsItsOldRowAndComesBackWhole()
    {
        using var database = new Database(null);
        var documents = new Documents(database);
        var part = documents.Get("a").Part<Renamed>();
        (part.owed, part.best) = ([new Reward(ERewardType.RT_Card, 105, 2)], (3, "x"));
        documents.Keep();
        documents.Save();

        Assert.NotNull(database.Read("a", "FirstName"));
        var back = new Documents(database).Get("a").Look<Renamed>();
        Assert.Equal(part.owed, back.owed);
        Assert.Equal(part.best, back.best);
    }

    /// <summary>Otherwise whoever asks for many names would fill the memory.</summary>
    [Fact]
    public void ADocumentOfWhichNothingIsSavedIsNotKeptForAQuestion()
    {
        using var database = new Database(null);
        database.Save([new Row("known", nameof(SCDataGuide), """{"nGuideData":7}"""u8.ToArray())]);
        var documents = new Documents(database);

        Assert.Equal(0, documents.Find("unknown").Look<SCDataGuide>().nGuideData);
        Assert.NotSame(documents.Find("unknown"), documents.Find("unknown"));
        Assert.Equal(7, documents.Find("known").Look<SCDataGuide>().nGuideData);
        Assert.Same(documents.Get("known"), documents.Find("known"));
    }

    [Fact]
    public void ADocumentIsDeletedWithItsTurnOrNotAtAll()
    {
        using var database = new Database(null);
        database.Save([new Row("room", nameof(SCDataGuide), """{"nGuideData":7}"""u8.ToArray()),
            new Row("room", "NeverLoaded", [])]);
        var documents = new Documents(database);
        var room = documents.Get("room");

        room.Delete();
        Assert.Equal(0, room.Look<SCDataGuide>().nGuideData);
        documents.Undo();
        Assert.Equal(7, room.Look<SCDataGuide>().nGuideData);

        room.Delete();
        documents.Keep();
        documents.Save();
        Assert.Empty(database.Parts("room"));
    }

    private sealed class Twin;

    private static class Elsewhere
    {
        internal sealed class Twin;
    }

    private sealed class Guild;

    private sealed class StartsAtThree
    {
        public int tries = 3;
    }

    private sealed class HoldsOneThatStartsAtThree
    {
        public Dictionary<int, List<StartsAtThree>> all = [];
    }

    private sealed class Secretive
    {
        internal int Hidden { get; set; }
    }

    private sealed class HoldsAnything
    {
        public List<object> things = [];
    }

    [SavedAs("FirstName")]
    private sealed class Renamed
    {
        public List<Reward> owed = [];
        public (int, string) best;
    }
}
