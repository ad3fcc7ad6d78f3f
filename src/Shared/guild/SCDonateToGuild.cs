using Shared;

namespace velmorprotocol;

[Message(222)]
public sealed class SCDonateToGuild
{
    [Always(1)] public ulong cur_contribution; // the donor's available contribution after the donation
    [Always(2)] public ulong total_contribution; // the donor's total contribution
    [Always(3)] public ulong guild_money; // guild funds
    [Always(4)] public uint guild_exp; // guild experience
    [Always(5)] public uint guild_level;
    [Always(6)] public uint guild_tech_level;
}
