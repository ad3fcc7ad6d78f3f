using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The arena. The server keeps its state; this asks, and hands a new level on to the screens.</summary>
public class SYSArenaSystem : Singleton<SYSArenaSystem>
{
    public int Max_Arena_Count;
    public int Each_Buy_Count;

    /// <summary>The level that was just reached. Whoever shows it clears the two flags.</summary>
    public int m_iShowLevelUp;
    public bool m_bShowFX;

    /// <summary>It belongs to the next tier.</summary>
    public bool m_bShowOutLineFX;

    /// <summary>The server has been asked to fight, and no outcome has come.</summary>
    private bool _awaitsOutcome;

    internal static ArenaAsset? State => PlayerData.Instance().GetDataObject<ArenaAsset>(DataTypeIndex.DTI_ArenaAesst);

    public void Init()
    {
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_ArenLevelUp, OnEventLevelUp);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_ARENA_AUTO_BATTLE_RESULT, () => _awaitsOutcome = false);
        Max_Arena_Count = ArenaRules.MostChances(UT_IniConfigSystem.Instance().GetIntValue);
        Each_Buy_Count = ArenaRules.ChancesAPurchase(UT_IniConfigSystem.Instance().GetIntValue);
    }

    public void OnArenaAesstUpdate()
    {
    }

    public void OnArenaBattleInfoUpdate()
    {
    }

    public void OnArenaTotalRankUpdate() =>
        MessageHelper.Broadcast(MessageName.MN_Rank_RefreshArenaData, (int)ERankType.ERT_Arena);

    public void OnEventLevelUp()
    {
        if (PlayerData.Instance().GetGameEvent()?.intparam is [var reached, ..]
            && CSVArenaLevel.Instance().GetItem(reached) is { } level
            && CSVArenaLevel.Instance().GetItem(reached - 1) is { } before)
        {
            (m_iShowLevelUp, m_bShowFX) = (reached, true);
            m_bShowOutLineFX |= level.nType != before.nType;
        }
    }

    public int GetSeasonNum() => State?.iCurSeasonID ?? 0;

    public bool HasNotice() => State?.iBattleCount >= Max_Arena_Count;

    public string GetArenaLevelName(int nLevel) =>
        CSVArenaLevel.Instance().GetItem(nLevel)?.strName ?? ConstString.Lan("UI_RankTitle07");

    public int Get_Max_Arena_Count() => Max_Arena_Count;

    public int Get_Each_Buy_Count() => Each_Buy_Count;

    /// <summary>The first second after the season; 0 before the first one.</summary>
    public int SeasonEnd => (int)(State?.uiSeasonEndTime ?? 0);

    public string GetSeasonTime() => GetSeasonNum() != 0
        ? SeasonTexts.Running((long)State!.uiSeasonEndTime, ArenaRules.SecondsASeason)
        : SeasonTexts.Opening(CSVArenaConf.Instance().GetItem(ArenaRules.SettingsRow)?.strStartTime);

    /// <summary>
    /// Asks for an opponent's formation, after which he can be fought.
    /// The state comes even when that is refused.
    /// </summary>
    internal static void ChooseOpponent(int player) => Ask(player, ProtocolType.CS_ARENA_FIND_TARGET);

    internal static void ExchangeOpponents() => Ask(0, ProtocolType.CS_ARENA_FIND_TARGET);

    internal static void OpenChest(int chest) => Ask(chest, ProtocolType.CS_ARENA_GET_REWARD);

    /// <summary>Leaves a fight to the server.</summary>
    internal static void FightAlone(int player)
    {
        Instance()._awaitsOutcome = true;
        Ask(player, ProtocolType.CS_ARENA_AUTO_BATTLE);
        MessageHelper.Broadcast(MessageName.MN_AutoFightStart);
    }

    /// <summary>True once after the server has refused a fight: the state then comes without an outcome before it.</summary>
    internal bool TakeRefusal()
    {
        var isRefused = _awaitsOutcome;
        _awaitsOutcome = false;
        return isRefused;
    }

    internal static void AskForRanking() => SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_ARENA_GET_TOTAL_RANK, 0);

    private static void Ask(int number, ProtocolType id) =>
        Ask(new GameEvent { intparam = [number] }, id, ProtocolType.SC_ARENA_ASSET);
}
