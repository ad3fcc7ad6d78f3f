using Engine;

namespace Client;

/// <summary>How a season of the country war has ended.</summary>
public class UICupCountryEnd : Component
{
    public void Init() => Unfinished.Request();
}
