/*
 * Wraps the CCFactionSampleInfo entries in one message; factions may be null.
 */
using Shared;

namespace velmorprotocol;

[Message(410)]
public sealed class CCFactionSamepleInfoList
{
    [Field(1)] public List<CCFactionSampleInfo>? factions;
}
