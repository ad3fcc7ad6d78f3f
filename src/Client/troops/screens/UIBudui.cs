using Engine;

namespace Client;

/// <summary>The troop window.</summary>
public class UIBudui : UIScriptBase
{
    public void GuideBuduiSelect(int step) => Unfinished.Request();
    public void OnClickWeaponBtn(SceneObject? button) => Unfinished.Request();
    public void OnChangeWeapon(SceneObject? button) => Unfinished.Request();

    public void Init() => Unfinished.Request();
    public bool MagicWeaponIsResonance(int cardId) => false;
    public bool MagicWeaponIsFormulaCurGuid(int formulaId) => false;
    public void NewMagicWeaponSort(List<MagicWeapon> list) => Unfinished.Request();
}
