using System.Numerics;
using Engine;

namespace Client;

/// <summary>Has everything below it throw shadows on the ground.</summary>
public class PlanarShadows : Component
{
    /// <summary>The light and the shade are the same for all.</summary>
    public static void SetShadowParam(Vector3 vLightDir, Color kColor)
    {
        Shader.SetShared("_ShadowingLightDir", new Vector4(vLightDir, 0));
        Shader.SetShared("_ShadowColor", kColor);
    }

    public static void EnableShadowOnSceneObject(SceneObject? go, bool bEnable)
    {
        if (go.OrNull() is { } target
            && (bEnable ? target.GetOrAdd<PlanarShadows>() : target.Get<PlanarShadows>()) is { } shadows)
        {
            shadows.Enabled = bEnable;
        }
    }

    public static void EnableShadowOnGameObject(SceneObject? go, bool enabled) => EnableShadowOnSceneObject(go, enabled);

    protected override void OnSwitchedOn() => Cast(true);

    protected override void OnSwitchedOff() => Cast(false);

    private void Cast(bool on)
    {
        foreach (var model in Owner.GetAllBelow<Drawable>(true).Where(model => model is not Emitter))
        {
            model.CastsShadow = on;
        }
    }
}
