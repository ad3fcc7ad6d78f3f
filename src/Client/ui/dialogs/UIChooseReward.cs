using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Lets the player pick one of several rewards.</summary>
public class UIChooseReward : Component
{
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIChooseRewardItem m_kItem;

    /// <summary>What the chosen one is.</summary>
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabAbout;

    public int m_nIndex = -1;

    private readonly List<UIChooseRewardItem> m_kList = [];
    private List<ResData> m_kListRewardData = [];
    private OnConfirm? m_eventOnConfirm;

    public delegate void OnConfirm(int index);

    public void SetData(List<ResData> list, OnConfirm? fun)
    {
        (m_kListRewardData, m_eventOnConfirm) = (list, fun);
        Refresh();
    }

    public void SelectItem(int nIndex)
    {
        m_nIndex = nIndex;
        Refresh();
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnConfirm).onClick = _ => Ask();
        UIEventListener.Get(m_kBtnClose).onClick = _ => Scenes.Destroy(Owner);
    }

    private void Refresh()
    {
        UIRows.Fill(m_kList, m_kItem, m_kGrid.Owner, m_kListRewardData.Count, (row, i) =>
        {
            row.SetData(m_kListRewardData[i], i);
            row.SetSelected(i == m_nIndex);
        });
        m_kGrid.Reposition();
        var chosen = m_kListRewardData.ElementAtOrDefault(m_nIndex)?.resIconData;
        m_kLabName.text = chosen?.strName ?? "";
        m_kLabAbout.text = chosen is null ? ConstString.Lan("UI_Choose_Hint") : chosen.strDesc ?? "";
    }

    private void Ask()
    {
        var manager = UIManager.Instance();
        if (m_nIndex >= 0 && m_nIndex < m_kListRewardData.Count
            && manager.ShowConfirmAskUI(ConstString.Lan("UI_Activity_Text02"))?.Get<UIMessageBoxConfirm>() is { } question)
        {
            question.m_eventOnConfirm += Finish;
            question.m_eventOnCancel += manager.OnCloseConfirmAskUI;
        }
    }

    private void Finish()
    {
        m_eventOnConfirm?.Invoke(m_nIndex);
        Scenes.Destroy(Owner);
    }
}
