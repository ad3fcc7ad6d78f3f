using Engine;
using Shared;

namespace Client;

/// <summary>
/// The war that is on the map, whichever it is. The screens and the map ask only here. It stays as it is when the map is left,
/// so that a fight can lead back to it.
/// </summary>
public partial class SYSGuildAndGlobleInterface : Singleton<SYSGuildAndGlobleInterface>
{
    /// <summary>Players on a road are drawn as if every road took this many seconds.</summary>
    public const float ms_fPathRate = 15;

    /// <summary>Buildings that a leader's commands can mark at once.</summary>
    public const int ms_nFocusCount = 3;

    /// <summary>Either war has counted the points again.</summary>
    public Action? onBattlePointChangeEvt;

    /// <summary>A tip that a screen has opened and another closes.</summary>
    public SceneObject? tips;

    public EViewType m_eCurrentView;

    /// <summary>The guild war, not the one between rooms.</summary>
    public bool isInGuildBattle = true;

    /// <summary>The building that is looked at closely.</summary>
    public int m_iCityID;

    /// <summary>Who was met in the fight that is being shown. It stays when he has won.</summary>
    public string m_sDefeatEnemy = "";

    /// <summary>Fights that the player had used up when he met him. A defeat costs one more.</summary>
    public uint m_iUsedBefore;

    /// <summary>A fight of the war is being shown; its end leads back to the map.</summary>
    public bool m_bFighting;

    /// <summary>Fights that a player has.</summary>
    public uint m_iMaxBattleCount = 5;

    /// <summary>Whom the player's warrior has met while the map wasn't open yet.</summary>
    private (string Battle, string Name, int Fatigue)? _met;

    private WarSystem War => isInGuildBattle ? SYSGuildBattleSystem.Instance() : SYSGlobalBattleSystem.Instance();

    public void OnBattlePointChange() => onBattlePointChangeEvt?.Invoke();

    public string FormatNameByBuff(uint nBuffId, string strName) =>
        CSVGlobalBuff.Instance().GetItem((int)nBuffId)?.strPerfix + strName;

    /// <summary>
    /// A lost connection has broken off the fight that was shown, or its player has left.
    /// The next battle doesn't lead to the war.
    /// </summary>
    public void ForgetFight() => (m_bFighting, m_sDefeatEnemy) = (false, "");

    /// <summary>From now on this war is the one on the map.</summary>
    internal void Show(WarSystem war)
    {
        isInGuildBattle = war is SYSGuildBattleSystem;
        if (isInGuildBattle)
        {
            m_eCurrentView = EViewType.EVT_None;
        }
    }

    /// <summary>The player's warrior has met somebody. A winner's next fight can begin on his way back to the map.</summary>
    internal void Meet(string battle, string name, uint fatigue)
    {
        _met = (battle, name, (int)fatigue);
        if (GuildBattleLevel.m_kLevelGo.OrNull() is { m_bInit: true })
        {
            ShowMeeting();
        }
    }

    /// <summary>The map is open. A fight that began before that is shown, unless it is over.</summary>
    internal void ShowMeetingOfEntry()
    {
        if (GetMyState() == (int)player_state.STATE_FIGHTING && _met is not null)
        {
            SetFightingWhenEnter(false);
            ShowMeeting();
        }

        _met = null;
    }

    private void ShowMeeting()
    {
        if (_met is (var battle, var name, var fatigue))
        {
            _met = null;
            War.LookAround();
            UIManager.Instance().GetUIObject(FULLSCREENUI.UI_Guild_War_Battle).OrNull()
                ?.Get<UIGuildWar>()?.DisplayBattle(battle, name, fatigue);
            GuildBattleLevel.m_kLevelGo.OrNull()?.DisplayBattle(battle);
        }
    }
}
