using Battle;
using velmorprotocol;

namespace Server;

/// <summary>How a battle went, by the server's own reckoning and as the red side sees it.</summary>
/// <param name="Info">The battle with its outcome and all casts, as the records keep it.</param>
/// <param name="Dealt">The damage of each red warrior; machines don't count.</param>
public sealed record Fight(BattleInfo Info, IReadOnlyList<(WarriorDesc Warrior, long Damage)> Dealt)
{
    public BattleData Data => Info.battledata!;

    public bool Won => Info.bWin;

    public int Stars => Info.iGetStar;

    /// <summary>How long it takes to watch.</summary>
    public int Seconds => Info.iround / CardBattle.UsualRoundsPerSecond;

    public long Damage => Dealt.Sum(share => share.Damage);

    /// <summary>What the feature noted when the battle began, such as the level.</summary>
    public IReadOnlyList<int> Notes => Info.iparam ?? [];
}
