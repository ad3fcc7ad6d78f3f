using Engine;
using Widgets;

namespace Client;

/// <summary>Takes over an account from another device.</summary>
public class UIInheritInput : Component
{
    [Layout] public SceneObject m_kOK;
    [Layout] public SceneObject m_kClose;
    [Layout] public UITextInput m_kLabID;
    [Layout] public UITextInput m_kLabInput;

    /// <summary>Such a panel is open.</summary>
    public static bool m_bShow { get; private set; }

    public void OnOK(SceneObject go)
    {
        if (m_kLabID.value.Length > 0 && m_kLabInput.value.Length > 0)
        {
            Game.Instance()?.GetSdk()?.CallSdkMethod("SdkInheritInput", m_kLabID.value, m_kLabInput.value, Device.UniqueId);
        }

        OnClose(go);
    }

    public void OnClose(SceneObject go)
    {
        m_bShow = false;
        Scenes.Destroy(Owner);
    }

    protected override void OnFirstFrame()
    {
        m_kLabID.value = m_kLabInput.value = "";
        UIEventListener.Get(m_kOK).onClick += OnOK;
        UIEventListener.Get(m_kClose).onClick += OnClose;
        m_bShow = true;
    }
}
