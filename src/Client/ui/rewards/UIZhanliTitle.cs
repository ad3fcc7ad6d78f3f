using Engine;

namespace Client;

/// <summary>The title of a power level.</summary>
public class UIZhanliTitle : Component
{
    public void SetData(int nZhanliLevel, int nType) => Unfinished.Request();
}
