using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The lines that smelting draws for a weapon, and rerolling their values.</summary>
internal static class WeaponSmelting
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_MWEAPON_SMELT, Roll);
        routes.On<GameEvent>(ProtocolType.CS_MWEAPON_RESET_SMELT, Draw);
    }

    private static void Roll(Turn turn, GameEvent request)
    {
        var weapon = Weapons.Own(turn, request.Number(0));
        var line = weapon.smeltAttrs?.values?.ElementAtOrDefault(request.Number(1)) ?? throw new Refusal(Refusal.Malformed);
        Weapons.Pay(turn, [WeaponPrices.Smelting]);
        line.value = Value(turn, line.key, line.value);
        Finish(turn, weapon);
        turn.Send(ProtocolType.SC_MWEAPON_SMELT, weapon.guid, request.Number(1));
    }

    // The first drawing is paid in stones, each later one in tickets, whatever the request calls it.
    private static void Draw(Turn turn, GameEvent request)
    {
        var weapon = Weapons.Own(turn, request.Number(0));
        Refusal.Unless(WeaponStages.CanSmelt(weapon), "UI_Weapon_Cannot_Smelt");
        var isFirst = weapon.smeltAttrs?.values is not { Count: > 0 };
        Weapons.Pay(turn, [isFirst ? WeaponPrices.Unlocking : WeaponPrices.SmeltingReset]);

        var chances = CellNumbers.All(WeaponPrices.Settings.arrSmeltRate)
            .Select(static (weight, i) => new { Lines = i + 1, Weight = weight });
        var count = turn.Random.Pick(chances, static chance => chance.Weight)!.Lines;
        var rows = CSVMagicWeaponSmeltAttr.Instance().m_kItems.Keys.ToArray();
        turn.Random.Shuffle(rows);
        weapon.smeltAttrs = new ValueGroup
        {
            values = [.. rows.Take(count).Select(id => new ValuePair { key = id, value = Value(turn, id, 0) })],
        };
        Finish(turn, weapon);
        turn.Send(ProtocolType.SC_MWEAPON_RESET_SMELT, weapon.guid, isFirst ? 0 : 1);
    }

    // After a number of rolls without a top value the next one is sure to be one. The value always changes: the player has paid
    // for it.
    private static int Value(Turn turn, int id, int before)
    {
        var (row, settings) =
            (CSVMagicWeaponSmeltAttr.Instance().GetItem(id) ?? throw new Refusal(Refusal.Gone), WeaponPrices.Settings);
        var rolls = turn.Player.Part<SmeltingRolls>();
        var isTop = turn.Random.NextDouble() < settings.fQdtgRate || rolls.sinceTop + 1 >= settings.nQdtgBaodiCount;
        rolls.sinceTop = isTop ? 0 : rolls.sinceTop + 1;
        var (least, most) = isTop ? (row.nQdtgMin, row.nQdtgMax) : (row.nQcblMin, row.nQcblMax);
        var value = turn.Random.Next(least, most + 1);
        return value != before ? value : value < most ? value + 1 : least;
    }

    private static void Finish(Turn turn, OneMagicWeapon weapon)
    {
        Assets.Send(turn);
        Weapons.Send(turn, weapon);
    }

    private sealed class SmeltingRolls
    {
        public int sinceTop;
    }
}
