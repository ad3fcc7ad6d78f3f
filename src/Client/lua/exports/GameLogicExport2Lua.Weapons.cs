using System.Globalization;
using Client;
using Lua;
using Shared;
using velmorprotocol;

namespace Script;

/// <summary>
/// The scripts awaken, strengthen and tune weapons and keep their spirits;
/// they tell the client's weapons what came of it.
/// </summary>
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

    /// <summary>
    /// The prices of a weapon's next step, each a table of kind, parameter and count;
    /// nothing after the last step.
    /// </summary>
    public static int GetWeaponPrices(in LuaArguments a) => SYSMagicWeapon.Instance()
        .PricesOfNextStep(a.Int(1), (UIWeaponOperation.EWeaponOperationUIType)a.Int(2), a.Int(3)) is { } prices
        ? ReturnPrices(a, prices)
        : 0;

    /// <summary>As above, of a spirit's next level.</summary>
    public static int GetSpiritPrices(in LuaArguments a) =>
        SpiritBonus.PriceOfALevel(a.Get<SpiritItem>(1)) is { } price ? ReturnPrices(a, [price]) : 0;

    private static int ReturnPrices(in LuaArguments a, List<Reward> prices)
    {
        using var list = a.State.NewTable();
        foreach (var (place, price) in prices.Index())
        {
            using var triple = a.State.NewTable();
            (triple[1], triple[2], triple[3]) = ((int)price.Kind, price.Parameter, price.Count);
            list[place + 1] = triple;
        }

        return a.Return(list);
    }

    private static IEnumerable<Reward> PricesIn(LuaTable list) => list.Items().OfType<LuaTable>().Select(static price =>
    {
        using (price)
        {
            return new Reward((ERewardType)Number(price[1]), Number(price[2]), Number(price[3]));
        }

        static int Number(object? value) => Convert.ToInt32(value, CultureInfo.InvariantCulture);
    });

    private static MagicWeapon HeldWeapon(int guid) =>
        SYSMagicWeapon.Instance().GetMagicWeapon(guid) ?? throw new ArgumentException($"No weapon has the guid {guid}.");
}
