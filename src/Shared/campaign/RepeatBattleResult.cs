using Shared;

namespace velmorprotocol;

/// <summary>One run of a campaign sweep.</summary>
[Message(208)]
public sealed class RepeatBattleResult
{
    [Always(1)] public int index;
    [Always(2)] public int iCardID; // card table id won in this run
    [Always(3)] public int iCardSoup;
    [Field(4)] public List<OneMagicWeapon>? Weapon; // magic weapons won
    [Field(5)] public List<stGoods>? resources; // goods won
}
