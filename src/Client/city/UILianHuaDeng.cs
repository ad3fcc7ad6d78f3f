using System.Globalization;
using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>Sends lanterns along the river.</summary>
public class UILianHuaDeng : Component
{
    [Layout] public SceneObject m_kItem;

    private const int Starts = 7;

    /// <summary>The path's lanterns start at different points.</summary>
    public void instanceLN()
    {
        int map = CityHelper.CurrentMap();
        foreach (CSVLnorPath.Item path in CSVLnorPath.Instance().m_kItems.Values.Where(row => row.nScence == map))
        {
            foreach (int start in RandomKDiffer(0, Starts, Math.Min(path.nCount, Starts)))
            {
                SceneObject lantern = Scenes.Copy(m_kItem, Transform);
                lantern.SetActive(true);
                if (lantern.Get<LianHuaDengMoving>() is { } moving)
                {
                    moving.speed = path.speed;
                    moving.posID = start;
                    moving.SetData(getPosArray(path));
                }
            }
        }
    }

    public static List<int> RandomKDiffer(int nMin, int nMax, int nCount)
    {
        int[] all = [.. Enumerable.Range(nMin, Math.Max(nMax - nMin, 0))];
        for (int i = 0; i < nCount; i++)
        {
            int other = Chance.Range(i, all.Length);
            (all[i], all[other]) = (all[other], all[i]);
        }

        return [.. all.Take(nCount)];
    }

    public static List<Vector3> getPosArray(CSVLnorPath.Item kPath) =>
        [.. new[]
        {
            kPath.strPos1, kPath.strPos2, kPath.strPos3, kPath.strPos4, kPath.strPos5, kPath.strPos6, kPath.strPos7,
            kPath.strPos8,
        }.Select(strToVector)];

    /// <summary>"x|y|z"; what isn't a number counts as 0.</summary>
    public static Vector3 strToVector(string strPos)
    {
        float[] parts = [.. strPos.Split('|')
            .Select(static p => float.TryParse(p, CultureInfo.InvariantCulture, out float value) ? value : 0), 0, 0, 0];
        return new Vector3(parts[0], parts[1], parts[2]);
    }

    protected override void OnFirstFrame()
    {
        m_kItem.SetActive(false);
        instanceLN();
    }
}
