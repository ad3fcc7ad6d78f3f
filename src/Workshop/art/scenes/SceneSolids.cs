using System.Numerics;

namespace Workshop;

/// <summary>Puts a solid on its spot.</summary>
public static class SceneSolids
{
    internal static Matrix4x4 PlaceOf(Spot spot) => Matrix4x4.CreateScale(spot.Size)
        * Matrix4x4.CreateRotationY(-spot.Facing * MathF.PI / 180) * Matrix4x4.CreateTranslation(-spot.X, spot.Y, spot.Z);

    /// <summary>The rectangle that a thing covers at the height of a walker.</summary>
    internal static Vector2[] Footprint(Solid solid, Spot spot)
    {
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        foreach (var point in solid.T.SelectMany(face => new[] { face.A, face.B, face.C }).Where(point => point.Y < 1.3f))
        {
            low = Vector2.Min(low, new Vector2(-point.X, point.Z));
            high = Vector2.Max(high, new Vector2(-point.X, point.Z));
        }

        var turn = Matrix3x2.CreateScale(spot.Size) * Matrix3x2.CreateRotation(-spot.Facing * MathF.PI / 180)
            * Matrix3x2.CreateTranslation(spot.X, spot.Z);
        return [.. new[] { low, new(low.X, high.Y), high, new(high.X, low.Y) }.Select(corner => Vector2.Transform(corner, turn))];
    }
}
