using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Battles of three difficulties for the materials of war equipment.</summary>
public class SYSActivityEquipment : SYSAcivityBase
{
    private const int Difficulties = 3;

    /// <summary>Battles that the player has in a day.</summary>
    public int m_iMaxBattleNum;
    public int m_iResNum;
    public int m_iTicketNum;

    /// <summary>By difficulty: kind, count.</summary>
    public CInt3ParamList m_kResList = new();
    public CInt3ParamList m_kTicketList = new();

    /// <summary>The power that a sweep asks for, by difficulty.</summary>
    public int[] m_kZhanliList = new int[Difficulties];
    public int m_iLevelID1;
    public int m_iLevelID2;
    public int m_iLevelID3;
    public int m_nActivityId;

    public int BattlesLeft => m_iMaxBattleNum - SYSEquipmentSystem.Instance().GetEquipActivityCount(m_nActivityId);

    public override bool InitEx(CSVActivity.Item kItem)
    {
        m_iMaxBattleNum = kItem.nParam1;
        m_kTicketList.SetData(kItem.strParam1);
        m_kResList.SetData(kItem.strParam2);
        if (kItem.strParam4.Split('|') is { Length: >= Difficulties } powers)
        {
            m_kZhanliList = [.. powers.Take(Difficulties)
                .Select(static power => int.Parse(power, System.Globalization.CultureInfo.InvariantCulture))];
        }

        (m_iLevelID1, m_iLevelID2, m_iLevelID3, m_nActivityId) = (kItem.nParam2, kItem.nParam3, kItem.nParam4, kItem.id);
        return true;
    }

    public override void OnAcivityEvent(GameEvent? kEvent)
    {
        if (kEvent is not null && kEvent.intparam is not [_, _, ..])
        {
            DebugEx.LogError("Activity Equipment GameEvent param not enough. server error");
        }
    }

    public override bool JoinIn()
    {
        if (UIManager.Instance().ShowUI(FULLSCREENUI.UI_Activity_Equipment, false, 0, 0, null, null)?.Get<UIActivityLevel>()
            is not { } levels)
        {
            return false;
        }

        levels.SetData(m_nActivityId);
        return true;
    }
}
