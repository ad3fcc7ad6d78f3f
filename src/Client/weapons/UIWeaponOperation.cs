using Engine;

namespace Client;

/// <summary>What can be done with a weapon.</summary>
public class UIWeaponOperation : Component
{
    public void SetWeapon(MagicWeapon? kWeapon) => Unfinished.Request();
    public bool ClickCondition(int nOperation, bool showTip) => false;
}
