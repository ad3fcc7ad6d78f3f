using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>A sky lantern: it rises, drifts away and starts over.</summary>
public class KMMoving : Component
{
    [Layout(Optional = true)] public float strength = 2.75f;
    [Layout(Optional = true)] public float speed;
    [Layout(Optional = true)] public float targetHigth;
    public List<Vector3> posList = [];
    public List<float> scaleList = [];
    [Layout(Optional = true)] public Vector3 direct = new(-4, 1, 4);

    /// <summary>Begins somewhere along the way up.</summary>
    public void initPos()
    {
        initPosList();
        if (posList.Count == 0)
        {
            Owner.SetActive(false);
            return;
        }

        int start = Chance.Range(0, posList.Count);
        Transform.LocalScale = new Vector3(scaleList[start]);
        Transform.Position = posList[start] + direct * Chance.Range(0, targetHigth - posList[start].Y);
    }

    public void initPosList()
    {
        int map = CityHelper.CurrentMap();
        foreach (CSVLKMPath.Item row in CSVLKMPath.Instance().m_kItems.Values.Where(row => row.nScence == map))
        {
            posList.Add(UILianHuaDeng.strToVector(row.strPosition));
            scaleList.Add(row.nSize);
        }
    }

    public void ResetPostion() => Transform.Position = posList[Chance.Range(0, posList.Count)];

    protected override void OnEveryFrame()
    {
        Transform.Position += direct * (speed * FrameTime.Delta);
        if (Transform.Position.Y > targetHigth && posList.Count > 0)
        {
            ResetPostion();
        }
    }
}
