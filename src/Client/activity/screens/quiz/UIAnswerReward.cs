using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What the ranking of a quiz pays, by bands of ranks.</summary>
public class UIAnswerReward : Component
{
    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kObjList;
    [Layout] public UIScrollArea m_kScroll;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIAnswerRewardItem m_kItem;

    private readonly List<UIAnswerRewardItem> m_kListItem = [];
    private readonly List<CommonWindowData> m_kListTab = [];
    private UICommoneWindow1? m_kWindow;
    private int m_nRankIndex;

    /// <param name="nAnswerType">Not used: the ranking alone says what is paid.</param>
    public void SetData(int nAnswerType, int nRankIndex)
    {
        m_nRankIndex = nRankIndex;
        OnRefreshRewardPanel();
    }

    public void OnRefreshRewardPanel()
    {
        m_kObjList.SetActive(true);
        if (m_kListItem.Count == 0 && Bands() is { Count: > 0 } bands)
        {
            UIRows.Fill(m_kListItem, m_kItem, m_kGrid.Owner, bands.Count, (row, i) => row.SetData(bands[i]));
            m_kGrid.Reposition();
        }

        m_kScroll.ResetPosition();
    }

    public void OnBtnGod(SceneObject? obj) => UIManager.Instance().ShowCardShopUI(ECardShopType.EST_GodTicket);

    protected override void OnFirstFrame()
    {
        m_kWindow = UIManager.Instance().AddCommonWindow1ToPanel(
            m_kAnchor, ConstString.Lan("UI_Answer_Reward"), static _ => { }, OnClose, ECommonWindowSize.EWS_Small_Three);
        m_kWindow.OrNull()?.SetCommonData(m_kListTab);
        m_kWindow.OrNull()?.SetChoiceBanner(0);
    }

    protected void OnClose() => Owner.SetActive(false);

    protected override void OnSwitchedOn() => m_kWindow.OrNull()?.SetChoiceBanner(0);

    private List<AnswerRankRewardData> Bands()
    {
        var kind = CSVTopList.Instance().GetItem(QuizRules.FirstRanking + m_nRankIndex)?.nRewardType;
        var (bands, last) = (new List<AnswerRankRewardData>(), 0);
        foreach (var row in CSVTopListAward.Instance().m_kItems.Values.Where(row => row.nAwardType == kind))
        {
            bands.Add(new AnswerRankRewardData
            {
                strTitle = last == 0
                    ? ConstString.LanFormat("UI_Answer_Reward_Num1", row.nRank)
                    : ConstString.LanFormat("UI_Answer_Reward_Num2", last + 1, row.nRank),
                kListData =
                [
                    .. CSVMailAttachment.Instance().m_kItems.Values.Where(line => line.nType == row.nMailAward)
                        .Select(static line =>
                            SYSInfoSystem.Instance().FillResData($"{line.nGoodsType}|{line.sParam}|{line.nGoodsCount}")),
                ],
            });
            last = row.nRank;
        }

        return bands;
    }
}
