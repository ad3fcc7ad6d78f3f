using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// Where those who have qualified form teams of three.
/// A player with a team sees that team, everybody else the list of all.
/// </summary>
public class UIWorldCupCreateTeam : UIScriptBase
{
    private const int MAX_TEAM_COUNT = 12;

    // A time further away than this is none.
    private const long LongestRest = 356 * 86400;

    [Layout] public UIPicture m_kTexTitle;
    [Layout] public UILabel m_kLabTime;
    [Layout] public UIWorldCupCreateTeamItem m_kItem;
    [Layout] public SceneObject m_kBtnCreate;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kPanelList;
    [Layout] public SceneObject m_kPanelMember;
    [Layout] public SceneObject m_kPanelCreateTeam;
    [Layout] public UITextInput m_kInputTeamName;
    [Layout] public SceneObject m_kBtnCreateConfirm;
    [Layout] public SceneObject m_kBtnCreateCancel;
    [Layout] public SceneObject m_kAnchor;
    [Layout] public UILabel m_kLabMemberName;
    [Layout] public UILabel m_kLabMemberRank;
    [Layout] public UILabel m_kLabMemberState;
    [Layout] public UILabel m_kLabMyTeamName;
    [Layout] public SceneObject m_kBtnQuit;
    [Layout] public List<UIWorldCupCreateTeamMemberItem> m_kMemberList = [];
    [Layout] public SceneObject m_kLabNoTeam;

    public UITitle? m_kAnchorPanelTitle;
    public List<UIWorldCupCreateTeamItem> m_kListTeam = [];
    public CompetitorTeamInfo? m_kCompetitorTeamInfo;
    public CompetitorTeam? m_kMyTeam;
    public List<int> m_kMemberIDList = [];

    private static SYSCompetitor Cup => SYSCompetitor.Instance();

    private static UIManager Windows => UIManager.Instance();

    /// <summary>Teams change only while they are being formed. Tells the player when they aren't.</summary>
    public static bool MayChange()
    {
        var isTime = Cup.CheckCompetitorState(ECompetitorStage.ECOMP_STAGE_BUILD_TEAM);
        if (!isTime)
        {
            SYSInfoSystem.ToastKey("UI_WorldCup_Notice17");
        }

        return isTime;
    }

    public void RefreshUI()
    {
        (m_kCompetitorTeamInfo, m_kMyTeam, m_kMemberIDList) =
            (Cup.GetCompetitorTeamInfo(), Cup.GetMyCompetitorTeam(), Cup.GetCompetitorMemberId());
        var isQualified = m_kMemberIDList.Contains((int)PlayerData.Instance().GetPlayerID());
        var hasTeam = isQualified && m_kMyTeam is not null;
        m_kPanelList.SetActive(!hasTeam);
        m_kPanelMember.SetActive(hasTeam);
        m_kBtnCreate.SetActive(isQualified);
        m_kLabMemberName.text = m_kLabMemberRank.text = m_kLabMemberState.text = "";
        if (hasTeam)
        {
            ShowOwnTeam(m_kMyTeam!);
        }
        else
        {
            ShowTeams();
        }
    }

    public void OnShowCreateTeam(SceneObject? go)
    {
        if (MayChange())
        {
            m_kPanelCreateTeam.SetActive(true);
            m_kInputTeamName.Focused = true;
        }
    }

    public void OnHideCreateTeam(SceneObject? go) => m_kPanelCreateTeam.SetActive(false);

    public void OnCreateTeamConfirm(SceneObject? go)
    {
        var name = m_kInputTeamName.value;
        if (Cup.OnCheckTeamName(name) is { Length: > 0 } fault)
        {
            SYSInfoSystem.Toast(fault);
            return;
        }

        Cup.OnReqCompetitorCreateTeam(name);
        OnHideCreateTeam(go);
    }

    public void OnQuitTeam(SceneObject? go)
    {
        if (MayChange())
        {
            Windows.AskBeforeLoss(ConstString.Lan("UI_WorldCup_Notice21"), OnConfrim, OnCancel);
        }
    }

    public void OnConfrim() => Cup.OnReqCompetitorLeaveTeam();

    public void OnCancel() => Windows.OnCloseConfirmAskUI();

    public void OnTitleReturn() => Windows.CloseUI(FULLSCREENUI.UI_WorldCup_Team);

    protected override void OnFirstFrame()
    {
        RenderUtility.LoadUITextureColored(m_kTexTitle, "UI/CupTeam/WorldCup01_Tex", true);
        this.Listen(MessageName.MN_WorldCup_TeamInfo, RefreshUI);
        this.Listen(MessageName.MN_WorldCup_TeamNameError, () => OnShowCreateTeam(null));
        this.WhenChanged(static () => Cup.CheckCompetitorState(ECompetitorStage.ECOMP_STAGE_CUPTEAM), OfferFinals);
        UIEventListener.Get(m_kBtnCreate).onClick += OnShowCreateTeam;
        UIEventListener.Get(m_kBtnQuit).onClick += OnQuitTeam;
        UIEventListener.Get(m_kBtnCreateConfirm).onClick += OnCreateTeamConfirm;
        m_kInputTeamName.Submitted.Add(() => OnCreateTeamConfirm(null));
        UIEventListener.Get(m_kBtnCreateCancel).onClick += OnHideCreateTeam;
        m_kItem.Owner.SetActive(false);
        for (var place = 0; place < MAX_TEAM_COUNT; place++)
        {
            m_kListTeam.Add(UITree.Copy(m_kGrid.Owner, m_kItem.Owner).Get<UIWorldCupCreateTeamItem>()!);
        }

        m_kAnchorPanelTitle = Windows.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false);
        m_kAnchorPanelTitle.OrNull()?.SetTitleType(ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, 0,
            false, true, 0, 0, 0, false);
        m_kAnchorPanelTitle.OrNull()?.SetTitleText(ConstString.Lan(UIComingWindow.TitleKey(FULLSCREENUI.UI_WorldCup_Team)));
        RefreshUI();
    }

    protected override void OnEveryFrame()
    {
        if (m_kCompetitorTeamInfo is { } info)
        {
            var left = info.endTime - (long)UT_TimeSystem.Instance().GetServerTime();
            m_kLabTime.text = left is >= 1 and < LongestRest
                ? ConstString.LanFormat("UI_CupCountry_RemainingTime", UT_TimeSystem.GetFormatTime((ulong)left))
                : ConstString.Lan(Cup.CheckCompetitorState(ECompetitorStage.ECOMP_STAGE_WAIT_CUPTEAM)
                    ? "Cup_Stage5" : "UI_WorldCup_Notice17");
        }
    }

    private void OfferFinals()
    {
        if (Cup.CheckCompetitorState(ECompetitorStage.ECOMP_STAGE_CUPTEAM))
        {
            SYSCompetitor.OfferToGoOn(FULLSCREENUI.UI_WorldCup_Team, "Cup_GoToFinals");
        }
    }

    private void ShowTeams()
    {
        var teams = m_kCompetitorTeamInfo?.teamList ?? [];
        m_kLabNoTeam.SetActive(teams.Count == 0);
        foreach (var (place, row) in m_kListTeam.Index())
        {
            row.SetData(teams.ElementAtOrDefault(place));
        }

        m_kGrid.Reposition();
        var members = Cup.GetCompetitorMember();
        m_kLabMemberName.text = string.Join('\n', members.Select(static member => member.name));
        m_kLabMemberRank.text = string.Join('\n', members.Select(static member => member.rank));
        m_kLabMemberState.text = string.Join('\n', members.Select(static member => member.state));
    }

    private void ShowOwnTeam(CompetitorTeam team)
    {
        m_kLabMyTeamName.text = team.teamName ?? "";
        foreach (var (place, row) in m_kMemberList.Index())
        {
            row.SetData(team.members?.ElementAtOrDefault(place));
        }
    }
}
