using Shared;

namespace velmorprotocol;

[Message(35)]
public sealed class SCTopItem
{
    [Field(1)] public int rank; // place, 1 for the first
    [Field(2)] public int playerID; // player id of the entry
    [Field(3)] public string? playername;
    [Field(4)] public long score; // the ranked value
    [Field(6)] public int param1; // first kind-specific number
    [Field(7)] public int avatarID; // head-icon id, used when avatarInfo is absent or not valid
    [Field(8)] public string? guildName;
    [Field(9)] public int serverID;
    [Field(10)] public int param2; // second kind-specific number
    [Field(11)] public string? desc;
    [Field(12)] public SelfAvatar? avatarInfo;
    [Field(13)] public List<GlobalPlayer>? kTeamPlayer; // members of a ranked team (the bandit team ranking)
    [Field(14)] public uint recordTime; // server time in seconds at which the entry's value was reached
    [Field(15)] public string? sparam1;
    [Field(16)] public string? sparam2;
}
