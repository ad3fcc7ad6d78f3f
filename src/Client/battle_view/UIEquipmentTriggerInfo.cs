using Engine;

namespace Client;

/// <summary>Lists the equipment that has worked.</summary>
public class UIEquipmentTriggerInfo : Component
{
    public void AddInfo(int cardID, string equipIcon, bool enemy, bool creatrue, int skillId, int skinID) => Unfinished.Request();
}
