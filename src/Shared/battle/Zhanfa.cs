/*
 * Carries entries that each tie a path number and a military type to a speed.
 */
using Shared;

namespace velmorprotocol;

[Message(118)]
public sealed class Zhanfa
{
    [Field(1)] public List<Item>? items;

    [Message(119)]
    public sealed class Item
    {
        [Always(1)] public int nPath;
        [Always(2)] public int nMiliType;
        [Always(3)] public float fSpeed;
    }
}
