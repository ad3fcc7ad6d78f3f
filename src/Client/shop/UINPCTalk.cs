using Engine;

namespace Client;

/// <summary>The figure that talks in the secret market.</summary>
public class UINPCTalk : Component
{
    public void SetListener(MessageName kName) => Unfinished.Request();
}
