using Shared;

namespace velmorprotocol;

[Message(431)]
public sealed class TroopEquip
{
    [Field(1)] public int nCsvId; // equipment id in the server's form
    [Field(2)] public float fPosX; // position, first coordinate
    [Field(3)] public float fPosY; // position, second coordinate
}
