using Shared;

namespace velmorprotocol;

[Message(230)]
public sealed class SCVisitGuildMember
{
    [Always(1)] public uint obtained_junling; // junling (order tokens) gained by the visit
    [Field(2)] public string? visited_name; // name of the visited member
}
