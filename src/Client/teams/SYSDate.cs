namespace Client;

/// <summary>Duel rooms.</summary>
public class SYSDate : Singleton<SYSDate>
{
    public void Init()
    {
    }

    public int GetMyRoomId() => 0;
}
