using System.Numerics;

namespace Client;

/// <summary>The NPCs of the city scene and the distances in it.</summary>
public static class CityHelper
{
    public static float m_fValidNpcInteractDistance = 1.8f;

    public static bool HasInitializedNpc() => false;

    public static bool GetNpcPosition(int nNpcId, out Vector3 kPos)
    {
        kPos = default;
        return false;
    }

    public static float GetHorizontalDistance(Vector3 kFrom, Vector3 kTo) => Vector2.Distance(new Vector2(kFrom.X, kFrom.Z), new Vector2(kTo.X, kTo.Z));
    public static void PlayCityBgm() => Unfinished.Request();
}
