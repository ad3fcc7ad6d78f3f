namespace Client;

/// <summary>Log lines drawn over the game, for developers.</summary>
public class DebugOutput : Singleton<DebugOutput>
{
    public bool m_bShow { get; set; }
    public bool m_bShowMini { get; set; }

    public void Update()
    {
    }

    public void Log(string text)
    {
    }

    public void MiniLog(string text)
    {
    }
}
