using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's runes and the soldier tech.</summary>
internal static class Runes
{
    private const int SoldierTypes = 3;
    private const int TechsPerType = 4;
    private const int PerMessage = 300;

    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.Things, SendAll);
        routes.Gives(ERewardType.RT_Rune, Rewards.OneByOne((turn, id) => Add(turn, id)),
            (player, _) => Bags.RoomForRunes(player));
    }

    public static SCItemAssets Bag(Player player) => player.Part(() => new SCItemAssets { kBags = BagOf([]) });

    public static List<Item> All(Player player) => Bag(player).kBags![0].kItems!;

    /// <summary>The player's own rune, or a refusal.</summary>
    public static Item Own(Turn turn, int guid) =>
        All(turn.Player).Find(rune => rune.iGuid == guid) ?? throw new Refusal(Refusal.NotOwned);

    public static CSVRune.Item Row(Item rune) => CSVRune.Instance().GetItem(rune.iCsvId)!;

    public static List<ValuePair> Values(Item rune, ITEM_ATTR_GROUP group) =>
        (rune.kAttr!.Find(entry => entry.groupID == (int)group)!.valueGroup ??= new ValueGroup()).values ??= [];

    public static ValuePair Level(Item rune) =>
        Values(rune, ITEM_ATTR_GROUP.EITEM_BASE_ATTR).Find(pair => pair.key == (int)ITEM_BASE_ATTR.EITEM_ATTR_LEVEL)!;

    /// <summary>A troop plan wears it.</summary>
    public static bool IsWorn(Player player, int guid) => Troops.Of(player).plans!.Exists(plan => plan.rune!.Contains(guid));

    /// <summary>Takes runes off every troop plan but one, as each can only be in one place.</summary>
    public static void TakeOff(Turn turn, SCDataTroops keeper, IReadOnlyCollection<int> guids)
    {
        foreach (var plan in Troops.Of(turn.Player).plans!.Where(plan => plan != keeper && plan.rune!.Exists(IsMeant)))
        {
            plan.rune = plan.rune!.ConvertAll(guid => IsMeant(guid) ? 0 : guid);
            Troops.SendPlan(turn, plan);
        }

        bool IsMeant(int guid) => guid != 0 && guids.Contains(guid);
    }

    public static void Tell(Turn turn, ITEM_OP_TTYPE operation, Item rune, bool isSpecial = false) => turn.Send(
        ProtocolType.SC_ITEM_ADD,
        new SCItemAssets { kBags = BagOf([rune]), iOpType = (int)operation, bSpecialEffect = isSpecial });

    public static void Remove(Turn turn, ITEM_OP_TTYPE operation, List<Item> runes)
    {
        All(turn.Player).RemoveAll(runes.Contains);
        RunePlans.Forget(turn, [.. runes.Select(rune => rune.iGuid)]);
        turn.Send(ProtocolType.SC_ITEM_DELETE, new SCItemAssets { kBags = BagOf(runes), iOpType = (int)operation });
    }

    public static SCDataSoldiresTech Tech(Player player) => player.Part(() => new SCDataSoldiresTech
    {
        prototype = (int)ProtocolType.SC_SOLDIRES,
        soldires = [.. Enumerable.Range(0, SoldierTypes)
            .Select(_ => new SCDataSoldiresTech.OneSoldireTech { level = 1, itemsLevel = [.. new int[TechsPerType]] })],
    });

    /// <summary>Gives a rune with random attributes.</summary>
    public static Item Add(Turn turn, int id)
    {
        Refusal.Unless(Bags.RoomForRunes(turn.Player) > 0, Refusal.NoRoom);
        var rune = Put(turn.Player, id, turn.Random);
        Tell(turn, ITEM_OP_TTYPE.EITEM_ADD, rune);
        return rune;
    }

    /// <summary>Gives a player a rune without telling him.</summary>
    public static Item Put(Player player, int id, Random random)
    {
        var row = CSVRune.Instance().GetItem(id) ?? throw new InvalidDataException($"There is no rune {id}.");
        var main = Attributes(row.nMainAttrBag, 1, row.nQuality, [], random);
        var rune = new Item
        {
            iGuid = player.NewGuid(),
            iCsvId = id,
            kAttr =
            [
                Group(ITEM_ATTR_GROUP.EITEM_BASE_ATTR, [new ValuePair { key = (int)ITEM_BASE_ATTR.EITEM_ATTR_LEVEL }]),
                Group(ITEM_ATTR_GROUP.EITEM_MAIN_ATTR, main),
                Group(ITEM_ATTR_GROUP.EITEM_SECOND_ATTR,
                    Attributes(row.nSecondAttrBag, row.nSecondAttrNum, row.nQuality, main, random)),
            ],
        };
        All(player).Add(rune);
        return rune;
    }

    public static void SendAll(Turn turn)
    {
        // A full bag is more than a frame holds. The plans name runes, so they come with the last of them.
        var bag = Bag(turn.Player);
        bag.kBags![0].kItems!.ForEach(HoldToTable);
        var parts = bag.kBags[0].kItems!.Chunk(PerMessage).DefaultIfEmpty([]).ToList();
        parts.ForEach(some => turn.Send(
            ProtocolType.SC_ITEM_ASSET,
            new SCItemAssets { kBags = BagOf(some), kSuits = some == parts[^1] ? bag.kSuits : null }));
        turn.Send(ProtocolType.SC_SOLDIRES, Tech(turn.Player));
    }

    // A rune of an older day may have values that its attributes no longer reach.
    private static void HoldToTable(Item rune)
    {
        var (quality, level) = (Row(rune).nQuality, Level(rune).value);
        foreach (var main in Values(rune, ITEM_ATTR_GROUP.EITEM_MAIN_ATTR))
        {
            main.value = Math.Min(main.value,
                Math.Max(RuneRules.Cap(main.key, quality), First(main.key, quality) + (level * RuneRules.Growth(main.key, quality))));
        }

        Values(rune, ITEM_ATTR_GROUP.EITEM_SECOND_ATTR)
            .ForEach(second => second.value = Math.Min(second.value, RuneRules.Cap(second.key, quality)));
    }

    // What a rune of that quality starts with.
    private static int First(int attribute, int quality) =>
        RunePrices.OfQuality(CSVRuneAttr.Instance().GetItem(attribute)?.strStart, quality) ?? 0;

    private static List<ItemBag> BagOf(IEnumerable<Item> runes) =>
        [new ItemBag { iBagType = (int)BAG_TYPE.EBAG_RUNE, kItems = [.. runes] }];

    /// <summary>
    /// Draws a number of different attributes from a bag, each with the value that a rune of the quality starts with.
    /// </summary>
    public static List<ValuePair> Attributes(int bag, int count, int quality, List<ValuePair> taken, Random random)
    {
        var found = new List<ValuePair>();
        var rest = CSVRuneAttrBag.Instance().m_kItems.Values
            .Where(entry => entry.nEntry == bag && !taken.Exists(pair => pair.key == entry.nItemID)).ToList();
        while (found.Count < count && random.Pick(rest, entry => entry.fChance) is { } entry)
        {
            rest.RemoveAll(other => other.nItemID == entry.nItemID);
            found.Add(new ValuePair { key = entry.nItemID, value = First(entry.nItemID, quality) });
        }

        return found;
    }

    private static ValueGroupInfo Group(ITEM_ATTR_GROUP group, List<ValuePair> values) =>
        new() { groupID = (int)group, valueGroup = new ValueGroup { values = values } };
}
