using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The lists that a running component can stand in: one for each hook that runs in passes, and one for each engine kind.</summary>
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
    private static readonly PassList<FirstFrameHook> _first = new();
    private static readonly PassList<FixedStepHook> _fixed = new();
    private static readonly PassList<EveryFrameHook> _every = new();
    private static readonly PassList<AfterFrameHook> _after = new();
    private static readonly PassList<DrawOverlayHook> _overlay = new();
    private static readonly PassList<MoveHook> _move = new();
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
        if ((wanted & Hooks.FirstFrame) != 0) { _first.Join(c); }
        if ((wanted & Hooks.FixedStep) != 0) { _fixed.Join(c); }
        if ((wanted & Hooks.EveryFrame) != 0) { _every.Join(c); }
        if ((wanted & Hooks.AfterFrame) != 0) { _after.Join(c); }
        if ((wanted & Hooks.DrawOverlay) != 0) { _overlay.Join(c); }
        if ((wanted & Hooks.Move) != 0) { _move.Join(c); }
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
        _first.Clear();
        _fixed.Clear();
        _every.Clear();
        _after.Clear();
        _overlay.Clear();
        _move.Clear();
    }

    private static bool Run<THook>(PassList<THook> list) where THook : IHook
    {
        list.TakeNew();
        Current++;
        return list.Run(Current);
    }

    private static Hooks FindOverridden(Type type)
    {
        var found = Hooks.FirstFrame | (typeof(IMover).IsAssignableFrom(type) ? Hooks.Move : Hooks.None);
        foreach (var (name, hook) in new[] { ("OnFixedStep", Hooks.FixedStep), ("OnEveryFrame", Hooks.EveryFrame), ("OnAfterFrame", Hooks.AfterFrame), ("OnDrawOverlay", Hooks.DrawOverlay) })
        {
            for (var t = type; t != typeof(Component) && t is not null; t = t.BaseType)
            {
                var method = t.GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly, Type.EmptyTypes);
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

internal interface IHook
{
    static abstract Hooks Flag { get; }
    static abstract void Call(Component c);
}

internal readonly struct FirstFrameHook : IHook
{
    public static Hooks Flag => Hooks.FirstFrame;

    public static void Call(Component c)
    {
        c.Started = true;
        c.RunFirstFrame();
    }
}

internal readonly struct FixedStepHook : IHook
{
    public static Hooks Flag => Hooks.FixedStep;
    public static void Call(Component c) => c.RunFixedStep();
}

internal readonly struct EveryFrameHook : IHook
{
    public static Hooks Flag => Hooks.EveryFrame;
    public static void Call(Component c) => c.RunEveryFrame();
}

internal readonly struct AfterFrameHook : IHook
{
    public static Hooks Flag => Hooks.AfterFrame;
    public static void Call(Component c) => c.RunAfterFrame();
}

internal readonly struct DrawOverlayHook : IHook
{
    public static Hooks Flag => Hooks.DrawOverlay;
    public static void Call(Component c) => c.RunDrawOverlay();
}

internal readonly struct MoveHook : IHook
{
    public static Hooks Flag => Hooks.Move;
    public static void Call(Component c) => ((IMover)c).Advance();
}
