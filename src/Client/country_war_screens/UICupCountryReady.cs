using Engine;

namespace Client;

/// <summary>What a season of the country war brings.</summary>
public class UICupCountryReady : Component
{
    public void Init() => Unfinished.Request();
}
