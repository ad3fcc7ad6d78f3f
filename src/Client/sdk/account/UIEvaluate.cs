using Engine;
using Widgets;

namespace Client;

/// <summary>Asks whether the player would rate the game. Only his first yes is sent.</summary>
public class UIEvaluate : UIScriptBase
{
    private const int Accepted = (int)Shared.ERating.Accepted;

    [Layout] public SceneObject m_kBtnOK;
    [Layout] public SceneObject m_kBtnCancel;

    public void onOK(SceneObject go)
    {
        var settings = ConfigSystem.Instance();
        if (settings.GetInt(ConfigSystem.ConfigType.Logic_EvaluateFlag) != Accepted)
        {
            SYSEventSystem.Instance().SendGameEvent((int)Shared.ProtocolType.CS_EVALUATE, Accepted);
        }

        settings.SetInt(ConfigSystem.ConfigType.Logic_EvaluateFlag, Accepted);
        onCancel(go);
    }

    public void onCancel(SceneObject go)
    {
        Owner.SetActive(false);
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_Evaluate);
    }

    /// <summary>The back key.</summary>
    public void OnReturn() => onCancel(Owner);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnOK).onClick += onOK;
        UIEventListener.Get(m_kBtnCancel).onClick += onCancel;
    }
}
