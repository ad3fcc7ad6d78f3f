using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The demo account has weapons of every kind, some equipment, and materials.</summary>
internal static class DemoWeapons
{
    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Things, Fill);

    private static void Fill(Turn turn)
    {
        var player = turn.Player;
        foreach (var (index, row) in CSVMagicWeapon.Instance().m_kItems.Values.OrderByDescending(row => row.nQuality).Index())
        {
            var weapon = Weapons.Put(player, row.id, turn.Random);
            (weapon.locked, weapon.enhanceLev) = (index % 7 == 0, index % 5);
        }

        player.Part<EquipmentAsset>().AssetData = [.. CSVEquipment.Instance().m_kItems.Values.Where(row => row.nStar == 1).Take(8).Select(row => new EquipmentAssetData { EquipmentTypeID = row.id, AttributeLevel = [1, 1, 1, 0] })];
        var materials = Weapons.Materials(player);
        (materials.Ticket, materials.Stone, materials.StoneMid, materials.StoneSuper) = (40, 2400, 900, 300);
        (materials.Wood, materials.WoodMid, materials.WoodSuper) = (2200, 850, 260);
    }
}
