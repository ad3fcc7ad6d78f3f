using velmorprotocol;

namespace Shared;

/// <summary>What both ends calculate in the country war.</summary>
public static class CountryWarRules
{
    public const int Robbers = 99;
    public const int LastCountry = 4;
    public const int Resources = 3;
    public const int Engines = 3;

    /// <summary>By how much a button changes a team's least troops.</summary>
    public const int LeastTroopsStep = 1000;

    private const int SecondsADay = 86400;
    private const int PerPower = 10000;

    /// <summary>The most troops that a power leads, with what the battle array adds.</summary>
    public static int MostTroops(int power, int arrayLevel, int arrayRank)
    {
        var rate = CSVZhanliLevel.Instance().GetItem(CSVZhanliLevel.Instance().LevelOf(power))?.nZl2Bl ?? 1;
        return (int)(rate * power / PerPower) + (ArmyShares.BattleArray(arrayLevel, arrayRank)?.Soldiers ?? 0);
    }

    /// <summary>The price of the next pack of supplies, by the number already bought.</summary>
    public static int PackPrice(int[] prices, int bought, int powerLevel) =>
        (int)((CSVZhanliLevel.Instance().GetItem(powerLevel)?.nBuyResCostRate ?? 1)
            * prices[Math.Clamp(bought, 0, prices.Length - 1)]);

    /// <summary>
    /// What a declaration must not have: line breaks, and signs with a meaning of their own.
    /// Sentences need blanks between their words, apostrophes and question marks.
    /// </summary>
    public static bool HasForbiddenSign(string text) =>
        text.Any(static sign => (char.IsWhiteSpace(sign) && sign != ' ') || "\"|*/[]".Contains(sign));

    /// <summary>A road of the map joins the two cities, whoever holds them.</summary>
    public static bool AreNeighbours(int city, int other) => CSVCupCountryPaths.Instance().m_kItems.Values.Any(road =>
        (road.nFromCity == city && road.nTarCity == other) || (road.nFromCity == other && road.nTarCity == city));

    /// <summary>Merit that a place in the ranking, or else a rank, adds at the season's end.</summary>
    public static int EndBonus(CCFinalRewardInfo reward) => reward switch
    {
        { selfTopRank: >= 0 } => CSVCupCountryTop.Instance().GetItem(reward.selfTopRank)?.nAddReward ?? 0,
        { selfJunjie: >= 0 } => CSVCupCountryJunjieConf.Instance().GetItem(reward.selfJunjie)?.nAddReward ?? 0,
        _ => 0,
    };

    /// <summary>The merit with its bonus, raised by the cities that the country holds.</summary>
    public static int EndMerit(CCFinalRewardInfo reward, IEnumerable<int> cities) =>
        (int)((1 + cities.Sum(static city => CSVCupCountryCitys.Instance().GetItem(city)?.dRewardCoeff ?? 0))
            * (reward.selfZhangong + EndBonus(reward)));

    /// <summary>The hours in which small countries are left alone.</summary>
    public readonly record struct NightWatch(int Start, int Length)
    {
        public static NightWatch Of(CSVCupCountryConf.Item season) =>
            new((season.arrNightProtectStartTime[0] * 3600) + (season.arrNightProtectStartTime[1] * 60),
                season.nNightProtectTime * 60);

        /// <summary>Seconds of it that fall on the next day.</summary>
        public int NextDay => Start + Length > SecondsADay ? (Start + Length) % SecondsADay : 0;

        /// <param name="zone">Hours from universal time.</param>
        public bool Includes(long time, double zone)
        {
            var second = (time + (long)(zone * 3600)) % SecondsADay;
            return Length > 0 && (NextDay > 0 ? second >= Start || second < NextDay : second >= Start && second < Start + Length);
        }
    }
}
