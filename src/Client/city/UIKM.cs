using Engine;

namespace Client;

/// <summary>Lanterns that rise over the city on holidays.</summary>
public class UIKM : Component
{
    public void instanceKM() => Unfinished.Request();
}
