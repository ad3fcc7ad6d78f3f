using Client;
using Lua;

namespace Script;

/// <summary>The scripts awaken, strengthen and tune weapons and keep their spirits; they tell the client's weapons what came of it.</summary>
public static partial class GameLogicExport2Lua
{
    public static void SetWeaponAwakeState(in LuaArguments a) => HeldWeapon(a.Int(1)).SetAwakeState(a.Bool(2, false));

    public static void SetWeaponStrengthenLevel(in LuaArguments a) => HeldWeapon(a.Int(1)).SetStrengthenLevel(a.Int(2));

    public static void SetWeaponResonate(in LuaArguments a)
    {
        var weapon = HeldWeapon(a.Int(1));
        weapon.SetResonateLevel(a.Int(2));
        weapon.SetResonateCardId(a.Int(3));
    }

    public static int WeaponResonateLevel(in LuaArguments a) => a.Return(SYSMagicWeapon.Instance().WeaponResonateLevel(a.Int(1)));

    public static void UpDataWeaponSpiritAttr(in LuaArguments a) => SYSMagicWeapon.Instance().UpDataWeaponSpiritAttr(a.Int(1));

    private static MagicWeapon HeldWeapon(int guid) =>
        SYSMagicWeapon.Instance().GetMagicWeapon(guid) ?? throw new ArgumentException($"No weapon has the guid {guid}.");
}
