using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Battles that players have published. They outlive the records of the day.</summary>
internal static class Publications
{
    /// <summary>How many are kept; a new one then takes the place of the oldest.</summary>
    public const int Kept = 100;

    /// <summary>Of one player, so that he can't push out all others.</summary>
    private const int MostADay = 10;

    private static readonly velmorSerializer _serializer = new();

    /// <summary>
    /// Publishes a battle under a title; 0 when that isn't possible. A request only names the battle: what is shown is the
    /// server's own record of it. One that is published already keeps its title.
    /// </summary>
    public static int Publish(World world, int player, string title, string record)
    {
        title = title.Trim();
        if (title.Length is 0 or > PublishedRecord.LongestTitle || !PlayerName.IsDecent(title)
            || Records.Find(world, IdIn(record)) is not { } info)
        {
            return 0;
        }

        if (All(world).FirstOrDefault(other => other.battle?.id == info.bid) is { } known)
        {
            return known.id;
        }

        var (last, today) = (world.Shared.Look<PublicationIds>().last, ServerClock.Day(world));
        if (Enumerable.Range(0, Math.Min(last, Kept)).Select(age => PlaceOf(world, last - age).Look<Publication>())
            .Count(other => other.player == player && other.day == today) >= MostADay)
        {
            return 0;
        }

        var id = ++world.Shared.Part<PublicationIds>().last;
        var place = PlaceOf(world, id).Part<Publication>();
        place.entry = new PublishedRecord { id = id, title = title, type = info.type, battle = info.battleabs };
        (place.player, place.day) = (player, today);
        place.battle = _serializer.Serialize(info.battledata!).ToArray();
        return id;
    }

    /// <summary>Newest first.</summary>
    public static IEnumerable<PublishedRecord> All(World world)
    {
        var last = world.Shared.Look<PublicationIds>().last;
        return Enumerable.Range(0, Math.Min(last, Kept)).Select(age => Find(world, last - age)).OfType<PublishedRecord>();
    }

    public static PublishedRecord? Find(World world, int id) => Place(world, id)?.entry;

    /// <summary>The battle itself, as the game plays it.</summary>
    public static byte[]? Battle(World world, int id) => Place(world, id)?.battle;

    private static Publication? Place(World world, int id) =>
        id > 0 && PlaceOf(world, id).Look<Publication>() is { entry: { } entry } place && entry.id == id ? place : null;

    private static Document PlaceOf(World world, int id) =>
        world.Documents.Get(string.Create(CultureInfo.InvariantCulture, $"publication:{id % Kept}"));

    private static string? IdIn(string record)
    {
        try
        {
            return (_serializer.Deserialize(typeof(BattleData), new ProtoReader(Convert.FromBase64String(record))) as BattleData)
                ?.id;
        }
        catch (Exception bad) when (bad is FormatException or InvalidDataException)
        {
            return null;
        }
    }

    private sealed class PublicationIds
    {
        public int last;
    }

    private sealed class Publication
    {
        public PublishedRecord? entry;
        public byte[]? battle;
        public int player;
        public int day;
    }
}
