using Engine;

namespace Client;

/// <summary>
/// The town is to be seen: beyond a number of open buttons, those of the least use wait in the menu. A beginner has fewer, and
/// sees them all.
/// </summary>
public partial class UIMain
{
    private const int MostOpen = 14;

    /// <summary>They would stand if there were room.</summary>
    private readonly HashSet<SceneObject> _offered = [];
    private readonly HashSet<SceneObject> _folded = [];

    /// <summary>The most useful first.</summary>
    private SceneObject[] _mayFold = [];

    /// <summary>A folded button calls for attention.</summary>
    private bool MenuCalls => _folded.Concat(m_lDownBtns.Select(static button => button.m_kButton))
        .Any(static button => UIPromptManager.PromptOf(button) is { Active: true });

    /// <summary>Whether the player has the button, be it in sight or in the menu.</summary>
    private bool Has(SceneObject button) => button.ActiveInScene || _folded.Contains(button)
        || (button == m_kBtnChat && m_kPanelChat.OrNull()?.Owner.ActiveInScene == true);

    private void InitFolding() => _mayFold =
    [
        m_kBtnShop, m_kActivityBtn, m_kBtnNewPlayer, m_kBtnNewServer, m_kBtnReturn, m_kBtnHoliday, m_kNormalGiftPackage,
        m_kBtnStrengthenPoint, m_kBtnRemotePlayers, m_kOpenServerRushBtn, m_kBtnGlobalBoss, m_kBtnReCall, m_kBtnOperationAct,
        m_kBtnMainActCustom, m_kBtnSixthAnniversary, m_kBtnMonopoly, m_kBtnCustom, m_kBtnHotReminder, m_kRankBtn,
        m_kBattleRecordCenter, m_kBtnAnn, m_kBtnGiftBag, m_kBtnService, m_kBtnUnlimitedResources,
    ];

    private void FoldButtons()
    {
        int room = m_bButtonExpanded || m_bShowGuiding ? int.MaxValue : MostOpen - CountFixed();
        foreach (SceneObject button in _mayFold.Where(_offered.Contains))
        {
            if (room-- > 0)
            {
                _folded.Remove(button);
            }
            else
            {
                _folded.Add(button);
            }

            Show(button, true);
        }
    }

    /// <summary>Those that keep their places: head, menu and people, the story's next step, and what is left of the side bars.</summary>
    private int CountFixed() =>
        3 + (m_kBtnTask.Active ? 1 : 0)
        + m_lLeftBtns.Concat(m_lRightBtns).Count(button =>
            button.m_kButton.Active && button.m_kButton != m_kBtnChat && m_lKeepInSightBtns.Contains(button.m_kButton));

    /// <summary>Shows what is offered, unless it waits in the menu.</summary>
    private void Show(SceneObject go, bool isShown)
    {
        _ = isShown ? _offered.Add(go) : _offered.Remove(go) && _folded.Remove(go);
        bool isSeen = isShown && !_folded.Contains(go);
        if (go.Active != isSeen)
        {
            go.SetActive(isSeen);

            // Its row closes up, also when another one takes its place.
            m_iBtnsFirstAlign = m_iBtnsSecondAlign = -1;
        }
    }
}
