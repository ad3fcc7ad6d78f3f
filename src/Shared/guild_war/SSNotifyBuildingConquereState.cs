using Shared;

namespace velmorprotocol;

[Message(324)]
public sealed class SSNotifyBuildingConquereState
{
    [Field(1)] public SCNotifyBuildingConquereState? conquere_info; // the notification to pass on
    [Field(2)] public uint guild_id_a; // guild of side a
    [Field(3)] public uint guild_id_b; // guild of side b
}
