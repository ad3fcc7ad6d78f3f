/*
 * Draws progress through a list of stages and puts a chest at each one's share of the bar. SetData
 * sorts the stages and calls Refresh, which sizes the filling and fills pooled chests with their
 * state. A tapped chest calls back into this class, to ShowReward for the tip or to OnGetReward
 * for a claim. SetSliderType sets offsets and heights that SetData reads, so it must run first;
 * SetRewardData may come at any time before a claim.
 */
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A progress bar with a chest at every stage. A tap on a chest claims it or shows what is in it.</summary>
public partial class UINormalSliderBox : Component
{
    [Layout] public List<SpriteSheet> m_kListAtsSlider = [];
    [Layout] public UISprite m_kSprBg;
    [Layout] public UISprite m_kSprValue;
    [Layout] public SceneObject m_kParent;
    [Layout] public UINormalSliderBoxItem m_kItem;

    private readonly List<UINormalSliderBoxItem> m_kListItem = [];
    private List<CSVPhaseReward.Item> m_kListData = [];
    private float m_fLength = 100;
    private int m_nCurValue;

    /// <summary>A character 0 or 1 for each stage, the first stage last.</summary>
    private string m_strRewardRecord = "";

    private bool m_bTopTip;
    private float m_fValueY = 16;
    private float m_fBgY = 30;
    private float m_fBoxOffset;
    private float m_fSprValueOffset;
    private float m_fSprBgOffset;
    private int m_nId;
    private OnConfirm? m_eventOnConfirm;

    /// <summary>The caller's id and the stage that the player claims.</summary>
    public delegate void OnConfirm(int nId, int nPhase);

    public void SetSliderType(int nIndex, string strBg, string strValue, bool bTop)
    {
        if (nIndex >= 0 && nIndex < m_kListAtsSlider.Count)
        {
            m_kSprBg.Sheet = m_kSprValue.Sheet = m_kListAtsSlider[nIndex];
        }

        m_kSprBg.Sprite = strBg;
        m_kSprValue.Sprite = strValue;
        m_bTopTip = bTop;
        // The other types keep the offsets and heights already set.
        switch (nIndex)
        {
            case 0:
                m_fSprBgOffset = -13;
                break;
            case 3:
                (m_fBgY, m_fBoxOffset, m_fSprValueOffset) = (20, 6, -3);
                m_kSprValue.Transform.LocalPosition = m_kSprValue.Transform.LocalPosition with { X = -4 };
                break;
        }
    }

    public void SetData(List<int> kData, int nCurValue, string strRewardRecord, Vector3 position, float fLength, OnConfirm? kFun)
    {
        Transform.LocalPosition = position;
        (m_fLength, m_nCurValue, m_strRewardRecord, m_eventOnConfirm) = (fLength, nCurValue, strRewardRecord, kFun);
        m_kSprValue.SetSize((int)MathF.Max(m_fSprValueOffset + fLength, 0), (int)m_fValueY);
        m_kSprBg.SetSize((int)fLength + 3, (int)m_fBgY);
        // Ids without a known stage drop out. The rising order matters: the last limit scales the
        // bar, and the place in the list picks the character of the record and the metal of the
        // chest.
        m_kListData = [.. kData.Select(CSVPhaseReward.Instance().GetItem).OfType<CSVPhaseReward.Item>()
            .OrderBy(phase => phase.nLimit)];
        m_kObjTip.SetActive(false);
        Refresh();
    }

    /// <summary>Comes back with a claim.</summary>
    public void SetRewardData(int nId) => m_nId = nId;

    public int GetMaxRewardCount() => m_kListData.Count;

    public void OnGetReward(int nCSVItemId) => m_eventOnConfirm?.Invoke(m_nId, nCSVItemId);

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnCloseTip).onClick = _ => m_kObjTip.SetActive(false);

    private void Refresh()
    {
        if (m_kListData.Count == 0)
        {
            return;
        }

        // A last stage at 0 is reached from the start.
        var last = m_kListData[^1].nLimit;
        float PartOf(int value) => last > 0 ? (float)value / last : 1;
        // Points beyond the last stage don't lengthen the filling.
        Fill(MathF.Min(PartOf(m_nCurValue), 1));
        UIRows.Fill(m_kListItem, m_kItem, m_kParent, m_kListData.Count, (chest, i) =>
        {
            var phase = m_kListData[i];
            // With limits 20, 50 and 100, a length of 300 and no offsets, the chests stand at 60,
            // 150 and 300.
            chest.Transform.LocalPosition = new Vector3(
                m_fSprBgOffset + m_fSprValueOffset + m_fLength * PartOf(phase.nLimit) - m_fBoxOffset, 0, 0);
            chest.SetData(phase, StateOf(phase, i), i);
        });
    }

    private EActivityrRewardState StateOf(CSVPhaseReward.Item phase, int place)
    {
        // For three stages the record 001 means that just the first is claimed. A place beyond the
        // record's length counts as unclaimed.
        var isClaimed = place < m_strRewardRecord.Length && m_strRewardRecord[^(place + 1)] == '1';
        return isClaimed ? EActivityrRewardState.EABT_Finish
            : m_nCurValue >= phase.nLimit ? EActivityrRewardState.EABT_Enable
            : EActivityrRewardState.EABT_Disable;
    }

    /// <summary>A filling narrower than the sprite's borders is drawn at their width and pressed together.</summary>
    private void Fill(float part)
    {
        // With the offset -13 of type 0, half of a length of 300 gives 137; a small part would
        // fall below zero and is held at 0.
        var width = (int)MathF.Max(m_fSprBgOffset + part * (m_fLength + m_fSprValueOffset), 0);
        m_kSprValue.width = width;
        var drawn = m_kSprValue.width;
        // A width of 10 drawn at 40 is scaled to 0.25. Equal widths, also two zeros, take 1 and so
        // avoid a division by zero.
        m_kSprValue.Transform.LocalScale = new Vector3(width < drawn ? (float)width / drawn : 1, 1, 1);
    }
}
