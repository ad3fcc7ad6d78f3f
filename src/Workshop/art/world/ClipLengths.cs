namespace Workshop;

/// <summary>The seconds that a soldier's clips last. A siege counts on lengths of its own for each arm.</summary>
public sealed record ClipLengths(float Idle, float Run, float Attack1, float Attack2, float Die)
{
    public const float Climb = 1.067f;

    /// <summary>The volley leaves at 0.95 s.</summary>
    const float Shot = 1.2f;

    static readonly ClipLengths InBattle = new(1.5f, .75f, .85f, .85f, 1.1f);

    public static ClipLengths Of(Soldier kind, bool atSiege) => (kind, atSiege) switch
    {
        (Soldier.Archer, false) => InBattle with { Attack2 = Shot },
        (_, false) => InBattle,
        (Soldier.Archer, _) => new(5, .667f, .933f, Shot, 3.333f),
        (Soldier.Horse, _) => new(3.967f, 1, 1.333f, 2.167f, 3.333f),
        _ => new(8.067f, .667f, 1.033f, 2.167f, 2.967f),
    };
}
