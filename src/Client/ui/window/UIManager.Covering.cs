using Engine;
using Widgets;

namespace Client;

/// <summary>Which of the open windows are seen together.</summary>
public partial class UIManager
{
    /// <summary>Tips, rewards and questions lie higher, over every page.</summary>
    private const int HighestPage = 4;

    /// <summary>Open windows that let nothing below them be seen.</summary>
    private readonly HashSet<FULLSCREENUI> _covering = [];

    /// <summary>Open windows that one above them has hidden.</summary>
    private readonly HashSet<FULLSCREENUI> _covered = [];

    /// <summary>Closed windows, which are there until the frame ends.</summary>
    private readonly List<SceneObject> _ending = [];

    /// <summary>How much higher than usual the page in front lies, because it was opened out of a popup.</summary>
    private int Lift => Math.Max(0, GetDepth(GetStackTopUIObj()) - HighestPage);

    /// <summary>For tips, rewards and questions, also over such a page.</summary>
    public void LiftOverPages(SceneObject? popup) => SetDepth(popup, Math.Max(GetDepth(popup), HighestPage + 1 + Lift));

    /// <summary>Closes whatever has been opened since this window; null when it isn't open.</summary>
    public SceneObject? ReturnTo(FULLSCREENUI window)
    {
        while (m_fullScreenUIStack.Contains(window) && GetStackTopUIType() != window)
        {
            CloseUI(GetStackTopUIType());
        }

        return GetUIObject(window);
    }

    private void Forget(FULLSCREENUI window)
    {
        m_fullScreenUIStack.Remove(window);
        _covered.Remove(window);
        _covering.Remove(window);
    }

    /// <summary>Hides all that is open, also below a popup. Only the maps of the dispatch stay, for their events.</summary>
    private void Cover()
    {
        foreach (var window in m_fullScreenUIStack)
        {
            if (GetUIObject(window) is { Active: true } shown && shown.Get<UIDispatch>() is null)
            {
                shown.SetActive(false);
                _covered.Add(window);
            }
        }
    }

    /// <summary>Shows the window in front, and below it what had been seen with it.</summary>
    private void Uncover()
    {
        for (var i = m_fullScreenUIStack.Count - 1; i >= 0; i--)
        {
            var window = m_fullScreenUIStack[i];
            if (_covered.Remove(window) || i == m_fullScreenUIStack.Count - 1)
            {
                GetUIObject(window)?.SetActive(true);
            }

            if (_covering.Contains(window))
            {
                return;
            }
        }
    }

    /// <summary>
    /// A window that opens lies above the pages that stay, also when it was open before, and also above those that belong to
    /// a battle or a level and aren't known here. One that makes room for it doesn't count: some popups are made to lie just
    /// above where their page usually is. The maps of the dispatch always stay, however high they lie.
    /// </summary>
    private void RaiseOverPages(SceneObject window)
    {
        var highest = UIDrawPanel.All.Where(page => page.PanelAbove == null
            && (page.depth <= HighestPage || page.Owner.Get<UIDispatch>() is not null)
            && !ReferenceEquals(page.Owner, window) && !_ending.Contains(page.Owner)
            && page.Owner.Get<BoxCollider>() is not null)
            .Select(static page => page.depth).DefaultIfEmpty().Max();
        if (GetDepth(window) <= highest)
        {
            SetDepth(window, highest + 1);
        }
    }
}
