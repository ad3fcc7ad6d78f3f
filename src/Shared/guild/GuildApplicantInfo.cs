using Shared;

namespace velmorprotocol;

/// <summary>One applicant.</summary>
[Message(210)]
public sealed class GuildApplicantInfo
{
    [Always(1)] public uint uid;
    [Field(2)] public string? name;
    [Always(3)] public uint level;
    [Always(4)] public uint fighting; // player power
    [Always(5)] public ulong total_contribution; // contribution earned in total
    [Always(6)] public uint friend_warrior; // card id of the general the player shows
    [Field(7)] public SelfAvatar? avatarinfo; // avatar icon, icon type and frame
}
