using System.Collections;
using System.Reflection;

namespace Engine;

public abstract partial class Component
{
    internal List<Routine>? Routines;

    /// <summary>
    /// Runs the first step at once. Yield null to go on in the next frame, a <see cref="Wait"/> (also another routine) to go on
    /// when it is over, or another iterator to run that in between. It ends when the object is switched off, not when only
    /// <see cref="Enabled"/> is cleared.
    /// </summary>
    public Routine? RunRoutine(IEnumerator body) => RunRoutine(body, RoutineName(body));

    /// <summary>Runs the iterator method of that name.</summary>
    public Routine? RunRoutine(string method, object? arg = null)
    {
        for (var t = GetType(); t != typeof(Component) && t is not null; t = t.BaseType)
        {
            foreach (var m in t.GetMethods(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public
                | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (m.Name == method && typeof(IEnumerator).IsAssignableFrom(m.ReturnType)
                    && m.GetParameters().Length == (arg is null ? 0 : 1))
                {
                    return RunRoutine((IEnumerator)m.Invoke(this, arg is null ? null : [arg])!, method);
                }
            }
        }
        EngineLog.Error($"{GetType().Name} has no routine \"{method}\".");
        return null;
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>Ends every running instance, however it was started.</summary>
    public void StopRoutines(string method)
    {
        for (var i = (Routines?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (i < Routines!.Count && Routines[i].Name == method)
            {
                Routines[i].Stop();
            }
        }
    }

    public void StopAllRoutines()
    {
        while (Routines is { Count: > 0 })
        {
            Routines[^1].Stop();
        }
    }

    private Routine? RunRoutine(IEnumerator body, string name)
    {
        if (IsDestroyed || !Owner.ActiveInScene)
        {
            EngineLog.Error($"Routine \"{name}\" can't start: object \"{this}\" is off.");
            return null;
        }
        var routine = new Routine(this, body, name);
        (Routines ??= []).Add(routine);
        Engine.Routines.Add(routine);
        routine.Step();
        return routine;
    }

    /// <summary>The compiler calls the class of an iterator "&lt;Method&gt;d__1".</summary>
    private static string RoutineName(IEnumerator body)
    {
        var name = body.GetType().Name;
        var end = name.IndexOf('>');
        return name.StartsWith('<') && end > 0 ? name[1..end] : name;
    }
}
