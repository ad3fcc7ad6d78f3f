using System.Numerics;
using Engine;

namespace Client;

/// <summary>A lotus lamp that floats from point to point and starts over at the end.</summary>
public class LianHuaDengMoving : Component
{
    public int posID;
    [Layout(Optional = true)] public float speed;
    public List<Vector3> posList = [];
    public Vector3 direct;

    private const float Near = 0.04f;

    public void SetData(List<Vector3> kPosList)
    {
        posList = kPosList;
        Transform.Position = posList[posID];
        MoveToNextPos();
    }

    public void MoveToNextPos()
    {
        posID++;
        if (posID >= posList.Count)
        {
            posID = 0;
            Transform.Position = posList[0];
        }

        Vector3 way = posList[posID] - Transform.Position;
        direct = way == default ? default : Vector3.Normalize(way);
    }

    protected override void OnEveryFrame()
    {
        if (posList.Count == 0)
        {
            return;
        }

        // A slow frame's step may lead past the point.
        float left = Vector3.Distance(Transform.Position, posList[posID]);
        float step = speed * FrameTime.Delta;
        if (left < Near || step > left)
        {
            MoveToNextPos();
        }
        else
        {
            Transform.Position += direct * step;
        }
    }
}
