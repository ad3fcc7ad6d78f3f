using Shared;

namespace velmorprotocol;

[Message(288)]
public sealed class SCGlobalGuildInfo
{
    [Always(1)] public uint avatar_id; // leader's avatar picture id
    [Always(2)] public uint master_id; // leader's player id
    [Field(3)] public string? master_name; // leader's name
    [Always(4)] public uint master_fighting; // leader's power
    [Field(5)] public SelfAvatar? avatarInfo; // leader's avatar
}
