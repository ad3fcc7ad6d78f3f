/*
 * Shows a connection with its platform, name, state and character. The SetServerInfo overload with
 * the texts fills the row, and SetCharInfo adds what the settings know of the character. A click
 * lights the background and stores the connection, but leaves the list open.
 */
using Engine;
using Widgets;

namespace Client;

/// <summary>A simpler row, for layouts that list connections with their state.</summary>
public class UIServerListItem : Component
{
    [Layout] public SceneObject m_kSprStateBG;
    [Layout] public UILabel m_kLabPlatformName;
    [Layout] public UILabel m_kLabPartionName;
    [Layout] public UILabel m_kLabState;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public UISprite m_kSprCharType;

    public UIServerList? m_kRoot;
    public string m_kServerID = "";

    public void SetServerInfo(UIServerList kRoot) => m_kRoot = kRoot;

    public void SetServerInfo(string strPlat, string strServerID, string strPartion, int nState)
    {
        m_kLabPlatformName.text = strPlat;
        m_kLabPartionName.text = strPartion;
        m_kLabState.text = UTF8String.GetNetState(nState);
        m_kServerID = strServerID;
    }

    /// <summary>The key names channel, user and server; the settings keep the avatar of the character there.</summary>
    public void SetCharInfo(string strKey)
    {
        var characters = ConfigSystem.ReadCharInfo(ConfigSystem.Instance().GetCharInfo(ConfigSystem.ConfigType.CharacterInfo));
        // A missing key, a value that is no number and an avatar without a head sprite all end in
        // the else branch, where a text stands in for the picture.
        if (int.TryParse(characters.GetValueOrDefault(strKey), out var avatar)
            && UT_UIHelper.GetHeadSprite(avatar) is { Length: > 0 } head)
        {
            m_kSprCharType.Sprite = head;
        }
        else
        {
            m_kLabLevel.text = ConstString.Lan("UI_Server_HasChar");
        }
    }

    public void OnPressGo(bool isPressed) => m_kSprStateBG.SetActive(isPressed);

    public void OnClick()
    {
        m_kSprStateBG.SetActive(true);
        SYSServerSystem.Instance().SetSelectConnectInfo(m_kServerID);
    }

    /// <summary>
    /// OnClick leaves the background lit, so it is cleared when the row is switched on again.
    /// </summary>
    protected override void OnSwitchedOn() => m_kSprStateBG.SetActive(false);
}
