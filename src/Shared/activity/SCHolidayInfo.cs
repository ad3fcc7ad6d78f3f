using Shared;

namespace velmorprotocol;

[Message(57)]
public sealed class SCHolidayInfo
{
    [Field(1)] public int self_jifen; // the player's own holiday points
    [Field(2)] public int self_guild_contribution; // the player's own contribution to the guild
    [Field(3)] public int guild_contribution; // the guild's total contribution
    [Field(4)] public int guild_rewarded;
    [Field(5)] public int server_contribution; // the server's total contribution
    [Field(6)] public int server_rewarded; // bit mask of server reward rows already claimed
    [Field(7)] public int left_challenge_count; // holiday level challenges left
    [Field(8)] public int cur_challenge_buy_count; // challenge purchases made
    [Field(9)] public int unlock_mapid; // the highest unlocked holiday map id (the holiday level reached)
    [Field(10)] public List<int>? shop_ids; // ids of the holiday's markets
}
