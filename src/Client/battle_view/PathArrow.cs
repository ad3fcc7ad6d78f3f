using System.Numerics;
using Engine;

namespace Client;

/// <summary>The arrow along a troop's way on the formation field.</summary>
public class PathArrow : Component
{
    public void ShowArrow(int nTroopIndex, Vector3 kTroopPosition, int nPath) => Unfinished.Request();
}
