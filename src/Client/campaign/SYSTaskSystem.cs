using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The story tasks and their talks.</summary>
public class SYSTaskSystem : Singleton<SYSTaskSystem>
{
    public int m_nCurrentTaskIndex = -1;
    public int m_nTaskEnd;
    public int openShop;

    private const int UsualShopTask = 70;

    public void Init()
    {
        m_nCurrentTaskIndex = -1;
        m_nTaskEnd = CSVStory.Instance().m_kItems.Keys.DefaultIfEmpty(0).Max();
        openShop = UT_IniConfigSystem.Instance().GetIntValue("Task", "story_shop", UsualShopTask);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Level, OnLevelDataUpdate);
    }

    /// <summary>A level of the campaigns was won or opened.</summary>
    public void OnLevelDataUpdate()
    {
        var data = PlayerData.Instance();
        if (data.GetDataObject<SCDataLevels>(DataTypeIndex.DTI_Level) is not { } levels
            || data.GetGameEvent() is not { eventtype: (int)EGameEvent.GE_Level, intparam: [var place, var open, var stars, var hellStars, .. var more] }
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

    public void Update()
    {
    }

    public void Exit()
    {
    }

    public void OnPlayerEnter() => m_nCurrentTaskIndex = 0;

    public void OnTaskDataUpdate()
    {
        if (PlayerData.Instance().GetDataObject<SCDataMyTasks>(DataTypeIndex.DTI_Task) is { } told && told.finishedtaskid >= m_nCurrentTaskIndex)
        {
            m_nCurrentTaskIndex = told.finishedtaskid + 1;
        }
    }

    public int GetCurrentTaskIndex() => m_nCurrentTaskIndex;
    public int GetTaskEnd() => m_nTaskEnd;
    public int GetOpenShopTaskID() => openShop;
    public int GetNextNPCID() => CSVStory.Instance().GetItem(m_nCurrentTaskIndex)?.nNextNPCID ?? 0;
    public bool GetDialogShow() => false;
    public int GetExDialogShow() => 0;

    public void GetNextNpcByTask(out CSVNPC.Item? kNPC) => kNPC = CSVNPC.Instance().GetItem(GetNextNPCID());

    /// <summary>Until the story has its talks, the person of the task greets the player as everybody else does.</summary>
    public void OnWalkToNextNpc()
    {
        GetNextNpcByTask(out var npc);
        if ((ENPCTYPE?)npc?.iType == ENPCTYPE.ENPC)
        {
            CityPlayer.SetCurConvNPCID(npc.id);
        }
    }

    public void SetCheckDialog(bool bCheck) => Unfinished.Request();
    public void NoMockBattleHelp() => Unfinished.Request();

    public void TaskFinished(int id) => Unfinished.Request();
}
