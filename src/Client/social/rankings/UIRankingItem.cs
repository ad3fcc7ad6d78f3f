using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The ranking that the strip of <see cref="UIRanking"/> has chosen.</summary>
public class UIRankingItem : Component
{
    public const int ms_nMaxItemCount = 50;

    private const int PlacesCounted = 100;

    /// <summary>The first second of the year 2000, until a ranking says better.</summary>
    private const int LongAgo = 946684800;

    [Layout] public UIDrawPanel m_kDragPanel;
    [Layout] public UIRankingItemFiller m_kItem;
    [Layout] public CP_LabelFiller m_kTitle;
    [Layout] public Color m_kTitleDesc;
    [Layout] public UILabel m_kLabelDefault;
    [Layout] public UILabel m_kLabelResetTime;
    [Layout] public UILabel m_kMyRank;

    /// <summary>Beside the rankings that pay.</summary>
    [Layout] public UIPicture m_kTextureReward;

    [Layout] public UIGridBox m_kContentGrid;
    [Layout] public UIGridBox m_kRewardGrid;

    public int m_iRankType = -1;
    public readonly List<UIRankingItemFiller> m_TopLabels = [];
    private readonly HashSet<int> m_ReqUpdate = [];
    private SpringPanel? sp;
    private int m_iLastUpdateTime;
    private int m_iResetTime;

    private static SYSRankingSystem Rankings => SYSRankingSystem.Instance();

    public void SetType(int nType)
    {
        sp.OrNull()?.target = default;
        sp.OrNull()?.Enabled = true;
        if (m_ReqUpdate.Add(nType))
        {
            Rankings.RequestUpdate(nType);
        }

        (m_iRankType, m_iLastUpdateTime, m_iResetTime) = (nType, 0, 0);
        m_TopLabels.ForEach(static row => row.Owner.SetActive(false));
        ShowState("WaitingForMessage");
        if (CSVTopList.Instance().GetItem(nType) is { } kind)
        {
            m_kTitle.Fill([.. ((string[])[kind.strCol1, kind.strCol2, kind.strCol3, kind.strCol4]).Select(static title =>
                title == "null" ? "" : title)]);
            m_kTextureReward.Owner.SetActive(kind.nShowRewards == 1);
        }
    }

    public string GetTime(int nSeconds) => UT_TimeSystem.FormatTime((ulong)nSeconds, ConstString.Lan("UI_Date_Fmt1"));

    protected override void OnCreated()
    {
        m_kItem.Owner.SetActive(false);
        ShowState("WaitingForMessage");
        m_kMyRank.text = ConstString.LanFormat("OutOfRank", PlacesCounted);
        m_kLabelResetTime.text = GetTime(LongAgo);
    }

    protected override void OnFirstFrame()
    {
        sp = m_kDragPanel.Owner.GetOrAdd<SpringPanel>();
        for (var i = 0; i < ms_nMaxItemCount; i++)
        {
            m_TopLabels.Add(UITree.Copy(m_kContentGrid.Owner, m_kItem.Owner).Get<UIRankingItemFiller>()!);
            m_TopLabels[i].Owner.SetActive(false);
        }

        Scenes.Destroy(m_kItem.Owner);
        m_kTitle.SetColor(m_kTitleDesc);
    }

    protected override void OnEveryFrame()
    {
        if (Rankings.GetUpdateTime(m_iRankType) is var time && time == m_iLastUpdateTime)
        {
            return;
        }

        (m_iLastUpdateTime, m_iResetTime) = (time, Rankings.GetResetTime(m_iRankType));
        m_kLabelResetTime.text = m_iResetTime == 0 ? ConstString.Lan("UnReset") : GetTime(m_iResetTime);
        var rows = Rankings.GetRankItems(m_iRankType) ?? [];
        m_kLabelDefault.Owner.SetActive(rows.Count == 0);
        if (rows.Count == 0)
        {
            ShowState("EmptyRank");
        }
        else
        {
            m_kMyRank.text = Rankings.GetRankByID(m_iRankType, unchecked((int)PlayerData.Instance().GetPlayerID())) is > 0 and var place
                ? place.ToString(CultureInfo.InvariantCulture)
                : ConstString.Lan("OutOfRank");
        }

        ShowRows(rows);
    }

    private void ShowRows(List<SYSRankingSystem.TopListItem> rows)
    {
        foreach (var (place, row) in m_TopLabels.Index())
        {
            row.Owner.SetActive(place < rows.Count);
            if (place < rows.Count)
            {
                var (data, columns) = (rows[place], RankColumns.Of(rows[place]));
                row.SetRank(
                    data.rank, [data.rank.ToString(CultureInfo.InvariantCulture),
                        data.playername, columns.First, columns.Second, columns.Third ?? ""],
                    Color.White, SYSRankingSystem.IsOwn(data));
            }
        }

        m_kContentGrid.Reposition();
        m_kRewardGrid.Reposition();
    }

    private void ShowState(string key)
    {
        m_kLabelDefault.text = ConstString.Lan(key);
        m_kLabelDefault.Owner.SetActive(true);
    }
}
