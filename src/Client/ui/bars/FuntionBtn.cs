using Engine;

namespace Client;

/// <summary>A button in the 3D scene that keeps facing the camera.</summary>
public class FuntionBtn : Component
{
    [Layout(Optional = true)] public SceneObject? kCamera;
    [Layout] public SceneObject kBtn;

    protected override void OnEveryFrame()
    {
        if (kCamera == null)
        {
            kCamera = Camera.Main.OrNull()?.Owner;
        }

        if (kCamera != null)
        {
            kBtn.Transform.LookAt(kCamera.Transform.Position);
        }
    }
}
