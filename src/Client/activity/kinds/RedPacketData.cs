namespace Client;

/// <summary>The red packets of a day.</summary>
public class RedPacketData
{
    /// <summary>Those that were opened.</summary>
    public int m_nRedPacketGetCount;
    public int m_nRedPacketLeftCount;

    /// <summary>Earned so far.</summary>
    public int m_nRedPacketLimitCount;

    /// <summary>Earned if every banquet of the day is held.</summary>
    public int m_nRedPacketMostGetCount;
}
