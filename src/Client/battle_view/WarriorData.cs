namespace Client;

/// <summary>The state of a warrior in a fight.</summary>
public class WarriorData
{
    public int m_nController;
    public bool m_bChidun;
    public bool m_bCritDamage;
}
