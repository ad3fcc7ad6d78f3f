namespace Client;

/// <summary>War equipment.</summary>
public class SYSEquipmentSystem : Singleton<SYSEquipmentSystem>
{
    public int m_CurModeType;

    public void Init()
    {
    }

    public int GetEquipmentByCSVID(int nId) => 0;
    public int GetEquipmentGridTypeByCSVID(int nId) => 0;
    public List<velmorprotocol.EquipmentAssetData>? GetEquipmentByType(int type) => null;
    public int GetEquipActivityCount(int nActivityID) => 0;
}
