using System.Numerics;

namespace Workshop;

/// <summary>The motions of soldiers, engines and people under the names that the game plays.</summary>
public static class Figures
{
    /// <summary>Crowds are seen from afar: fewer faces.</summary>
    const int CrowdDetail = 1;

    const float Breath = 1.5f,
        Hurrah = .75f,
        Fall = 1.1f;

    public static FigureMotion[] Foot(Soldier kind, float size, Corps corps = Corps.Line, bool atSiege = false) =>
        Named(kind, atSiege, motion => (t, side) => Made(CrowdDetail, size, () => Army.Man(kind, motion, t, side, corps: corps)));

    public static FigureMotion[] Horse(uint coat, float size, Corps corps, bool atSiege) =>
        Named(Soldier.Horse, atSiege,
            motion => (t, side) => Made(CrowdDetail, size, () => Army.Rider(motion, t, side, Soldier.Horse, coat, corps)));

    /// <summary>A general rides a white horse, whatever his arm.</summary>
    public static FigureMotion[] Commander(Soldier arm) =>
        Named(arm, false,
            motion => (t, side) => Made(CrowdDetail, 1, () => Army.Rider(motion, t, side, arm, 0xF6F2EA, Corps.Command)));

    /// <summary>
    /// Larger than life, to be known from the battle's camera, above a mantle of his own colour:
    /// the rest of him wears the side's.
    /// </summary>
    public static Solid Head(General who) => Made(0, 1.35f, () =>
    {
        var head = new Solid();
        GeneralHead.Build(head, who, Solid.C(who.Skin));
        new Lathe(10, Person.Dyed(Solid.C(who.Cape != 0 ? who.Cape : who.ArmorColor))) { Foot = .8f }
            .Turn(head, (-.27f, .33f), (-.12f, .29f), (.02f, .12f));
        return head;
    });

    /// <summary>Each rank of the men has its motions; the first bears the plain names.</summary>
    public static FigureMotion[] Standard(Soldier arm) =>
    [
        .. Enumerable.Range(1, Client.TroopOutfit.Ranks).SelectMany(rank => new FigureMotion[]
        {
            new(Client.TroopOutfit.ClipOfRank("idle", rank), 1, true, (t, side) => Army.Standard(arm, rank, t, 0, side)),
            new(Client.TroopOutfit.ClipOfRank("die", rank), Fall, false, (t, side) => Army.Standard(arm, rank, 0, t, side)),
        }),
    ];

    static FigureMotion[] Named(Soldier kind, bool atSiege, Func<Motion, Func<float, Vector3, Solid>> of)
    {
        bool shoots = kind == Soldier.Archer;
        var lengths = ClipLengths.Of(kind, atSiege);
        var (idle, attack, die) = (of(Motion.Idle), of(shoots ? Motion.Shoot : Motion.Attack), of(Motion.Die));

        // A long clip repeats its motion, or rests after it, instead of slowing it down.
        static Func<float, Vector3, Solid> Repeated(Func<float, Vector3, Solid> motion, float times) =>
            times < 1.5f ? motion : (t, side) => motion(t * MathF.Round(times) % 1, side);
        Solid Die(float t, Vector3 side) => die(MathF.Min(t * lengths.Die / Fall, 1), side);

        // A blow bends the figure as if it fell, and lets it up again.
        Solid Hit(float t, Vector3 side) => die(.22f * MathF.Sin(MathF.PI * t), side);
        FigureMotion[] climbing = atSiege && !shoots ? [new("climbup", ClipLengths.Climb, true, of(Motion.Climb))] : [];
        return
        [
            new("idle", Breath, true, idle),
            new("idle0", Breath, true, idle),
            new("idle1", Breath, true, idle),
            new("idle2", lengths.Idle, true, Repeated(idle, lengths.Idle / Breath)),
            new("run", lengths.Run, true, of(Motion.Run)),
            .. climbing,
            new("cheer", Hurrah, true, of(Motion.Cheer)),

            // In a battle a blow is asked for once and stands for seconds of fighting.
            new("attack", lengths.Attack1, !atSiege, attack),
            new("attack1", lengths.Attack1, !atSiege, attack),
            new("attack2", lengths.Attack2, shoots || !atSiege, Repeated(attack, lengths.Attack2 / lengths.Attack1)),
            new("hit", .4f, false, Hit),
            new("die", lengths.Die, false, Die),
        ];
    }

    /// <summary>
    /// Somebody of the roster. Each breathes at his own pace.
    /// Poses weigh much, so the rare motions come only where they are named.
    /// </summary>
    public static FigureMotion[] Citizen(General who, float size, string also = "")
    {
        Func<float, Vector3, Solid> Of(Func<float, Bearing> bearing) =>
            (t, side) => Made(0, size, () => Person.Of(who, bearing(t)));
        var (idle, greet, breath) = (Of(Bearing.Standing), Of(Bearing.Greeting), 3 + who.Id % 5 * .25f);
        FigureMotion[] rare = [new("fly", .75f, false, Of(Bearing.Leaping)), new("down", 2, true, Of(Bearing.Sleeping))];
        return
        [
            new("idle", breath, true, idle),
            new("idle0", breath, true, idle),
            new("idle1", breath, true, idle),
            new("idle02", 1.75f, true, greet),
            new("pose", 1.75f, true, greet),
            new("run", .6f, true, Of(t => new Bearing(t * MathF.Tau, 1))),
            new("walk", 1, true, Of(t => new Bearing(t * MathF.Tau, .45f))),
            .. rare.Where(motion => motion.Name == also),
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
        return [
            .. resting.Select(name => new FigureMotion(name, 0, true, Still)),
            .. working.Select(name => new FigureMotion(name, seconds, false, At)),
            new("hit", 0, false, Still),
            new("die", .5f, false, Die),
        ];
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
