using Shared;

namespace velmorprotocol;

[Message(93)]
public sealed class SSResProduceEnemyMsg
{
    [Field(1)] public int targetPlayerID;
    [Field(2)] public int fromGetSoul;
    [Field(4)] public bool fromWin;
    [Field(5)] public EnemyItem? enemyInfo;
    [Field(6)] public int targetTaskId;
    [Field(7)] public int targetTaskLevel;
}
