/*
 * Carries a list of force and radius pairs; the list itself may be null.
 */
using Shared;

namespace velmorprotocol;

[Message(116)]
public sealed class SpecialAttack
{
    [Field(1)] public List<Item>? items;

    [Message(117)]
    public sealed class Item
    {
        [Always(1)] public float fForce;
        [Always(2)] public float fRadius;
    }
}
