using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What a won level leaves behind.</summary>
internal static class Spoils
{
    /// <summary>Better weapons are never taken apart unseen.</summary>
    private const int BestDecomposed = 3;

    /// <summary>A storm lamp, which suits every general.</summary>
    private const int FirstOfAll = 602;

    /// <summary>Each line of a level's bag drops independently of the others, with its chance in percent.</summary>
    public static List<Reward> Roll(Turn turn, int bag, int mostWeapons)
    {
        var fallen = (
            from line in CSVMagicWeaponBag.Instance().m_kItems.Values
            where line.nEntry == bag && turn.Random.NextDouble() * 100 < line.fChance
            let item = CSVResourceItem.Instance().GetItem(line.nItemID)!
            select new Reward((ERewardType)item.nItemClass, CellNumbers.All(item.nItemType).At(0), item.nItemCount))
            .ToLookup(reward => reward.Kind == ERewardType.RT_Weapon);
        return [.. fallen[false], .. fallen[true].TakeLast(mostWeapons)];
    }

    public static List<Reward> Extra(CSVLevel.Item level) =>
        level is { nExtraType: > 0, nExtraNum: > 0 } ? [new((ERewardType)level.nExtraType, 0, level.nExtraNum)] : [];

    /// <summary>
    /// A player doesn't wait for luck to learn how weapons work: until he has, there is always one that his first commander can
    /// bear.
    /// </summary>
    public static List<Reward> FirstWeapon(Player player)
    {
        var bears = Cards.Find(player, Troops.Of(player).InUse.troops![0].commandercardguid)?.Row()?.arrWeaponType ?? [];
        return Limits.Has(player, ELimitIndex.LI_Weapon) && !Story.HasSeen(player, GUIDE_TYPE.GT_WEAPON)
            && !Weapons.Of(player).weapons!.Exists(weapon => WeaponStages.Suits(bears, weapon.csvID))
                ? [new(ERewardType.RT_Weapon, FirstOfAll, 1)] : [];
    }

    /// <summary>Gives the spoils, and lists them for the result screen.</summary>
    public static void OfBattle(Turn turn, IEnumerable<Reward> spoils, bool decompose = false) =>
        turn.Send(ProtocolType.SC_MWEAPON_BATTLE_REWARD, Give(turn, spoils, decompose));

    /// <param name="decompose">Common weapons are turned into experience at once.</param>
    public static RepeatBattleResult Give(Turn turn, IEnumerable<Reward> spoils, bool decompose)
    {
        var (weapons, apart, goods) = (new List<OneMagicWeapon>(), new List<OneMagicWeapon>(), new List<Reward>());
        foreach (var reward in spoils)
        {
            var weapon = reward.Kind == ERewardType.RT_Weapon ? CSVMagicWeapon.Instance().GetItem(reward.Parameter) : null;
            if (decompose && weapon?.nQuality <= BestDecomposed)
            {
                apart.Add(Weapons.Roll(weapon.id, turn.Random));
            }
            else if (weapon is not null && Bags.RoomForWeapons(turn.Player) > 0)
            {
                weapons.Add(Weapons.Add(turn, weapon.id));
                turn.Did(DeedKind.Got, (int)ERewardType.RT_Weapon);
            }
            else
            {
                goods.Add(reward);
            }
        }

        goods.AddRange(WeaponReturns.Of(apart));
        Rewards.Give(turn, goods);
        return new RepeatBattleResult { Weapon = weapons, resources = Rewards.AsGoods(goods) };
    }
}
