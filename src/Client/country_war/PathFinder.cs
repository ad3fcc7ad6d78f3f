namespace Client;

/// <summary>An edge of a graph that goes both ways.</summary>
public sealed class stEdgeNode(int end1, int end2, double weight)
{
    public int uiEdgeEnd1 = end1;
    public int uiEdgeEnd2 = end2;
    public double dWaight = weight;
}

/// <summary>The shortest ways between all pairs of up to 100 places.</summary>
public class PathFinder
{
    private const int Most = 100;
    private const int None = 10000;

    public int m_uiMinVerIdx;
    public int m_uiMaxVerIdx;
    public readonly double[,] m_Edges = new double[Most, Most];

    /// <summary>Distances of the last graph.</summary>
    public readonly double[,] m_Archs = new double[Most, Most];

    /// <summary>A place through which the shortest way of a pair goes, or none for the edge itself.</summary>
    public readonly int[,] m_Path = new int[Most, Most];

    public PathFinder() => Init();

    public void Init()
    {
        (m_uiMinVerIdx, m_uiMaxVerIdx) = (0, 0);
        for (var from = 0; from < Most; from++)
        {
            for (var to = 0; to < Most; to++)
            {
                m_Edges[from, to] = from == to ? 0 : None;
            }
        }
    }

    public void SetEdge(int uiFrom, int uiTo, double dWeight)
    {
        if (Includes(uiFrom) && Includes(uiTo))
        {
            m_Edges[uiFrom, uiTo] = m_Edges[uiTo, uiFrom] = dWeight;
        }
    }

    /// <summary>Adds edges and finds all ways; false, with nothing changed, for too many places.</summary>
    public bool MakeGraph(int uiMinVerIdx, int uiMaxVerIdx, List<stEdgeNode> InputEdges)
    {
        if (uiMinVerIdx >= Most || uiMaxVerIdx >= Most)
        {
            return false;
        }

        (m_uiMinVerIdx, m_uiMaxVerIdx) = (uiMinVerIdx, uiMaxVerIdx);
        InputEdges.ForEach(edge => SetEdge(edge.uiEdgeEnd1, edge.uiEdgeEnd2, edge.dWaight));
        Array.Copy(m_Edges, m_Archs, m_Edges.Length);
        for (var from = 0; from < Most; from++)
        {
            for (var to = 0; to < Most; to++)
            {
                m_Path[from, to] = None;
            }
        }

        for (var by = 0; by < Most; by++)
        {
            for (var from = 0; from < Most; from++)
            {
                // A place without a way to this one gains nothing from it.
                var first = m_Archs[from, by];
                for (var to = 0; first < None && to < Most; to++)
                {
                    if (m_Archs[from, to] > first + m_Archs[by, to])
                    {
                        m_Archs[from, to] = first + m_Archs[by, to];
                        m_Path[from, to] = by;
                    }
                }
            }
        }

        return true;
    }

    /// <summary>Adds the places after the first, the last included; false when there is no way.</summary>
    public bool Search(int uiFrom, int uiTo, List<int> NewPath)
    {
        if (m_Archs[uiFrom, uiTo] >= None)
        {
            return false;
        }

        GetPath(uiFrom, uiTo, NewPath);
        NewPath.Add(uiTo);
        return true;
    }

    /// <summary>Adds the places in between.</summary>
    public void GetPath(int uiFrom, int uiTo, List<int> NewPath)
    {
        while (m_Path[uiFrom, uiTo] is not None and var by)
        {
            GetPath(uiFrom, by, NewPath);
            NewPath.Add(by);
            uiFrom = by;
        }
    }

    private bool Includes(int place) => place >= m_uiMinVerIdx && place <= m_uiMaxVerIdx;
}
