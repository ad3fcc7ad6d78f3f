using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One pair of the finals: both teams with their members and flags, and what can be looked at from there.</summary>
public class UIWarSituation : UIScriptBase
{
    private const int TeamSize = CupRules.TeamSize;
    private const int HelpDepth = 5;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kPanelRecord;
    [Layout] public SceneObject m_kBtnRecord;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kItem;
    [Layout] public UILabel m_kStageProm;
    [Layout] public SceneObject m_kPanelMember;
    [Layout] public UIPVPMemberAbstract m_kTeamMemberItem;
    [Layout] public UILabel m_kTeamName1;
    [Layout] public UILabel m_kTeamName2;
    [Layout] public UISprite m_kGoals1;
    [Layout] public UISprite m_kGoals2;
    [Layout] public UIPicture m_kHead1;
    [Layout] public UIPicture m_kHead2;
    [Layout] public UIPVPMemberInfo m_kMemberDetail;
    [Layout] public SceneObject m_kDetailClose;
    [Layout] public UIPVPRecords m_kRecords;
    [Layout] public SceneObject m_kRecordClose;
    [Layout] public SceneObject m_kRule;

    public List<UIPVPMemberAbstract> m_kListTeamMember1 = [];
    public List<UIPVPMemberAbstract> m_kListTeamMember2 = [];
    public int m_nTeamid1 = -1;
    public int m_nTeamid2 = -1;
    public int m_nRound = -1;

    private const float AsksEvery = 8;

    private bool m_bInit;
    private float _askedAt = FrameTime.Now;

    public static bool m_bGuess => Finals.IsGuessMode();

    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    // The stage comes with the teams.
    private static int StageVersion => Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.Team);

    public int GetDataVersion() => Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.Challenge);

    public void Fill(int teamid1, int teamid2, int round)
    {
        InitList();
        (m_nTeamid1, m_nTeamid2, m_nRound) = (teamid1, teamid2, round);
        m_kStageProm.text = GetStage(Finals.GetStage());
        ShowTeam(teamid1, m_kTeamName1, m_kHead1, m_kGoals1, m_kListTeamMember1);
        ShowTeam(teamid2, m_kTeamName2, m_kHead2, m_kGoals2, m_kListTeamMember2);
        Finals.UpdateMemberInfo([.. Finals.GetTeamMembers(teamid1) ?? [], .. Finals.GetTeamMembers(teamid2) ?? []]);
    }

    public void Refresh() => Fill(m_nTeamid1, m_nTeamid2, m_nRound);

    public static string GetStage(SYSTeamBattleSystem.Stage stage) => stage switch
    {
        SYSTeamBattleSystem.Stage.Guess => ConstString.Lan(m_bGuess ? "Guessing" : "UI_CupTeam_Support_Tip06"),
        SYSTeamBattleSystem.Stage.Fight => ConstString.Lan("Challenging"),
        SYSTeamBattleSystem.Stage.Wait => ConstString.Lan("Resting"),
        _ => "",
    };

    public void OnReturn()
    {
        if (m_kPanelRecord.Active)
        {
            OnRecordClose(null);
        }
        else if (m_kMemberDetail.Owner.Active)
        {
            OnMemberDetailClose(null);
        }
        else
        {
            OnTitleReturn();
        }
    }

    public void OnTitleReturn()
    {
        // The back key reaches the title bar too, which calls this again.
        if (UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_WarSituation))
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_WarSituation);
        }
    }

    public void OnPressRecord(SceneObject? go)
    {
        m_kPanelRecord.SetActive(true);
        m_kRecords.Fill(m_nRound, m_nTeamid1, m_nTeamid2);
        Finals.UpdateRecordsInfo(m_nRound, m_nTeamid1, m_nTeamid2);
    }

    public void OnRecordClose(SceneObject? go) => m_kPanelRecord.SetActive(false);

    public void OnMemberDetailClose(SceneObject? go) => m_kMemberDetail.Owner.SetActive(false);

    public void OnPressRule(SceneObject? go)
    {
        var windows = UIManager.Instance();
        windows.SetDepth(
            windows.ShowUI(FULLSCREENUI.UI_HELP, false, (int)UIHelp.HelpItem.HI_CupTeamWar, 0, null, null), HelpDepth);
    }

    /// <summary>A player in the round sees everybody, others only those whom anybody may challenge.</summary>
    public void OnPressMemberHead(SceneObject go)
    {
        var (member, own) = (go.Get<UIPVPMemberAbstract>()!, (int)PlayerData.Instance().GetPlayerID());
        if (Finals.GetTeamAndMemberRelation(Finals.GetTeamByPID(own), own) == SYSTeamBattleSystem.OwnTeam
            || member.m_nAttackTime == 0)
        {
            m_kMemberDetail.Fill(member.m_nPlayerid, m_nRound);
            m_kMemberDetail.Owner.SetActive(true);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_WorldCup_ProtectTime01");
        }
    }

    protected override void OnCreated()
    {
        this.WhenChanged(() => (GetDataVersion(), StageVersion), Refresh);
        this.WhenChanged(static () => StageVersion, Ask);
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan(UIComingWindow.TitleKey(FULLSCREENUI.UI_WarSituation)));
        UIEventListener.Get(m_kRecordClose).onClick += OnRecordClose;
        UIEventListener.Get(m_kBtnRecord).onClick += OnPressRecord;
        UIEventListener.Get(m_kRule).onClick += OnPressRule;
        UIEventListener.Get(m_kDetailClose).onClick += OnMemberDetailClose;
        this.Listen(MessageName.MN_CC_WorldCupBeAttacked, Refresh);
    }

    protected override void OnFirstFrame()
    {
        foreach (var member in m_kListTeamMember1.Concat(m_kListTeamMember2))
        {
            UIEventListener.Get(member.Owner).onClick += OnPressMemberHead;
        }

        m_kGrid.Reposition();
    }

    protected override void OnEveryFrame()
    {
        // The server doesn't report the fights of others, so the window asks.
        if (Finals.GetStage() == SYSTeamBattleSystem.Stage.Fight && FrameTime.Now - _askedAt > AsksEvery)
        {
            Ask();
        }
    }

    private void Ask()
    {
        _askedAt = FrameTime.Now;
        Finals.UpdateChallengeInfo(m_nRound);
    }

    private void InitList()
    {
        if (m_bInit)
        {
            return;
        }

        m_kTeamMemberItem.Owner.SetActive(false);
        foreach (var (side, members) in new[] { m_kListTeamMember1, m_kListTeamMember2 }.Index())
        {
            for (var place = 0; place < TeamSize; place++)
            {
                var member = UITree.Copy(m_kPanelMember, m_kTeamMemberItem.Owner).Get<UIPVPMemberAbstract>()!;
                members.Add(member);
                member.SetPosition(side, place);
            }
        }

        m_bInit = true;
    }

    private void ShowTeam(int team, UILabel name, UIPicture head, UISprite goals, List<UIPVPMemberAbstract> members)
    {
        name.text = Finals.GetTeamName(team);
        RenderUtility.LoadUITexture(head, UITeamAbstract.getHeadPath(team + 1),
            RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED, "UI/Bg/Transparent", true);
        goals.Sprite = $"UNum{Finals.GetTeamGoal(team, m_nRound)}";
        goals.TakeOwnSize();
        foreach (var (member, player) in members.Zip(Finals.GetTeamMembers(team) ?? []))
        {
            member.Fill(m_nRound, player);
        }
    }
}
