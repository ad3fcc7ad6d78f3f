using velmorprotocol;

namespace Shared;

/// <summary>How much of a follower's abilities reaches the commander.</summary>
public static class Followers
{
    public const int NoPartner = -1;

    public static float Share(int quality, int advanceLevel) =>
        (quality >= (int)ECardQuality.CQ_Diamond ? CardPrices.LastAdvance : advanceLevel) switch
        {
            0 => 0.2f,
            1 => 0.3f,
            2 => 0.4f,
            3 => 0.5f,
            _ => 0,
        };

    /// <summary>In single precision: 0.3 of 10 is 3 there, and 2.99 in a wider product.</summary>
    public static Abilities Given(OneCard follower, Abilities own)
    {
        var share = Share((int)follower.Quality(), follower.cardAdvLevel);
        return new((int)(share * own.Force), (int)(share * own.Intelligence), (int)(share * own.Troops));
    }

    /// <summary>The six places for partners that a general has, the empty ones too.</summary>
    public static (int Id, string Name, double Share)[] Cooperations(CSVCard.Item row) =>
    [
        (row.nCoopID1, row.strCoopName1, row.fCoopBonus1), (row.nCoopID2, row.strCoopName2, row.fCoopBonus2),
        (row.nCoopID3, row.strCoopName3, row.fCoopBonus3), (row.nCoopID4, row.strCoopName4, row.fCoopBonus4),
        (row.nCoopID5, row.strCoopName5, row.fCoopBonus5), (row.nCoopID6, row.strCoopName6, row.fCoopBonus6),
    ];

    /// <summary>By how much more a follower counts under this commander; the last entry that names the follower holds.</summary>
    public static double Cooperation(OneCard? commander, OneCard? follower) => Fitting(commander, follower).LastOrDefault().Share;

    /// <summary>Here the first entry holds.</summary>
    public static string CooperationName(OneCard? commander, OneCard? follower) =>
        Fitting(commander, follower).FirstOrDefault().Name ?? "";

    public static Abilities Together(OneCard? commander, OneCard? follower, Abilities given) =>
        given.Times(Cooperation(commander, follower));

    private static (int Id, string Name, double Share)[] Fitting(OneCard? commander, OneCard? follower)
    {
        if (commander?.Row() is not { } row || follower is null)
        {
            return [];
        }

        var troopId = follower.Row()?.arrTroopID[0] ?? 0;
        return Array.FindAll(Cooperations(row), entry => entry.Id != NoPartner && entry.Id == troopId);
    }
}
