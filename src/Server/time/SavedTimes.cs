using System.Numerics;
using System.Runtime.InteropServices;
using Shared;

namespace Server;

/// <summary>
/// Mends what was saved while the clock was ahead, so that nobody waits until it is that time again: what lies in the future
/// counts as now. Features name their times with <see cref="Routes.KeepsTimes{T}"/>.
/// </summary>
internal sealed class SavedTimes(World world)
{
    private readonly long _now = world.Clock.Present;

    /// <summary>Mends what belongs to nobody, and to those who are in the game.</summary>
    public static void Mend(Turn turn)
    {
        turn.World.Routes.WorldTimes.ForEach(mend => turn.World.Apart(turn, own => mend(own.World, new SavedTimes(own.World))));
        ServerClock.ToAll(turn, MendPlayer);
    }

    public static void MendPlayer(Turn turn)
    {
        var times = new SavedTimes(turn.World);
        turn.World.Routes.PlayerTimes.ForEach(mend => turn.World.Apart(turn, own => mend(own.Player, times)));
    }

    public World World => world;

    /// <summary>When something has happened.</summary>
    public void Past<T>(ref T time)
        where T : struct, INumber<T> => time = T.Min(time, T.CreateSaturating(_now));

    public void Past(List<long>? times)
    {
        foreach (ref var time in CollectionsMarshal.AsSpan(times))
        {
            Past(ref time);
        }
    }

    public void Past<TKey>(Dictionary<TKey, long>? times)
        where TKey : notnull => End(times, 0);

    /// <summary>When something ends that lasts at most the given number of seconds.</summary>
    public void End<T>(ref T time, long longest)
        where T : struct, INumber<T> => time = T.Min(time, T.CreateSaturating(_now + longest));

    public void End<TKey>(Dictionary<TKey, long>? times, long longest)
        where TKey : notnull
    {
        foreach (var key in times?.Keys.ToList() ?? [])
        {
            End(ref CollectionsMarshal.GetValueRefOrNullRef(times!, key), longest);
        }
    }

    /// <summary>Something that was set for later comes after the time that was meant.</summary>
    public Due Mend(Due due) => due.Set > _now ? due with { Time = due.Time - due.Set + _now, Set = _now } : due;

    /// <summary>The day on which something was done, or another number of its kind.</summary>
    /// <param name="first">The number of the world's first day.</param>
    public void Day(ref int day, int first = 0) => day = Math.Min(day, ServerClock.Day(world) + first);

    public void Week(ref long week) => week = Math.Min(week, ServerClock.Weeks(world).At(_now).Cycle);
}
