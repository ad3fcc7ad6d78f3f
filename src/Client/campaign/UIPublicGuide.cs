using Engine;

namespace Client;

/// <summary>Leads through a screen step by step.</summary>
public class UIPublicGuide : Component
{
    public void Init(int nGuideType) => Unfinished.Request();
}
