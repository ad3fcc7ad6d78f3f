using Shared;

namespace velmorprotocol;

/// <summary>One guild.</summary>
[Message(211)]
public sealed class GuildDetailInfo
{
    [Always(1)] public uint id; // guild id
    [Field(2)] public string? name; // guild name
    [Always(3)] public uint level;
    [Field(4)] public string? desc; // description
    [Field(5)] public string? notice; // notice board text
    [Always(6)] public uint exp; // guild experience
    [Always(7)] public ulong money; // guild funds
    [Always(8)] public uint mem_count; // number of members
    [Always(9)] public uint master_uid;
    [Always(10)] public uint total_fighting; // summed power of the members
    [Always(11)] public uint ranking; // rank of the guild
    [Field(12)] public string? master_name;
    [Field(13)] public List<uint>? labels; // the guild flag
    [Always(14)] public uint win_count;
    [Always(15)] public uint recuit_type; // recruitment setting
}
