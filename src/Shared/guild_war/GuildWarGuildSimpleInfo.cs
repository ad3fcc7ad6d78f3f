using Shared;

namespace velmorprotocol;

/// <summary>One guild as shown in pair tables and join lists.</summary>
[Message(279)]
public sealed class GuildWarGuildSimpleInfo
{
    [Field(1)] public uint guild_id;
    [Field(2)] public string? guild_name;
    [Field(3)] public uint rank; // guild rank
    [Field(4)] public uint level; // guild level
    [Field(5)] public uint total_fighting; // sum of the members' power
    [Field(6)] public uint server_id; // the guild's home server
    [Field(7)] public uint mem_count; // member count
    [Field(8)] public uint backup_flag; // flag of the entry
    [Field(9)] public string? master_name; // name of the guild master
}
