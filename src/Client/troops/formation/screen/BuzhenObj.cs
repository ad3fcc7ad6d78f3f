namespace Client;

/// <summary>What the player has selected on the formation field: a troop or a piece of equipment.</summary>
public class BuzhenObj
{
    public WarriorInBuzhen? m_kSelectWarrior;
    public velmorprotocol.WarriorDesc? m_kSelectWarriorDesc;
    public EquipmentManager.Equip? m_kSelectEquipment;
    public int m_nSelectTroopIndex;
    public int m_nSelectGridIndex;
}
