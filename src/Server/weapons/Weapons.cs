using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's magic weapons and war equipment.</summary>
internal static class Weapons
{
    // A frame must hold a whole message.
    private const int PerMessage = 200;
    private const int Slots = 3;
    private const int FirstMaterials = 60;

    private delegate ref int Pile(EquipmentResourceAsset held);

    private static readonly Dictionary<ERewardType, Pile> _piles = new()
    {
        [ERewardType.RT_Equip_Ticket] = held => ref held.Ticket,
        [ERewardType.RT_Equip_Stone] = held => ref held.Stone,
        [ERewardType.RT_Equip_Stone_Mid] = held => ref held.StoneMid,
        [ERewardType.RT_Equip_Stone_Super] = held => ref held.StoneSuper,
        [ERewardType.RT_Equip_Wood] = held => ref held.Wood,
        [ERewardType.RT_Equip_Wood_Mid] = held => ref held.WoodMid,
        [ERewardType.RT_Equip_Wood_Super] = held => ref held.WoodSuper,
    };

    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.Things, SendAll);
        routes.Gives(ERewardType.RT_Weapon, Rewards.OneByOne((turn, id) => Add(turn, id)),
            (player, _) => Bags.RoomForWeapons(player));
        foreach (var (kind, pile) in _piles)
        {
            routes.Gives(kind, Material(pile));
        }
    }

    public static SCDataMagicWeapons Of(Player player) => player.Part(() => new SCDataMagicWeapons { weapons = [] });

    /// <summary>Everybody begins with enough for the first trap.</summary>
    public static EquipmentResourceAsset Materials(Player player) =>
        player.Part(static () => new EquipmentResourceAsset { Stone = FirstMaterials, Wood = FirstMaterials });

    public static OneMagicWeapon Own(Turn turn, int guid) =>
        Of(turn.Player).weapons!.Find(weapon => weapon.guid == guid) ?? throw new Refusal(Refusal.NotOwned);

    public static void Send(Turn turn, OneMagicWeapon weapon) =>
        turn.Send(ProtocolType.SC_MWEAPON_SYNC_WEAPON, new SCDataMagicWeapons { weapons = [weapon] });

    /// <summary>Gives a weapon with random attributes.</summary>
    public static OneMagicWeapon Add(Turn turn, int id)
    {
        Refusal.Unless(Bags.RoomForWeapons(turn.Player) > 0, Refusal.NoRoom);
        var weapon = Put(turn.Player, id, turn.Random);
        turn.Send(ProtocolType.SC_MWEAPON_ADD, new SCDataMagicWeapons { weapons = [weapon] });
        return weapon;
    }

    /// <summary>Gives a player a weapon without telling him.</summary>
    public static OneMagicWeapon Put(Player player, int id, Random random)
    {
        var weapon = Roll(id, random);
        weapon.guid = player.NewGuid();
        Of(player).weapons!.Add(weapon);
        return weapon;
    }

    /// <summary>A weapon that belongs to nobody yet.</summary>
    public static OneMagicWeapon Roll(int id, Random random)
    {
        var row = CSVMagicWeapon.Instance().GetItem(id) ?? throw new InvalidDataException($"There is no weapon {id}.");
        var attributes = CSVMagicWeaponAttr.Instance().GetItem(row.nAttrLootID)
            ?? throw new InvalidDataException($"Weapon {id} has no attributes.");
        var skills =
            CSVPassiveSkillBag.Instance().m_kItems.Values.Where(skill => skill.nEntry == attributes.nUltraAttrBag).ToList();
        var chosen = new List<int>();
        while (chosen.Count < Math.Min(attributes.nUltraCount, Slots)
            && random.Pick(skills.Where(skill => !chosen.Contains(skill.nItemID)), skill => skill.fChance) is { } drawn)
        {
            chosen.Add(drawn.nItemID);
        }

        return new OneMagicWeapon
        {
            csvID = id,
            baseAttrs = [.. attributes.strBaseAttr.Split('|').Take(Slots).Select(range => Between(range, random))],
            ultraAttrs = [.. chosen, .. Enumerable.Repeat(WeaponAbilities.NoPassive, Slots - chosen.Count)],
            ultraExps = [.. chosen.Select(_ => attributes.nInitSkillExp), .. new int[Slots - chosen.Count]],
            nSpiritID = [0, 0, 0],
        };
    }

    public static void SendAll(Turn turn)
    {
        foreach (var some in Of(turn.Player).weapons!.Chunk(PerMessage).DefaultIfEmpty([]))
        {
            turn.Send(ProtocolType.SC_MWEAPON_SYNC_WEAPON, new SCDataMagicWeapons { weapons = [.. some] });
        }

        turn.Send(ProtocolType.SC_Equipment_Asset, turn.Player.Part<EquipmentAsset>());
        Placing.SendEquipment(turn);
        SendMaterials(turn);
        turn.Send(ProtocolType.SC_Equipment_Activity_Asset, turn.Player.Part<EquipmentActivityAsset>());
    }

    public static void SendMaterials(Turn turn) => turn.Send(ProtocolType.SC_Equipment_Resource, Materials(turn.Player));

    /// <summary>Takes prices in equipment materials, or in anything else that is counted.</summary>
    public static void Pay(Turn turn, IEnumerable<Reward> prices)
    {
        foreach (var price in prices)
        {
            if (_piles.TryGetValue(price.Kind, out var pile))
            {
                Refusal.Unless(pile(Materials(turn.Player)) >= price.Count, Refusal.TooDear);
                pile(Materials(turn.Player)) -= price.Count;
            }
            else
            {
                Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
            }
        }
    }

    private static Action<Turn, Reward> Material(Pile pile) => (turn, reward) =>
    {
        pile(Materials(turn.Player)) += reward.Count;
        SendMaterials(turn);
    };

    // "5-10" or a single number.
    private static int Between(string range, Random random)
    {
        var ends = range.Split('-').Select(end => int.Parse(end, CultureInfo.InvariantCulture)).ToArray();
        return random.Next(ends[0], ends[^1] + 1);
    }
}
