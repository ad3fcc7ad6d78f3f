using System.Numerics;
using Engine;

namespace Client;

public static class Placing
{
    /// <summary>Hangs a piece that was just made under a part of a window.</summary>
    public static T? PlaceUnder<T>(this T? piece, SceneObject parent, Vector3 position = default, float scale = 1)
        where T : Component
    {
        MotorTools.AddChild(parent, piece?.Owner);
        return piece.PlaceAt(position, scale);
    }

    /// <summary>Moves and scales a piece that hangs where it belongs.</summary>
    public static T? PlaceAt<T>(this T? piece, Vector3 position, float scale = 1) where T : Component
    {
        piece?.Transform.LocalPosition = position;
        piece?.Transform.LocalScale = new Vector3(scale, scale, 1);
        return piece;
    }
}
