using System.Text.RegularExpressions;
using Engine;
using Widgets;

namespace Client;

/// <summary>Stands in for a window that has no layout yet: a page with the window's name and a way back.</summary>
public partial class UIComingWindow : UIScriptBase
{
    [Layout] public UILabel? m_kTitle;
    [Layout] public SceneObject? m_kBtnReturn;

    private FULLSCREENUI? _window;

    /// <summary>"UI_CARD_BROWSE" becomes "Card Browse".</summary>
    public static string TitleOf(FULLSCREENUI window)
    {
        var words = Words().Matches(window.ToString()["UI_".Length..]).Select(match => match.Value).Where(word => word is not ("Panel" or "Prefab"));
        return string.Join(' ', words.Select(word => char.ToUpperInvariant(word[0]) + word[1..].ToLowerInvariant()));
    }

    protected override void OnFirstFrame()
    {
        foreach (var (window, path) in WindowTable.Layouts())
        {
            if (Owner.Name == path[(path.LastIndexOf('/') + 1)..] + "(Clone)")
            {
                _window = window;
                m_kTitle!.text = TitleOf(window);
            }
        }

        UIEventListener.Get(m_kBtnReturn!).onClick = _ => OnReturn();
    }

    protected void OnReturn()
    {
        if (_window is { } window)
        {
            UIManager.Instance().CloseUI(window);
        }
    }

    [GeneratedRegex("[A-Z]+(?![a-z])|[A-Z]?[a-z]+|[0-9]+")]
    private static partial Regex Words();
}
