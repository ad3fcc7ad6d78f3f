using Shared;

namespace Server;

/// <summary>The letters that a ranking sends when it is over, by the band in which a player has come in.</summary>
internal static class RankLetters
{
    /// <summary>A letter that several rankings share: its text says which one it was.</summary>
    public static void Send(Turn turn, ERankType ranking, int letter, IEnumerable<Reward>? rewards = null) =>
        Mails.Send(turn, letter, rewards, CSVTopList.Instance().GetItem((int)ranking)?.strName ?? "");

    /// <param name="kind">An nAwardType of CSVTopListAward.</param>
    /// <param name="place">From 1. A player behind the last band gets no letter.</param>
    public static void Send(Turn turn, int kind, int place)
    {
        if (CSVTopListAward.Instance().m_kItems.Values.FirstOrDefault(band => band.nAwardType == kind && place <= band.nRank)
            is { } band)
        {
            Mails.Send(turn, band.nMailAward, null, $"{place}");
        }
    }
}
