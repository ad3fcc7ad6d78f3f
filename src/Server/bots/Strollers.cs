using Shared;

namespace Server;

/// <summary>The bots that live in the city: each keeps to one map and walks from one of its meeting places to the next.</summary>
internal static class Strollers
{
    private const int PerMap = 10;

    // Stands in place of a coordinate: the point is then beside the person whose id is the other coordinate.
    private const int BesideNpc = 1000;

    private const float Nearest = 1.8f;
    private const float Farthest = 3.2f;

    public static void Start(Turn turn, List<Player> bots)
    {
        var maps = CSVMovePosition.Instance().m_kItems.Values.Select(point => point.iMapID).Distinct();
        foreach (var (map, some) in maps.Zip(bots.Chunk(Math.Clamp(bots.Count / Streets.Maps, 1, PerMap))))
        {
            foreach (var bot in some)
            {
                bot.Place = Somewhere(turn, map);
                turn.World.Repeat(() => TimeSpan.FromSeconds(8 + (12 * turn.Random.NextDouble())),
                    next => Streets.Walk(next, bot, Somewhere(next, map)));
            }
        }
    }

    /// <summary>A spot to stand and talk to whoever is there.</summary>
    public static Place Beside(Place place, Random random)
    {
        var (sine, cosine) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var distance = float.Lerp(Nearest, Farthest, random.NextSingle());
        return place with { X = place.X + (cosine * distance), Z = place.Z + (sine * distance) };
    }

    // A meeting place that has room left, or else any.
    private static Place Somewhere(Turn turn, int map)
    {
        var walkers = turn.World.Players.All.Select(player => player.Place).OfType<Place>()
            .Where(place => place.Map == map).ToList();
        var points = CSVMovePosition.Instance().m_kItems.Values.Where(point => point.iMapID == map).ToArray();
        var roomy = turn.Random.Pick(points,
            point => point.nMaxPerson - (2 * walkers.Count(walker => walker.DistanceTo(PlaceOf(point)) <= Farthest)));
        return Beside(PlaceOf(roomy ?? turn.Random.One(points)), turn.Random);
    }

    private static Place PlaceOf(CSVMovePosition.Item point) =>
        (int)point.fX == BesideNpc && CSVNPC.Instance().GetItem((int)point.fZ) is { } npc
            ? new Place(point.iMapID, npc.fX, npc.fZ)
            : new Place(point.iMapID, point.fX, point.fZ);
}
