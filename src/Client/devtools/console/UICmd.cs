using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A field whose text goes to the server as a command, which obeys developers alone.</summary>
public class UICmd : Component
{
    /// <summary>Commands with this word are about the player who types them, and get his number.</summary>
    private const string AboutMyself = "qq";

    [Layout] public SceneObject m_kConfirm;

    public void SendCmdToServer(string text) =>
        Game.Instance()?.GetNetMsgSender()?.Send(new GMClientUpdateRequest { signature = "", intparam = [0], strparam = [text] },
            ProtocolType.GM_CS_REQ_CMD);

    protected override void OnFirstFrame() => UIEventListener.Get(m_kConfirm).onClick = _ => Confirm();

    private void Confirm()
    {
        UITextInput input = Owner.Get<UITextInput>()!;
        string text = input.value;
        Owner.SetActive(false);
        if (text.Length == 0)
        {
            SYSInfoSystem.ToastKey("Chat_EmptyInput");
            return;
        }

        int blank = text.IndexOf(' ', StringComparison.Ordinal);
        if (blank >= 0 && text.Contains(AboutMyself, StringComparison.Ordinal))
        {
            text = text.Insert(blank + 1, $"{PlayerData.Instance().GetPlayerID()} ");
        }

        SendCmdToServer(text);
        input.value = "";
    }
}
