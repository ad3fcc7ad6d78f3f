namespace Shared;

/// <summary>For whom the tasks of CSVPlayerReturnQuest are.</summary>
public enum EWelcomeTask
{
    Return = 1,
    Newcomer = 2,
    NewServer = 3,
}
