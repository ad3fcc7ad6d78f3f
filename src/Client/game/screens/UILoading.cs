using Engine;

namespace Client;

/// <summary>The screen in front of a scene change.</summary>
public class UILoading : Component
{
    public void SetType(int nType) => Unfinished.Request();
}
