using Shared;
using velmorprotocol;
using static Shared.ProtocolType;

namespace Server;

/// <summary>Bids, pairs and rankings of a season.</summary>
internal static class GuildWarLists
{
    private const int Ranked = 100;

    public static void Register(Routes routes)
    {
        routes.On(CS_REQ_GET_ALL_GUILD_WAR_BID_INFO, SendBids);
        routes.On<CSReqBidForGuildWar>(CS_REQ_BID_FOR_GUILD_WAR, Bid);
        routes.On(CS_REQ_GROUP_SERVER_GUILDS, SendGuilds);
        routes.On<CSReqGlobalGuildInfo>(CS_REQ_GLOBAL_GUILD_INFO, SendLeader);
        routes.On<CSReqGuildWarPairInfo>(CS_REQ_GUILD_WAR_PAIR_INFO,
            static (turn, request) => SendPairs(turn, SC_GUILD_WAR_SELF_PAIR_INFO, (int)request.guild_id));
        routes.On(CS_REQ_GUILD_WAR_GROUP_ALL_PAIRS_INFO, static turn => SendPairs(turn, SC_GUILD_WAR_GROUP_ALL_PAIRS_INFO, 0));
        routes.On(CS_REQ_GUILD_WAR_GLOBAL_GUILD_RANKING, SendGuildRanking);
        routes.On(CS_REQ_GUILD_WAR_GLOBAL_PLAYER_RANKING, SendPlayerRanking);
        routes.On<CSReqGuildWarRoundGlobalPlayerRanking>(CS_REQ_GUILD_WAR_ROUND_GLOBAL_PLAYER_RANKING, SendKills);
        routes.On<CSReqGuildWarBattleFeed>(CS_REQ_GUILD_WAR_ROUND_BATTLE_FEED, SendFeed);
    }

    /// <summary>A pair with both guilds as they were, and all their results of the season.</summary>
    public static GuildWarPairNode Show(GuildSeason season, GuildPair pair) => new()
    {
        guild_info_a = Copy(season, pair.red),
        guild_info_b = Copy(season, pair.blue),
        battle_rlt_a = pair.winner == pair.red ? 1u : 0,
        battle_rlt_b = pair.winner == pair.blue ? 1u : 0,
        battle_score_a = (uint)pair.redScore,
        battle_score_b = (uint)pair.blueScore,
        rlts_a = Results(season, pair.red),
        rlts_b = Results(season, pair.blue),
    };

    private static int OwnGuild(Turn turn) => Guilds.Of(turn.World, turn.Player)?.id ?? 0;

    private static GuildWarGuildSimpleInfo Copy(GuildSeason season, int guild)
    {
        var kept = season.guilds.Find(one => one.Id == guild)!.guild;
        return new()
        {
            guild_id = kept.guild_id,
            guild_name = kept.guild_name,
            rank = kept.rank,
            level = kept.level,
            total_fighting = kept.total_fighting,
            server_id = kept.server_id,
            mem_count = kept.mem_count,
            master_name = kept.master_name,
        };
    }

    private static List<uint> Results(GuildSeason season, int guild) =>
        [.. season.rounds.Select(round => round.Find(pair => pair.Has(guild))).OfType<GuildPair>()
            .Where(static pair => pair.winner != 0).Select(pair => pair.winner == guild ? 1u : 0)];

    // Nobody sees what others bid before the bidding is over.
    private static void SendBids(Turn turn)
    {
        var season = GuildWar.Mode.Advance(turn).state;
        var (stage, own) = (GuildWar.Mode.Stage(turn), OwnGuild(turn));
        var isOpen = stage.stage_idx == (uint)guild_war_stage.STAGE_BID;
        var guild = own == 0 ? null : Guilds.Find(turn.World, own);
        turn.Send(SC_GET_ALL_GUILD_WAR_BID_INFO, new SCGetAllGuildWarBidInfo
        {
            bid_left_time = isOpen ? stage.stage_end_time : (uint)turn.Now,
            all_bid_guilds = [.. season.guilds.Select(one => new GuildWarBidSimpleNode
            {
                guild_id = one.guild.guild_id,
                name = one.guild.guild_name,
                bid_count = isOpen ? 0 : (uint)one.bid,
            })],
            all_bid_feeds = [.. season.bids.Where(bid => bid.guild == own)
                .Select(static bid => new GuildWarBidFeedNode { name = bid.name, bid_count = (uint)bid.count })],
            guild_id = (uint)own,
            guild_title = guild?.Member(turn.Player.Id)?.title ?? 0,
            guild_money = (uint)(guild?.tickets ?? 0),
            guild_bid_count = (uint)(season.guilds.Find(one => one.Id == own)?.bid ?? 0),
        });
    }

    private static void Bid(Turn turn, CSReqBidForGuildWar request)
    {
        var guild = Guilds.Led(turn);
        var season = GuildWar.Mode.Act(turn).state;
        Refusal.Unless(GuildWar.Mode.Stage(turn).stage_idx == (uint)guild_war_stage.STAGE_BID, "UI_GuildWar_EndBid");
        var contender = season.guilds.Find(one => one.Id == guild.id) ?? throw new Refusal("GuildWar_NotIn");
        Refusal.Unless(request.bid_count > 0 && request.bid_count <= guild.tickets, "GuildWar_Tickets");
        guild.tickets -= request.bid_count;
        contender.bid += (int)request.bid_count;
        season.bids.Add(new GuildBid { guild = guild.id, name = turn.Player.Face.playername, count = (int)request.bid_count });
        turn.Send(SC_BID_FOR_GUILD_WAR, new SCBidForGuildWar { bid_count = request.bid_count });
        Guilds.Tell(turn, guild);
    }

    private static void SendGuilds(Turn turn)
    {
        var season = GuildWar.Mode.Advance(turn).state;
        turn.Send(SC_GROUP_SERVER_GUILDS, new SCGroupServerGuilds
        {
            server_guilds = season.guilds.Count == 0 ? null
                : [new GuildWarSingleServerGuilds
                {
                    server_id = (uint)turn.World.Options.ServerId,
                    guilds = [.. season.guilds.Select(one => Copy(season, one.Id))],
                }],
        });
    }

    private static void SendLeader(Turn turn, CSReqGlobalGuildInfo request)
    {
        var master = Guilds.All(turn.World).FirstOrDefault(guild => guild.id == request.guild_id)?.Master;
        var player = turn.World.Players.Find((int)(master?.uid ?? 0)) ?? throw new Refusal(Refusal.Gone);
        turn.Send(SC_GLOBAL_GUILD_INFO, new SCGlobalGuildInfo
        {
            avatar_id = (uint)player.Face.avatarmodel,
            master_id = (uint)player.Id,
            master_name = player.Face.playername,
            master_fighting = (uint)Power.Of(player),
            avatarInfo = player.Face.avatarInfo,
        });
    }

    // The list of all pairs shows only the present round; a guild's list has its own pair first in every round so far.
    private static void SendPairs(Turn turn, ProtocolType id, int guild)
    {
        var season = GuildWar.Mode.Advance(turn).state;
        var (stage, own) = (GuildWar.Mode.Stage(turn), OwnGuild(turn));
        var rounds = season.rounds.Select((pairs, round) => new GuildWarRoundPairNode
        {
            round_id = (uint)(round + 1),
            pairs = [.. pairs.OrderByDescending(pair => pair.Has(guild)).Select(pair => Show(season, pair.SeenBy(own)))],
            stage_idx = round + 1 < season.rounds.Count ? (uint)guild_war_stage.STAGE_IDLE : stage.stage_idx,
            stage_end_time = stage.stage_end_time,
        });
        turn.Send(id, new SCGuildWarPairInfo
        {
            season_info = stage,
            pairs = [.. guild == 0 ? rounds.TakeLast(1) : rounds],
            guild_id = (uint)own,
        });
    }

    private static void SendGuildRanking(Turn turn)
    {
        var season = GuildWar.Mode.Advance(turn).state;
        turn.Send(SC_GUILD_WAR_GLOBAL_GUILD_RANKING, new SCGuildWarGlobalGuildRanking
        {
            GuildScores =
            [
                .. season.guilds.OrderByDescending(static one => one.wins).ThenByDescending(static one => one.score - one.against)
                    .Select(static (one, place) => new GuildWarGuildScore
                    {
                        rank = (uint)(place + 1),
                        server_id = one.guild.server_id,
                        guild_id = one.guild.guild_id,
                        guild_name = one.guild.guild_name,
                        win_count = (uint)one.wins,
                        self_score = (uint)one.score,
                        opponent_score = (uint)one.against,
                    }),
            ],
            guild_id = (uint)OwnGuild(turn),
        });
    }

    private static void SendPlayerRanking(Turn turn)
    {
        var season = GuildWar.Mode.Advance(turn).state;
        var rows = season.rounds.SelectMany(static round => round)
            .SelectMany(static pair => pair.players).GroupBy(static row => row.player_id)
            .Select(static rows => (Row: rows.Last(), Wins: (uint)rows.Sum(static row => row.round_win)))
            .OrderByDescending(static best => best.Wins).Take(Ranked);
        turn.Send(SC_GUILD_WAR_GLOBAL_PLAYER_RANKING, new SCGuildWarGlobalPlayerRanking
        {
            player_id = (uint)turn.Player.Id,
            PlayerScores = [.. rows.Select(static (best, place) => new GuildWarPlayerScore
            {
                rank = (uint)(place + 1),
                player_id = best.Row.player_id,
                player_name = best.Row.player_name,
                server_id = best.Row.server_id,
                guild_id = best.Row.guild_id,
                guild_name = best.Row.guild_name,
                total_win = best.Wins,
                round_win = best.Row.round_win,
                round_contribution = best.Row.round_contribution,
            })],
        });
    }

    private static void SendKills(Turn turn, CSReqGuildWarRoundGlobalPlayerRanking request)
    {
        var season = GuildWar.Mode.Advance(turn).state;
        var pair = season.rounds.ElementAtOrDefault((int)request.round_idx - 1)
            ?.Find(pair => pair.Has((int)request.guild_id_a) && pair.Has((int)request.guild_id_b));
        var map = pair is { winner: 0 } ? GuildWarOrders.MapOf(season, pair.red) : null;
        turn.Send(SC_GUILD_WAR_ROUND_GLOBAL_PLAYER_RANKING, new SCGuildWarRoundGlobalPlayerRanking
        {
            player_id = (uint)turn.Player.Id,
            PlayerScores = map is null ? pair?.players ?? [] : GuildWarRewards.Ranking(turn.World, map),
        });
    }

    private static void SendFeed(Turn turn, CSReqGuildWarBattleFeed request)
    {
        var map = GuildWarOrders.MapOf(GuildWar.Mode.Advance(turn).state, (int)request.guild_id_a);
        turn.Send(SC_GUILD_WAR_ROUND_BATTLE_FEED, new SCGuildWarBattleFeed
        {
            guild_id_a = request.guild_id_a,
            guild_id_b = request.guild_id_b,
            feeds = map is null ? null : new WarField(turn, map, GuildVoice.Instance).ShowFeed(),
        });
    }
}
