using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The duel window: a room is looked up by its number, and shown once the player is in it.</summary>
public class UIDate : UIScriptBase
{
    private const int Help = 102;
    private const string Empty = "UI/Icon/bg_Yuezhan01a_Tex";
    private const string Taken = "UI/Icon/bg_Yuezhan01_Tex";

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kBtnFight;
    [Layout] public SceneObject m_kBtnWatch;

    /// <summary>Whether anybody sits in the room that was looked up.</summary>
    [Layout] public UIPicture m_kTexState;
    [Layout] public SceneObject m_kPanelBase;
    [Layout] public UIDateRoom m_kPanelRoom;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public UITextInput m_kInputRoom;

    public bool m_bSendInvite = true;
    public UIMainChatPanel? m_kPanelChat;
    public UITitle? m_kTitle;

    /// <summary>The number that was looked up last; 0 for none.</summary>
    public int m_nLastRoomId;

    public SCDateInfo? m_kData;

    private static SYSDate Duels => SYSDate.Instance();

    private static UIManager Windows => UIManager.Instance();

    public void RefreshUI()
    {
        m_kData = Duels.GetRoomInfo();
        ShowState(Empty);
        if (m_kData?.kRoom is not { } room)
        {
            m_kPanelRoom.Owner.SetActive(false);
            m_kPanelBase.SetActive(true);
            m_kPanelChat.OrNull()?.SetDefaultChannel(EChatMsgType.CMT_Global_World);
        }
        else if (Duels.IsOnTime())
        {
            if (m_kPanelRoom.Owner.Active)
            {
                EnterFight();
            }
            else
            {
                Windows.ShowConfirmAskUI(ConstString.Lan("UI_Date_Notice01"), EnterFight, null);
            }
        }
        else if (Duels.GetMySide() != EDateRoomSide.ES_None)
        {
            m_kPanelBase.SetActive(false);
            m_kPanelRoom.SetData(m_kData);
            m_kPanelChat.OrNull()?.SetDefaultChannel(EChatMsgType.CMT_Date);
            m_nLastRoomId = 0;
            m_kInputRoom.value = "";
        }
        else if (m_nLastRoomId >= 1)
        {
            ShowState(UIDateRoom.IsSeated(room.kRed) || UIDateRoom.IsSeated(room.kBlue) ? Taken : Empty);
        }
    }

    /// <summary>0 for a text that is no number.</summary>
    public int GetRoomNum() =>
        int.TryParse(m_kInputRoom.value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public void OnFight(SceneObject? go) => Enter(EDateEnter.EDE_FIGHT);

    public void OnWatch(SceneObject? go) => Enter(EDateEnter.EDE_VIEW);

    public void OnHelp(SceneObject? go) =>
        Windows.ShowUI(FULLSCREENUI.UI_HELP, false, Help, 0, null, null)?.Transform.LocalPosition = Vector3.Zero;

    public void OnTitleReturn()
    {
        if (m_kPanelRoom.Owner.Active)
        {
            Windows.ShowConfirmAskUI(ConstString.Lan("UI_Date_Notice12"), OnQuitRoom, null);
            return;
        }

        // A player who chose not to watch the room's fight is in the room without having seen it.
        if (Duels.GetMySide() != EDateRoomSide.ES_None)
        {
            OnQuitRoom();
        }

        Windows.CloseUI(FULLSCREENUI.UI_Date);
        if (Windows.GetUIObject(FULLSCREENUI.UI_Play_Competitive) == null)
        {
            Windows.ShowUI(FULLSCREENUI.UI_Play_Competitive, 0, 0);
        }
    }

    public void OnQuitRoom() => Duels.OnQuit();

    public void EnterFight() => Duels.EnterFight();

    /// <summary>Does nothing; kept for scripts and platforms that know it by name.</summary>
    public void OnRefuseEnterFight()
    {
    }

    public void ChangeTitle(bool bShow) => m_kTitle.OrNull()?.OnHideInfo(bShow);

    protected override void OnFirstFrame()
    {
        m_kTitle = Windows.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false);
        m_kTitle.OrNull()?.SetTitleText(ConstString.Lan(UIComingWindow.TitleKey(FULLSCREENUI.UI_Date)));
        if (Windows.GetChatMiniPanel(m_kAnchor) is { } strip)
        {
            strip.Get<UIDrawPanel>().OrNull()?.depth = 2;
            m_kPanelChat = strip.Get<UIMainChatPanel>();
            m_kPanelChat.OrNull()?.SetFilterList([(int)EChatMsgType.CMT_Global_World, (int)EChatMsgType.CMT_Date]);
        }

        UIEventListener.Get(m_kBtnFight).onClick = OnFight;
        UIEventListener.Get(m_kBtnWatch).onClick = OnWatch;
        UIEventListener.Get(m_kBtnHelp).onClick = OnHelp;
        m_kInputRoom.Submitted.Add(() => m_kInputRoom.Focused = false);
        m_kPanelBase.SetActive(true);
        m_kPanelRoom.Owner.SetActive(false);
        m_kPanelChat.OrNull()?.SetDefaultChannel(EChatMsgType.CMT_Global_World);
        this.Listen(MessageName.MN_UpdateDateInfo, RefreshUI);
        RefreshUI();
    }

    /// <summary>Looks a room up as soon as its number has been typed.</summary>
    protected override void OnAfterFrame()
    {
        if (m_kInputRoom.Focused || !m_kPanelBase.Active)
        {
            return;
        }

        var number = GetRoomNum();
        var isNew = number != 0 && number != m_nLastRoomId;
        m_nLastRoomId = number;
        if (isNew)
        {
            Duels.OnReqRoom(EDateOP.ED_ENTER_ROOM, number, (int)EDateEnter.EDE_CHECK);
        }
    }

    private void Enter(EDateEnter how)
    {
        if (m_nLastRoomId < 1)
        {
            SYSInfoSystem.ToastKey("UI_Date_Notice02");
        }
        else
        {
            Duels.OnReqRoom(EDateOP.ED_ENTER_ROOM, m_nLastRoomId, (int)how);
        }
    }

    private void ShowState(string picture) => RenderUtility.LoadUITextureColored(m_kTexState, picture, true);
}
