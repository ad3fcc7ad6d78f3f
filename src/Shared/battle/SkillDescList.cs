/*
 * Gathers SkillDesc entries into one message; the list may be null.
 */
using Shared;

namespace velmorprotocol;

[Message(112)]
public sealed class SkillDescList
{
    [Field(1)] public List<SkillDesc>? skillList;
}
