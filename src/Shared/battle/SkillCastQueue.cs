/*
 * Carries the skills cast by hand, each entry tying a caster and a skill to a frame and a side.
 */
using Shared;

namespace velmorprotocol;

[Message(120)]
public sealed class SkillCastQueue
{
    [Field(1)] public List<Item>? items;

    /// <summary>One skill cast by hand.</summary>
    [Message(121)]
    public sealed class Item
    {
        [Always(1)] public int casterGID;
        [Always(2)] public int skillID;
        [Always(3)] public int castFrame;
        [Always(4)] public int side;
    }
}
