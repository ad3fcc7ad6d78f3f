using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The player's guild: what it is, what it says, and the ways to all that its members do.</summary>
public partial class UIGuildInfo : UIScriptBase
{
    /// <summary>
    /// Where the button to quit stands: for a plain member in place of the leaders' own button, for them beside it.
    /// </summary>
    public static readonly float[] fBtnPosX = [-70, 50];

    private const int ChatDepth = 4;

    [Layout] public SceneObject m_kPanelBase;
    [Layout] public SceneObject m_kCloseBase;
    [Layout] public SceneObject m_kHelp;
    [Layout] public SceneObject m_kGuildList;
    [Layout] public SceneObject m_kBtnContribute;
    [Layout] public SceneObject m_kBtnChat;
    [Layout] public SceneObject m_kBtnManager;
    [Layout] public SceneObject m_kCloseManager;
    [Layout] public SceneObject m_kQuit;
    [Layout] public SceneObject m_kBtnModifyIcon;
    [Layout] public SceneObject m_kPanelContribute;
    [Layout] public UIGuildManager m_kPanelManager;
    [Layout] public UILabel m_kName;
    [Layout] public UILabel m_kLevel;
    [Layout] public UILabel m_kRank;
    [Layout] public UILabel m_kLeader;
    [Layout] public UILabel m_kMember;
    [Layout] public UILabel m_kZhanli;
    [Layout] public UILabel m_kLabTicket;
    [Layout] public UILabel m_kNotice;
    [Layout] public UILabel m_kNews;
    [Layout] public UIScrollArea m_kScrollNews;
    [Layout] public UILabel m_kDebugInfo;

    public int m_nSGuildInfoFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildInfo);
    public int m_nSGuildNoticeFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildNotice);
    public int m_nSGuildNewsFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildNews);
    public int m_nSMemberInfoFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildMemberInfo);
    public int m_nApplyFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildApplyList);
    public UIGuildAutoAgreeGuide? guide;
    public UIGuildIcon? m_kGuildIcon;

    private static readonly Vector3 _emblemPlace = new(-362, 124, 0), _emblemScale = new(0.95f, 0.95f, 1),
        _dotScale = new(0.8f, 0.8f, 1);

    private static SYSGuild Guild => GuildLook.Guild;

    private static UIManager Windows => UIManager.Instance();

    public void OpenManager() => m_kPanelManager.Owner.SetActive(true);

    protected override void OnCreated()
    {
        Transform.LocalPosition = default;
        SceneObject[] leaders =
        [
            m_kBtnModNotice, m_kBtnManager, m_kQuit, m_kBtnModifyIcon, m_kPanelNotice, m_kPanelManager.Owner, m_kPanelContribute,
        ];
        Array.ForEach(leaders, static part => part.SetActive(false));
        m_kDebugInfo.Owner.SetActive(SYSServerSystem.Instance().BeConnectLan);
        if (Guild.Post == EGuildTitleType.GUILD_TITLE_MASTER
            && !PlayerData.Instance().IsGuideFinish(GUIDE_TYPE.GT_GuildAgree))
        {
            guide = Windows.AddChild(Owner, TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Guild_Agree_Guide", true, false))
                ?.Get<UIGuildAutoAgreeGuide>();
            guide.OrNull()?.SetFunc(_ => OpenManager(), _ => m_kPanelManager.OpenAudit());
        }
    }

    protected override void OnFirstFrame()
    {
        Guild.OnReqGuildBaseInfo();
        Guild.OnReqGuildNews();
        Guild.OnReqMemberInfo();
        Guild.OnReqApplyList();
        GuildLook.Listen(m_kCloseBase, Close);
        GuildLook.Listen(m_kCloseManager, () => m_kPanelManager.Owner.SetActive(false));
        GuildLook.Listen(m_kHelp, () => GuildLook.Help(this, UIHelp.HelpItem.HI_GuildInfo));
        GuildLook.Listen(m_kGuildList,
            () => Windows.ShowUI(FULLSCREENUI.UI_Guild_List, 0, 0)?.Get<UIGuildList>()?.bCallType = false);
        GuildLook.Listen(m_kBtnContribute, () => m_kPanelContribute.SetActive(true));
        GuildLook.Listen(m_kBtnChat, OpenChat);
        GuildLook.Listen(m_kBtnManager, OpenManager);
        GuildLook.Listen(m_kQuit, Quit);
        GuildLook.Listen(m_kBtnModifyIcon, ChooseEmblem);
        ListenToNotice();
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nSGuildInfoFlag, DataTypeIndex.DTI_GuildInfo)
            | PlayerData.Moved(ref m_nApplyFlag, DataTypeIndex.DTI_GuildApplyList))
        {
            ShowGuild();
        }

        if (PlayerData.Moved(ref m_nSGuildNoticeFlag, DataTypeIndex.DTI_GuildNotice))
        {
            ShowNotice(Guild.OnGetNewNtoice());
        }

        if (PlayerData.Moved(ref m_nSGuildNewsFlag, DataTypeIndex.DTI_GuildNews))
        {
            m_kNews.text = Guild.OnGetNewNews();
            m_kScrollNews.ResetPosition();
        }

        if (PlayerData.Moved(ref m_nSMemberInfoFlag, DataTypeIndex.DTI_GuildMemberInfo))
        {
            ShowButtons();
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn()
    {
        if (!UIBackKey.TapFront())
        {
            Close();
        }
    }

    private static void Close() => Windows.CloseUI(FULLSCREENUI.UI_Guild_Info);

    private static void Quit()
    {
        if (Guild.Post == EGuildTitleType.GUILD_TITLE_MASTER)
        {
            SYSInfoSystem.ToastKey("UI_Guild_LeardLimit");
        }
        else if (Guild.Post is not null)
        {
            UIManager.Instance().AskBeforeLoss(ConstString.Lan("UI_Guild_QuitConfirm"), Guild.OnReqQuitGuild);
        }
    }

    private static void OpenChat()
    {
        if (Windows.ShowUI(FULLSCREENUI.UI_CHAT, false, 0, 0, null, null) is { } chat)
        {
            Windows.SetDepth(chat, ChatDepth);
            chat.Get<UIChat>()?.SetDefaultChannel(EChatMsgType.CMT_Group, null);
        }
    }

    private void ChooseEmblem()
    {
        if (Windows.ShowUI(FULLSCREENUI.UI_SetGuildIcon, 0, 0) is { } window)
        {
            window.Transform.LocalPosition = Transform.LocalPosition;
            Windows.SetDepth(window, ChatDepth);
        }
    }

    private void ShowGuild()
    {
        if (Guild.Own is not { } guild)
        {
            Close();
            return;
        }

        m_kPanelManager.m_kCurLabDesc = guild.desc ?? "";
        m_kName.text = GuildLook.Fact("UI_Guild_Name", guild.name);
        m_kLevel.text = GuildLook.Fact("UI_Guild_Level", guild.level);
        m_kRank.text = GuildLook.Fact("UI_Guild_Rank", guild.ranking);
        m_kLeader.text = GuildLook.Fact("UI_Guild_Leader", guild.master_name);
        if (CSVGuildLevel.Instance().GetItem((int)guild.level) is not { } level)
        {
            return;
        }

        m_kMember.text = GuildLook.Fact("UI_Guild_Member", $"{guild.mem_count}/{level.nMemCount}");
        m_kZhanli.text = GuildLook.Fact("UI_Guild_Zhanli", guild.total_fighting);
        m_kLabTicket.text = ConstString.Pair("UI_GuildInfo_Ticekt", guild.money, "[fedc6f]");
        ShowNotice(guild.notice);
        m_kDebugInfo.text = $"DebugEx: GuildId = {guild.id}";
        UIPromptManager.BindPromptForButton(m_kBtnManager, Guild.HasApplicants, false);
        UIPromptManager.PromptOf(m_kBtnManager)?.Transform.LocalScale = _dotScale;
        GuildLook.ShowEmblem(ref m_kGuildIcon, m_kPanelBase, guild.labels, _emblemPlace, _emblemScale);
    }

    private void ShowButtons()
    {
        if (Guild.Post is not { } post)
        {
            return;
        }

        var leads = post is EGuildTitleType.GUILD_TITLE_VICE_MASTER or EGuildTitleType.GUILD_TITLE_MASTER;
        m_kBtnModNotice.SetActive(leads);
        m_kBtnManager.SetActive(leads);
        m_kBtnModifyIcon.SetActive(leads);
        m_kQuit.SetActive(true);
        m_kQuit.Transform.LocalPosition = m_kQuit.Transform.LocalPosition with { X = fBtnPosX[leads ? 1 : 0] };
    }
}
