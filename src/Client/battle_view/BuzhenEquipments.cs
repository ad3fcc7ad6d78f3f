namespace Client;

/// <summary>The war equipment on the formation field.</summary>
public class BuzhenEquipments
{
    public bool IsInitialized => true;

    public void ClearEquipment() => Unfinished.Request();
    public void UpdateFSM(float fDelta) => Unfinished.Request();
    public void AddEquipmentInBuzhen(EquipmentManager.Equip? ep) => Unfinished.Request();
    public void RemoveEquipmentInBuzhen(EquipmentManager.Equip? ep) => Unfinished.Request();
}
