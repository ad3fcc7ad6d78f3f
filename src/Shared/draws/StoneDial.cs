namespace Shared;

/// <summary>
/// The two dials of a stone fair. Its row has the luck of a full bar (nParam1), the bags of the dials (2 and 3),
/// the percent of spins that reach the second dial (4) and the luck that a ticket brings (5).
/// </summary>
public static class StoneDial
{
    public const int TicketSpin = 1, LuckSpin = 3;
    public const int Multiplied = 5;

    /// <summary>The field of the first dial that leads to the second.</summary>
    public const int LuckField = 8;

    /// <summary>The prizes by their fields, which count from 1.</summary>
    public static List<Field> Fields(CSVActivity.Item fair, EPanelNum dial) =>
    [
        .. DrawPools.Bag(dial == EPanelNum.EPN_One ? fair.nParam2 : fair.nParam3)
            .Select((prize, line) => new Field(dial == EPanelNum.EPN_One && line + 1 >= LuckField ? line + 2 : line + 1, prize)),
    ];

    public sealed record Field(int Index, DrawPools.Prize Prize);
}
