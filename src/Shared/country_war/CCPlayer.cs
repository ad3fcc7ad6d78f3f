using Shared;

namespace velmorprotocol;

/// <summary>One player of the country war (the player's own state, a team member, an officer).</summary>
[Message(396)]
public sealed class CCPlayer
{
    [Field(1)] public int playerID;
    [Field(2)] public string? strName;
    [Field(3)] public int faction; // faction (country) of the player
    [Field(4)] public int zhanli; // combat power
    [Field(5)] public int zhangong; // war merit gathered this season
    [Field(6)] public int bingli; // current troop strength
    [Field(7)] public int city; // id of the city where the player stands
    [Field(8)] public int autoBuyBingliCnt;
    [Field(9)] public List<int>? resource;
    [Field(10)] public List<int>? qixies;
    [Field(11)] public int equipQixie; // the siege engine type (eCCQixieType) that the player has equipped
    [Field(12)] public int buyResCnt; // resource purchases made so far
    [Field(13)] public int ba_level; // battle-array level (troop bonus of the battle array)
    [Field(14)] public int ba_rank; // battle-array rank (troop bonus of the battle array)
    [Field(15)] public int voteTarget; // player id of the candidate this player voted for
    [Field(16)] public int impeachTarget; // player id of the king this player voted to impeach
    [Field(17)] public int joinShanzeiCity; // city id of the robber band the player joined
    [Field(18)] public int electMoney;
    [Field(19)] public int prestige; // election standing
    [Field(20)] public bool isJoinedShanzei; // the player has joined the robbers
    [Field(21)] public string? declare;
    [Field(22)] public int impeachDate; // server time (seconds) of the player's last impeachment vote
    [Field(23)] public int serverID; // the player's home server id (its name is shown beside the player)
    [Field(24)] public int followKingWillCount; // times the player followed the king's will
    [Field(25)] public int shanzeiJoinBookFaction; // faction whose robber band the player booked to join
    [Field(26)] public int shanzeiTreasureId;
    [Field(27)] public int resourceSource;
    [Field(28)] public int avatarID; // portrait, for whoever has made none of his own
    [Field(29)] public SelfAvatar? avatarInfo;
}
