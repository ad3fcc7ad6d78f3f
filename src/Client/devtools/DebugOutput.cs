namespace Client;

/// <summary>Log lines drawn over the game, for developers.</summary>
public class DebugOutput : Singleton<DebugOutput>
{
    public bool m_bShow { get; set; }
    public bool m_bShowMini { get; set; }

    /// <summary>Shows the log on the screen.</summary>
    public void ShowConsole() => m_bShow = true;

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
