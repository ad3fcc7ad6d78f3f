using velmorprotocol;

namespace Shared;

/// <summary>
/// Passing growth from one general to another:
/// the receiver ends with the better of both, the giver with the lesser.
/// </summary>
public static class Smriti
{
    /// <summary>The one level that the game asks for.</summary>
    public const int Level = 2;
    public const int GemsOfAReel = 100;

    /// <summary>In gems; none where the table names no price.</summary>
    public static int? Price(OneCard card, int level, ECardSmritiType type)
    {
        if (type == ECardSmritiType.CST_STONE_RETURN)
        {
            return CardStones.ResetPrice(CardStones.Light(card));
        }

        var row = CSVSmriti.Instance().m_kItems.Values
            .FirstOrDefault(row => row.nQuality == (int)card.Quality() && row.nAdvLevel == card.cardAdvLevel);
        return (type, level) switch
        {
            (ECardSmritiType.CST_NORMAL, 1) => row?.nNeedDiamond,
            (ECardSmritiType.CST_NORMAL, Level) => row?.nSuperNeedDiamond,
            (ECardSmritiType.CST_JUEXING_CHANGE, _) => row?.nJueXingNeedDiamond,
            _ => null,
        };
    }

    /// <summary>Reels are spent first.</summary>
    public static (int Reels, int Gems) Split(int price, float discount, int reelsHeld)
    {
        var due = (int)MathF.Ceiling(discount * price);
        var reels = Math.Max(0, reelsHeld);
        return (long)reels * GemsOfAReel < due
            ? (reels, due - (reels * GemsOfAReel))
            : ((due + GemsOfAReel - 1) / GemsOfAReel, 0);
    }

    /// <summary>Level, advance and, where both are awakened, the awakening's exp.</summary>
    /// <returns>Something has changed.</returns>
    public static bool PassGrowth(OneCard receiver, OneCard giver) =>
        Pass(ref receiver.caredLevel, ref giver.caredLevel)
        | Pass(ref receiver.cardAdvLevel, ref giver.cardAdvLevel)
        | (receiver.juexingActive && giver.juexingActive && Pass(ref receiver.juexingExp, ref giver.juexingExp));

    /// <summary>Each of the four stones by itself.</summary>
    /// <returns>Something has changed.</returns>
    public static bool PassStones(OneCard receiver, OneCard giver)
    {
        var better = Enumerable.Range(0, CardStones.Types)
            .Where(type => CardStones.Spent(giver, type) > CardStones.Spent(receiver, type)).ToList();
        foreach (var type in better)
        {
            (receiver.arrStoneLevel![type], giver.arrStoneLevel![type]) =
                (giver.arrStoneLevel[type], receiver.arrStoneLevel[type]);
            (receiver.arrStoneStar![type], giver.arrStoneStar![type]) = (giver.arrStoneStar[type], receiver.arrStoneStar[type]);
        }

        return better.Count > 0;
    }

    private static bool Pass(ref int received, ref int given)
    {
        var isBetter = given > received;
        (received, given) = (Math.Max(received, given), Math.Min(received, given));
        return isBetter;
    }
}
