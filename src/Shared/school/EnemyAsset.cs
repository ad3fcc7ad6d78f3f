using Shared;

namespace velmorprotocol;

/// <summary>The defence log.</summary>
[Message(92)]
public sealed class EnemyAsset
{
    [Field(1)] public List<EnemyItem>? arrEnemyItem; // log entries in server order
    [Field(2)] public int defenceRewardCount; // defence rewards already claimed
}
