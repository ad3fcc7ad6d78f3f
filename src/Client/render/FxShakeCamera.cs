using System.Numerics;

namespace Client;

/// <summary>The shaking of the scene's camera.</summary>
public static class FxShakeCamera
{
    public static bool IsShaking;
    public static Vector3 ShakeLocalPosotion;
    public static Vector3 ShakeLocalRotation;
}
