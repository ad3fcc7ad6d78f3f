using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The buttons that choose a ranking. The one whose list changed longest ago stands first.</summary>
public partial class UIOpenServerRush
{
    /// <summary>
    /// Lists without a date that were asked for once more.
    /// A server that has no such date would otherwise be asked again and again.
    /// </summary>
    private readonly HashSet<ERankType> _askedAgain = [];

    private void FindTabs()
    {
        m_kListBtnName.Clear();
        m_kListBtnBg.Clear();
        foreach (var (place, button) in m_kListBtn.Index())
        {
            if (MotorTools.FindRecursive(button, "Label")?.Get<UILabel>() is { } name)
            {
                m_kListBtnName.Add(name);
            }

            if (MotorTools.FindRecursive(button, "Bg")?.Get<UISprite>() is { } ground)
            {
                m_kListBtnBg.Add(ground);
            }

            UIEventListener.Get(button).onClick = _ => Select(place);
        }
    }

    private void SortTypes() =>
        m_kOpenServerRankTypes = [.. m_kOpenServerRankTypes.OrderBy(static kind =>
            Rankings.GetUpdateTime((int)kind) is not 0 and var date ? date : int.MaxValue)];

    private void ShowTabs()
    {
        foreach (var (place, button) in m_kListBtn.Index())
        {
            var isKnown = place < m_kOpenServerRankTypes.Count;
            if (isKnown && place < m_kListBtnName.Count)
            {
                m_kListBtnName[place].text = Rankings.GetRankName((int)m_kOpenServerRankTypes[place]);
            }

            button.SetActive(isKnown && IsVisible(m_kOpenServerRankTypes[place]));
        }
    }

    private bool IsVisible(ERankType kind)
    {
        var date = Rankings.GetUpdateTime((int)kind);
        if (!IsOfOpenServer(kind) || date > 0)
        {
            return !IsOfOpenServer(kind) || UT_TimeSystem.Instance().GetServerTime() >= (ulong)date;
        }

        if (_askedAgain.Add(kind))
        {
            Rankings.RequestUpdate((int)kind);
        }

        return true;
    }

    private void SelectFirstAvailable()
    {
        var place = m_kListBtn.Take(m_kOpenServerRankTypes.Count).ToList().FindIndex(static button => button.Active);
        if (place >= 0 && !(IsVisible(m_eCurrentType) && m_kOpenServerRankTypes[place] == m_eCurrentType))
        {
            Select(place);
        }
    }

    private void Select(int place)
    {
        if (place < m_kOpenServerRankTypes.Count)
        {
            m_eCurrentType = m_kOpenServerRankTypes[place];
            RedrawTabs();
            LoadRanking();
        }
    }

    private void RedrawTabs()
    {
        for (var i = 0; i < Math.Min(m_kListBtnBg.Count, m_kOpenServerRankTypes.Count); i++)
        {
            var isChosen = m_kOpenServerRankTypes[i] == m_eCurrentType;
            m_kListBtnName[i].color = isChosen ? _litName : Color.White;
            m_kListBtnBg[i].Sprite = isChosen ? LitButton : PlainButton;
        }
    }
}
