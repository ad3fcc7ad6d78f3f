namespace Shared;

/// <summary>A stretch of a calendar, in seconds since 1970; its end is the next one's start.</summary>
/// <param name="Step">Its place in the cycle, which may have a phase more than once.</param>
public readonly record struct Period(long Cycle, int Step, int Phase, long Start, long End);

/// <summary>Phases that come round for ever: a day, a week, the stages of a war.</summary>
public sealed class Calendar
{
    private readonly (int Phase, int Seconds)[] _steps;
    private readonly long _offset;

    /// <param name="offset">When cycle 0 begins.</param>
    public Calendar(IEnumerable<(int Phase, int Seconds)> steps, long offset = 0)
    {
        (_steps, _offset) = ([.. steps], offset);
        Length = _steps.Sum(static step => (long)step.Seconds);
        if (Length == 0 || Array.Exists(_steps, static step => step.Seconds < 0))
        {
            throw new ArgumentException("A cycle must take some time, and no phase less than none.", nameof(steps));
        }
    }

    /// <summary>Of one cycle, in seconds.</summary>
    public long Length { get; }

    /// <summary>Cycles of a single phase.</summary>
    public static Calendar Every(int seconds, long offset = 0) => new([(0, seconds)], offset);

    public long StartOf(long cycle) => _offset + (cycle * Length);

    public Period At(long time)
    {
        var (cycle, rest) = Math.DivRem(time - _offset, Length);
        return From(rest < 0 ? cycle - 1 : cycle).First(period => time < period.End);
    }

    /// <summary>The first start of a phase after a time; none for a phase that never comes.</summary>
    public long? Next(int phase, long time) => From(At(time).Cycle).Take(2 * _steps.Length)
        .Where(period => period.Phase == phase && period.Start > time && period.End > period.Start)
        .Select(static period => (long?)period.Start).FirstOrDefault();

    private IEnumerable<Period> From(long cycle)
    {
        for (var start = StartOf(cycle); ; cycle++)
        {
            for (var step = 0; step < _steps.Length; step++)
            {
                yield return new Period(cycle, step, _steps[step].Phase, start, start += _steps[step].Seconds);
            }
        }
    }
}
