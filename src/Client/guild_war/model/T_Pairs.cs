using velmorprotocol;

namespace Client;

// Who fights whom, in words that both wars share.

public class T_SimpleInfo
{
    public uint guild_id;
    public string? guild_name;
    public uint rank;
    public uint level;
    public uint total_fighting;
    public uint server_id;
    public uint mem_count;
    public uint backup_flag;

    public T_SimpleInfo(GuildWarGuildSimpleInfo? guild)
    {
        if (guild is not null)
        {
            (guild_id, guild_name, rank, level) = (guild.guild_id, guild.guild_name, guild.rank, guild.level);
            (total_fighting, server_id, mem_count, backup_flag) =
                (guild.total_fighting, guild.server_id, guild.mem_count, guild.backup_flag);
        }
    }

    public T_SimpleInfo(GlobalWarRoomSimpleInfo? room) =>
        (guild_id, total_fighting) = (room?.room_id ?? 0, room?.total_fighting ?? 0);
}

public class T_PairNode
{
    public T_SimpleInfo guild_info_a;
    public T_SimpleInfo guild_info_b;
    public uint battle_rlt_a;
    public uint battle_rlt_b;
    public uint battle_score_a;
    public uint battle_score_b;

    /// <summary>The results of the rounds so far; null between rooms.</summary>
    public List<uint>? rlts_a;
    public List<uint>? rlts_b;

    /// <summary>Told here only between rooms.</summary>
    public uint stage_idx;
    public uint stage_end_time;

    public T_PairNode(GuildWarPairNode pair)
    {
        (guild_info_a, guild_info_b) = (new(pair.guild_info_a), new(pair.guild_info_b));
        (battle_rlt_a, battle_rlt_b, battle_score_a, battle_score_b) =
            (pair.battle_rlt_a, pair.battle_rlt_b, pair.battle_score_a, pair.battle_score_b);
        (rlts_a, rlts_b) = ([.. pair.rlts_a ?? []], [.. pair.rlts_b ?? []]);
    }

    public T_PairNode(GlobalWarPairNode pair)
    {
        (guild_info_a, guild_info_b) = (new(pair.room_info_a), new(pair.room_info_b));
        (battle_score_a, battle_score_b, stage_idx, stage_end_time) =
            (pair.battle_score_a, pair.battle_score_b, pair.stage_idx, pair.stage_end_time);
    }
}

/// <summary>The best fighters of a round.</summary>
public class T_PlayerRanking
{
    public uint player_id;
    public List<T_PlayerScore> PlayerScores;

    public T_PlayerRanking(SCGuildWarRoundGlobalPlayerRanking ranking) =>
        (player_id, PlayerScores) =
            (ranking.player_id, [.. (ranking.PlayerScores ?? []).Select(static score => new T_PlayerScore(score))]);

    public T_PlayerRanking(SCGlobalWarPlayerRanking ranking) =>
        (player_id, PlayerScores) =
            (ranking.player_id, [.. (ranking.PlayerScores ?? []).Select(static score => new T_PlayerScore(score))]);
}

public class T_PlayerScore
{
    public uint rank;
    public uint player_id;
    public string? player_name;
    public uint server_id;
    public uint guild_id;
    public string? guild_name;
    public uint total_win;
    public uint round_win;
    public uint round_contribution;

    public T_PlayerScore(GuildWarPlayerScore score)
    {
        (rank, player_id, player_name, server_id) = (score.rank, score.player_id, score.player_name, score.server_id);
        (guild_id, guild_name) = (score.guild_id, score.guild_name);
        (total_win, round_win, round_contribution) = (score.total_win, score.round_win, score.round_contribution);
    }

    public T_PlayerScore(GlobalWarPlayerScore score)
    {
        (rank, player_id, player_name, server_id) = (score.rank, score.player_id, score.player_name, score.server_id);
        (guild_id, round_win, round_contribution) = (score.room_id, score.round_win, score.round_contribution);
    }
}

/// <summary>What the war's screens know of a player they have looked at.</summary>
public class PlayerInfo
{
    public int id;
    public string name = "";
    public int zhanli;
    public List<int> csvids = [];
    public List<int> skinids = [];
}
