using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// The lists that a running component can stand in:
/// one for each hook that runs in passes, and one for each engine kind.
/// </summary>
[Flags]
internal enum Hooks
{
    None = 0,
    FirstFrame = 1,
    FixedStep = 2,
    EveryFrame = 4,
    AfterFrame = 8,
    DrawOverlay = 16,
    Move = 32,
    Draw = 64,
    Camera = 128,
    Collide = 256,
    Walk = 512,
    Lamp = 1024,
    Body = 2048,
}

/// <summary>Keeps, for each hook, the running components whose class overrides it, in the order of first switching on.</summary>
internal static class Passes
{
    private static readonly ConcurrentDictionary<Type, Hooks> _overridden = new();
    private static readonly PassList _first = new(Hooks.FirstFrame, static c =>
    {
        c.Started = true;
        c.RunFirstFrame();
    });
    private static readonly PassList _fixed = new(Hooks.FixedStep, static c => c.RunFixedStep());
    private static readonly PassList _every = new(Hooks.EveryFrame, static c => c.RunEveryFrame());
    private static readonly PassList _after = new(Hooks.AfterFrame, static c => c.RunAfterFrame());
    private static readonly PassList _overlay = new(Hooks.DrawOverlay, static c => c.RunDrawOverlay());
    private static readonly PassList _move = new(Hooks.Move, static c => ((IMover)c).Advance());
    private static readonly PassList[] _all = [_first, _fixed, _every, _after, _overlay, _move];
    private static int _sequence;

    /// <summary>Number of the pass under way or, between passes, of the last one.</summary>
    public static int Current { get; private set; } = 1;

    public static int NextSequence() => ++_sequence;

    public static void Join(Component c)
    {
        var wanted = _overridden.GetOrAdd(c.GetType(), FindOverridden) & ~c.Listed;
        if (c.Started)
        {
            wanted &= ~Hooks.FirstFrame;
        }
        c.Listed |= wanted;
        foreach (var list in _all)
        {
            if ((wanted & list.Hook) != 0)
            {
                list.Join(c);
            }
        }
    }

    /// <summary>Answers whether any component was there to run.</summary>
    public static bool FirstFrames() => Run(_first);

    public static void FixedStep() => Run(_fixed);

    public static void EveryFrame() => Run(_every);

    /// <summary>Clips, particles and sounds move on.</summary>
    public static void Move() => Run(_move);

    public static void AfterFrame() => Run(_after);

    public static void DrawOverlay() => Run(_overlay);

    public static void Clear()
    {
        foreach (var list in _all)
        {
            list.Clear();
        }
    }

    private static bool Run(PassList list)
    {
        list.TakeNew();
        Current++;
        return list.Run(Current);
    }

    private static Hooks FindOverridden(Type type)
    {
        var found = Hooks.FirstFrame | (typeof(IMover).IsAssignableFrom(type) ? Hooks.Move : Hooks.None);
        foreach (var (name, hook) in new[]
        {
            ("OnFixedStep", Hooks.FixedStep), ("OnEveryFrame", Hooks.EveryFrame),
            ("OnAfterFrame", Hooks.AfterFrame), ("OnDrawOverlay", Hooks.DrawOverlay),
        })
        {
            for (var t = type; t != typeof(Component) && t is not null; t = t.BaseType)
            {
                var method = t.GetMethod(name,
                    BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly,
                    Type.EmptyTypes);
                if (method is { IsVirtual: true } && method.GetBaseDefinition().DeclaringType == typeof(Component))
                {
                    found |= hook;
                    break;
                }
            }
        }
        return found;
    }
}
