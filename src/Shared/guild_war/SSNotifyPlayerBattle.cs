using Shared;

namespace velmorprotocol;

[Message(323)]
public sealed class SSNotifyPlayerBattle
{
    [Field(1)] public SCNotifyPlayerBattle? battle_info; // the notification to pass on
}
