using System.Numerics;
using Engine;

namespace Client;

/// <summary>Keeps its object on the ground before the main camera, so that a small patch of weather fills the picture.</summary>
public class FollowsView : Component
{
    private const float FurthestAhead = 24;

    protected override void OnEveryFrame()
    {
        if (Camera.Main.OrNull()?.Transform is { } eye)
        {
            var sight = new Ray(eye.Position, eye.Forward);
            var ahead = sight.MeetsPlane(default, Vector3.UnitY, out var ground)
                ? MathF.Min(ground, FurthestAhead * 2)
                : FurthestAhead;
            Transform.Position = sight.At(ahead) with { Y = 0 };
        }
    }
}
