namespace Client;

/// <summary>The daily and main tasks.</summary>
public class SYSActiveTask : Singleton<SYSActiveTask>
{
    public bool IsTaskSysOpen() => false;
    public bool HasAwardToGet() => false;
}
