namespace Shared;

/// <summary>A passive skill of a weapon between its level and the next.</summary>
/// <param name="Gained">Experience beyond the level reached.</param>
/// <param name="Span">Experience between the two levels.</param>
public readonly record struct PassiveProgress(CSVPassiveSkill.Item Skill, int Level, int Top, int Gained, int Span)
{
    public bool IsFull => Level >= Top;

    /// <summary>Experience that the next level still takes.</summary>
    public int Missing => IsFull ? 0 : Span - Math.Max(Gained, 0);
}
