namespace Server;

/// <summary>
/// Something that a player did, for tasks and activities to count.
/// A feature announces it with <see cref="Turn.Did"/>.
/// </summary>
/// <param name="What">The thing that the kind names.</param>
internal readonly record struct Deed(DeedKind Kind, int What, long Count);

internal enum DeedKind
{
    /// <summary>The first visit of a day.</summary>
    Came,

    /// <summary>A kind of reward.</summary>
    Paid,

    /// <summary>A kind of reward.</summary>
    Got,

    /// <summary>A kind of reward, in a shop or a market; 0 for a package of several.</summary>
    Bought,

    /// <summary>A row of CSVLotteryType.</summary>
    Drew,

    /// <summary>A battle type, won or lost.</summary>
    Fought,

    /// <summary>A battle type.</summary>
    Won,

    /// <summary>Levels of a kind of reward: a card, a weapon, a rune.</summary>
    Raised,

    /// <summary>A gift to a friend, by his id.</summary>
    Gave,

    /// <summary>A row of CSVShopMoney; the count is the real money paid.</summary>
    Recharged,
}
