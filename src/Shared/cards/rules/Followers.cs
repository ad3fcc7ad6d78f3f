using velmorprotocol;

namespace Shared;

/// <summary>How much of a follower's abilities reaches the commander.</summary>
public static class Followers
{
    public const int NoPartner = -1;

    private const int Male = 1;

    // By advance level.
    private static readonly double[] _moraleOfSilver = [0.1, 0.2, 0.3, 0.4];
    private static readonly double[] _moraleOfGold = [0.2, 0.4, 0.6, 0.8];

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

    /// <summary>What a general adds as an attendant to the morale that her side begins with.</summary>
    public static double Morale(CSVCard.Item? row, int advanceLevel) =>
        row is null or { nGender: Male } ? 0 : (ECardQuality)row.nQuality switch
        {
            >= ECardQuality.CQ_Diamond => _moraleOfGold[^1],
            ECardQuality.CQ_Gold => _moraleOfGold.ElementAtOrDefault(advanceLevel),
            ECardQuality.CQ_Silver => _moraleOfSilver.ElementAtOrDefault(advanceLevel),
            _ => 0,
        };

    /// <summary>The same with what she adds on top under this commander.</summary>
    public static double MoraleUnder(OneCard commander, OneCard? attendant) =>
        attendant is null ? 0 : Morale(attendant.Row(), attendant.cardAdvLevel) * (1 + Cooperation(commander, attendant));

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
