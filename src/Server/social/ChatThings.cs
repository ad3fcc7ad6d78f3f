using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What a line brings along. It must be the speaker's own, and is shown as the server knows it.</summary>
internal static class ChatThings
{
    /// <summary>The largest general has less than half of it. Whoever comes back gets hundreds of unread lines at once.</summary>
    private const int MostBytes = 1024;

    private static readonly velmorSerializer _serializer = new();

    /// <summary>None for a line that brings nothing.</summary>
    public static List<ChatItem>? Checked(Player player, List<ChatItem>? items)
    {
        if (items is not [{ item: { } bytes } first, ..])
        {
            return null;
        }

        object? own = (EChatItemType)first.iType switch
        {
            // The abilities beside a general's level are the speaker's own sum.
            EChatItemType.ECIT_Card => Read<SingleCard>(bytes) is { } shown && Cards.Of(player).cards!.Exists(card =>
                (card.cardID, card.caredLevel, card.cardAdvLevel) == (shown.cardID, shown.caredLevel, shown.cardAdvLevel))
                ? shown
                : null,
            EChatItemType.ECIT_Weapon => Read<OneMagicWeapon>(bytes) is { } weapon
                ? WithSpirits(player, Weapons.Of(player).weapons!.Find(one => one.guid == weapon.guid))
                : null,
            EChatItemType.ECIT_Rune =>
                Read<Item>(bytes) is { } rune ? Runes.Bag(player).kBags![0].kItems!.Find(one => one.iGuid == rune.iGuid) : null,
            _ => null,
        };
        Refusal.Unless(own is not null, Refusal.NotOwned);
        var thing = new ChatItem { iType = first.iType, item = _serializer.Serialize(own).ToArray() };
        Refusal.Unless(thing.item.Length <= MostBytes, Refusal.Malformed);
        return own is SingleCard ? [thing, new ChatItem { iType = items.ElementAtOrDefault(1)?.iType ?? 0 }] : [thing];
    }

    /// <summary>A copy that others can calculate with: they don't know the speaker's spirits.</summary>
    private static OneMagicWeapon? WithSpirits(Player player, OneMagicWeapon? weapon)
    {
        var copy = weapon is null ? null : Read<OneMagicWeapon>(_serializer.Serialize(weapon).ToArray());
        copy?.spirits = Spirits.Of(player).FindAll(spirit => copy.nSpiritID?.Contains(spirit.guid) == true);
        return copy;
    }

    private static T? Read<T>(byte[] bytes)
        where T : class
    {
        try
        {
            return _serializer.Deserialize(typeof(T), new ProtoReader(bytes)) as T;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
