namespace Client;

/// <summary>Duel rooms.</summary>
public class SYSDate : Singleton<SYSDate>
{
    public void Init()
    {
    }

    public void OnReqRoom(Shared.EDateOP op, int roomId, int enterType) => Unfinished.Request();
    public int GetMyRoomId() => 0;
}
