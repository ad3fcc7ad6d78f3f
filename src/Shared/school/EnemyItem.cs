using Shared;

namespace velmorprotocol;

/// <summary>One entry of the defence log.</summary>
[Message(91)]
public sealed class EnemyItem
{
    [Always(1)] public int bNew; // new-entry flag
    [Always(2)] public int iEnemyPID; // the other player's id
    [Always(3)] public long LastTime; // server time of the battle
    [Always(4)] public int iType;
    [Always(5)] public int LostRes; // card souls lost (type 1) or the defence reward (type 2)
    [Always(6)] public int RecordID; // record id named by the revenge and defence-reward requests
    [Field(7)] public List<int>? WarriorID; // card table ids of the other player's warriors, shown as portraits
    [Always(12)] public int iMaxZhanli; // the other player's highest combat power (gives the power title)
    [Field(13)] public string? strName; // the other player's name
    [Field(14)] public int serverID; // the other player's server id
    [Field(15)] public int showCard; // card shown for the other player
    [Field(16)] public int iLostResTask; // task that lost resources
    [Field(17)] public int iLostRewardLevel; // reward level that was lost
    [Field(18)] public SelfAvatar? avatarInfo; // the other player's avatar
}
