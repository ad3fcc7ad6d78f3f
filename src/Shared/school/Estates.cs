using velmorprotocol;

namespace Shared;

/// <summary>What estates hold, and what it costs to look for somebody else's.</summary>
public static class Estates
{
    /// <summary>Minutes of production that an estate has room for.</summary>
    public const int Storage = 480;

    /// <summary>How long nobody plunders a player after he was plundered, unless he plunders somebody himself.</summary>
    public const int Protection = 8 * 60 * SecondsOfAMinute;

    private const int SecondsOfAMinute = 60;
    private const float Percent = 100;

    /// <summary>The souls in an estate.</summary>
    /// <param name="rate">Souls a minute.</param>
    public static long Held(SCResourceProduceAsset.ResUnit unit, int rate, long now) =>
        unit.leftRes + (unit.harvesttime == 0 ? 0 : Math.Max(0, now - unit.harvesttime) * rate / SecondsOfAMinute);

    public static int Rate(int index, int level) => CSVResProductUnit.Instance().Find(index, level)?.nRate ?? 0;

    /// <summary>The souls for one search; it gets dearer with each success.</summary>
    /// <param name="guildLevel">0 without a guild.</param>
    /// <param name="activity">The factor of an activity, else 1.</param>
    public static int SearchPrice(int successes, int powerLevel, int guildLevel, float activity)
    {
        var factor = CSVResProductFight.Instance().FactorOf(successes);
        float amount = CSVZhanliLevel.Instance().GetItem(powerLevel)?.nResAttack ?? 0;
        var saved = guildLevel == 0 ? 0 : CSVGuildTech.Instance().GetItem(guildLevel)?.nPlunderPercentCount ?? 0;
        return (int)((Percent - saved) / Percent * (activity * (factor * amount)));
    }

    /// <summary>The factors of the good harvest, for the price of a search and for production.</summary>
    public static (float Search, float Production) Harvest(CSVActivity.Item row)
    {
        var factors = row.strParam1.Split('|')[0].Split(' ');
        return (Read(0), Read(1));

        float Read(int place) =>
            place < factors.Length
                && float.TryParse(factors[place], System.Globalization.CultureInfo.InvariantCulture, out var factor)
                ? factor
                : 0;
    }

    public static bool IsProtected(SCResourceProduceAsset estates, long now) =>
        estates.lastlosttime < now && now - estates.lastlosttime <= Protection && estates.lastplundertime <= estates.lastlosttime;
}
