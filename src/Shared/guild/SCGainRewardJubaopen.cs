using Shared;

namespace velmorprotocol;

[Message(235)]
public sealed class SCGainRewardJubaopen
{
    [Always(1)] public uint basic_junling; // basic junling of the cornucopia reward
    [Always(2)] public uint extra_junling; // extra junling of the cornucopia reward
}
