using Engine;

namespace Client;

/// <summary>The tab of the smriti window on which two weapons exchange their enhance levels.</summary>
public class UIWeaponSmriti : Component
{
    public void SetSuccessFx(string path)
    {
    }
}
