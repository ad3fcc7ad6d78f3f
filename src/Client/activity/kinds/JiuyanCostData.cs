using Shared;

namespace Client;

/// <summary>The price of a banquet.</summary>
public class JiuyanCostData
{
    public int m_nType;
    public int m_nSubType;
    public int m_nCost;

    /// <summary>Null for a text that isn't "type|thing|count".</summary>
    public static JiuyanCostData? Read(string strCost)
    {
        if (strCost.Split('|') is not [var type, var thing, var count])
        {
            DebugEx.LogError("strCost must include type, subtype, cost count!!!");
            return null;
        }

        return new JiuyanCostData
        {
            m_nType = CellNumbers.Read(type),
            m_nSubType = CellNumbers.Read(thing),
            m_nCost = CellNumbers.Read(count),
        };
    }
}
