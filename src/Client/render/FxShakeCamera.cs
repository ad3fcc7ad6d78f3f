using System.Numerics;

namespace Client;

/// <summary>Shakes the scene's camera.</summary>
public class FxShakeCamera : FxShake
{
    public static bool IsShaking { get; set; }
    public static Vector3 ShakeLocalPosotion { get; set; }
    public static Quaternion ShakeLocalRotation { get; set; } = Quaternion.Identity;

    protected override void Tell(bool isShaking, Vector3 position, Quaternion rotation) =>
        (IsShaking, ShakeLocalPosotion, ShakeLocalRotation) = (isShaking, position, rotation);
}
