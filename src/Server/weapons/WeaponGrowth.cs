using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Making a weapon better, from its first levels to its resonance with a general.</summary>
internal static class WeaponGrowth
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_MWEAPON_UPGRADE, Fuse);
        routes.On<GameEvent>(ProtocolType.CS_MWEAPON_RECAST, Recast);
        routes.On<GameEvent>(ProtocolType.CS_MWEAPON_ENHANCE, Enhance);
        routes.On<GameEvent>(ProtocolType.CS_MWEAPON_JUEXING, Awaken);
        routes.On<GameEvent>(ProtocolType.CS_MWEAPON_STRENGTHEN, Forge);
        routes.On<GameEvent>(ProtocolType.CS_MWEAPON_RESONANCE, Resonate);
    }

    // Raises one passive skill by a level.
    private static void Fuse(Turn turn, GameEvent request)
    {
        var (weapon, slot) = (Weapons.Own(turn, request.Number(0)), request.Number(1));
        Refusal.Unless(slot is >= 0 and < WeaponAbilities.Slots, Refusal.Malformed);
        var passive = WeaponPassives.Progress(weapon, slot) ?? throw new Refusal(Refusal.Malformed);
        Refusal.Unless(!passive.IsFull, Refusal.AtHighest);
        Weapons.Pay(turn, WeaponPrices.Fusing(passive));
        weapon.ultraExps![slot] += passive.Missing;
        Finish(turn, weapon);
        turn.Send(ProtocolType.SC_MWEAPON_UPGRADE, weapon.guid, slot);
    }

    private static void Recast(Turn turn, GameEvent request)
    {
        var (weapon, id) = (Weapons.Own(turn, request.Number(0)), request.Number(1));
        var formula = WeaponStages.Recasts(weapon)?.Find(row => row.id == id) ?? throw new Refusal(IsBehind(weapon, id) ? "Weapon_RecastDone" : "UI_Weapon_Cannot_Recast");
        Weapons.Pay(turn, WeaponPrices.Recasting(formula));
        weapon.formulaID = formula.id;
        weapon.csvID = formula.nTarCsvID == 0 ? weapon.csvID : formula.nTarCsvID;
        turn.Did(DeedKind.Raised, (int)ERewardType.RT_Weapon);
        Assets.Send(turn);
        turn.Send(ProtocolType.SC_MWEAPON_RECAST, weapon.guid, formula.id, formula.nTarCsvID);
    }

    // Right after a recast the game still offers the same step.
    private static bool IsBehind(OneMagicWeapon weapon, int id) =>
        CSVMagicWeaponFormula.Instance().GetItem(weapon.formulaID) is { } begun
        && CSVMagicWeaponFormula.Instance().GetItem(id) is { } asked
        && asked.nSubType == begun.nSubType && asked.nLevel <= begun.nLevel;

    // A failure can cost levels, unless the attempt was guarded.
    private static void Enhance(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_WeaponUpgrade);
        var (weapon, mode) = (Weapons.Own(turn, request.Number(0)), (EWeaponUpgrade)request.Number(1));
        var next = CSVMagicWeaponEnhance.Instance().GetItem(weapon.enhanceLev + 1);
        Refusal.Unless(next is not null && next.id <= WeaponPrices.Settings.nEnhancemaxLev, "UI_Weapon_MaxLevel");
        Refusal.Unless(mode == EWeaponUpgrade.Plain || (mode == EWeaponUpgrade.Guarded && next.nBaodiquan > 0),
            Refusal.Malformed);
        Weapons.Pay(turn, WeaponPrices.Enhancing(next, mode == EWeaponUpgrade.Guarded));
        if (turn.Random.NextDouble() < next.fRate)
        {
            weapon.enhanceLev++;
            turn.Did(DeedKind.Raised, (int)ERewardType.RT_Weapon);
        }
        else if (mode != EWeaponUpgrade.Guarded)
        {
            weapon.enhanceLev = Math.Max(0, weapon.enhanceLev - next.nLevDown);
        }

        Assets.Send(turn);
        turn.Send(ProtocolType.SC_MWEAPON_ENHANCE, weapon.guid, (int)mode, weapon.enhanceLev);
    }

    private static void Awaken(Turn turn, GameEvent request)
    {
        var weapon = Weapons.Own(turn, request.Number(0));
        Refusal.Unless(WeaponStages.CanAwaken(weapon), "UI_Weapon_Cannot_Awake");
        Refusal.Unless(!weapon.bJueXing, Refusal.AlreadyDone);
        Weapons.Pay(turn, WeaponPrices.Awakening);
        weapon.bJueXing = true;
        Finish(turn, weapon);
        turn.Send(ProtocolType.SC_MWEAPON_JUEXING, weapon.guid, 1);
    }

    private static void Forge(Turn turn, GameEvent request)
    {
        var weapon = Weapons.Own(turn, request.Number(0));
        Refusal.Unless(weapon.bJueXing, "UI_Weapon_Cannot_Forge");
        var next = WeaponStages.NextForging(weapon) ?? throw new Refusal(Refusal.AtHighest);
        Refusal.Unless(weapon.nStrengthenLevel < WeaponStages.ForgingAllowed(weapon), "Weapon_ResonateFirst");
        Weapons.Pay(turn, WeaponPrices.Forging(next));
        weapon.nStrengthenLevel++;
        Finish(turn, weapon);
        turn.Send(ProtocolType.SC_MWEAPON_STRENGTHEN, weapon.guid, weapon.nStrengthenLevel);
    }

    private static void Resonate(Turn turn, GameEvent request)
    {
        var (weapon, partner) = (Weapons.Own(turn, request.Number(0)), request.Number(1));
        Refusal.Unless(WeaponStages.CanResonate(weapon), "UI_Weapon_Cannot_Resonate");
        Refusal.Unless(WeaponStages.Partners(weapon).Contains(partner), Refusal.Malformed);
        var next = WeaponStages.NextResonance(weapon) ?? throw new Refusal(Refusal.AtHighest);
        Weapons.Pay(turn, WeaponPrices.Resonating(next, partner));
        (weapon.nResonanceLevel, weapon.nResonanceSubtype) = (weapon.nResonanceLevel + 1, partner);
        Finish(turn, weapon);
        turn.Send(ProtocolType.SC_MWEAPON_RESONANCE, weapon.guid, weapon.nResonanceLevel, partner);
    }

    private static void Finish(Turn turn, OneMagicWeapon weapon)
    {
        turn.Did(DeedKind.Raised, (int)ERewardType.RT_Weapon);
        Assets.Send(turn);
        Weapons.Send(turn, weapon);
    }
}
