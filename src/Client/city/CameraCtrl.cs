using System.Numerics;
using Engine;

namespace Client;

/// <summary>Makes the main camera follow the object: from afar, or from near while somebody talks.</summary>
public class CameraCtrl : Component
{
    public const float ms_fFOVMax = 60;
    public const float ms_FOVMin = 30;

    public float m_fCamHeightMax = 3.72f;
    public float m_fFollowMax = -8.5f;
    public float m_fCamHeightMin = 2;
    public float m_fCamHeightCur;
    public float m_fHeightChangeSpeed = 1;
    public bool m_bFarToNear;
    public float m_fTargetYRot;
    public float m_fCurrentYRot;
    /// <summary>Degrees in a sixtieth of a second, however many frames are drawn.</summary>
    public float m_fDeltaRot = 1;
    public float m_fFOVCur = 60;
    public float m_fFOVSmoothVel;
    public float m_fHeightSmoothVel;

    private const float EyeHeight = 1.56f;
    private const float SmoothFrames = 10;
    private const float StepsASecond = 60;

    public void SwitchToNear() => m_bFarToNear = true;

    public void SwitchToFar() => m_bFarToNear = false;

    public void OnCameraMove(bool bNear)
    {
        m_fFOVSmoothVel = 0;
        m_bFarToNear = bNear;
    }

    public void OnCameraYRot(float fTargetYRot) => m_fTargetYRot = fTargetYRot;

    protected override void OnFirstFrame()
    {
        m_fCamHeightCur = m_fCamHeightMax;
        this.Listen<bool>(MessageName.MN_CameraMove, OnCameraMove);
        this.Listen<float>(MessageName.MN_SetCameraYRot, OnCameraYRot);
    }

    protected override void OnEveryFrame()
    {
        float time = FrameTime.Delta * SmoothFrames * m_fHeightChangeSpeed;
        m_fCamHeightCur = Ease.Damp(m_fCamHeightCur, m_bFarToNear ? m_fCamHeightMin : m_fCamHeightMax,
            ref m_fHeightSmoothVel, time);
        m_fFOVCur = Ease.Damp(m_fFOVCur, m_bFarToNear ? ms_FOVMin : ms_fFOVMax, ref m_fFOVSmoothVel, time);
        float turn = m_fDeltaRot * StepsASecond * FrameTime.Delta;
        m_fCurrentYRot += Math.Clamp(m_fTargetYRot - m_fCurrentYRot, -turn, turn);
        if (Camera.Main.OrNull() is not { } camera)
        {
            return;
        }

        Vector3 behind = Vector3.Transform(Vector3.UnitZ, Geo.FromEuler(new Vector3(0, m_fCurrentYRot, 0))) * m_fFollowMax;
        camera.Transform.Position = Transform.Position + new Vector3(0, m_fCamHeightCur, 0) + behind;
        camera.Transform.LookAt(Transform.Position + new Vector3(0, EyeHeight, 0));
        camera.FieldOfView = m_fFOVCur;
    }
}
