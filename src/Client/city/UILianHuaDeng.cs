using Engine;

namespace Client;

/// <summary>Lanterns that float along the river.</summary>
public class UILianHuaDeng : Component
{
    public void instanceLN() => Unfinished.Request();
}
