using Shared;
using TVG;
using velmorprotocol;

namespace Client;

/// <summary>The kungfu mode, in which everybody fights with drafted generals. The server tells its whole state at once.</summary>
public partial class SYSKungfuSystem : Singleton<SYSKungfuSystem>
{
    private const string Script = "system_kungfu";

    /// <summary>The lobby opens its fight panel when it next starts.</summary>
    public bool m_bShowUIKungfuFight;

    /// <summary>The theme of the day hasn't been shown since the program started.</summary>
    public bool m_bFirstEnter = true;

    public bool m_bAutoEnterBuzhen = true;
    public int m_nWarriorNum = 10;
    public int m_nWeaponNum = 3;
    public int m_nTroopIndex;

    /// <summary>The passive skills that the theme gives.</summary>
    public List<int> m_kBonusTypeList = [];

    public bool m_bSucessSaveBuzhen;
    public bool m_bFinishBuZhen;
    public SCKungfuInfo? m_kKungfuInfo;
    public KungfuMySelfData? m_kMySelf;
    public KungfuTroopPlanData? m_kTroopPlanData;
    public SCTopList? m_kKungfuTopList = new();

    /// <summary>The place that each player had when the lobby last showed the list.</summary>
    public Dictionary<int, int> m_kTopTenRank = [];

    private KungfuPlayer? Own => m_kKungfuInfo?.kMySelf;

    public void Init()
    {
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_KUNGFU_INFO, OnGetKungfuInfo);
        SYSBroadcastSystem.Instance().RegisterParseFunc((int)EBroadcastType.EB_Kungfu_ShengLi, Kungfu_ShengLi);
        SYSBroadcastSystem.Instance().RegisterParseFunc((int)EBroadcastType.EB_Kungfu_LianSheng, Kungfu_LianSheng);
        SYSBroadcastSystem.Instance().RegisterParseFunc((int)EBroadcastType.EB_Kungfu_JinJie, Kungfu_JinJie);
        if (KungfuRules.Settings is { } settings)
        {
            (m_nWarriorNum, m_nWeaponNum) = (settings.iWarriorNum, settings.iWeaponNum);
        }
    }

    public void OnGetKungfuInfo(int iMsgType, Stream kStream)
    {
        // Without the player's own state the answer is of no use.
        m_kKungfuInfo = NetReciever.DeserializeResetPosition<SCKungfuInfo>(kStream, true) is { kMySelf: not null } info
            ? info
            : null;
        if (m_kKungfuInfo is not { kMySelf: { } own } told)
        {
            return;
        }

        ScriptMgr.Instance().CallLuaFunction(Script, "response_kungfu_info", told);
        m_kMySelf =
            new() { nPlayerID = own.iPlayerId, nAvatarID = own.iAvatarID, nOnline = told.kOnlineNumber, nTheme = told.iTheme };
        m_kBonusTypeList = [];
        if (CSVKungfuTheme.Instance().GetItem(told.iTheme) is { } theme)
        {
            m_nTroopIndex = told.iTheme;
            m_kBonusTypeList.AddRange(theme.iBonusType.Where(static skill => skill != 0));
        }

        m_kTroopPlanData = new()
        {
            kPickedCards = own.kPickedCards ?? [],
            kPickedWeapons = own.kPickedWeapons ?? [],
            kTroopPlan = own.kTroopPlan ?? [],
        };
        OnReceiveSaveBuzhenInfo(own.kTroopPlan);
        if (told.kRoom is { } room)
        {
            var isRed = room.kRed?.iPlayerId == own.iPlayerId;
            m_bFinishBuZhen = room.kRed?.iRegionId == KungfuRules.NeedsNoWaiting
                || room.kBlue?.iRegionId == KungfuRules.NeedsNoWaiting
                || (room.iBuzhenFinish & (isRed ? KungfuRules.BlueIsReady : KungfuRules.RedIsReady)) != 0;
        }
    }

    public void OnReceiveSaveBuzhenInfo(List<SimpleTroop>? kTroopPlan)
    {
        m_bSucessSaveBuzhen = kTroopPlan?.Exists(static troop => troop.iChief != 0) == true;
        SYSYanwuBudui.Instance().OnReceiveSaveBuduiInfo(m_bSucessSaveBuzhen);
    }

    public void SendGetKungfuInfoRequest() => Send(KUNGFU_EVENT_TTYPE.EK_KUNGFU_INFO);

    /// <param name="nType">A <see cref="KUNGFU_UI_TYPE"/>, here and in the next one.</param>
    public void SendLobbyUIRequest(int nType) => Send(KUNGFU_EVENT_TTYPE.EK_CLOSE_UI, nType);

    public void SendBuZhenUIRequest(int nType) => Send(KUNGFU_EVENT_TTYPE.EK_BUZHEN_UI, nType);

    public void SendBuZhenFinishRequest() => Send(KUNGFU_EVENT_TTYPE.EK_BUZHEN_FINISH);

    /// <summary>The steps of a run, which the script of the fight panel asks for.</summary>
    /// <param name="nType">A <see cref="KUNGFU_EVENT_TTYPE"/>.</param>
    public void SendRunRequest(int nType, int nParam) => Send((KUNGFU_EVENT_TTYPE)nType, nParam);

    /// <summary>Opens the window of the drill's troops, or says why it can't be opened.</summary>
    /// <param name="nParam1">The window from which it is opened.</param>
    public void ShowBuduiUI(int nParam1)
    {
        m_bAutoEnterBuzhen = false;
        if (!GetCanChallFlag())
        {
            Notice("UI_Kungfu_EnterCountOut_Tip");
        }
        else if (GetCanRewardFlag())
        {
            Notice("UI_Kungfu_Enter_End_Tip");
        }
        else if (!m_bSucessSaveBuzhen)
        {
            Notice("UI_Kungfu_Buzhen_Error");
        }
        else
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_Kungfu_Budui, nParam1, 0);
            if (nParam1 == (int)FULLSCREENUI.UI_Kungfu_Lobby)
            {
                AudioPlayer.Pause(AUDIO_TYPE.AT_Kungfu_Main);
                AudioPlayer.Play(AUDIO_TYPE.AT_Kungfu_Fight, "Audio/Kungfu/KungfuFight", true, 1, null);
            }
        }
    }

    private static void Notice(string key) =>
        SYSInfoSystem.Instance().AddUIMessageNotice(ConstString.Lan(key, true), MessageBoxType.Normal);

    private static void Send(KUNGFU_EVENT_TTYPE type, int first = 0) =>
        Send(new GameEvent { eventtype = (int)type, intparam = [first, 0] }, ProtocolType.CS_KUNGFU_EVENT);
}
