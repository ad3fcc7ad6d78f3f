using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The candidates for king, ten to a page.</summary>
public class UICupCountryVoteCandidate : Component
{
    private const int RowsOfAPage = 10;
    private const int Help = 1007;

    [Layout] public SceneObject m_kClosePanel;
    [Layout] public SceneObject m_kHelp;
    [Layout] public SceneObject m_kBtnArrowLeft;
    [Layout] public SceneObject m_kBtnArrowRight;
    [Layout] public UILabel m_kLabPage;
    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public UICupCountryVoteCandidateItem m_kScrollItem;
    [Layout] public UILabel m_kLabEmpty;

    public int m_nCurPage = 1;
    public int m_nMaxPage = 1;

    private List<SCTopItem> mDataList = [];
    private int m_nPlayerCount;

    public void RefreshUI()
    {
        if (SYSCupCountrySystem.Instance().ListOf(ECupCountryTopType.TOP_T_CC_ELECT) is not { } list)
        {
            return;
        }

        var rows = list.topItems ?? [];
        m_kLabEmpty.Owner.SetActive(rows.Count == 0);
        m_kLabEmpty.text = ConstString.Lan("EmptyRank");
        m_nPlayerCount = rows.Count;
        m_nMaxPage = Math.Max(1, (m_nPlayerCount + RowsOfAPage - 1) / RowsOfAPage);
        mDataList = [.. rows.Skip((m_nCurPage - 1) * RowsOfAPage).Take(RowsOfAPage)];
        m_kUIDragPanel.SetCloneItemData(m_kScrollItem.Owner, mDataList);
        m_kUIDragPanel.ResetItemsData(true);
        m_kLabPage.text = ConstString.LanFormat("UI_BattleArray_Text15", m_nCurPage, m_nMaxPage);
    }

    public void OnArrowLeft(SceneObject go)
    {
        if (m_nCurPage > 1)
        {
            Turn(-1);
        }
    }

    public void OnArrowRight(SceneObject go)
    {
        if (m_nCurPage < m_nMaxPage)
        {
            Turn(1);
        }
    }

    public void OnClosePanel(SceneObject go) => Owner.SetActive(false);

    public void OnHelp(SceneObject go) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, Owner, Help, 0);

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnArrowLeft).onClick = OnArrowLeft;
        UIEventListener.Get(m_kBtnArrowRight).onClick = OnArrowRight;
        UIEventListener.Get(m_kClosePanel).onClick = OnClosePanel;
        UIEventListener.Get(m_kHelp).onClick = OnHelp;
        this.Listen(MessageName.MN_CC_TopDataUpdate, RefreshUI);
    }

    private void Turn(int pages)
    {
        m_nCurPage += pages;
        RefreshUI();
        m_kUIDragPanel.ResetPosition();
    }
}

/// <summary>A candidate, and the button to vote for him.</summary>
public class UICupCountryVoteCandidateItem : UIDragBaseItem
{
    [Layout] public SceneObject m_kTexHead;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabServerID;
    [Layout] public UILabel m_kLabZhanLi;
    [Layout] public UILabel m_kLabDeposit;
    [Layout] public UILabel m_kLabPrestige;
    [Layout] public UILabel m_kLabDeclare;
    [Layout] public UILabel m_kLabKingCount;
    [Layout] public UILabel m_kLabSupportRate;
    [Layout] public UILabel m_kLabThreeAvfZhangong;
    [Layout] public SceneObject m_kBtn;

    private UIPlayerAvatarIcon? m_kHeadIcon;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public override void RefreshData()
    {
        if (Data is not SCTopItem candidate)
        {
            return;
        }

        WarUI.Portrait(ref m_kHeadIcon, m_kTexHead, candidate.avatarInfo, candidate.avatarID, 0.9f);
        m_kLabName.text = candidate.playername ?? "";
        m_kLabServerID.text = War.GetServerName(candidate.serverID);
        m_kLabZhanLi.text = ConstString.LanFormat("UI_CupCountry_Notice78", candidate.param1);
        m_kLabDeposit.text = ConstString.LanFormat("UI_CupCountry_Notice79", candidate.param2);
        m_kLabPrestige.text = ConstString.LanFormat("UI_CupCountry_Notice80", candidate.score);
        m_kLabDeclare.text = candidate.desc ?? "";
        var past = (candidate.sparam1 ?? "").Split('|');
        foreach (var (place, (label, key)) in new[]
        {
            (m_kLabKingCount, "UI_CupCountry_Text09"), (m_kLabSupportRate, "UI_CupCountry_Text10"),
            (m_kLabThreeAvfZhangong, "UI_CupCountry_Text11"),
        }.Index())
        {
            label.text = place < past.Length
                ? ConstString.LanFormat(key, long.TryParse(past[place], out var number) ? number : past[place])
                : "";
        }
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtn).onClick = OnBtn;
        this.Listen(MessageName.MN_CC_UpdateSelfInfo, HideWhenVoted);
        HideWhenVoted();
    }

    protected void OnBtn(SceneObject go)
    {
        if (Data is not SCTopItem candidate)
        {
            return;
        }

        if (candidate.playerID == War.getMyselfPlayerID())
        {
            WarUI.Notice("UI_CupCountry_Notice101");
            return;
        }

        WarUI.Ask(ConstString.LanFormat("UI_CupCountry_Notice77", candidate.playername), () =>
        {
            War.SendVoteCandidate(candidate.playerID);
            War.ReqToplist(ECupCountryTopType.TOP_T_CC_ELECT);
        });
    }

    private void HideWhenVoted()
    {
        if (War.getMyselfInfo() is { voteTarget: not 0 })
        {
            m_kBtn.SetActive(false);
        }
    }
}
