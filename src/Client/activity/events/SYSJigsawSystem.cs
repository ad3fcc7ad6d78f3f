namespace Client;

/// <summary>The jigsaw activity.</summary>
public class SYSJigsawSystem : Singleton<SYSJigsawSystem>
{
    public void Init()
    {
    }

    public void SendActiveCell(int nActivityID, int nCell) => Unfinished.Request();
}
