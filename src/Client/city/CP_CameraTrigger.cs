using Engine;

namespace Client;

/// <summary>A volume in which the city camera has another heading and other heights.</summary>
public class CP_CameraTrigger : Component
{
    [Layout(Optional = true)] public float m_fCameraTargetYRot = 85;
    [Layout(Optional = true)] public float m_fTargetMaxHeight = 2;
    [Layout(Optional = true)] public float m_fTargetMinHeight;
    [Layout(Optional = true)] public float m_fRotSpeed = 1;
    [Layout(Optional = true)] public float m_fHeightChangeSpeed = 1;
    public float m_fPrevCameraYRot;
    public float m_fPrevMinHeight;
    public float m_fPrevMaxHeight;
    public float m_fPrevHeightChangeSpeed;

    protected override void OnVisitorEntered(Collider visitor)
    {
        if (visitor.Owner.Get<CameraCtrl>() is { } camera)
        {
            (m_fPrevCameraYRot, m_fPrevMaxHeight, m_fPrevMinHeight, m_fPrevHeightChangeSpeed) =
                (camera.m_fTargetYRot, camera.m_fCamHeightMax, camera.m_fCamHeightMin, camera.m_fHeightChangeSpeed);
            Set(camera, m_fCameraTargetYRot, m_fTargetMaxHeight, m_fTargetMinHeight, m_fHeightChangeSpeed);
            camera.m_fDeltaRot = m_fRotSpeed;
        }
    }

    protected override void OnVisitorLeft(Collider visitor)
    {
        if (visitor.Owner.Get<CameraCtrl>() is { } camera)
        {
            Set(camera, m_fPrevCameraYRot, m_fPrevMaxHeight, m_fPrevMinHeight, m_fPrevHeightChangeSpeed);
        }
    }

    private static void Set(CameraCtrl camera, float heading, float max, float min, float speed) =>
        (camera.m_fTargetYRot, camera.m_fCamHeightMax, camera.m_fCamHeightMin, camera.m_fHeightChangeSpeed) =
            (heading, max, min, speed);
}
