using Engine;
using Widgets;

namespace Client;

/// <summary>Shows how the battle's camera is moved. The battle waits meanwhile.</summary>
public class UIGuide_BattlefieldCam : Component
{
    [Layout] public SceneObject m_kFullScreenBtn;

    public void Show()
    {
        ShowFirstFinger();
        UIEventListener.Get(m_kFullScreenBtn).onClick = _ => Owner.SendUp("Exit");
    }

    public void ShowFirstFinger() => Owner.SetActive(true);

    protected override void OnSwitchedOn() => MessageHelper.Broadcast(MessageName.MN_BattlePause, true);

    protected override void OnSwitchedOff() => MessageHelper.Broadcast(MessageName.MN_BattlePause, false);
}
