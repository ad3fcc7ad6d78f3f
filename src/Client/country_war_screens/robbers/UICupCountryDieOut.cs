using Engine;
using TVG;
using Widgets;

namespace Client;

/// <summary>Tells that a country has fallen.</summary>
public class UICupCountryDieOut : Component
{
    [Layout] public UILabel m_kShowMessage;
    [Layout] public UIPicture m_kPicture;
    [Layout] public SceneObject m_kBtnClose;

    /// <param name="deadType">0 for the player's own country, 1 for another.</param>
    public void SetData(string message, int deadType)
    {
        m_kShowMessage.text = message;
        if (deadType is 0 or 1
            && ResourceMgr.SyncLoadTexture(deadType == 1 ? "UI/Event/Event07_Tex" : "UI/Event/Event08_Tex", false) is { } picture)
        {
            m_kPicture.Texture = picture;
        }
    }

    public void OnClickClose(SceneObject go) => Scenes.Destroy(Owner);

    protected override void OnCreated() => UIEventListener.Get(m_kBtnClose).onClick = OnClickClose;

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnClickClose(Owner);
}
