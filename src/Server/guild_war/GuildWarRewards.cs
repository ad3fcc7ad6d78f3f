using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The end of a pair's war: its result, what everybody did, and what that brings.</summary>
internal static class GuildWarRewards
{
    private const int Won = 31;
    private const int Lost = 32;

    // The numbers by which a guild's news tells the result.
    private const uint RoundWon = 1, RoundLost = 2, AllWon = 3;

    private const double Close = 0.8;

    // Souls by place in each of the three rounds, in wins of the player's best campaign level.
    private const int MostWins = 10;
    private const int FewestWins = 4;

    public static void Settle(Turn turn, Cycle<GuildSeason> cycle, GuildPair pair, WarMap map)
    {
        pair.players = Ranking(turn.World, map);
        foreach (var guild in new[] { pair.red, pair.blue })
        {
            Report(turn, cycle, pair, guild);
        }

        foreach (var fighter in map.fighters.Where(static fighter => fighter is { isHuman: true, HasFought: true }))
        {
            var player = turn.World.Players.Find(fighter.id)!;
            var share = GuildWar.Mode.ShareOf(turn, player, cycle);
            var place = pair.players.FindIndex(row => row.player_id == fighter.id);
            var letter = map.sides[fighter.side].id == pair.winner ? Won : Lost;
            Mails.Send(turn.For(player), letter,
            [
                .. Mails.Attachments(letter).Select(gift => gift with { Count = (int)(gift.Count * share) }),
                new Reward(ERewardType.RT_GuildContribution, 0, Math.Max(1, (int)(fighter.earned * share))),
                Plunder.ByPlace(player, place, MostWins, FewestWins, share),
            ]);
        }
    }

    /// <summary>Shows the result to those on the map.</summary>
    public static void Tell(Turn turn, GuildPair pair, WarMap map)
    {
        pair.isTold = true;
        foreach (var player in new WarField(turn, map, GuildVoice.Instance).Watchers)
        {
            var seen = pair.SeenBy(new WarField(turn.For(player), map, GuildVoice.Instance).Red.id);
            turn.For(player).Send(ProtocolType.SC_NOTIFY_GUILD_WAR_BATTLE_RLT, new SCNotifyGuildWarBattleRlt
            {
                guild_id_winner = (uint)pair.winner,
                guild_id_loser = (uint)(pair.winner == pair.red ? pair.blue : pair.red),
                guild_score_a = (uint)seen.redScore,
                guild_score_b = (uint)seen.blueScore,
            });
        }
    }

    // Only a guild that has sent somebody reads of its war, or its news would hold nothing else.
    private static void Report(Turn turn, Cycle<GuildSeason> cycle, GuildPair pair, int id)
    {
        if (Guilds.Find(turn.World, id) is not { } guild
            || !guild.members!.Exists(member => cycle.players.Contains((int)member.uid)))
        {
            return;
        }

        var (won, own, other) =
            (pair.winner == id, pair.red == id ? pair.redScore : pair.blueScore, pair.red == id ? pair.blueScore : pair.redScore);
        var isClose = own > other * Close;
        Guilds.Report(turn, guild, GuildNewsMsgType.GUILD_NEWS_GUILD_WAR_STATE, new GuildNewsInfo
        {
            news_data = (uint)cycle.state.rounds.Count,
            news_data1 = won ? RoundWon : RoundLost,
            char_uid = won || isClose ? 1u : 0,
        });
        if (cycle.state.guilds.Find(one => one.Id == id)!.wins == GuildWar.Rules.nRoundCount)
        {
            Guilds.Report(turn, guild, GuildNewsMsgType.GUILD_NEWS_GUILD_WAR_STATE, new GuildNewsInfo { news_data1 = AllWon });
        }
    }

    /// <summary>Those who have fought on a map, the best first.</summary>
    public static List<GuildWarPlayerScore> Ranking(World world, WarMap map)
    {
        List<GuildWarPlayerScore> rows =
        [
            .. map.fighters.Where(static fighter => fighter.HasFought).OrderByDescending(static fighter => fighter.wins)
                .ThenByDescending(static fighter => fighter.earned).Select((fighter, place) => new GuildWarPlayerScore
                {
                    rank = (uint)(place + 1),
                    player_id = (uint)fighter.id,
                    player_name = WarField.NameOf(world, fighter.id),
                    server_id = (uint)world.Options.ServerId,
                    guild_id = (uint)map.sides[fighter.side].id,
                    guild_name = map.sides[fighter.side].name,
                    round_win = (uint)fighter.wins,
                    round_contribution = (uint)fighter.earned,
                }),
        ];
        return rows;
    }
}
