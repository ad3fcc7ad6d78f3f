using Engine;
using Shared;

namespace Client;

/// <summary>Shows the button that leads on with the story, and sends the player on his way.</summary>
public class UIGuide_Story : UIGuideBase
{
    [Layout] public SceneObject m_kGo1;
    [Layout] public SceneObject m_kGo2;
    [Layout] public SceneObject m_kGoBtn;

    private const float SecondHintAfter = 0.4f;

    private UIMain? MainScreen => m_kParent.OrNull()?.Get<UIMain>();

    public override void Show(SceneObject? kParent)
    {
        Begin(kParent);
        ShowOnly([m_kGo1, m_kGo2], 0);
        CallLater(nameof(Show2), SecondHintAfter);
    }

    public void Show2() => m_kGo2.SetActive(true);

    protected override void OnEveryFrame() => PutOver(m_kGoBtn, MainScreen.OrNull()?.m_kBtnTask);

    protected void OnGo(SceneObject? button)
    {
        MainScreen.OrNull()?.OnBtnGoClick(button, true);
        UIGuideManager.Finish(GUIDE_TYPE.GT_STORY);
        GameGlobalData.Instance().SetFindPathState(true);
        SYSTaskSystem.Instance().GetNextNpcByTask(out var npc);
        MessageHelper.Broadcast(MessageName.MN_PlayerGoto, npc);
    }
}
