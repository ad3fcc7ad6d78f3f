using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>One level of an activity with its rewards.</summary>
public class UIActivityLevelItem : Component
{
    private const int ManyRewards = 7;
    private const int FewRewards = 4;
    private const int Height = 85;

    [Layout] public UILabel m_kLabName;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public SceneObject m_kObjSelect;
    [Layout] public UIGridBox m_kGrid;

    private readonly List<UIResIcon> m_kListResIcon = [];
    private List<ResData> m_kListResData = [];
    private int m_nIndex = -1;
    private LevelInfo? m_kData;
    private int m_nMaxRewardCount;

    public void SetData(LevelInfo? kData, int nIndex, int nMaxRewardCount)
    {
        (m_kData, m_nIndex, m_nMaxRewardCount) = (kData, nIndex, nMaxRewardCount);
        if (m_kData is null)
        {
            return;
        }

        m_kLabName.text = m_kData.m_strLevelName;
        m_kListResData = [.. m_kData.m_kListRewardItem, .. m_kData.m_kListExtraReward];
        RefreshUI();
        Owner.SetActive(true);
    }

    public void SetSelected(int nIndex) => m_kObjSelect.SetActive(nIndex == m_nIndex);

    public int GetIndex() => m_nIndex;

    /// <summary>The icons run from right to left; where one row has many, all rows make room.</summary>
    private void RefreshUI()
    {
        var isCrowded = m_nMaxRewardCount >= ManyRewards;
        var scale = isCrowded ? 0.55f : 0.65f;
        UIRows.Fill(m_kListResIcon, () => UIIcons.Make(m_kGrid.Owner, scale), m_kListResData.Count, (icon, i) =>
        {
            icon.SetResData(m_kListResData[i]);
            icon.SetTip(1, ETipPosititon.ETC_Zero);
            if (m_kData is { m_nExtraChance: < 100 and var chance } && i >= m_kData.m_kListRewardItem.Count)
            {
                icon.SetSpecialString($"{chance}%");
            }
        });
        m_kListResIcon.ForEach(icon => icon.Transform.LocalScale = new Vector3(scale, scale, 1));
        m_kGrid.CellWidth = isCrowded ? -60 : -70;
        m_kGrid.Reposition();
        var isShort = m_nMaxRewardCount < FewRewards;
        m_kSpriteBg.SetSize(isShort ? 390 : 450, Height);
        m_kGrid.Transform.LocalPosition = new Vector3(isShort ? 115 : 165, 0, 0);
    }
}
