using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The US edition's Facebook window: telling of the game, inviting friends, and the way to the game's page.</summary>
public class UIUSAFacebook : UIScriptBase
{
    /// <summary>What the player has done for the day's reward.</summary>
    public enum EInviteState
    {
        EIS_None = 0,
        EIS_HasInvited = 1,
        EIS_HasReward = 2,
    }

    private const string Section = "DLXFacebook";
    private const string OwnPage = "http://127.0.0.1:7080/social";
    private const string OwnPicture = "http://127.0.0.1:7080/cards/214.png";
    private const int ActivityDepth = 2;

    // Places in the player's record: how many were invited, on which day, and on which the reward was taken.
    private const int Invited = 0, InvitedOn = 1, RewardedOn = 2;

    [Layout] public SceneObject m_kBtnTuiGuang;
    [Layout] public SceneObject m_kBtnInvite;
    [Layout] public SceneObject m_kBtnMainURL;
    [Layout] public SceneObject m_kBtnBaseClose;
    [Layout] public SceneObject m_kBtnTuiGuangClose;
    [Layout] public SceneObject m_kBtnInviteClose;
    [Layout] public SceneObject m_kPanelTuiGuang;
    [Layout] public SceneObject m_kPanelInvite;
    [Layout] public UILabel m_kLabTuiGuangDesc;
    [Layout] public UILabel m_kLabTuiGuangTitle;
    [Layout] public UILabel m_kLabCount;
    [Layout] public UILabel m_kLabGet;
    [Layout] public SceneObject m_kBtnTuiGuangReward;
    [Layout] public SceneObject m_kBtnTuiGuangShare;
    [Layout] public SceneObject m_kBtnDoInvite;
    [Layout] public UIPicture m_kTexInvite;
    [Layout] public UIPicture[] m_kListTexReward;
    [Layout] public UILabel[] m_kListLabCount;
    [Layout] public UILabel[] m_kListLabName;

    /// <summary>The edition's invite activity.</summary>
    [Layout] public int m_nActivityID;

    private CSVActivity.Item? m_kActivityItem;
    private ActivityPlayerData? m_kPlayerData;
    private bool bInit;

    public EInviteState m_eState { get; private set; }

    private static SYSInfoSystem Info => SYSInfoSystem.Instance();

    public void OnBaseBtn(SceneObject go)
    {
        if (go == m_kBtnMainURL)
        {
            Device.OpenUrl(GetURL1());
        }
        else if (go == m_kBtnTuiGuang || go == m_kBtnInvite)
        {
            m_kPanelTuiGuang.SetActive(go == m_kBtnTuiGuang);
            m_kPanelInvite.SetActive(go == m_kBtnInvite);
        }
    }

    public void OnClose(SceneObject go)
    {
        if (go == m_kBtnBaseClose)
        {
            OnReturn();
        }
        else if (go == m_kBtnTuiGuangClose)
        {
            m_kPanelTuiGuang.SetActive(false);
        }
        else if (go == m_kBtnInviteClose)
        {
            m_kPanelInvite.SetActive(false);
        }
    }

    /// <summary>The back key.</summary>
    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_USA_facebook);

    /// <summary>The hub of activities, with the invitations chosen.</summary>
    public void ShowInviteReward(SceneObject go)
    {
        if (UIManager.Instance().ShowUI(FULLSCREENUI.UI_ACTIVITY_BASE, 0, 0) is { } hub)
        {
            hub.Transform.LocalPosition = Transform.LocalPosition;
            UIManager.Instance().SetDepth(hub, ActivityDepth);
            hub.Get<UIActivity>()?.SetDefaultActivity(SYSActivitySystem.Instance().GetActivityIDByType(
                EActivityType.EAT_FriendInvite));
        }
    }

    public void OnDoShare(SceneObject go) => UIInvite.Share();

    public void OnDoInvite(SceneObject go) => UIInvite.Invite();

    public string GetURL1() => Setting("URL01", OwnPage);

    public string GetURL2() => Setting("URL02", OwnPicture);

    /// <summary>Friends invited today.</summary>
    public int GetInvitePlayerCount() => IsToday(InvitedOn) ? m_kPlayerData!.iParam![Invited] : 0;

    /// <summary>Today's reward was taken.</summary>
    public bool IsRewarded() => IsToday(RewardedOn);

    public void SendRewardReq(int nMsgType) => Wire.Send(Wire.Numbers(m_nActivityID, nMsgType), ProtocolType.CS_ACTIVITY_EVENT);

    /// <summary>What telling of the game earns.</summary>
    public void InitUI()
    {
        m_kActivityItem = CSVActivity.Instance().GetItem(m_nActivityID);
        m_kBtnTuiGuangReward.SetActive(m_kActivityItem is not null);
        var letter = CSVMail.Instance().GetItem(Info.GetShareIndex());
        var rewards = CSVMailAttachment.Instance().m_kItems.Values.Where(row => row.nType == letter?.nAttachmentType).ToList();
        for (var i = 0; i < m_kListTexReward.Length; i++)
        {
            var reward = rewards.ElementAtOrDefault(i);
            m_kListTexReward[i].Owner.SetActive(reward is not null);
            if (reward is not null)
            {
                var kind = (ERewardType)reward.nGoodsType;
                RenderUtility.LoadUITextureColored(m_kListTexReward[i], Info.GetResourceTextureName(kind, 0, -1, 0), true);
                m_kListLabCount[i].text = $"{reward.nGoodsCount:N0}";
                m_kListLabName[i].text = Info.GetResourceName(kind, 0, 0, 0);
            }
        }

        bInit = true;
    }

    /// <summary>What has been done today.</summary>
    public void RefreshUI()
    {
        if (!bInit)
        {
            InitUI();
        }

        var count = GetInvitePlayerCount();
        m_eState = IsRewarded() ? EInviteState.EIS_HasReward
            : count > 0 || Info.GetInvited() ? EInviteState.EIS_HasInvited
            : EInviteState.EIS_None;
        m_kLabTuiGuangDesc.text = ConstString.Lan(Info.GetShared() ? "Usa_PromotionDone" : "Usa_PromotionDesc");

        // The platform reports that friends were invited, not how many.
        m_kLabCount.text = count > 0 || m_eState == EInviteState.EIS_None ? ConstString.LanFormat("Usa_InvitedToday", count) : "";
        m_kLabGet.text = ConstString.Lan(m_eState == EInviteState.EIS_None ? "Usa_InviteThanks" : "Usa_InviteDone");
    }

    protected override void OnFirstFrame()
    {
        m_kPanelInvite.SetActive(false);
        this.Watch(static () => (Info.GetInvited(), Info.GetShared()), RefreshUI);
        this.Listen(MessageName.MN_DLX_FacebookInivte, RefreshUI);
    }

    private static string Setting(string key, string otherwise) =>
        UT_IniConfigSystem.Instance().Get(Section, key, out var value) ? value : otherwise;

    private bool IsToday(int stamp)
    {
        m_kPlayerData = SYSActivitySystem.Instance().GetPlayerDataById(m_nActivityID);
        return m_kPlayerData?.iParam?.Count > stamp && UT_TimeSystem.Instance().IsSameDay((ulong)m_kPlayerData.iParam[stamp]);
    }
}
