using Engine;

namespace Client;

/// <summary>Covers the screen with an effect.</summary>
public class ScreenOverlayEx : Component
{
    public void PlayAni(bool bForward) => Unfinished.Request();
}
