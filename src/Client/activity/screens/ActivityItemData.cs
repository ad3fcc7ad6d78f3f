using Shared;

namespace Client;

/// <summary>One of the goods of a step, by its place among them.</summary>
public class ActivityItemData
{
    public ResData m_kResData = new();
    public int m_nIndex;
}
