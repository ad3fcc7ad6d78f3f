using System.Numerics;

namespace Workshop;

/// <summary>The motions of soldiers, engines and people under the names that the game plays.</summary>
public static class Figures
{
    /// <summary>Crowds are seen from afar: fewer faces.</summary>
    const int CrowdDetail = 1;

    public static FigureMotion[] Foot(Soldier kind, float size, Corps corps = Corps.Line)
    {
        Func<float, Vector3, Solid> Of(Motion motion) => (t, side) => Made(CrowdDetail, size, () => Army.Man(kind, motion, t, side, corps: corps));
        var attack = Of(kind == Soldier.Archer ? Motion.Shoot : Motion.Attack);
        return Named(Of(Motion.Idle), Of(Motion.Run), attack, Of(Motion.Die));
    }

    public static FigureMotion[] Horse(uint coat, float size, Corps corps)
    {
        Func<float, Vector3, Solid> Of(Motion motion) => (t, side) => Made(CrowdDetail, size, () => Army.Rider(motion, t, side, Soldier.Horse, coat, corps));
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
            new("climbup", .75f, true, run),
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

    /// <summary>An engine at its work, or with no seconds for that a thing that only stands.</summary>
    public static FigureMotion[] Engine(Func<float, Vector3, Solid> work, float seconds, float size)
    {
        Solid At(float t, Vector3 side) => Made(0, size, () => work(t, side));
        Solid Still(float t, Vector3 side) => At(0, side);

        // A broken engine sinks and leans over.
        Solid Die(float t, Vector3 side)
        {
            var wreck = new Solid();
            wreck.Append(At(0, side), Matrix4x4.CreateScale(1, 1 - .45f * t, 1) * Matrix4x4.CreateRotationZ(.28f * t));
            return wreck;
        }

        string[] resting = ["idle", "idle1", "idle2", "run"],
            working = ["attack", "attack1", "attack2", "climbup"];
        return [.. resting.Select(name => new FigureMotion(name, 0, true, Still)), .. working.Select(name => new FigureMotion(name, seconds, false, At)), new("hit", 0, false, Still), new("die", .5f, false, Die)];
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
