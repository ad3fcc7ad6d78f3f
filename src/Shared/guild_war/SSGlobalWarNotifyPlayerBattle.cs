using Shared;

namespace velmorprotocol;

[Message(375)]
public sealed class SSGlobalWarNotifyPlayerBattle
{
    [Field(1)] public SCGlobalWarNotifyPlayerBattle? battle_info; // the notification
}
