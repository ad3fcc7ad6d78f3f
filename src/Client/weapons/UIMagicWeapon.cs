using Engine;

namespace Client;

/// <summary>The icon of a magic weapon.</summary>
public class UIMagicWeapon : Component
{
    public void SetWeapon(MagicWeapon? weapon, int index) => Unfinished.Request();
}
