/*
 * Draws one server as a button with a name, a flag and a theme, and passes clicks on to the server
 * list. Rows are refilled for other servers, so SetServerInfo first puts the background back to
 * button_1, then applies the flag and the theme of the new server. OnClick stores the connection
 * before it calls the list, because that call closes the list.
 */
using Engine;
using Widgets;

namespace Client;

/// <summary>A server in the list.</summary>
public class UIServerItem : Component
{
    /// <summary>Flags beside a server's name.</summary>
    public const int NewServer = 1;
    public const int HasCharacter = 2;

    private const int LastTheme = 7;
    private const int ThemedButtons = 3;
    private const int LanFontSize = 16;
    private const string OtherState = "ForceBuildIn/normal";

    private static readonly string[] _states = ["ForceBuildIn/good", OtherState, "ForceBuildIn/bad", "ForceBuildIn/main"];

    [Layout] public UILabel m_kLabPartionName;
    [Layout] public UIPicture m_kState;
    [Layout] public UIPicture m_kTexFlag;
    [Layout] public UISprite m_kBg;
    [Layout] public UIPicture m_kTexTheme;
    [Layout] public UIServerList m_kServerList;

    public string m_kServerID = "";

    /// <summary>A server in one of the states 1 to 7 has a picture of its own.</summary>
    public void SetServerInfo(
        string strPlat, string strPartion, int nState, string strServerID, string platformAreaSuffix, int serverIndex)
    {
        CancelChecked();
        var isLan = SYSServerSystem.Instance().BeConnectLan;
        m_kLabPartionName.text = strPartion + (isLan ? strServerID : "") + platformAreaSuffix;
        if (isLan)
        {
            m_kLabPartionName.fontSize = LanFontSize;
        }

        RenderUtility.LoadUITextureColored(m_kState, _states[0], true);
        m_kServerID = strServerID;
        // Despite its name, serverIndex is no position but a flag: 0, NewServer or HasCharacter.
        SetFlag(serverIndex);
        // State 1 takes theme_1 on button_4 and state 7 takes theme_7 on button_10; 0, -1 or 8
        // hides the theme and keeps the button_1 set by CancelChecked.
        var hasTheme = nState is > 0 and <= LastTheme;
        m_kTexTheme.Owner.SetActive(hasTheme);
        if (hasTheme)
        {
            RenderUtility.LoadUITextureColored(m_kTexTheme, $"UI/Theme/theme_{nState}", true);
            m_kBg.Sprite = $"button_{nState + ThemedButtons}";
        }

        Owner.SetActive(true);
    }

    public void SetServerId(string strServerID, int serverIndex)
    {
        CancelChecked();
        m_kServerID = strServerID;
        SetFlag(serverIndex);
    }

    public void SetFlag(int nType)
    {
        // An unknown value leaves the flag as it was, whereas 0 hides it.
        if (nType is not (0 or NewServer or HasCharacter))
        {
            return;
        }

        m_kTexFlag.Owner.SetActive(nType != 0);
        if (nType != 0 && RenderUtility.LoadUITextureColored(m_kTexFlag,
            nType == NewServer ? "ForceBuildIn/new" : "ForceBuildIn/role", true))
        {
            m_kTexFlag.TakeOwnSize();
        }
    }

    /// <summary>
    /// 3 gives the "main" picture; -1 and 4 lie outside the array and give OtherState instead of an
    /// exception.
    /// </summary>
    public string GetState(int nType) => _states.ElementAtOrDefault(nType) ?? OtherState;

    public void CancelChecked() => m_kBg.Sprite = "button_1";

    public bool ShowPlatformName() => Game.Instance()!.Data!.GetCurrentLanguage(true) == ELanguage.zh_CN;

    public void OnClick()
    {
        SYSServerSystem.Instance().SetSelectConnectInfo(m_kServerID);
        m_kServerList.SelectServer(m_kServerID);
    }

    public void OnPressGo(bool isPressed) => m_kBg.Sprite = isPressed ? "button_2" : "button_1";

    // The touches of the row's own object.
    public void OnPress(bool isPressed) => OnPressGo(isPressed);
}
