using velmorprotocol;

namespace Client;

/// <summary>What has happened in a war, newest as the server orders it.</summary>
public class T_SCBattleFeed
{
    public uint guild_id_a;
    public uint guild_id_b;
    public List<T_BattleFeed> feeds;

    public T_SCBattleFeed(SCGuildWarBattleFeed feed) =>
        (guild_id_a, guild_id_b, feeds) =
            (feed.guild_id_a, feed.guild_id_b, [.. (feed.feeds ?? []).Select(static entry => new T_BattleFeed(entry))]);

    public T_SCBattleFeed(SCGlobalWarBattleFeed feed) =>
        (guild_id_a, guild_id_b, feeds) =
            (feed.room_id_a, feed.room_id_b, [.. (feed.feeds ?? []).Select(static entry => new T_BattleFeed(entry))]);
}

public class T_BattleFeed
{
    public string? name_1;
    public uint guild_id_1;

    /// <summary>A <see cref="global_war_feed_type"/>, in both wars.</summary>
    public uint op_type;

    public string? name_2;
    public uint guild_id_2;

    /// <summary>Wins in a row, or a building.</summary>
    public uint extra_data;

    public uint time;

    /// <summary>A contribution earned, and by whom.</summary>
    public uint extra_data_1;
    public uint extra_data_2;

    public T_BattleFeed(GuildWarBattleFeed entry)
    {
        (name_1, guild_id_1, name_2, guild_id_2) = (entry.name_1, entry.guild_id_1, entry.name_2, entry.guild_id_2);
        (op_type, time, extra_data, extra_data_1, extra_data_2) =
            (entry.op_type, entry.time, entry.extra_data, entry.extra_data_1, entry.extra_data_2);
    }

    public T_BattleFeed(GlobalWarBattleFeed entry)
    {
        (name_1, guild_id_1, name_2, guild_id_2) = (entry.name_1, entry.room_id_1, entry.name_2, entry.room_id_2);
        (op_type, time, extra_data, extra_data_1, extra_data_2) =
            (entry.op_type, entry.time, entry.extra_data, entry.extra_data_1, entry.extra_data_2);
    }
}

/// <summary>A contribution that the player has earned.</summary>
public class T_RewardFeedData
{
    /// <summary>What was shown before it.</summary>
    public uint round_contribute;

    public uint kill_num;
    public uint kill_streak_num;
    public uint reward_value;
    public uint feedType;

    public override string ToString() =>
        FormattableString.Invariant(
            $"round_contribute:{round_contribute} kill_num:{kill_num} kill_streak_num:{kill_streak_num} reward_value{reward_value} feedType:{feedType}");
}
