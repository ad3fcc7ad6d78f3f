namespace Client;

/// <summary>The daily and main tasks.</summary>
public class SYSActiveTask : Singleton<SYSActiveTask>
{
    /// <summary>The parts of the tasks that can be opened one by one.</summary>
    public enum AccessType
    {
        System = 1,
        MainTask = 2,
        DailyTask = 3,
    }

    public bool IsTaskSysOpen() => Shared.CSVActiveTaskAccess.Instance().GetItem((int)AccessType.System)?.nOpen == 1;

    public bool HasAwardToGet() => ScriptMgr.Instance().CallScript("ActiveTaskHasAwardToGet") is [true, ..];
}
