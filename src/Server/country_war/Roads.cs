using System.Globalization;
using System.Numerics;
using Shared;

namespace Server;

/// <summary>Which cities lie next to each other, and how far apart.</summary>
internal static class Roads
{
    private const int ShortestMarch = 20;
    private const int LongestMarch = 40;
    private const int Speed = 6;

    /// <summary>The cities at the other ends of a city's roads.</summary>
    public static IEnumerable<int> From(int city) =>
        from road in CSVCupCountryPaths.Instance().m_kItems.Values
        where road.nFromCity == city || road.nTarCity == city
        select road.nFromCity == city ? road.nTarCity : road.nFromCity;

    /// <summary>How long a team marches from one city to another.</summary>
    public static int Seconds(int from, int to) =>
        Math.Clamp((int)Vector2.Distance(PlaceOf(from), PlaceOf(to)) / Speed, ShortestMarch, LongestMarch);

    // Every city lies equally far from its camp.
    private static Vector2 PlaceOf(int city)
    {
        var cells = CSVCupCountryCitys.Instance().GetItem(city)!.strShanzeiPos.Split('|');
        return new(float.Parse(cells[0], CultureInfo.InvariantCulture), float.Parse(cells[2], CultureInfo.InvariantCulture));
    }
}
