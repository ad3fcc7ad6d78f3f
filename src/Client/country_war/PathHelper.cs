namespace Client;

/// <summary>Numbers the cities for the search, and knows which of them a road joins.</summary>
public class PathHelper
{
    public readonly Dictionary<int, int> m_node2Index = [];
    public readonly List<int> m_index2Node = [];

    /// <summary>The larger ids that roads join to a city.</summary>
    public readonly Dictionary<int, List<int>> m_pathDict = [];

    public readonly PathFinder m_pathFinder = new();

    /// <summary>-1 for a city without a number, unless it may get one.</summary>
    public int GetNodeIndex(int nodeID, bool create)
    {
        if (m_node2Index.TryGetValue(nodeID, out var index))
        {
            return index;
        }

        if (!create)
        {
            return -1;
        }

        m_index2Node.Add(nodeID);
        return m_node2Index[nodeID] = m_index2Node.Count - 1;
    }

    public int GetIndexNode(int index) => m_index2Node.ElementAtOrDefault(index);

    public void Clear()
    {
        m_pathFinder.Init();
        m_node2Index.Clear();
        m_index2Node.Clear();
        m_pathDict.Clear();
    }
}
