using System.Numerics;
using Engine;

namespace Client;

public static class Placing
{
    /// <summary>Hangs a piece that was just made under a part of a window.</summary>
    public static T? PlaceUnder<T>(this T? piece, SceneObject parent, Vector3 position = default, float scale = 1) where T : Component
    {
        MotorTools.AddChild(parent, piece?.Owner);
        piece?.Transform.LocalPosition = position;
        piece?.Transform.LocalScale = new Vector3(scale, scale, 1);
        return piece;
    }
}
