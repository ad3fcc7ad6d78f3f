using Shared;
using static Client.FULLSCREENUI;

namespace Client;

/// <summary>
/// The window in which a system of the game lives.
/// Until the game has that window, nothing shown to the player speaks of the system.
/// </summary>
internal static class SystemWindows
{
    // The others have no window of their own, or one that several share.
    private static readonly Dictionary<ELimitIndex, FULLSCREENUI> _windows = new()
    {
        [ELimitIndex.LI_Troop] = UI_BUDUI,
        [ELimitIndex.LI_Tech] = UI_TECH,
        [ELimitIndex.LI_Manor] = UI_RES_PRODUCE,
        [ELimitIndex.LI_PVP] = UI_RES_PRODUCE,
        [ELimitIndex.LI_BossBattle] = UI_BOSS_CHALLENGE,
        [ELimitIndex.LI_Friend] = UI_FRIEND,
        [ELimitIndex.LI_Mail] = UI_MAIL,
        [ELimitIndex.LI_Arena] = UI_Arena_Info,
        [ELimitIndex.LI_Smriti] = UI_CARD_SMRITI,
        [ELimitIndex.LI_Chat] = UI_CHAT,
        [ELimitIndex.LI_AdvStar] = UI_FiveStarView,
        [ELimitIndex.LI_Weapon] = UI_Weapon,
        [ELimitIndex.LI_Guild] = UI_Guild_List,
        [ELimitIndex.LI_Dispatch] = UI_Dispatch,
        [ELimitIndex.LI_Equipment] = UI_EquipmentUpgrade,
        [ELimitIndex.LI_Rune_System] = UI_Rune_System,
        [ELimitIndex.LI_ActiveTask] = UI_ActiveTask_Panel,
        [ELimitIndex.LI_BattleFormation] = UI_Battle_Formation,
        [ELimitIndex.LI_Toplist] = UI_Ranking,
        [ELimitIndex.LI_BattleRecordCenter] = UI_BattleRecord_Center,
        [ELimitIndex.LI_Kungfu] = UI_Kungfu_Lobby,
        [ELimitIndex.LI_RuneLevel] = UI_RuneLevel,
        [ELimitIndex.LI_TopArena] = UI_TopArena_Info,
        [ELimitIndex.LI_Bandit] = UI_Bandit,
        [ELimitIndex.LI_School] = UI_School,
        [ELimitIndex.LI_SingleArena] = UI_SingleArena_Panel,
        [ELimitIndex.LI_GlobalBoss] = UI_GlobalBoss_Panel,
    };

    /// <summary>Whether somebody who opens the window finds something to do there.</summary>
    public static bool Offers(FULLSCREENUI window) => window switch
    {
        UI_Play_Daily => UIPlayDaily.HasWays,
        UI_Play_Competitive => UIPlayCompetitive.HasWays,
        _ => UIManager.Instance().Stands(window),
    };

    /// <summary>The system for which a window still waits; null when the player may open it.</summary>
    public static ELimitIndex? ClosedSystemOf(FULLSCREENUI window)
    {
        var systems = _windows.Where(pair => pair.Value == window).Select(static pair => pair.Key).ToList();
        return systems.Exists(static system => system.IsOpen()) ? null
            : systems.Select(static system => (ELimitIndex?)system).FirstOrDefault();
    }

    public static bool Stand(ELimitIndex system) =>
        !_windows.TryGetValue(system, out var window) || UIManager.Instance().Stands(window);
}
