using System.Collections;
using System.Numerics;
using Engine;

namespace Client;

/// <summary>Flies an object along a curve through control points.</summary>
public class BezierCurve : Component
{
    [Layout] public Transform[] sampTrans = [];
    [Layout] public int smoothness = 20;
    [Layout] public Transform? motionTarget;
    [Layout] public float onceTimer = 0.02f;
    [Layout] public SceneObject m_kShoot;
    [Layout] public SceneObject m_kBoom;
    public List<Vector3> sampPoints = [];
    public List<Vector3> sampPath = [];
    public Vector3 rotation;

    protected override void OnCreated() => ResetPath();

    public void ResetPath() => SetVectorPostion([.. sampTrans.Select(point => point.Position)]);

    public void SetVectorPostion(List<Vector3> mList)
    {
        if (motionTarget == null)
        {
            motionTarget = Transform;
        }

        sampPoints = mList;
        if (sampPoints.Count > 2)
        {
            sampPath = GetPath(sampPoints, smoothness);
            rotation = motionTarget.LocalEuler;
        }

        m_kBoom.OrNull()?.SetActive(false);
        m_kShoot.OrNull()?.SetActive(true);
    }

    public void Run(bool rootMotion, bool lookAt, bool localPosition)
    {
        if (motionTarget != null && motionTarget.Owner.Active)
        {
            RunRoutine(Move(motionTarget, rootMotion, lookAt, localPosition));
        }
    }

    public static List<Vector3> GetPath(List<Vector3> sampPoint, int sampTimes)
    {
        if (sampPoint.Count < 2)
        {
            EngineLog.Error("采样点不足");
            return [];
        }

        return [.. Enumerable.Range(1, Math.Max(sampTimes, 0))
            .Select(i => CalculateCubicBezierPoint(i / (float)sampTimes, sampPoint))];
    }

    public static Vector3 CalculateCubicBezierPoint(float t, List<Vector3> points)
    {
        while (points.Count > 2)
        {
            List<Vector3> from = points;
            points = [.. Enumerable.Range(0, from.Count - 2).Select(i => GetBezierPoint(t, from[i], from[i + 1], from[i + 2]))];
        }

        return points.Count == 1 ? points[0] : Vector3.Lerp(points[0], points[1], t);
    }

    public static Vector3 GetBezierPoint(float t, Vector3 p1, Vector3 p2, Vector3 p3) =>
        Vector3.Lerp(Vector3.Lerp(p1, p2, t), Vector3.Lerp(p2, p3, t), t);

    private IEnumerator Move(Transform target, bool rootMotion, bool lookAt, bool localPosition)
    {
        Vector3 offset = rootMotion && sampPath.Count > 0 ? target.Position - sampPath[0] : Vector3.Zero;
        for (int i = 0; i < sampPath.Count; i++)
        {
            if (localPosition)
            {
                target.LocalPosition = sampPath[i] + offset;
            }
            else
            {
                target.Position = sampPath[i] + offset;
            }

            if (lookAt && i + 1 < sampPath.Count)
            {
                target.LookAt(sampPath[i + 1] + offset);
            }

            yield return new WaitSeconds(onceTimer);
        }

        target.LocalEuler = rotation;
        m_kBoom.OrNull()?.SetActive(true);
        m_kShoot.OrNull()?.SetActive(false);
    }
}
