using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A kind of blessing: its price, and what its sender gets.</summary>
public class UIMainCityEventEntranceItem : Component
{
    private const float RewardScale = 0.5f;
    private const int TipOfReward = 1;

    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UIPicture m_kTexCost;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabCost;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIMainCityEvent m_kWindow;

    public readonly List<UIResIcon> m_kListReward = [];
    public int m_nSubEvent;
    public ResData? m_kCost;

    public void SetData(int nSubEvent)
    {
        m_nSubEvent = nSubEvent;
        if (CSVCelebratList.Instance().GetItem(nSubEvent) is not { } row)
        {
            return;
        }

        m_kCost = SYSInfoSystem.Instance().FillResData(row.strCost);
        m_kLabTitle.text = row.strName;
        RenderUtility.LoadUITextureColored(m_kTexIcon, row.strIcon, true);
        ShowCost(m_kCost, m_kTexCost, m_kLabCost);
        ShowRewards(m_kListReward, m_kGrid, RewardScale, RewardsOf(row));
    }

    internal static List<ResData> RewardsOf(CSVCelebratList.Item row) =>
        Fill(row.strReward1, row.strReward2, row.strReward3, row.strReward4);

    internal static List<ResData> Fill(params string?[] rewards) =>
        [.. rewards.Where(static reward => !string.IsNullOrEmpty(reward)).Select(SYSInfoSystem.Instance().FillResData)];

    internal static void ShowCost(ResData cost, UIPicture picture, UILabel count)
    {
        count.text = StringHelper.Times(cost.nCount);
        RenderUtility.LoadUITextureColored(picture,
            SYSInfoSystem.Instance().GetResourceTextureName(cost.eType, cost.kParam.FirstOrDefault(), -1, 0), true);
    }

    internal static void ShowRewards(List<UIResIcon> icons, UIGridBox grid, float scale, List<ResData> rewards)
    {
        UIRows.Fill(icons, () => UIIcons.Make(grid.Owner, scale), rewards.Count, (icon, place) =>
        {
            icon.SetResData(rewards[place]);
            icon.SetTip(TipOfReward, ETipPosititon.ETC_Zero);
        });
        grid.Reposition();
    }

    protected void OnClick() => m_kWindow.OnEnter(this);
}
