/*
 * Shows one row of the account tab: SetData fills it from the server system and switches it on,
 * and a click stores its server as the one to connect to, then hands the id to the list, which
 * closes.
 */
using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>A server on which the account has a character.</summary>
public class UIServerCharDetailListItem : Component
{
    [Layout] public UILabel m_kLabServerName;
    [Layout] public UILabel m_kLabPlayerName;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UIServerList m_kServerList;

    public string m_ServerID = "";

    public void SetData(string serverId, string platformAreaSuffix)
    {
        m_ServerID = serverId;
        var servers = SYSServerSystem.Instance();
        // The name lookup needs a number while the character lookup takes the text itself; text
        // that doesn't parse looks up the name of server 0.
        var id = int.TryParse(serverId, CultureInfo.InvariantCulture, out var number) ? number : 0;
        m_kLabServerName.text = servers.GetServerNameByID(id) + platformAreaSuffix;
        var character = servers.GetServerCharDetailById(serverId);
        m_kLabPlayerName.text = character?.CharName ?? ConstString.Lan("UI_Server_Char_Detail_Nochar");
        m_kLabZhanli.text = character is null ? "" : SYSInfoSystem.Instance().GetZhanliTitle(character.ZhanLi);
        Owner.SetActive(true);
    }

    public void OnClick()
    {
        SYSServerSystem.Instance().SetSelectConnectInfo(m_ServerID);
        m_kServerList.SelectServer(m_ServerID);
    }
}
