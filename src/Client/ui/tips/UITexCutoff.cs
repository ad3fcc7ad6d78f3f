using Engine;

namespace Client;

/// <summary>Shows a part of a picture, or burns it away.</summary>
public class UITexCutoff : Component
{
    public void SetPercent(float percent) => Unfinished.Request();
    public void PlayAnimation(float speed) => Unfinished.Request();
}
