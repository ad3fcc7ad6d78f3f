using Shared;

namespace velmorprotocol;

/// <summary>The whole kungfu state of the local player.</summary>
[Message(450)]
public sealed class SCKungfuInfo
{
    [Field(1)] public KungfuPlayer? kMySelf; // the local player's record
    [Field(2)] public KungfuRoom? kRoom; // the current room
    [Field(3)] public int kOnlineNumber; // number of players in the mode, shown by the lobby
    [Field(4)] public int iTheme; // the current theme, a row id of the kungfu theme table
}
