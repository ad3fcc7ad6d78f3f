using Engine;

namespace Client;

/// <summary>The hint about a battle's camera, which a battle would lay over itself.</summary>
public class UIGalleryCamera : UIGalleryBoard
{
    [Layout] public UIGuide_BattlefieldCam m_kHint;

    /// <summary>The hint has been tapped away.</summary>
    public void Exit() => OnReturn();

    protected override void OnFirstFrame() => m_kHint.Show();
}
