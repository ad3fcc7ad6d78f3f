using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Where the player stands in the story, and in each of the extra lines beside it.</summary>
public partial class SYSTaskSystem : Singleton<SYSTaskSystem>
{
    /// <summary>Seconds within which the same save-point is not reported twice.</summary>
    public const float m_fSendInterval = 6;

    public readonly Dictionary<int, int> m_kDicExStoryIndex = [];
    public int m_nCurrentTaskIndex = -1;

    /// <summary>The last step of the story itself.</summary>
    public int m_nTaskEnd;
    public int openShop;
    public bool m_bWaitingServer;
    public SCDataMyTasks? m_kMyTasksData;

    private const int UsualShopTask = 70;
    private const int MainLine = 0;
    private const int IdsOfALine = 10000;
    private const int StepAfterMockBattle = 21;

    private static readonly int[] _trackedSteps = [3, 19, 71, 108, 124];
    private static readonly int[] _trackingChannels = [900, 950];

    private readonly Dictionary<int, (int Id, float Time)> _lastReports = [];

    /// <summary>The battle whose save-point the server has refused: its talk would hold it for ever.</summary>
    private BattleData? _refusedIn;

    private CSVStory.Item? CurrentRow => Row(m_nCurrentTaskIndex);

    public void Init()
    {
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Level, OnLevelDataUpdate);
        MessageHelper.AddListener<int>(MessageName.MN_StoryIDChanged, OnMSGStoryIDChanged);
        m_nCurrentTaskIndex = -1;
        m_nTaskEnd = CSVStory.Instance().m_kItems.Keys.Where(static id => id <= IdsOfALine).DefaultIfEmpty(0).Max();
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_DATA_HOLIDAY_TASKS, OnExTaskDataUpdate);
        openShop = UT_IniConfigSystem.Instance().GetIntValue("Task", "story_shop", UsualShopTask);
    }

    public void Exit()
    {
        MessageHelper.RemoveListener<int>(MessageName.MN_StoryIDChanged, OnMSGStoryIDChanged);
        MessageDispatcher.Instance().UnRegeditEventFunc((int)EGameEvent.GE_Level, OnLevelDataUpdate);
    }

    public void OnPlayerEnter() => m_nCurrentTaskIndex = 0;

    public int GetCurrentTaskIndex() => m_nCurrentTaskIndex;

    public int GetExCurrentTaskIndex(int nType) => m_kDicExStoryIndex.GetValueOrDefault(nType, -1);

    public int GetTaskEnd() => m_nTaskEnd;

    public bool GetWaitingState() => m_bWaitingServer;

    public int GetOpenShopTaskID() => IsHelped ? 0 : openShop;

    public void TaskFinished()
    {
        m_nCurrentTaskIndex++;
        DebugEx.Log($" + current task id = {m_nCurrentTaskIndex}");
    }

    /// <summary>After a save-point the story waits for the server; after any other step it goes on at once.</summary>
    public void TaskFinished(int id)
    {
        Track(id);
        MessageHelper.Broadcast(MessageName.MN_StoryIDChanged, m_nCurrentTaskIndex);
        if (Row(id)?.nSaveAnchor == 1)
        {
            Report(MainLine, id);
            return;
        }

        m_nCurrentTaskIndex++;
        DebugOutput.Instance().Log($" -> m_nCurrentTaskIndex++ = {m_nCurrentTaskIndex}");
    }

    public void ExTaskFinished(int nType, int id)
    {
        MessageHelper.Broadcast(MessageName.MN_StoryIDChanged, GetExCurrentTaskIndex(nType));
        if (Row(id)?.nSaveAnchor == 1)
        {
            Report(nType, id);
        }
        else if (m_kDicExStoryIndex.TryGetValue(nType, out var current))
        {
            m_kDicExStoryIndex[nType] = current + 1;
        }
    }

    public void OnTaskDataUpdate()
    {
        m_bWaitingServer = false;
        if (PlayerData.Instance().GetDataObject<SCDataMyTasks>(DataTypeIndex.DTI_Task) is not { } told
            || told.finishedtaskid < m_nCurrentTaskIndex)
        {
            var isRefused = _lastReports.GetValueOrDefault(MainLine).Id == m_nCurrentTaskIndex;
            _refusedIn = isRefused ? SYSBattleSystem.Instance().GetCleanBattleData() : _refusedIn;
            return;
        }

        DebugEx.Log($"recieve current task id = {told.finishedtaskid}");
        m_nCurrentTaskIndex = told.finishedtaskid + 1;
        DebugEx.Log($"recieve current task id frome server (m_nCurrentTaskIndex + 1) = {m_nCurrentTaskIndex}");
        if (IsSilent(CurrentRow))
        {
            TaskFinished(m_nCurrentTaskIndex);
        }
    }

    public void OnExTaskDataUpdate(int iMsgType, Stream kStream)
    {
        m_bWaitingServer = false;
        if ((m_kMyTasksData = Wire.Read<SCDataMyTasks>(kStream)) is not { taskType: var line, finishedtaskid: var finished })
        {
            return;
        }

        var next = (finished == 0 ? (line - 1) * IdsOfALine : finished) + 1;
        if (m_kDicExStoryIndex.TryGetValue(line, out var current) && next < current)
        {
            return;
        }

        m_kDicExStoryIndex[line] = next;
        if (IsSilent(Row(next)))
        {
            ExTaskFinished(line, next);
        }
    }

    public void OnMSGStoryIDChanged(int id)
    {
        if (Row(id) is { nRewardType: (int)ERewardType.RT_OpenUI } opening)
        {
            // The window is to hide the screen below the talk, not the talk.
            CloseDialog();
            UIManager.Instance().ShowUI((FULLSCREENUI)opening.nRewardValue, 0, 0);
        }
        else if (Row(id) is { nRewardType: (int)ERewardType.RT_ShowBattle } showing)
        {
            SYSBattleSystem.Instance().ShowLocalBattleInfo(showing.nRewardValue);
        }
    }

    /// <summary>A level of the campaigns was won or opened.</summary>
    public void OnLevelDataUpdate()
    {
        var data = PlayerData.Instance();
        if (data.GetDataObject<SCDataLevels>(DataTypeIndex.DTI_Level) is not { } levels
            || data.GetGameEvent() is not { eventtype: (int)EGameEvent.GE_Level } news
            || news.intparam is not [var place, var open, var stars, var hellStars, .. var more]
            || place < 0 || !(place < levels.normalopen?.Count))
        {
            DebugEx.LogError("LevelDataParam is Out of boundary.");
            return;
        }

        (levels.normalopen[place], levels.normalstars![place], levels.hellstars![place]) = (open, stars, hellStars);
        if (more is [var holidayStars, ..])
        {
            levels.holidaystars![place] = holidayStars;
        }

        if (more is [_, var attempts, ..] && SYSHoliday.Instance().GetHolidayChallengeCount() > 0)
        {
            SYSHoliday.Instance().SetHolidayChallengeCount(attempts);
        }

        if (more is [_, _, var banditStars, ..])
        {
            levels.banditstars![place] = banditStars;
        }

        data.IncreaseDirtyFlag(DataTypeIndex.DTI_Level);
    }

    /// <summary>A developer's way past the opening.</summary>
    public void NoMockHelp()
    {
        if (SYSServerSystem.Instance().BeConnectLan && PlayerData.Instance().GetPlayerName() != ""
            && m_nCurrentTaskIndex < StepAfterMockBattle)
        {
            DebugEx.Log("Do NoMockBattleHelp !\nStart dancing ...\nAre you OK ? Hello ...");
            TaskFinished(StepAfterMockBattle);
        }
    }

    public void NoMockBattleHelp()
    {
        if (IsHelped)
        {
            NoMockHelp();
        }
    }

    private static bool IsHelped => ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.CommandHelper_Flag, false);

    private static CSVStory.Item? Row(int id) => CSVStory.Instance().GetItem(id);

    private static bool IsSilent(CSVStory.Item? row) => row?.strConversation.Contains("[[$]]", StringComparison.Ordinal) == true;

    private static void Track(int id)
    {
        if (Array.IndexOf(_trackedSteps, id) is >= 0 and var place && Game.Instance() is { } game && game.GetSdk() is { } sdk
            && (game.Language == ELanguage.th || _trackingChannels.Contains(sdk.GetChannelType())))
        {
            sdk.CallSdkMethod($"SdkCustomEvent{place + 1}");
        }
    }

    private void Report(int line, int id)
    {
        if (_lastReports.TryGetValue(line, out var last) && last.Id == id && FrameTime.Now - last.Time < m_fSendInterval)
        {
            return;
        }

        Send(new CSTaskFinished { prototype = (int)ProtocolType.CS_TASK_FINISHED, storyid = id }, ProtocolType.CS_TASK_FINISHED);
        SYSInfoSystem.Instance().SDKTrackEventIOStory(id);
        UT_ClientLog.UploadStoryLog(id);
        m_bWaitingServer = true;
        MessageHelper.Broadcast(MessageName.MN_StoryFinishMsgSend, id);
        DebugEx.Log($" -> save task id = {id}");
        _lastReports[line] = (id, FrameTime.Now);
    }
}
