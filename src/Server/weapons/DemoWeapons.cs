using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The demo account has weapons of every kind, some equipment, and materials.</summary>
internal static class DemoWeapons
{
    public static void Register(Routes routes)
    {
        routes.ForDemo(DemoStep.Things, Fill);
        routes.ForDemo(DemoStep.Progress, Awaken);
    }

    // The second commander's weapon has gone the whole way and holds a suit of spirits; one of every other spirit is free.
    private static void Awaken(Turn turn)
    {
        var player = turn.Player;
        var weapon = Weapons.Of(player).weapons!.Find(held => held.guid == Troops.Of(player).InUse.troops![1].magicweaponguid)!;
        var formula = CSVMagicWeaponFormula.Instance().m_kItems.Values
            .Last(row => row.nType == WeaponAbilities.Type(weapon) && row.nQuality == WeaponStages.Gold);
        (weapon.formulaID, weapon.csvID, weapon.bJueXing, weapon.nStrengthenLevel) = (formula.id, formula.nTarCsvID, true, 2);
        var bearer = Cards.Find(player, Troops.Of(player).InUse.troops![1].commandercardguid)!;
        (weapon.nResonanceLevel, weapon.nResonanceSubtype) = (1, bearer.cardID);
        weapon.smeltAttrs = new()
        {
            values = [.. CSVMagicWeaponSmeltAttr.Instance().m_kItems.Values.DistinctBy(row => row.nType)
                .Select(row => new ValuePair { key = row.id, value = row.nQcblMax })],
        };

        var bound = CSVMagicWeaponSpirit.Instance().m_kItems.Keys.Select(id => Spirits.Put(player, id))
            .ToList()[..WeaponAbilities.Slots];
        bound.ForEach(spirit => (spirit.bindWeaponID, spirit.level) = (weapon.guid, 2));
        weapon.nSpiritID = bound.ConvertAll(spirit => spirit.guid);
    }

    private static void Fill(Turn turn)
    {
        var player = turn.Player;
        foreach (var (index, row) in CSVMagicWeapon.Instance().m_kItems.Values.OrderByDescending(row => row.nQuality).Index())
        {
            var weapon = Weapons.Put(player, row.id, turn.Random);
            (weapon.locked, weapon.enhanceLev) = (index % 7 == 0, index % 5);
        }

        foreach (var material in CSVMagicWeaponMaterial.Instance().m_kItems.Keys)
        {
            Assets.Add(player, ERewardType.RT_WeaponItem, 150, material);
        }

        foreach (var passive in CSVMagicWeaponPassiveSkillClient.Instance().m_kItems.Keys)
        {
            Assets.Add(player, ERewardType.RG_PSKILL_EXP, 6000, passive);
        }

        foreach (var partner in CSVMagicWeaponFormula.Instance().m_kItems.Values.SelectMany(row => row.arrResonanceSubType)
            .Distinct().Where(card => card != 0))
        {
            Assets.Add(player, ERewardType.RG_RESONANCE_CHIP, 80, partner);
        }

        Assets.Add(player, ERewardType.RG_NORMAL, 120, (int)ENormalRewardType.RNT_SMELT_STONE);
        Assets.Add(player, ERewardType.RG_NORMAL, 40, (int)ENormalRewardType.RNT_SMELT_TICKET);
        Assets.Add(player, ERewardType.RT_BaodiQuan, 50);
        player.Part<EquipmentAsset>().AssetData =
            [.. CSVEquipment.Instance().m_kItems.Values.Where(row => row.nStar == 1).SkipLast(1)
            .Select(row => new EquipmentAssetData { EquipmentTypeID = row.id, AttributeLevel = [1, 1, 1, 0] })];
        var materials = Weapons.Materials(player);
        (materials.Ticket, materials.Stone, materials.StoneMid, materials.StoneSuper) = (40, 2400, 900, 300);
        (materials.Wood, materials.WoodMid, materials.WoodSuper) = (2200, 850, 260);
    }
}
