using Engine;
using Widgets;

namespace Client;

/// <summary>Sets the password with which the player can take his account to another device.</summary>
public class UIInheritSet : UIScriptBase
{
    [Layout] public SceneObject m_kOK;
    [Layout] public SceneObject m_kCopy;
    [Layout] public SceneObject m_kClose;
    [Layout] public UITextInput m_kLabID;
    [Layout] public UITextInput m_kLabPassword;
    [Layout] public UITextInput m_kLabPasswordConfirm;

    private string m_strCode = "";

    public void OnOK(SceneObject go)
    {
        if (m_kLabPassword.value.Length == 0)
        {
            Clear();
            OnClose(go);
            return;
        }

        // The platform compares the two, and tells the player what came of it.
        Game.Instance()?.GetSdk()?.CallSdkMethod("SdkInheritSet", m_kLabPassword.value, m_kLabPasswordConfirm.value, m_strCode);
    }

    public void OnCopy(SceneObject go)
    {
        // Its button is hidden.
    }

    public void OnClose(SceneObject go) => OnReturn();

    /// <summary>The back key.</summary>
    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Inherit_Set);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kOK).onClick += OnOK;
        UIEventListener.Get(m_kCopy).onClick += OnCopy;
        UIEventListener.Get(m_kClose).onClick += OnClose;
        m_kCopy.SetActive(false);
        m_strCode = (Game.Instance()?.GetSdk()?.Data.SdkUname ?? "").Split('@')[0];
        m_kLabID.value = m_strCode;
        Clear();
    }

    protected override void OnEveryFrame()
    {
        if (m_kLabID.value != m_strCode)
        {
            m_kLabID.value = m_strCode;
        }
    }

    private void Clear() => m_kLabPassword.value = m_kLabPasswordConfirm.value = "";
}
