using Engine;
using Widgets;

namespace Client;

/// <summary>A row of a ranking with any number of columns.</summary>
public class UIRankingItemFiller : UIDragBaseItem
{
    public class UIData
    {
        public int rank;
        public List<string> labels = [];
        public Color color;

        /// <summary>The player's own row.</summary>
        public bool bMyself;
    }

    [Layout] public UILabel m_kLabRank;
    [Layout] public UIPicture m_kTexRank;
    [Layout] public CP_LabelFiller m_kLabelFilter;
    [Layout(Optional = true)] public SceneObject? m_kObjSelect;

    /// <summary>Gold, silver and bronze under the first three.</summary>
    [Layout(Optional = true)] public UISprite? m_kSprBg;

    public int m_nRank = -1;

    public override void RefreshData() => SetData(Data as UIData);

    public void SetData(UIData? kData)
    {
        if (kData is not null)
        {
            SetRank(kData.rank, kData.labels, kData.color, kData.bMyself);
        }
    }

    /// <param name="labels">By column; the first is the place, where the layout has it among the columns.</param>
    public void SetRank(int rank, List<string> labels, Color color, bool bMyself)
    {
        m_nRank = rank;
        m_kLabelFilter.Fill(labels);
        m_kLabelFilter.SetColor(color);
        RankPlace.Show(rank, rank <= RankPlace.Badges, m_kTexRank, m_kLabRank);
        if (m_kSprBg != null)
        {
            RankPlace.Show(m_kSprBg, "Common", RankPlace.GroundOf(rank));
        }

        m_kObjSelect.OrNull()?.SetActive(bMyself);
    }
}
