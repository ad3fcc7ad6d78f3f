using System.Numerics;

namespace Client;

/// <summary>The shake of the UI camera in this frame.</summary>
public static class FxShakeUiCamera
{
    public static bool IsShaking { get; set; }
    public static Vector3 ShakeLocalPosotion { get; set; }
    public static Quaternion ShakeLocalRotation { get; set; } = Quaternion.Identity;
}
