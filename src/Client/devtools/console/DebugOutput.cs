using Engine;

namespace Client;

/// <summary>Traces drawn over the game, for developers.</summary>
public class DebugOutput : Singleton<DebugOutput>
{
    private readonly string m_strTopInfo = string.Join('\n',
        "DebugEx console:",
        "====device info=============",
        "UID: " + Config.GetInt(ConfigSystem.ConfigType.Accout_UID, 0),
        "AID: " + Config.GetInt(ConfigSystem.ConfigType.Account_AID, 0),
        "MacID: " + Config.GetString(ConfigSystem.ConfigType.Account_MacID, ""),
        "==========================================",
        "");

    private readonly Rect m_rcText = new(100, 100, 600, 400);
    private readonly Rect m_rcMiniText = new(1300, 50, 200, 120);
    private string m_kLines = "";
    private string m_kMiniLines = "";

    public bool m_bShow { get; set; }
    public bool m_bShowMini { get; set; }

    public void Update()
    {
        if (m_bShow)
        {
            Overlay.TextArea(m_rcText, m_strTopInfo + m_kLines);
        }

        if (Device.InEditor && m_bShowMini)
        {
            Overlay.TextArea(m_rcMiniText, m_kMiniLines);
        }
    }

    /// <summary>The newest line stands on top.</summary>
    public void Log(string text) => m_kLines = $"{text}\n{m_kLines}";

    public void MiniLog(string text) => m_kMiniLines = text;

    private static ConfigSystem Config => ConfigSystem.Instance();
}
