using Shared;

namespace Client;

/// <summary>The server's small events, and what they leave here.</summary>
public partial class SYSInfoSystem
{
    public string m_strServerCsvVersion = "unknown";
    public string m_strServerVersion = "unknown";
    public string m_strClinetVersion = "unknown";

    private bool m_bFirstRecharge;
    private ulong m_nLastGetOrderTime;

    /// <summary>How many hot reminders wait.</summary>
    public int NHotReminderTips { get; set; }

    /// <summary>The server time at which orders were last granted.</summary>
    public ulong GetOrderTime() => m_nLastGetOrderTime;

    public bool GetFirstRecharge() => m_bFirstRecharge;

    /// <summary>Whether the player has unlocked a system; with getOpenFlag, whether the game offers it at all.</summary>
    public bool IsOpened(int limitIndex, bool getOpenFlag)
    {
        if (CSVSystemLimit.Instance().GetItem(limitIndex) is not { bOpen: not 0 } limit)
        {
            return false;
        }

        if (getOpenFlag)
        {
            return true;
        }

        // What was once open stays open. The later ones open here as soon as their conditions are met.
        var isFlagged = Bits.Has(
            PlayerData.Instance().GetDataObject<velmorprotocol.LimitAsset>(DataTypeIndex.DTI_Limit)?.bitFlag, limitIndex);
        if (isFlagged || limitIndex is >= (int)ELimitIndex.LI_Begin and < (int)ELimitIndex.LI_Count)
        {
            return isFlagged;
        }

        if ((limit.zhanliLimit > 0 && GetMaxZhanli() < limit.zhanliLimit)
            || (limit.taskLimit > 0 && SYSTaskSystem.Instance().GetCurrentTaskIndex() < limit.taskLimit))
        {
            return false;
        }

        var (chapter, level) = (limit.guanQiaLimit[0], limit.guanQiaLimit[1]);
        return (chapter <= 0 && level <= 0) || PlayerData.Instance().GetMaxOpenedIndex(chapter) >= level;
    }

    private void OnHotReminderRefresh(int count) => NHotReminderTips = count;

    // The main screen shows the button of the first ones; the later ones stand in its hubs.
    private void OnEventLimitOpen()
    {
        if (ServerEvent?.intparam is not [var limit, ..])
        {
            return;
        }

        NewSystems.Add(limit);
        MessageHelper.Broadcast(MessageName.MN_TaskLevelOpen, limit);
        if (limit >= (int)ELimitIndex.LI_Count && CSVSystemLimit.Instance().GetItem(limit) is { } system)
        {
            Toast(ConstString.LanFormat("System_Open", system.strDesc));
        }
    }

    private void OnEventLimitValue()
    {
        if (ServerEvent?.intparam is not [var kind, _, var amount, ..])
        {
            return;
        }

        if (kind == (int)ERewardType.RT_LimitCardUpgrade)
        {
            Toast(ConstString.LanFormat("AssetAddTextFormat9", amount));
        }
        else if (kind == (int)ERewardType.RT_LimitTroopCount)
        {
            AddNoticeText((int)ERewardSourceType.RST_Normal, ConstString.LanFormat("AssetAddTextFormat10", amount));
        }
    }

    private void OnEventFirstRecharge() => m_bFirstRecharge = ServerEvent?.intparam is [not 0, ..];

    private void OnEventChangeName()
    {
        if (ServerEvent is not { strparam: [var name, ..], intparam: [var result, ..] })
        {
            return;
        }

        switch ((ENameResult)result)
        {
            case ENameResult.Taken:
                ToastKey("PlayerNameExsit");
                break;
            case ENameResult.NotAllowed:
                ToastKey("InvalidName");
                break;
            case ENameResult.Changed:
                ToastKey("UI_Char_Info_DoSuccess");
                PlayerData.Instance().SetPlayerName(name);
                break;
        }
    }

    private void OnVersionInfo()
    {
        if (ServerEvent?.strparam is [var tables, var server, ..])
        {
            (m_strServerCsvVersion, m_strServerVersion) = (tables, server);
        }
    }

    private void OnEventShowTime()
    {
        if (ServerEvent?.strparam is [var time, ..])
        {
            Toast(time);
        }
    }

    private void OnGetLastOrderTime()
    {
        if (ServerEvent?.int64param is [var time, ..])
        {
            m_nLastGetOrderTime = time == 0 ? UT_TimeSystem.Instance().GetServerTime() : (ulong)time;
        }
    }

    private void OnResourceNearlyFull()
    {
        if (ServerEvent?.intparam is [var kind, ..])
        {
            Toast(ConstString.LanFormat("UI_ResourceNearlyFull", GetResourceName((ERewardType)kind, -1, 0, 0)));
            SYSMsgWaitSystem.Instance().DestroyOpenedBaffle();
        }
    }

    private void OnRecieve_SCVesionError(int iMsgType, Stream kStream) => SYSLogin.Refuse(ConstString.Lan("VesionError"));

    private void OnRecieve_SCServerBusy(int iMsgType, Stream kStream) => SYSLogin.Refuse(ConstString.Lan("ServerBusyError"));

    private void OnKickPlayer(int iMsgType, Stream kStream) => Game.Instance()?.PostLogout(ConstString.Lan("KickPlayer"));
}
