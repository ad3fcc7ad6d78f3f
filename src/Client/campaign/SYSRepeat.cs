namespace Client;

/// <summary>The results of sweeps.</summary>
public class SYSRepeat : Singleton<SYSRepeat>
{
    public void OnRecRepeatResult()
    {
    }

    public List<RepeatResultData> GetRepeatResultData(List<velmorprotocol.RepeatBattleResult>? results) => [];
    public List<RepeatResultData> GetRepeatResultData(List<RepeatResultResource>? results) => [];
}
