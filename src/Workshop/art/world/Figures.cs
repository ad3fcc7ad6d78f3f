using System.Numerics;

namespace Workshop;

/// <summary>The motions of soldiers, engines and people under the names that the game plays.</summary>
public static class Figures
{
    /// <summary>Crowds are seen from afar: fewer faces.</summary>
    const int CrowdDetail = 1;

    public static FigureMotion[] Foot(Soldier kind, float size, int detail = CrowdDetail)
    {
        Func<float, Vector3, Solid> Of(Motion motion, float from = 0, float to = 1) => (t, side) => Made(detail, size, () => Army.Man(kind, motion, from + (to - from) * t, side));
        var attack = Of(kind == Soldier.Archer ? Motion.Shoot : Motion.Attack);
        return Named(Of(Motion.Idle), Of(Motion.Run), attack, Of(Motion.Die));
    }

    public static FigureMotion[] Horse(uint coat, float size, int detail = CrowdDetail)
    {
        Func<float, Vector3, Solid> Of(Motion motion) => (t, side) => Made(detail, size, () => Army.Rider(motion, t, side, Soldier.Horse, coat));
        return Named(Of(Motion.Idle), Of(Motion.Run), Of(Motion.Attack), Of(Motion.Die));
    }

    static FigureMotion[] Named(Func<float, Vector3, Solid> idle, Func<float, Vector3, Solid> run, Func<float, Vector3, Solid> attack, Func<float, Vector3, Solid> die)
    {
        // A blow bends the figure as if it fell, and lets it up again.
        Solid Hit(float t, Vector3 side) => die(.22f * MathF.Sin(MathF.PI * t), side);
        return
        [
            new("idle", 1.5f, true, idle),
            new("idle0", 1.5f, true, idle),
            new("idle1", 1.5f, true, idle),
            new("idle2", 1.5f, true, idle),
            new("run", .75f, true, run),
            new("attack", .85f, false, attack),
            new("attack1", .85f, false, attack),
            new("attack2", .85f, false, attack),
            new("hit", .4f, false, Hit),
            new("die", 1.1f, false, die),
        ];
    }

    /// <summary>Somebody of the roster. Each breathes at his own pace.</summary>
    public static FigureMotion[] Citizen(General who, float size)
    {
        Func<float, Vector3, Solid> Of(Func<float, Bearing> bearing) => (t, side) => Made(0, size, () => Person.Of(who, bearing(t)));
        var (idle, greet, breath) = (Of(Bearing.Standing), Of(Bearing.Greeting), 3 + who.Id % 5 * .25f);
        return
        [
            new("idle", breath, true, idle),
            new("idle0", breath, true, idle),
            new("idle1", breath, true, idle),
            new("fly", breath, true, idle),
            new("idle02", 1.75f, true, greet),
            new("pose", 1.75f, true, greet),
            new("run", .6f, true, Of(t => new Bearing(t * MathF.Tau, 1))),
            new("walk", 1, true, Of(t => new Bearing(t * MathF.Tau, .45f))),
        ];
    }

    public static FigureMotion[] Engine(Func<float, Vector3, Solid> at, float seconds)
    {
        // A broken engine sinks and leans over.
        Solid Die(float t, Vector3 side)
        {
            var wreck = new Solid();
            wreck.Append(at(0, side), Matrix4x4.CreateScale(1, 1 - .45f * t, 1) * Matrix4x4.CreateRotationZ(.28f * t));
            return wreck;
        }

        Solid Still(float t, Vector3 side) => at(0, side);
        return [new("idle", .1f, true, Still), new("run", .1f, true, Still), new("attack1", seconds, false, at), new("attack2", seconds, false, at), new("hit", .1f, false, Still), new("die", .8f, false, Die)];
    }

    /// <summary>A thing that only stands; it has the clips that the game tries on everything.</summary>
    public static FigureMotion[] Still(Func<Solid> thing, float size)
    {
        Solid At(float t, Vector3 side) => Made(0, size, thing);
        return [new("idle", .1f, true, At), new("idle1", .1f, true, At), new("run", .1f, true, At), new("attack1", .1f, true, At), new("hit", .1f, false, At), new("die", .1f, false, At)];
    }

    static Solid Made(int detail, float size, Func<Solid> make)
    {
        Solid.Lod = detail;
        try
        {
            var made = make();
            if (size == 1)
            {
                return made;
            }

            var scaled = new Solid();
            scaled.Append(made, Matrix4x4.CreateScale(size));
            return scaled;
        }
        finally
        {
            Solid.Lod = 0;
        }
    }
}
