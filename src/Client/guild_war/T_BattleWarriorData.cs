namespace Client;

/// <summary>The live state of one player on the map of a war.</summary>
public class T_BattleWarriorData
{
    public uint m_iID;
    public uint m_iBuffId;
}
