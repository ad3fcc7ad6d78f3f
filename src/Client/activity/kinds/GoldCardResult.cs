namespace Client;

/// <summary>How far a battle has brought the player towards a general, in percent.</summary>
public class GoldCardResult
{
    /// <summary>From 0 to 3.</summary>
    public int m_nCardIndex;
    public int m_nOriPercent;
    public int m_nCurPercent;
}
