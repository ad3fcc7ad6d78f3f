namespace Client;

/// <summary>War equipment.</summary>
public class SYSEquipmentSystem : Singleton<SYSEquipmentSystem>
{
    public int m_CurModeType;

    public void Init()
    {
    }

    /// <summary>An EEquipmentType; 0 for a piece that the tables lack.</summary>
    public int GetEquipmentByCSVID(int nCSVID) => Shared.CSVEquipment.Instance().GetItem(nCSVID)?.Family?.nType ?? 0;

    /// <summary>An EGridType.</summary>
    public int GetEquipmentGridTypeByCSVID(int nCSVId) => (int)((Shared.EEquipmentType)GetEquipmentByCSVID(nCSVId) switch
    {
        Shared.EEquipmentType.EET_None => EGridType.EGT_None,
        Shared.EEquipmentType.EET_XJ => EGridType.EGT_Trap,
        _ => EGridType.EGT_Equipment,
    });

    /// <summary>The player's piece of the same family, whatever its stars.</summary>
    public velmorprotocol.EquipmentAssetData? GetEquipmentAssetData(int nCSVId)
    {
        var army = SYSBuduiSystem.Instance();
        return army.GetEquipmentAsset()?.AssetData?.Find(piece => army.GetBaseTypeById(piece.EquipmentTypeID) == army.GetBaseTypeById(nCSVId));
    }

    /// <summary>The owned pieces of a type, but for those that a better one has replaced.</summary>
    public List<velmorprotocol.EquipmentAssetData>? GetEquipmentByType(int nType)
    {
        static Shared.CSVEquipmentLevelInfo.Item? Family(velmorprotocol.EquipmentAssetData piece) => Shared.CSVEquipment.Instance().GetItem(piece.EquipmentTypeID)?.Family;
        var owned = SYSBuduiSystem.Instance().GetEquipmentAsset()?.AssetData?.FindAll(piece => Family(piece)?.nType == nType);
        return owned?.FindAll(piece => !owned.Exists(other => Family(other)!.nPreId == Family(piece)!.id));
    }

    public int GetEquipActivityCount(int nActivityID) => 0;
}
