using Shared;
using velmorprotocol;
using static Shared.ERuneEventType;
using static Shared.RuneType;

namespace Client;

/// <summary>The rune dungeon: where the player stands in each of its modes, and what he asks for there.</summary>
public partial class SYSRuneLevel : Singleton<SYSRuneLevel>
{
    /// <summary>The mode that is shown.</summary>
    public RuneType m_Type;

    /// <summary>How often a level can be passed without a fight.</summary>
    public int m_nDirectlyPassUpperLimitCount { get; private set; }

    private readonly RuneLevelInfo?[] _states = new RuneLevelInfo?[RuneRoad.Modes];
    private readonly List<RuneItem>[] _items = [[], [], []];
    private readonly List<CSVRuneLevel.Item>[] _levels = [[], [], []];
    private RuneLevelBattleInfo? m_kRuneLevelBattleInfo;
    private RuneLevelShowInfo? m_kRuneLevelShowInfo;
    private int m_nLastEnterUI = (int)FULLSCREENUI.UI_Rune_System;
    private int m_nCurLevelIndex;

    public RuneLevelInfo? m_kRuneLevelInfo => _states[Mode];

    public List<RuneItem> m_kLevelCardData => _items[Mode];

    public int m_nMaxRuneLevelCount => _levels[Mode].Count;

    public static int Region => UT_IniConfigSystem.Instance().GetIntValue("Misc", "RegionID", 0);

    private int Mode => m_Type is Hundred or FierceBattle ? (int)m_Type : (int)Kyushu;

    public void Init()
    {
        foreach (var row in CSVRuneLevel.Instance().m_kItems.Values)
        {
            _levels[(int)RuneRoad.ModeOf(row)].Add(row);
        }

        Array.ForEach([Hundred, FierceBattle, Kyushu], InitCardData);
        var dispatcher = MessageDispatcher.Instance();
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_RUNE_LEVEL_INFO, OnRecRuneInfo);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_RUNE_LEVEL_BATTLE_INFO, OnRecRuneTargetInfo);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_RUNE_LEVEL_SHOW_INFO, OnRecRuneShowInfo);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_RUNE_DIRECTLY_PASS, OnRecDirectlyPass);
        m_nDirectlyPassUpperLimitCount = RuneRoad.Settings(Region, Hundred)?.nDirectlyPassCount ?? 0;
    }

    public void Exit()
    {
        var dispatcher = MessageDispatcher.Instance();
        dispatcher.UnRegeditMsgFunc((int)ProtocolType.SC_RUNE_LEVEL_INFO, OnRecRuneInfo);
        dispatcher.UnRegeditMsgFunc((int)ProtocolType.SC_RUNE_LEVEL_BATTLE_INFO, OnRecRuneTargetInfo);
        dispatcher.UnRegeditMsgFunc((int)ProtocolType.SC_RUNE_LEVEL_SHOW_INFO, OnRecRuneShowInfo);
        dispatcher.UnRegeditMsgFunc((int)ProtocolType.SC_RUNE_DIRECTLY_PASS, OnRecDirectlyPass);
    }

    public void InitCardData(RuneType type)
    {
        var count = _levels[(int)type].Count;
        _items[(int)type] =
        [
            .. Enumerable.Range(0, count)
                .Select(index => new RuneItem { m_nIndex = index, m_nCardCSVID = RuneRoad.Level(type, index)?.nShowCSVId ?? 0 }),
            new RuneItem { m_nIndex = count },
        ];
    }

    /// <param name="level">Not sent: the server knows the next one.</param>
    public void OnReqGetRuneTarget(int level) =>
        Ask(Event(ER_FIGHT_RUNE_LEVEL_TARGET), ProtocolType.CS_RUNE_EVENT, ProtocolType.SC_RUNE_LEVEL_BATTLE_INFO);

    public void OnReqRepeatRuneLevel() =>
        Ask(Event(ER_RUNE_LEVEL_SAODANG, DecomposeFlag), ProtocolType.CS_RUNE_EVENT, ProtocolType.SC_RUNE_LEVEL_INFO);

    public void OnReqResetRuneLevel() =>
        Ask(Event(ER_RUNE_LEVEL_RESET), ProtocolType.CS_RUNE_EVENT, ProtocolType.SC_RUNE_LEVEL_INFO);

    public void OnReqDirectlyPass() =>
        Ask(Event(ER_RUNE_LEVEL_DIRECTLY_PASS, 1, DecomposeFlag), ProtocolType.CS_RUNE_EVENT,
            ProtocolType.SC_RUNE_DIRECTLY_PASS);

    public void OnReqRuneFight()
    {
        if (m_kRuneLevelBattleInfo is { } target)
        {
            Send(new CSBattle
            {
                prototype = (int)ProtocolType.CS_RUNE_DO_BATTLE,
                battleType = (int)RuneRoad.BattleOf((RuneType)target.iType),
                battleValue = target.iLevel,
                autoDecomposeMWeapon = DecomposeFlag != 0,
            }, ProtocolType.CS_RUNE_DO_BATTLE);
        }
    }

    public RuneLevelInfo? GetRuneLevelInfo() => m_kRuneLevelInfo;

    public List<RuneItem> GetRuneLevelCardDateList() => m_kLevelCardData;

    public uint GetCurScore() => m_kRuneLevelInfo?.iScore ?? 0;

    public int GetDirectlyPassLeftCount() => m_kRuneLevelInfo?.iDirectlyPassCount ?? 0;

    public int GetDirectlyPassCountUpperLimitCount() => m_nDirectlyPassUpperLimitCount;

    public bool CheckRuneLevelSeason() => m_kRuneLevelInfo is { iSeasonEndTime: not 0 };

    /// <param name="nType">The window to go back to; -1 for none.</param>
    public void ShowRuneLevel(int nType)
    {
        m_nLastEnterUI = nType;
        if (CheckRuneLevelSeason())
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_RuneLevel, 0, 0);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_Rune_Level22");
        }
    }

    public void SetLastEnterUI(int nType) => m_nLastEnterUI = nType;

    public int GetLastEnterUI() => m_nLastEnterUI;

    public int GetCurLevelId() => m_nCurLevelIndex;

    public RuneLevelShowInfo? GetRuneShowInfo() => m_kRuneLevelShowInfo;

    /// <summary>This week's free return to the beginning is still left.</summary>
    internal bool HasFreeWalk => HasNotice()
        && RuneRoad.ResetPrice(m_kRuneLevelInfo!.iResetCount, RuneRoad.Settings(Region, Hundred)!) == 0;

    /// <summary>The road can be started over this week, free or for diamonds.</summary>
    public bool HasNotice()
    {
        if (!ELimitIndex.LI_RuneLevel.IsOpen() || m_kRuneLevelInfo is not { } state)
        {
            return false;
        }

        var settings = RuneRoad.Settings(Region, Hundred);
        if (settings is null)
        {
            DebugEx.LogError("m_kItemConfig == null");
        }

        return settings?.nMaxResetCount > state.iResetCount;
    }

    /// <summary>Pieces of ground that the levels need, and one more.</summary>
    public int MaxGroundCount() => (int)MathF.Ceiling(m_nMaxRuneLevelCount * LevelWidth / (float)GroundWidth) + 1;

    public bool CheckZhanli(int index)
    {
        var limit = _levels[(int)Kyushu].ElementAtOrDefault(index)?.nZhanliLimit ?? 0;
        var isEnough = SYSInfoSystem.Instance().GetMaxZhanli() >= limit;
        if (!isEnough)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Rune_Level_Zhanli_Limit1", limit));
        }

        return isEnough;
    }

    /// <summary>2 for a box that was opened, 1 for one that can be, else 0.</summary>
    public int GetMedalState(int index, float medal) =>
        _states[(int)FierceBattle] is not { } state ? 0
        : (state.iRewardBox & (1u << (index % 32))) != 0 ? 2
        : state.iScore >= medal ? 1
        : 0;

    public int GetLevelState(int index) => index < _states[(int)FierceBattle]?.iCurLevel ? 2 : 0;

    internal const int LevelWidth = 340, GroundWidth = 1136;

    // The player makes this choice on the first road, and the server follows it only there.
    private static int DecomposeFlag =>
        SYSInfoSystem.Instance().GetDecomposeFlag(ERewardType.RT_Rune, FULLSCREENUI.UI_RuneLevel) ? 1 : 0;

    private GameEvent Event(ERuneEventType type, params int[] numbers) =>
        new() { eventtype = (int)type, uintparam = [(uint)Mode], intparam = [.. numbers] };

    private void OnRecRuneInfo(int iMsgType, Stream kStream)
    {
        if (Wire.Read<RuneLevelInfo>(kStream) is { iType: >= 0 and < RuneRoad.Modes } state)
        {
            _states[state.iType] = state;
        }

        MessageHelper.Broadcast(MessageName.MN_RuneInfo_Refresh, false);
    }

    private void OnRecRuneTargetInfo(int iMsgType, Stream kStream)
    {
        m_kRuneLevelBattleInfo = Wire.Read<RuneLevelBattleInfo>(kStream);
        if (m_kRuneLevelBattleInfo is { } target)
        {
            m_nCurLevelIndex = target.iLevel + 1;
            SYSBuzhen.Instance().EnterBuzhenScene(EBattleType.EBT_RuneLevel, target.iParam, true, false, false, 0);
        }
    }

    private void OnRecRuneShowInfo(int iMsgType, Stream kStream)
    {
        m_kRuneLevelShowInfo = Wire.Read<RuneLevelShowInfo>(kStream);
        if (m_kRuneLevelShowInfo is not { kLevels: { } levels, kShowCards: { } cards } shown)
        {
            return;
        }

        var items = _items[shown.iType is 0 or 1 ? shown.iType : (int)Kyushu];
        foreach (var (place, level) in levels.Index())
        {
            if (level >= 0 && level < items.Count)
            {
                items[level].m_nCardCSVID = cards.ElementAtOrDefault(place);
            }
        }
    }

    private void OnRecDirectlyPass(int iMsgType, Stream kStream)
    {
        if (Wire.Read<RepeatBattleResultList>(kStream)?.kResult is not { } results)
        {
            DebugEx.LogError("OnRecDirectlyPass, listResult or listResult.kResult is null");
        }
        else if (m_kRuneLevelInfo is null)
        {
            DebugEx.LogError("OnRecDirectlyPass, m_kRuneLevelInfo is null");
        }
        else
        {
            MessageHelper.Broadcast(MessageName.MN_Rune_Level_Directly_Pass_Ret, results);
        }
    }
}
