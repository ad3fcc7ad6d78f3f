using System.Globalization;
using Engine;
using Lua;
using Shared;

namespace Client;

/// <summary>Opens windows from table rows, and particular windows with steps of their own.</summary>
public partial class UIManager
{
    private SceneObject? m_bIsSelectCardOpen;
    private SceneObject? m_bIsSelectWeaponOpen;
    private SceneObject? m_bIsFriendListOpen;
    private SceneObject? m_bIsTeamBattleOpen;
    private bool m_bIsTeamBattleWaiting;
    private bool m_bIsChatUIOpen;

    /// <summary>Opens the window of a row, if the player is strong enough for it.</summary>
    public void JumpToNewUI(int id)
    {
        if (CSVUiSwitch.Instance().GetItem(id) is not { } row)
        {
            return;
        }

        if (SYSInfoSystem.Instance().GetMaxZhanli() < row.nzhanli)
        {
            SYSInfoSystem.ToastKey("UI_ActiveTask_TaskNotOpen");
        }
        else
        {
            ShowUI((FULLSCREENUI)row.nUiType, row.nParam1, row.nParam2);
        }
    }

    /// <summary>Opens the window that an activity names: "window|parameter|parameter".</summary>
    public void ShowUIByActivity(int nActivity)
    {
        if (CSVActivity.Instance().GetItem(nActivity) is not { } row)
        {
            return;
        }

        var numbers = new int[3];
        var fields = row.strUIIndex.Split('|');
        for (var i = 0; i < Math.Min(fields.Length, numbers.Length); i++)
        {
            if (!int.TryParse(fields[i], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out numbers[i]))
            {
                return;
            }
        }

        ShowUI((FULLSCREENUI)numbers[0], numbers[1], numbers[2]);
    }

    /// <summary>For the button of an activity's reward row; the third value is the activity.</summary>
    public void OnShowStoreUI(int nParam1, int nParam2, List<int> kParamList) => ShowUIByActivity(kParamList[0]);

    public void ShowUIByParams(int nParam1, int nParam2, List<int>? kParam) =>
        ShowUI((FULLSCREENUI)nParam1, nParam2, kParam?.FirstOrDefault() ?? 0);

    public void ShowCardShopUI(ECardShopType eType) => ShowUI(FULLSCREENUI.UI_CARD_SHOP, (int)eType, 0);

    public void OpenCardOperationUI(List<int> guid_list, int index) =>
        ShowUI(FULLSCREENUI.UI_Card_Operation, index, 0)?.Get<UICardOperation>()?.SetData(guid_list, false);

    public void OpenFormationFight(int leftFormatoin, int rightFormation) =>
        ShowUI(FULLSCREENUI.UI_Battle_Formation_Fight, false, leftFormatoin, rightFormation, null, null);

    public SceneObject? ShowGeneralTeamMainUI(SceneObject? kParent, int nParam1, int nParam2) =>
        ShowUI(FULLSCREENUI.UI_GeneralTeam_Main, false, kParent, nParam1, nParam2);

    public UIChat? ShowTeamFightChat()
    {
        if (ShowUI(FULLSCREENUI.UI_CHAT, false, 0, 0, null, null) is not { } window)
        {
            return null;
        }

        window.Transform.LocalPosition = window.Transform.LocalPosition with { Z = 0 };
        var chat = window.Get<UIChat>();
        chat?.SetDefaultChannel(EChatMsgType.CMT_TeamFight, null);
        return chat;
    }

    public void ShowKakaoFlaunt(string key, string message, string tempid, byte[] pic) =>
        ShowUI(FULLSCREENUI.UI_KakaoFlaunt, false, 0, 0, null, null)?.Get<UIKakaoFlaunt>()?.Fill(key, message, tempid, pic);

    public void ShowMovie(string path, bool bCanClose, Action? callback, object? callback_parmas) =>
        PlayMovie(path, bCanClose, callback, callback_parmas);

    /// <summary>For scripts; the player may close the film.</summary>
    public void ShowMovie(string path, LuaFunction? callback, object? callback_parmas) =>
        PlayMovie(path, true, callback, callback_parmas);

    /// <summary>The player's guild, or the list of guilds to join.</summary>
    public void EnterGuild(bool checkFullUI)
    {
        if (!ELimitIndex.LI_Guild.IsOpen())
        {
            return;
        }

        if (SYSGuild.Instance().OnGetGuildBaseInfo() is not { guild_info.id: not 0 })
        {
            ShowUI(FULLSCREENUI.UI_Guild_List, 0, 0)?.Get<UIGuildList>()?.SetType(true);
        }
        else if (!checkFullUI || !AnyFullSceenUIOpen())
        {
            SYSGuild.Instance().EnterGuildScene(false);
        }
    }

    public SceneObject? ShowCupTeam()
    {
        var teams = SYSTeamBattleSystem.Instance();
        if (teams.GetGroupID() == -1)
        {
            SYSInfoSystem.ToastKey("UI_TeamBattle_Notice_Server_Error");
            return null;
        }

        teams.UpdateTeamInfo();
        teams.UpdateBetsInfo();
        teams.UpdateWinnerInfo();
        if (teams.GetSeasonid() == -1)
        {
            SYSInfoSystem.ToastKey("Cup_NotOpen");
            return null;
        }

        if (!teams.HasTeam())
        {
            SYSInfoSystem.ToastKey("UI_TeamBattle_Notice_Null");
        }

        return ShowUI(FULLSCREENUI.UI_CupTeam, 0, 0);
    }

    public SceneObject? ShowSelectCardUI() => LoadOnce(ref m_bIsSelectCardOpen, "Prefab/UI_CARD_SELECT_LIST_Prefab");

    public SceneObject? ShowSimpleSelectCardUI(SceneObject? kFront)
    {
        var picker = LoadOnce(ref m_bIsSelectCardOpen, "Prefab/UI_SIMPLE_CARD_SELECT_LIST_Prefab");
        AddDepth(kFront, picker);
        return picker;
    }

    public void OnCloseSelectCardUI() => m_bIsSelectCardOpen = null;
    public bool IsCardSelectUIOpen() => m_bIsSelectCardOpen != null;

    public SceneObject? ShowSelectWeaponUI() => LoadOnce(ref m_bIsSelectWeaponOpen, "Prefab/UIWeaponListPrefab");
    public void CloseWeaponSelectUI() => m_bIsSelectWeaponOpen = null;

    public SceneObject? ShowFriendList() => LoadOnce(ref m_bIsFriendListOpen, "Prefab/UI_FriendList_Prefab");
    public void OnCloseFriendList() => m_bIsFriendListOpen = null;

    public SceneObject? ShowTeamBattleUI() => LoadOnce(ref m_bIsTeamBattleOpen, "Prefab/UI_Activity_TeamBattle_Prefab");
    public void CloseTeamBattleUI() => m_bIsTeamBattleOpen = null;
    public bool GetTeamBattleFlag() => m_bIsTeamBattleOpen != null;

    public SceneObject? ShowWaitingTime()
    {
        var waiting = Load("Prefab/UI_Activity_TeamBattle_Waiting_Prefab");
        m_bIsTeamBattleWaiting = waiting is not null;
        return waiting;
    }

    public void CloseTeamBattleWaitingUI() => m_bIsTeamBattleWaiting = false;
    public bool GetTeamBattleWaitingFlag() => m_bIsTeamBattleWaiting;

    public void SetChatUIOpenFlag(bool flag) => m_bIsChatUIOpen = flag;
    public bool GetChatUIOpenFlag() => m_bIsChatUIOpen;

    public SceneObject? ShowResProduceMangerUI(int nIndex)
    {
        var page = Load("Prefab/UI_RES_PRODUCE_Manager_Prefab");
        page?.Get<UIResProduceManager>()?.SetData(nIndex);
        return page;
    }

    public UIResProduceFight? ShowResProduceFightUI() => Load<UIResProduceFight>("Prefab/UI_RES_PRODUCE_Fight_Prefab");
    public UIResProduceDefend? ShowResProduceDefendUI() => Load<UIResProduceDefend>("Prefab/UI_RES_PRODUCE_Defend_Prefab");
    public UIResProduceTask? ShowResProduceTaskUI() => Load<UIResProduceTask>("Prefab/UI_RES_PRODUCE_Task_Prefab");
    public UINPCTalk? ShowNpcTalk() => Load<UINPCTalk>("Prefab/UI_NpcTalk_Prefab");

    private void PlayMovie(string path, bool canClose, object? callback, object? argument) =>
        ShowUI(FULLSCREENUI.UI_Movie_Panel, 0, 0)?.Get<UIScript>()?.CallMethod("ShowMovie", path, callback, argument, canClose);
}
