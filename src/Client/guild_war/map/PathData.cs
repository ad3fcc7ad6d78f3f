using System.Numerics;

namespace Client;

/// <summary>A spot on which two warriors fight.</summary>
public class BattlePair
{
    /// <summary>Its number at the place it belongs to, from 1.</summary>
    public int id;

    public Vector3 defence;
    public Vector3 attack;
}

/// <summary>The spots of a road or a building.</summary>
public abstract class BattlePlace
{
    public int m_iID;
    public Vector3 m_kCenterPos;
    public readonly Dictionary<int, BattlePair> m_kBattlePair = [];

    public BattlePair? GetBattlePos(int id) => m_kBattlePair.GetValueOrDefault(id);

    protected void AddSpot(Vector3 defence, Vector3 attack)
    {
        var id = m_kBattlePair.Count + 1;
        m_kBattlePair[id] = new BattlePair { id = id, defence = defence, attack = attack };
    }

    /// <summary>Any spot but the one added last, which is kept for those who ask for it by number.</summary>
    protected BattlePair? AnySpot() => GetBattlePos(1 + Engine.Chance.Range(0, Math.Max(0, m_kBattlePair.Count - 1)));
}

/// <summary>A building of the map.</summary>
public class CityPoint : BattlePlace
{
    public void AddBattlePos(Vector3 point1, Vector3 point2) => AddSpot(point1, point2);

    public BattlePair? GetRandomPos() => AnySpot();
}

/// <summary>A road in one direction.</summary>
public class PathData : BattlePlace
{
    private const int MostPoints = 10;
    private const float BeforeTheStart = -.001f;

    /// <summary>Its points were given for the other direction.</summary>
    public bool m_bBack;

    public float m_fLength;
    public readonly List<Vector3> m_kPosList = [];

    /// <summary>Points by their number while the road is read. One at the origin counts as missing.</summary>
    public readonly Vector3[] m_kTmpPos = new Vector3[MostPoints];

    public void AddPoint(int iIndex, Vector3 point) => m_kTmpPos[iIndex] = point;

    public void AddBattlePoint(Vector3 point1, Vector3 point2) => AddSpot(point1, point2);

    public BattlePair? GetBattlePosRandom() => AnySpot();

    public void CaculateLength()
    {
        m_kPosList.AddRange(m_kTmpPos.Where(static point => point != default));
        if (m_bBack)
        {
            m_kPosList.Reverse();
        }

        m_fLength = m_kPosList.Zip(m_kPosList.Skip(1), Vector3.Distance).Sum();
    }

    /// <summary>Where somebody is who has gone this share of the road, and the point he walks to.</summary>
    public bool GetPos(float fRate, out Vector3 pos, out Vector3 target)
    {
        (pos, target) = (default, default);
        var gone = (fRate < BeforeTheStart ? 0 : MathF.Min(fRate, 1)) * m_fLength;
        var reached = 0f;
        for (var i = 1; i < m_kPosList.Count; i++)
        {
            reached += Vector3.Distance(m_kPosList[i - 1], m_kPosList[i]);
            if (gone <= reached || i == m_kPosList.Count - 1)
            {
                (pos, target) = (Ways.Towards(m_kPosList[i], m_kPosList[i - 1], reached - gone), m_kPosList[i]);
                break;
            }
        }

        return m_kPosList.Count > 0;
    }
}
