using Shared;

namespace Server;

/// <summary>The demo account has three plans with other commanders each; their followers and weapons are the same.</summary>
internal static class DemoTroops
{
    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Troops, Fill);

    private static void Fill(Turn turn)
    {
        var (player, own) = (turn.Player, Troops.Of(turn.Player));
        own.plans = [.. Enumerable.Range(0, 4).Select(Troops.NewPlan)];
        own.plans[1].planname = turn.World.Texts["plan"];
        var fives = Cards.Of(player).cards!.Chunk(Troops.Count).ToList();
        foreach (var (plan, commanders) in own.plans.Take(3).Zip(fives))
        {
            var weapons = Weapons.Of(player).weapons!.ToList();
            foreach (var (index, troop) in plan.troops!.Index())
            {
                var bears = CSVCard.Instance().GetItem(commanders[index].cardID)!.arrWeaponType;
                var weapon = weapons.First(weapon => bears.Contains(CSVMagicWeapon.Instance().GetItem(weapon.csvID)!.nType));
                weapons.Remove(weapon);
                (troop.commandercardguid, troop.magicweaponguid) = (commanders[index].guid, weapon.guid);
                (troop.xianfengcardguid, troop.junshicardguid, troop.fujiangcardguid) = (fives[3][index].guid, fives[4][index].guid, fives[5][index].guid);
            }
        }
    }
}
