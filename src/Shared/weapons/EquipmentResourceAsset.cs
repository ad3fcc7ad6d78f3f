/*
 * Carries the ticket, stone and wood amounts as plain integers in one message, each under its own
 * field number.
 */
using Shared;

namespace velmorprotocol;

/// <summary>The war-equipment resources.</summary>
[Message(132)]
public sealed class EquipmentResourceAsset
{
    [Field(1)] public int Ticket;
    [Field(2)] public int Stone;
    [Field(3)] public int StoneMid;
    [Field(4)] public int StoneSuper;
    [Field(5)] public int Wood;
    [Field(6)] public int WoodMid;
    [Field(7)] public int WoodSuper;
}
