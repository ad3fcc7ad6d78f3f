using System.Numerics;
using Engine;

namespace Client;

/// <summary>Shadows that lie flat on the ground.</summary>
public class PlanarShadows : Component
{
    public static void SetShadowParam(Vector3 vLightDir, Color kColor) => Unfinished.Request();
    public static void EnableShadowOnSceneObject(SceneObject? go, bool bEnable) => Unfinished.Request();

    public static void EnableShadowOnGameObject(SceneObject? go, bool enabled) => Unfinished.Request();
}
