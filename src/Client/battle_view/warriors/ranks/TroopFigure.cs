using System.Numerics;
using Engine;

namespace Client;

/// <summary>
/// On the template of an arm: what <see cref="Ranks"/> make of its man in a troop.
/// The maps of the wars show him as he is.
/// </summary>
public class TroopFigure : Component
{
    [Layout] public BakedModel General = null!;
    [Layout] public BakedModel Standard = null!;

    /// <summary>The men that one soldier stands for, himself included.</summary>
    [Layout] public int Across;
    [Layout] public int Deep;

    /// <summary>Metres between them, across and deep.</summary>
    [Layout] public Vector2 Gap;

    [Layout(Optional = true)] public float ManSize = 1.4f;
    [Layout(Optional = true)] public float GeneralSize = 2.15f;

    /// <summary>Where the others stand, seen from the soldier: to his right and behind him.</summary>
    public IEnumerable<Vector3> Squad =>
        Enumerable.Range(1, (Across * Deep) - 1).Select(man => new Vector3(man % Across * Gap.X, 0, -(man / Across) * Gap.Y));
}
