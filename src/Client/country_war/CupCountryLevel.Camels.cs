using System.Numerics;
using Engine;

namespace Client;

// The caravans on the map.
public partial class CupCountryLevel
{
    private const int ShortestRest = 3;
    private const int LongestRest = 9;

    [Layout] public SceneObject[] m_kCamels = [];
    [Layout] public SceneObject[] m_kCamelPaths = [];

    /// <summary>Seconds from one point to the next.</summary>
    [Layout(Optional = true)] public float m_kBaseMoveTime = 1;

    [Layout(Optional = true)] public float m_kCamelIdleTime = 3;

    private List<Vector3>[] m_kCamelPoints = [];
    private float[] m_kCamelMoveTime = [];
    private float[] m_kCamelRandTime = [];

    private void InitCamels()
    {
        if (m_kCamels.Length != m_kCamelPaths.Length)
        {
            DebugEx.LogError($"Camel count not equal camel path count. camel:{m_kCamels.Length} path:{m_kCamelPaths.Length}");
            return;
        }

        m_kCamelPoints = Array.ConvertAll(m_kCamelPaths, static path =>
            Enumerable.Range(1, path.Transform.ChildCount).Select(number => path.Transform.FindChild($"point{number}"))
                .TakeWhile(static point => point is not null).Select(static point => point!.Position).ToList());
        (m_kCamelMoveTime, m_kCamelRandTime) = (new float[m_kCamels.Length], new float[m_kCamels.Length]);
    }

    private float WalkOf(int camel) => m_kBaseMoveTime * (m_kCamelPoints[camel].Count - 1);

    private void RandomCamel()
    {
        for (var camel = 0; camel < m_kCamelPoints.Length; camel++)
        {
            if (m_kCamelRandTime[camel] < FrameTime.Now)
            {
                m_kCamelMoveTime[camel] = FrameTime.Now;
                m_kCamelRandTime[camel] = FrameTime.Now + WalkOf(camel) + m_kCamelIdleTime
                    + Chance.Range(ShortestRest, LongestRest + 1);
            }
        }
    }

    private void MoveCamel()
    {
        for (var camel = 0; camel < m_kCamelPoints.Length; camel++)
        {
            var (since, points, body) = (FrameTime.Now - m_kCamelMoveTime[camel], m_kCamelPoints[camel], m_kCamels[camel]);
            var isWalking = since < WalkOf(camel);
            body.SetActive(since < WalkOf(camel) + m_kCamelIdleTime);
            if (isWalking && (int)(since / m_kBaseMoveTime) is var leg && leg < points.Count - 1)
            {
                body.Transform.Position = Geo.Slerp(points[leg], points[leg + 1], (since / m_kBaseMoveTime) - leg);
                body.Transform.LookAt(points[leg + 1]);
            }

            if (body.Active)
            {
                MotorTools.CrossfadeAnimation(body, isWalking ? "walk" : "Take 001", false);
            }
        }
    }
}
