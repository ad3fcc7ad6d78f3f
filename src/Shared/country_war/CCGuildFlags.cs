/*
 * Wraps the CCGuildFlag entries in one message; guildFlag may be null.
 */
using Shared;

namespace velmorprotocol;

[Message(405)]
public sealed class CCGuildFlags
{
    [Field(1)] public List<CCGuildFlag>? guildFlag;
}
