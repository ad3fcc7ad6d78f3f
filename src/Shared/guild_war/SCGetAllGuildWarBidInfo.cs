using Shared;

namespace velmorprotocol;

[Message(274)]
public sealed class SCGetAllGuildWarBidInfo
{
    [Field(1)] public uint bid_left_time; // server time (seconds) at which bidding closes
    [Field(2)] public List<GuildWarBidSimpleNode>? all_bid_guilds; // guilds that bid, in display order
    [Field(3)] public List<GuildWarBidFeedNode>? all_bid_feeds; // bid history
    [Field(4)] public uint guild_id;
    [Field(5)] public uint guild_title; // the player's post in the guild
    [Field(6)] public uint guild_money; // guild funds available for bidding
    [Field(7)] public uint guild_bid_count; // the guild's current bid
}
