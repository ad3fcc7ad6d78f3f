using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A line to the others who watch a duel or a battle of the global arena.</summary>
public class UIBattleChat : Component
{
    [Layout] public UITextInput m_kInput;

    public void OnSend(SceneObject? go)
    {
        if (SYSBuduiSystem.Instance().IsGlobalArena((EBattleType)SYSBattleSystem.Instance().GetBattleType()))
        {
            SYSSingleArenaSystem.Instance().OnSendChatMsg(m_kInput.value);
        }
        else
        {
            const int Channel = (int)EChatMsgType.CMT_Date;
            if (!SYSChat.Instance().SendMsg(Channel, "", Channel, m_kInput.value, SYSServerSystem.Instance().GetRealServerID(),
                null, "", null, 0, null))
            {
                return;
            }
        }

        m_kInput.value = "";
    }

    /// <summary>A quick phrase goes into the input.</summary>
    public void OnSetContent(SceneObject? go) => m_kInput.value = go?.GetBelow<UILabel>()?.text ?? m_kInput.value;

    protected override void OnSwitchedOn() => m_kInput.Focused = true;

    protected override void OnFirstFrame() => m_kInput.Submitted.Add(() => OnSend(null));
}
