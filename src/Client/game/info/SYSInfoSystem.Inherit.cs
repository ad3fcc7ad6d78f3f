using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Taking over an account by its inherit code.</summary>
public partial class SYSInfoSystem
{
    /// <summary>The server lets this player inherit whatever his power.</summary>
    public bool m_bHasExtraInherit;

    private static readonly Dictionary<int, string> _inheritRefusals =
        new() { [1] = "UI_Inherit_Notice06", [2] = "UI_Inherit_Notice07", [3] = "UI_Inherit_Notice16" };

    private string m_strInherit = "";

    /// <summary>The player's own code.</summary>
    public string GetInherit() => m_strInherit;

    public void OnReqInherit(string strContent)
    {
        if (strContent.Length > 0)
        {
            Game.Instance()?.GetNetMsgSender()?.Send(
                new GameEvent { strparam = [strContent], intparam = [Sdk?.Data.ChannelType ?? 0] }, ProtocolType.INHERIT);
            SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.INHERIT, 0.1f, 5);
        }
    }

    private void OnRecInherit(int iMsgType, Stream kStream)
    {
        if (Read<GameEvent>(kStream) is not { } answer)
        {
            return;
        }

        if (answer.intparam is [0, ..])
        {
            UIManager.Instance().ShowConfirmAskUI(
                ConstString.Lan("UI_Inherit_Notice05"), ConstString.Lan("UI_Inherit_Notice08"), OnInheritSuccess,
                OnInheritSuccess, ConstString.Lan("UI_Inherit_Notice09"), null);
        }
        else if (answer.intparam is [var reason, ..] && _inheritRefusals.TryGetValue(reason, out var notice))
        {
            ToastKey(notice);
        }

        if (answer.strparam is [var code, ..])
        {
            m_strInherit = code;
        }
    }

    private void OnGetInheritInfo()
    {
        if (ServerEvent?.intparam is [var isAllowed, ..])
        {
            m_bHasExtraInherit = isAllowed == 1;
        }
    }

    // The other account is there after a new start.
    private static void OnInheritSuccess() => Game.Instance()?.OnRequestQuitGame();
}
