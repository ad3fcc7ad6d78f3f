using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Takes a gift code. What comes of it is told by the shop's system.</summary>
public class UIStoreRedeem : Component
{
    [Layout] public UITextInput m_kInput;

    public void OnRedeem()
    {
        if (m_kInput.value.Trim() is { Length: > 0 } code)
        {
            SYSShopSystem.Instance().Redeem(code);
            m_kInput.value = "";
        }
        else
        {
            SYSInfoSystem.ToastKey("Store_EnterCode");
        }

        // The button has taken the focus, and another code may follow.
        m_kInput.Focused = true;
    }

    protected override void OnSwitchedOn() => m_kInput.Focused = true;

    protected override void OnFirstFrame() => m_kInput.Submitted.Add(OnRedeem);
}
