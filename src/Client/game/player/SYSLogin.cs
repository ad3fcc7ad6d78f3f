namespace Client;

/// <summary>Logs the player in to the selected game server.</summary>
public class SYSLogin : Singleton<SYSLogin>
{
    public DateTime LoginBeginTime { get; set; } = DateTime.Now;

    public void Login(int nType) => Unfinished.Request();
}
