using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Checks name and invite code, and asks the server for the character.</summary>
public partial class UICharacterSelect
{
    private const string BadInvite = "UI_Invite_ID_ERROOR";
    private const long AvatarStep = 100_000_000;

    public void ClickCreateRole(SceneObject kGo) =>
        RunRoutine(Game.Instance()!.YunDunCheck(kGo, m_kCharName.value.Trim(), OnCreateCharOk));

    public void OnCreateCharOk(SceneObject? kGo)
    {
        var name = m_kCharName.value.Trim();
        var fault = SYSNameSystem.Instance().OnCheckName(name);
        if (fault.Length > 0)
        {
            SYSInfoSystem.Toast(fault);
            return;
        }

        var invite = m_kInvite.value;
        var inviter = 0;
        if (invite.Length > 0 && !ReadInvite(invite, out inviter))
        {
            return;
        }

        Game.Instance()!.GetNetMsgSender()!.Send(
            new CSCreateChar { prototype = (int)ProtocolType.CS_CREATE_CHAR, avatar = m_nCharSelected, name = name },
            ProtocolType.CS_CREATE_CHAR);
        if (inviter > 0)
        {
            SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_REQ_SET_INVITE_INFO, inviter);
        }

        OnCreateCharacter();
    }

    /// <summary>Tells the platform.</summary>
    public void OnCreateCharacter()
    {
        var servers = SYSServerSystem.Instance();
        var id = servers.GetRealServerID();
        Game.Instance()!.GetSdk()!.CallSdkMethod(
            "CreateRole",
            id.ToString(CultureInfo.InvariantCulture),
            servers.GetServerNameByID(id),
            PlayerData.Instance().GetPlayerID().ToString(CultureInfo.InvariantCulture),
            m_kCharName.value,
            "");
        SYSInfoSystem.Instance().SetCreateCharName(m_kCharName.value);
    }

    /// <summary>A code is the inviter's number and a letter that stands for the sum of its digits.</summary>
    private static bool ReadInvite(string code, out int inviter)
    {
        if (!int.TryParse(code[..^1], NumberStyles.Integer, CultureInfo.InvariantCulture, out inviter))
        {
            SYSInfoSystem.ToastKey(BadInvite);
            return false;
        }

        if (inviter < 1)
        {
            return false;
        }

        var player = PlayerData.Instance();
        var own = unchecked((uint)((player.GetCharAvatarID() * AvatarStep) + player.GetPlayerID()));
        var letter = inviter.ToString(CultureInfo.InvariantCulture).Sum(digit => digit - '0') % 26;
        if ((uint)inviter == own || (code[^1] != 'A' + letter && code[^1] != 'a' + letter))
        {
            SYSInfoSystem.ToastKey(BadInvite);
            return false;
        }

        return true;
    }
}
