using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The spirits that a player can bind to awakened weapons.</summary>
internal static class Spirits
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_SPIRIT_EVENT, ESpiritOperation.Bind, Bind);
        routes.On<GameEvent>(ProtocolType.CS_SPIRIT_EVENT, ESpiritOperation.TakeOff, TakeOff);
        routes.On<GameEvent>(ProtocolType.CS_SPIRIT_EVENT, ESpiritOperation.Raise, Raise);
        routes.AtLogin(LoginStep.Things, turn => Send(turn, ESpiritList.All, Of(turn.Player)));
        routes.Gives(ERewardType.RG_Spirit, Rewards.OneByOne((turn, id) => Send(turn, ESpiritList.Changed, [Put(turn.Player, id)])), Room);
    }

    public static List<SpiritItem> Of(Player player) => player.Part(static () => new SCDataSpirit { items = [] }).items!;

    /// <summary>Gives a player a spirit without telling him.</summary>
    public static SpiritItem Put(Player player, int id)
    {
        var row = CSVMagicWeaponSpirit.Instance().GetItem(id) ?? throw new InvalidDataException($"There is no spirit {id}.");
        var spirit =
            new SpiritItem
            {
                guid = player.NewGuid(),
                csvID = id,
                level = 1,
                baseAttrID = [.. row.nAttrLootID],
                talentAttrID = row.nTalentAttrLootID,
            };
        Of(player).Add(spirit);
        return spirit;
    }

    /// <summary>Takes spirits out of their weapons.</summary>
    public static void Free(Turn turn, Func<SpiritItem, bool> chosen)
    {
        foreach (var spirit in Of(turn.Player).FindAll(spirit => spirit.bindWeaponID != 0 && chosen(spirit)))
        {
            var weapon = Weapons.Own(turn, spirit.bindWeaponID);
            weapon.nSpiritID![weapon.nSpiritID.IndexOf(spirit.guid)] = 0;
            spirit.bindWeaponID = 0;
            Weapons.Send(turn, weapon);
            Send(turn, ESpiritList.Changed, [spirit]);
        }
    }

    // [spirit, weapon, slot]; what was in the slot becomes free.
    private static void Bind(Turn turn, GameEvent request)
    {
        var (spirit, weapon, slot) = (Own(turn, request), Weapons.Own(turn, request.Number(1)), request.Number(2));
        Refusal.Unless(weapon.bJueXing, "UI_Weapon_Cannot_Spirit");
        Refusal.Unless(slot is >= 0 and < WeaponAbilities.Slots, Refusal.Malformed);
        Free(turn, other => other == spirit || other.guid == weapon.nSpiritID![slot]);
        (weapon.nSpiritID![slot], spirit.bindWeaponID) = (spirit.guid, weapon.guid);
        Weapons.Send(turn, weapon);
        Send(turn, ESpiritList.Changed, [spirit]);
    }

    private static void TakeOff(Turn turn, GameEvent request)
    {
        var spirit = Own(turn, request);
        Refusal.Unless(spirit.bindWeaponID != 0, Refusal.AlreadyDone);
        Free(turn, other => other == spirit);
    }

    private static void Raise(Turn turn, GameEvent request)
    {
        var spirit = Own(turn, request);
        Weapons.Pay(turn, [SpiritBonus.PriceOfALevel(spirit) ?? throw new Refusal(Refusal.AtHighest)]);
        spirit.level++;
        Assets.Send(turn);
        Send(turn, ESpiritList.Changed, [spirit]);
    }

    private static SpiritItem Own(Turn turn, GameEvent request) =>
        Of(turn.Player).Find(spirit => spirit.guid == request.Number(0)) ?? throw new Refusal(Refusal.NotOwned);

    // All of them travel in one frame.
    private static int Room(Player player, int id)
    {
        const int Most = 1000;
        return Most - Of(player).Count;
    }

    private static void Send(Turn turn, ESpiritList kind, List<SpiritItem> spirits) =>
        turn.Send(ProtocolType.SC_SPIRIT_LIST_SYNC, new SCDataSpirit { type = (int)kind, items = spirits });
}
