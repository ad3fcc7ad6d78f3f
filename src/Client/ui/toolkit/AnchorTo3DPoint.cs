using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Keeps windows' pieces over points of the scene. Each range of camera distances shows a pair of them.</summary>
public class AnchorTo3DPoint : Component
{
    [Layout(Optional = true)] public SceneObject[]? m_kGos;
    [Layout(Optional = true)] public Vector3[]? m_kPoints;
    [Layout(Optional = true)] public float[] m_kRangeZ1 = [];
    [Layout(Optional = true)] public float[] m_kRangeZ2 = [];

    /// <summary>Seconds between two updates.</summary>
    [Layout] public float m_fSyncTime;

    private UIScreenRoot? m_kRoot;
    private float m_fDelta;

    protected override void OnFirstFrame()
    {
        m_kRoot = Transform.Parent?.Owner.GetAbove<UIScreenRoot>();
        if (m_kGos is not null && m_kPoints is not null && m_kGos.Length != m_kPoints.Length)
        {
            Enabled = false;
        }
    }

    protected override void OnEveryFrame()
    {
        m_fDelta += FrameTime.Delta;
        if (m_kRoot == null || m_fDelta <= m_fSyncTime || m_kGos is null || m_kPoints is null
            || Camera.Main.OrNull() is not { } camera)
        {
            return;
        }

        m_fDelta = 0;
        for (var i = 0; i < m_kGos.Length; i++)
        {
            m_kGos[i].Transform.LocalPosition = MotorTools.TransformToUIPos(m_kRoot, camera, m_kPoints[i]);
        }

        var z = camera.Transform.LocalPosition.Z;
        for (var i = 0; i < m_kRangeZ1.Length; i++)
        {
            var (a, b) = (m_kRangeZ1[i], m_kRangeZ2[i]);
            var isIn = (a < z && z < b) || (a > z && z > b);
            m_kGos[2 * i].SetActive(isIn);
            m_kGos[2 * i + 1].SetActive(isIn);
        }
    }
}
