namespace Client;

/// <summary>Tells whether a weapon has a property.</summary>
public interface IMagicWeaponFilter
{
    bool Filter(MagicWeapon weapon);
}
