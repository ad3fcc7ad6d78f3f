using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The newest battles, to be watched again. A record takes the place of the one that is <see cref="Kept"/> older.
/// </summary>
internal static class Records
{
    public const int Kept = 2000;

    private static readonly velmorSerializer _serializer = new();

    public static string NewId(World world) =>
        string.Create(CultureInfo.InvariantCulture, $"{++world.Shared.Part<RecordIds>().last}:{world.Now}");

    /// <summary>Adds the battle's summary and keeps it.</summary>
    public static void Keep(World world, BattleInfo info)
    {
        info.battleabs = PublishedRecord.Summary(info.bid, info.time, info.battledata!);
        if (PlaceOf(world, info.bid) is { } place)
        {
            place.Part<BattleRecord>().info = _serializer.Serialize(info).ToArray();
        }
    }

    /// <summary>A copy of a record; null for one that is no longer kept, or never was.</summary>
    public static BattleInfo? Find(World world, string? id) =>
        Read(world, id) is { } info && info.bid == id ? info : null;

    /// <summary>The same by the number with which its id begins.</summary>
    public static BattleInfo? Numbered(World world, string number) =>
        Read(world, number) is { } info && info.bid?.Split(':')[0] == number ? info : null;

    /// <summary>Whether a record hasn't given way to a newer one yet; it isn't read.</summary>
    public static bool IsKept(World world, string id) => PlaceOf(world, id) is not null;

    private static BattleInfo? Read(World world, string? id) =>
        PlaceOf(world, id)?.Look<BattleRecord>().info is { } bytes
            ? _serializer.Deserialize(typeof(BattleInfo), new ProtoReader(bytes)) as BattleInfo
            : null;

    private static Document? PlaceOf(World world, string? id) =>
        long.TryParse(id?.Split(':')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var number)
        && number > world.Shared.Look<RecordIds>().last - Kept
            ? world.Documents.Get(string.Create(CultureInfo.InvariantCulture, $"record:{number % Kept}"))
            : null;

    private sealed class RecordIds
    {
        public long last;
    }

    private sealed class BattleRecord
    {
        public byte[]? info;
    }
}
