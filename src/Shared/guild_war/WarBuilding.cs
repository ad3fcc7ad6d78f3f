namespace Shared;

/// <summary>A building of the map as the table of its war describes it.</summary>
/// <param name="Defenders">The most that its owner can post there.</param>
/// <param name="Title">The title of those who stand in it; 0 for none.</param>
/// <param name="Score">Points for each <paramref name="Period"/> of seconds that it is held.</param>
/// <param name="Conquest">Seconds that one man needs to take it.</param>
public sealed record WarBuilding(string Name, int Defenders, int Title, int Score, int Period, int Conquest)
{
    public static WarBuilding? OfGuilds(int building) => CSVGuildWarBuildings.Instance().GetItem(building) is { } row
        ? new(row.strName, row.nMemCount, row.nTitleID, row.nGetScore, row.nScoreTimeLimit, row.nConquereTime) : null;

    public static WarBuilding? OfRooms(int building) => CSVGlobalWarBuildings.Instance().GetItem(building) is { } row
        ? new(row.strName, row.nMemCount, row.nTitleID, row.nGetScore, row.nScoreTimeLimit, row.nConquereTime) : null;

    /// <summary>The points that it has brought an owner who has held it for that long.</summary>
    public int PointsAfter(long seconds) => Period == 0 ? 0 : Score * (int)(Math.Max(0, seconds) / Period);
}
