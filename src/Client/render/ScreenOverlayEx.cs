using Engine;

namespace Client;

/// <summary>Covers the screen between the scenes of a battle.</summary>
public class ScreenOverlayEx : Component
{
    public void PlayAni(bool bForward) => Owner.GetBelow<ClipPlayer>(true)?.Play(bForward ? "UI_ScreenEffect2" : "UI_ScreenEffect");
}
