using Engine;

namespace Client;

/// <summary>A weapon with its formula and resonance.</summary>
public class UIWeaponSelectDetail : Component
{
    public void SetData(MagicWeapon? kWeapon, bool tip, bool _isFormula, bool _isReso) => Unfinished.Request();
}
