using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Questions about the player's war equipment, and the results of the activity that yields its materials.</summary>
public class SYSEquipmentSystem : Singleton<SYSEquipmentSystem>
{
    /// <summary>How many results have come, and how many the result screen has shown.</summary>
    public int m_iFinishDataVersionID;
    public int m_iFinishShowVersionID;
    public int m_iRewardResType;
    public int m_iRewardResNum;
    public int m_iRewardTicketType;
    public int m_iRewardTicketNum;

    /// <summary>The difficulty that the player has chosen, from 0 for easy.</summary>
    public int m_CurModeType;

    public void Init()
    {
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_EQUIPMENT_ACTIVITY_RESULT, OnEventResult);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_EQUIPMENT_ACTIVITY_REPEATRESULT, OnRecRepeatEvent);
    }

    public void OnEventResult() => m_iFinishDataVersionID += TakeRewards() ? 1 : 0;

    public void OnRecRepeatEvent()
    {
        if (TakeRewards())
        {
            List<RepeatResultResource> rewards =
            [
                new() { m_nResourceType = m_iRewardResType, m_nResourceNum = m_iRewardResNum },
                new() { m_nResourceType = m_iRewardTicketType, m_nResourceNum = m_iRewardTicketNum },
            ];
            UIManager.Instance().ShowEquipmentRepeatResult(SYSRepeat.Instance().GetRepeatResultData(rewards.FindAll(static each =>
                each.m_nResourceType != 0)));
        }
    }

    /// <summary>The battles that were fought.</summary>
    public int GetEquipActivityCount(int iActivityID) =>
        PlayerData.Instance().GetDataObject<EquipmentActivityAsset>(DataTypeIndex.DTI_EquipmentActivity)
            ?.Data?.Find(each => each.ActivityID == iActivityID)?.Count ?? 0;

    /// <summary>An EEquipmentType; 0 for a piece that the tables lack.</summary>
    public int GetEquipmentByCSVID(int nCSVID) => FamilyOf(nCSVID)?.nType ?? 0;

    /// <summary>An EGridType.</summary>
    public int GetEquipmentGridTypeByCSVID(int nCSVId) => (int)(FamilyOf(nCSVId)?.nType switch
    {
        null => EGridType.EGT_None,
        (int)EEquipmentType.EET_XJ => EGridType.EGT_Trap,
        _ => EGridType.EGT_Equipment,
    });

    /// <summary>The player's pieces of a type, without those that a better one has replaced.</summary>
    public List<EquipmentAssetData>? GetEquipmentByType(int nType)
    {
        var pieces = SYSBuduiSystem.Instance().GetEquipmentAsset()?.AssetData?.FindAll(piece => SlotOf(piece)?.nType == nType);
        var replaced = (pieces ?? []).Select(static piece => SlotOf(piece)!.nPreId).Where(static id => id != 0).ToHashSet();
        return pieces?.FindAll(piece => !replaced.Contains(SlotOf(piece)!.id));
    }

    /// <summary>The player's piece of the same family, whatever its stars.</summary>
    public EquipmentAssetData? GetEquipmentAssetData(int nCSVID) =>
        FamilyOf(nCSVID) is { } family ? GetEquipmentByType(family.nType)?.Find(piece => SlotOf(piece) == family) : null;

    private static CSVEquipmentLevelInfo.Item? FamilyOf(int id) => CSVEquipment.Instance().GetItem(id)?.Family;

    private static CSVEquipmentLevelInfo.Item? SlotOf(EquipmentAssetData piece) =>
        CSVEquipmentLevelInfo.Instance().GetItem(SYSBuduiSystem.Instance().GetBaseTypeById(piece.EquipmentTypeID));

    private bool TakeRewards()
    {
        if (PlayerData.Instance().GetGameEvent()?.intparam is not [var kind, var count, var ticket, var tickets, ..])
        {
            return false;
        }

        (m_iRewardResType, m_iRewardResNum, m_iRewardTicketType, m_iRewardTicketNum) = (kind, count, ticket, tickets);
        return true;
    }
}
