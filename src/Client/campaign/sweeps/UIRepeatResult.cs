using Engine;
using Widgets;

namespace Client;

/// <summary>What a sweep brought, one row for each run. A long list scrolls to its end by itself.</summary>
public class UIRepeatResult : Component
{
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UT_UIScrollView m_kScrollView;
    [Layout] public SceneObject m_kItem;
    [Layout] public SceneObject m_kBtnClose;

    private readonly List<RepeatResultData> _rows = [];
    private int _scrollTarget;

    /// <param name="titleLabel">Empty for the usual title.</param>
    /// <param name="itemLabel">The format of the rows' titles; empty for the usual one.</param>
    public void SetData(List<RepeatResultData> data, string? titleLabel, string itemLabel)
    {
        Owner.SetActive(true);
        m_kLabTitle.text = string.IsNullOrEmpty(titleLabel) ? ConstString.Lan("UI_TuiTu_CleanResult") : titleLabel;
        m_kItem.SetActive(false);
        foreach (var (place, row) in data.Index())
        {
            (row.m_nIndex, row.m_sShowLabel) = (place + 1, itemLabel);
            _rows.Add(row);
        }

        m_kScrollView.SetSelectMode(1, null);
        m_kScrollView.ShowData(m_kItem, _rows);
        m_kScrollView.Owner.SetActive(true);

        _scrollTarget = 2;
        for (var step = 1; step + 1 < data.Count; step++)
        {
            CallLater(nameof(ScrollOn), Pace(step + 1) * step);
        }
    }

    public void OnClose()
    {
        UIManager.Instance().CloseRepeatResult();
        Scenes.Destroy(Owner);
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnClose).onClick = _ => OnClose();

    protected void ScrollOn() => m_kScrollView.MoveTo(_scrollTarget++, false);

    /// <summary>Seconds for each row: the later ones come faster.</summary>
    private static float Pace(int row) => row switch
    {
        < 4 => 1,
        < 8 => 0.5f,
        <= 14 => 0.2f,
        _ => 0.1f,
    };
}
