using Shared;

namespace velmorprotocol;

[Message(234)]
public sealed class SCGuildActivityInfo
{
    [Always(1)] public uint huangjin_member_count; // guild members who took part in the yellow battle
    [Always(2)] public uint huangjin_total_killed; // enemies the guild killed in the yellow battle
    [Always(3)] public uint jubaopen_member_count; // guild members who invested in the cornucopia
    [Field(4)] public List<string>? jubaopen_news; // cornucopia news lines, shown in the order received
    [Always(5)] public uint extra_rewards; // the cornucopia's extra reward reached so far, shown as a number
}
