namespace Client;

/// <summary>The story tasks and their talks.</summary>
public class SYSTaskSystem : Singleton<SYSTaskSystem>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public void Exit()
    {
    }

    public void OnPlayerEnter()
    {
    }

    public void OnTaskDataUpdate()
    {
    }

    public int GetCurrentTaskIndex() => 0;
    public int GetTaskEnd() => 0;
    public int GetOpenShopTaskID() => 0;
    public int GetNextNPCID() => 0;
    public bool GetDialogShow() => false;
    public int GetExDialogShow() => 0;

    public void GetNextNpcByTask(out Shared.CSVNPC.Item? kNPC)
    {
        kNPC = null;
    }

    public void SetCheckDialog(bool bCheck) => Unfinished.Request();
    public void NoMockBattleHelp() => Unfinished.Request();

    public void TaskFinished(int id) => Unfinished.Request();
}
