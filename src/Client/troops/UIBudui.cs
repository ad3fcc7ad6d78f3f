using Engine;

namespace Client;

/// <summary>The troop window.</summary>
public class UIBudui : UIScriptBase
{
    public void GuideBuduiSelect(int step) => Unfinished.Request();
    public void OnClickWeaponBtn(SceneObject? button) => Unfinished.Request();
    public void OnChangeWeapon(SceneObject? button) => Unfinished.Request();
}
