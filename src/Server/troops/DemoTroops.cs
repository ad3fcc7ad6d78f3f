using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The demo account has three plans with other commanders each, and two empty ones;
/// their followers and weapons are the same.
/// </summary>
internal static class DemoTroops
{
    private const int Plans = 5;
    private const int FilledPlans = 3;
    private const int Formations = 4;

    // Row and column: those who close with the enemy in front, the archers behind them.
    private static readonly (int Row, int Column)[] _front = [(5, 5), (5, 3), (5, 7), (4, 1), (4, 9)];
    private static readonly (int Row, int Column)[] _rear = [(2, 4), (2, 6), (2, 2), (2, 8), (1, 5)];

    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Troops, Fill);

    private static void Fill(Turn turn)
    {
        var (player, own) = (turn.Player, Troops.Of(turn.Player));
        own.plans = [.. Enumerable.Range(0, Plans).Select(Troops.NewPlan)];
        own.plans[1].planname = turn.World.Texts["plan"];
        own.defenders =
            [new() { key = (int)EBattleType.EBT_TopArena, value = 1 }, new() { key = (int)EBattleType.EBT_MERCENARY, value = 2 }];
        var fives = Cards.Of(player).cards!.Chunk(Troops.Count).ToList();
        foreach (var (plan, commanders) in own.plans.Take(FilledPlans).Zip(fives))
        {
            var weapons = Weapons.Of(player).weapons!.ToList();
            var (front, rear) = (new Queue<(int, int)>(_front), new Queue<(int, int)>(_rear));
            foreach (var (index, troop) in plan.troops!.Index())
            {
                var row = CSVCard.Instance().GetItem(commanders[index].cardID)!;
                var weapon = weapons.First(
                    weapon => row.arrWeaponType.Contains(CSVMagicWeapon.Instance().GetItem(weapon.csvID)!.nType));
                weapons.Remove(weapon);
                (troop.commandercardguid, troop.magicweaponguid) = (commanders[index].guid, weapon.guid);
                (troop.xianfengcardguid, troop.junshicardguid, troop.fujiangcardguid) =
                    (fives[3][index].guid, fives[4][index].guid, fives[5][index].guid);
                var (line, column) = (row.nMiliType == (int)EMiliType.MT_GongBing ? rear : front).Dequeue();
                Placing.Move(troop, FormationField.Troops().CentreOf(line, column));
            }
        }

        player.Part<FormationLevels>().learned =
            [.. CSVBattleFormation.Instance().m_kItems.Keys.Take(Formations)
                .Select(id => new FormationLevels.Learned { id = id, level = 1 + (id * 2 % 5) })];
        var equipment = player.Look<EquipmentAsset>().AssetData ?? [];
        own.Place(own.plans[1], [.. Placed(equipment, EEquipmentType.EET_XJ, FormationField.Traps().CentreOf(4, 5)),
            .. Placed(equipment, EEquipmentType.EET_JG, FormationField.Machines().CentreOf(0, 3))]);
    }

    private static IEnumerable<EquipmentDeployData> Placed(
        List<EquipmentAssetData> owned, EEquipmentType type, System.Numerics.Vector2 place) =>
        owned.Where(piece => CSVEquipment.Instance().GetItem(piece.EquipmentTypeID)?.Family?.nType == (int)type).Take(1)
            .Select(piece =>
            new EquipmentDeployData
            {
                EquipmentTypeID = piece.EquipmentTypeID,
                fPosx = FormationField.ToRelative(place).X,
                fPosy = FormationField.ToRelative(place).Y,
            });
}
