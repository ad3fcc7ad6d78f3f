/*
 * Opens a tip with the rewards of one stage beside its chest. ShowReward turns the filled reward
 * fields into data, hands them to pooled icons, then centres the row, stretches the background and
 * places the tip by the chest's position. It shares m_bTopTip with the bar's code, where
 * SetSliderType sets it, so the tip's side depends on that earlier call.
 */
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The small tip that shows what is in a chest.</summary>
public partial class UINormalSliderBox
{
    private const float IconScale = 0.6f;

    [Layout] public SceneObject m_kObjTip;
    [Layout] public SceneObject m_kBtnCloseTip;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kBg;
    [Layout] public UIWidget m_kSprTipBg;

    private readonly List<UIResIcon> m_kListRewardIcon = [];
    private List<ResData> m_kListRewardData = [];

    public void ShowReward(CSVPhaseReward.Item? kItem, Vector3 position, bool bLastItem)
    {
        if (kItem is null)
        {
            return;
        }

        string[] rewards = [kItem.sReward1, kItem.sReward2, kItem.sReward3, kItem.sReward4];
        m_kListRewardData = [.. rewards.Where(text => !string.IsNullOrEmpty(text) && text != "null")
            .Select(SYSInfoSystem.Instance().FillResData)];
        var count = m_kListRewardData.Count;
        UIRows.Fill(m_kListRewardIcon, () => UIIcons.Make(m_kGrid.Owner, IconScale), count, (icon, i) =>
        {
            icon.SetResData(m_kListRewardData[i]);
            icon.SetTip(1, ETipPosititon.ETC_Zero);
        });
        m_kGrid.Reposition();
        // Moves the row 35 to the left for each icon after the first: four icons start at -105.
        m_kGrid.Transform.LocalPosition = new Vector3((1 - count) * 35, 0, 0);
        // One or two icons keep 0.67, three give 1 and four 1.33.
        m_kBg.Transform.LocalScale = new Vector3(MathF.Max(0.67f, (count - 2) * 0.33f + 0.67f), 1, 1);
        if (bLastItem && count >= 3)
        {
            // The last chest stands near the edge of the screen.
            position.X -= m_kSprTipBg.width * 0.5f;
        }

        m_kObjTip.Transform.LocalPosition = position + new Vector3(0, m_bTopTip ? -67 : 100, 0);
        m_kObjTip.SetActive(true);
    }
}
