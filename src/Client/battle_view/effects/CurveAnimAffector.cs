using System.Numerics;
using Engine;

namespace Client;

/// <summary>Moves its object from one point to another, bent by a curve on each axis, and tells when it has arrived.</summary>
public class CurveAnimAffector : Component
{
    public delegate void OnArrived();

    [Layout(Optional = true)] public ValueCurve? m_xCurve;
    [Layout(Optional = true)] public ValueCurve? m_yCurve;
    [Layout(Optional = true)] public ValueCurve? m_zCurve;
    [Layout(Optional = true)] public float m_xCurveScale = 20;
    [Layout(Optional = true)] public float m_yCurveScale = 25;
    [Layout(Optional = true)] public float m_zCurveScale = 20;
    [Layout(Optional = true)] public float m_duration;
    public float m_movingTime;
    public Vector3 m_start;
    public Vector3 m_dst;
    public bool m_Move;
    public OnArrived? m_kOnArrived;

    public void SetDest(Vector3 pos) => m_dst = pos;

    public void Pause() => m_Move = false;

    public void Resume() => m_Move = true;

    public Vector3 _Evaluate(Vector3 pos, float time) => pos + new Vector3(
        (m_xCurve?.Evaluate(time) ?? 0) * m_xCurveScale, (m_yCurve?.Evaluate(time) ?? 0) * m_yCurveScale,
        (m_zCurve?.Evaluate(time) ?? 0) * m_zCurveScale);

    protected override void OnSwitchedOn() => (m_Move, m_movingTime) = (true, 0);

    protected override void OnEveryFrame()
    {
        if (!m_Move || m_duration <= 0)
        {
            return;
        }

        m_movingTime += FrameTime.Delta;
        if (m_movingTime / m_duration is <= 1 and var share)
        {
            Transform.Position = _Evaluate(Vector3.Lerp(m_start, m_dst, share), share);
        }
        else
        {
            m_Move = false;
            m_kOnArrived?.Invoke();
        }
    }
}
