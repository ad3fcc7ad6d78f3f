using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The arena's weeks.</summary>
internal sealed class ArenaSeason() : LadderSeason("arena")
{
    private const int ByPlace = 1;
    private const int ByLevel = 2;

    // Letters: for bronze, silver and gold; and for the places of CSVArenaSeasonReward.
    private const int LevelLetter = 11;
    private const int LevelsATier = 5;
    private const int PlaceLetter = 21;

    // A bot begins the week with this share of the height that his power takes him to.
    private const double FirstDaysShare = 0.8;
    private const int PointsADay = 17;

    // At the last level points have no end, and the strongest bots fight as often as they may.
    private const int MostPointsADay = 150;

    public static ArenaTotalRank List(Turn turn, List<(Player Player, int Standing)> standings, long closes) => new()
    {
        kTotalRank = [.. standings.Take(Listed).Select(row => new ArenaTotalRankData
        {
            iZhanli = Power.Of(row.Player),
            iTotalValue = row.Standing,
            strName = row.Player.Face.playername,
            guildName = Guilds.NameFor(turn.World, row.Player),
            playerID = row.Player.Id,
            avatarID = row.Player.Face.avatarmodel,
            avatarInfo = row.Player.Face.avatarInfo,
        })],
        iMyRank = 1 + standings.FindIndex(row => row.Player == turn.Player),
        iCloseTime = (uint)closes,
    };

    protected override int DaysOf(World world) => ArenaRules.SecondsASeason / ServerClock.SecondsADay;

    protected override int? StandingIn(Player player, int season) =>
        player.Look<ArenaAsset>() is var arena && arena.iCurSeasonID == season
            ? ArenaRules.Standing(arena.iArenaLevel, arena.iArenaPoint)
            : null;

    protected override int StandingOf(Player bot, int luck, long day, double share)
    {
        var levels = CSVArenaLevel.Instance().m_kItems;
        var level = Math.Clamp(1 + (int)(HeightOf(bot) * double.Lerp(FirstDaysShare, 1, share) * levels.Count), 1, levels.Count);
        return ArenaRules.Standing(level, levels[level].nAdvNeedPoint is > 0 and var most
            ? (luck + (int)(PointsADay * day)) % most
            : luck + (int)(MostPointsADay * day * (1 + (luck / 100.0)) / 2));
    }

    protected override void Pay(Turn own, int place)
    {
        var (rewards, level) = (CSVArenaSeasonReward.Instance().m_kItems.Values, own.Player.Look<ArenaAsset>().iArenaLevel);
        if (rewards.FirstOrDefault(row => row.nLevelType == ByLevel && row.nLevelParam == level) is { } ofLevel)
        {
            var letter = LevelLetter + ((level - 1) / LevelsATier);
            Mails.Send(own, letter,
                [.. Rewards.Read(ofLevel.strNormalReward, ofLevel.strStoneReward), .. Mails.Attachments(letter)]);
        }

        foreach (var (step, row) in rewards.Where(static row => row.nLevelType == ByPlace).Index()
            .Where(row => place <= row.Item.nLevelParam).Take(1))
        {
            RankLetters.Send(own, ERankType.ERT_Arena, PlaceLetter + step, Rewards.Read(row.strNormalReward, row.strStoneReward));
        }
    }
}
