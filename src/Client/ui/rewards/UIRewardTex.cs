using Engine;
using Widgets;

namespace Client;

/// <summary>A reward as a whole picture.</summary>
public class UIRewardTex : Component
{
    [Layout] public UIPicture m_kTexReward;
    [Layout] public SceneObject m_kBtnClose;

    public void SetData(string strName)
    {
        if (RenderUtility.LoadUITextureColoredORDefult(m_kTexReward, strName, "UI/Activity/DescAllT_Tex", true))
        {
            m_kTexReward.TakeOwnSize();
            m_kTexReward.MarkChanged();
        }
    }

    public void OnClose(SceneObject? go) => Scenes.Destroy(Owner);

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnClose).onClick = OnClose;

    protected void OnReturn() => OnClose(null);
}
