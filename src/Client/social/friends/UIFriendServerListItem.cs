using Engine;
using Widgets;

namespace Client;

/// <summary>A server to choose.</summary>
public class UIFriendServerListItem : Component
{
    [Layout] public UIFriendAdd m_kPanelAdd;
    [Layout] public UIFriendServerList m_kPanelMain;
    [Layout] public UILabel m_kLabName;

    public int m_nServerID;
    public string m_strServerName = "";

    public void SetData(int nServerID, string strServerName)
    {
        (m_nServerID, m_strServerName) = (nServerID, strServerName);
        m_kLabName.text = SYSServerSystem.Instance().BeConnectLan ? $"{strServerName} | {nServerID}" : strServerName;
        Owner.SetActive(true);
    }

    public int GetServerID() => m_nServerID;

    public void OnClick()
    {
        m_kPanelAdd.SetServerData(m_nServerID, m_strServerName);
        m_kPanelMain.OnClose();
    }
}
