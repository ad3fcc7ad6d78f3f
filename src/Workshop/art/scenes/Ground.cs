using System.Numerics;

namespace Workshop;

/// <summary>
/// The ground of a scene in square slabs; "ground KIND left near right far" lines lie on top of earlier ones.
/// Water lies lower, between banks.
/// </summary>
public sealed class Ground
{
    const float Cell = 1.2f,
        FarCell = 4.8f,
        NearTo = 43.2f;

    /// <summary>Colour, how much the slabs differ, the gap between them, and whether its edges are laid by nature.</summary>
    static readonly Dictionary<string, (uint Colour, float Uneven, float Gap, bool Wild)> Kinds = new()
    {
        ["stone"] = (0xBFAE8E, .2f, .04f, false),
        ["path"] = (0xD8C6A0, .14f, .04f, false),
        ["yard"] = (0xA89878, .2f, .04f, false),
        ["lawn"] = (0x88A052, .07f, 0, true),
        ["meadow"] = (0x96AA60, .06f, 0, true),
        ["earth"] = (0xAC926A, .05f, 0, true),
        ["sand"] = (0xCFAA74, .06f, 0, true),
        ["drysand"] = (0xC6AA7C, .05f, 0, true),
        ["wood"] = (0xA8784A, .2f, .05f, false),
        ["mortar"] = (0x857660, 0, 0, false),
        ["water"] = (0x2F7F86, 0, 0, false),
    };

    readonly List<(string Kind, float Left, float Near, float Right, float Far)> _areas = [];
    readonly float _reach;

    public Ground(IEnumerable<SceneLine> lines, float reach)
    {
        _reach = reach;
        foreach (var words in lines.Where(line => line.What == "ground").Select(line => line.Words))
        {
            _areas.Add((words[0], words.Value(1), words.Value(2), words.Value(3), words.Value(4)));
        }
    }

    public float WaterLevel { get; init; } = -.75f;

    /// <summary>Where the slabs are small.</summary>
    public Func<float, float, bool> IsNear { get; init; } = (x, z) => MathF.Abs(x) <= NearTo && MathF.Abs(z) <= NearTo;

    /// <summary>Where neither grass nor pebbles stand.</summary>
    public Func<float, float, bool> IsBare { get; init; } = (x, z) => false;

    string Laid(float x, float z) =>
        _areas.FindLast(area => x >= area.Left && x < area.Right && z >= area.Near && z < area.Far).Kind ?? "lawn";

    /// <summary>Where grass, earth and sand meet, the border wanders.</summary>
    string KindAt(float x, float z)
    {
        var kind = Laid(x, z);
        if (!Kinds[kind].Wild)
        {
            return kind;
        }

        var near = Laid(x + 5 * (Wave(x, z, 1) - .5f), z + 5 * (Wave(x, z, 2) - .5f));
        return Kinds[near].Wild ? near : kind;
    }

    /// <summary>Slow changes from 0 to 1.</summary>
    static float Wave(float x, float z, int seed)
    {
        static float Corner(float x, float z, int seed) =>
            MathF.Abs(MathF.Sin(x * 12.9898f + z * 78.233f + seed * 37.719f) * 43758.547f) % 1;
        (x, z) = (x / 4.3f + 100, z / 4.3f + 100);
        float left = MathF.Floor(x),
            near = MathF.Floor(z),
            u = x - left,
            v = z - near;
        (u, v) = (u * u * (3 - 2 * u), v * v * (3 - 2 * v));
        return float.Lerp(float.Lerp(Corner(left, near, seed), Corner(left + 1, near, seed), u),
            float.Lerp(Corner(left, near + 1, seed), Corner(left + 1, near + 1, seed), u), v);
    }

    /// <summary>In the solid's own space, where x runs the other way.</summary>
    public (Solid Land, Solid Water) Make()
    {
        var land = new Solid();
        var water = new Solid { Mat = FaceMesh.Water };
        var random = new Random(3);
        float edge = MathF.Ceiling(_reach / FarCell) * FarCell;
        for (float x = -edge; x < edge; x += FarCell)
        {
            for (float z = -edge; z < edge; z += FarCell)
            {
                if (!IsNear(x + FarCell / 2, z + FarCell / 2))
                {
                    Square(land, water, x, z, FarCell, random);
                    continue;
                }

                for (int i = 0; i < 16; i++)
                {
                    Square(land, water, x + i % 4 * Cell, z + i / 4 * Cell, Cell, random);
                }
            }
        }

        return (land, water);
    }

    void Square(Solid land, Solid water, float x, float z, float size, Random random)
    {
        var kind = KindAt(x + size / 2, z + size / 2);
        var (colour, uneven, gap, wild) = Kinds[kind];
        if (kind == "water")
        {
            Slab(water, x, z, size, WaterLevel, Solid.C(colour), 0);
            Bank(land, x, z, size);
            return;
        }

        float chance = random.NextSingle(),
            light = 1 - uneven / 2 + uneven * chance;
        if (wild)
        {
            Soil(land, x, z, size, light);
        }
        else
        {
            Slab(land, x, z, size, 0, Solid.C(colour) * light, size > Cell ? 0 : gap);
        }

        if (gap > 0)
        {
            var tint = Solid.C(colour);
            Slab(land, x, z, size, -.03f, tint * .42f, 0);
        }
        else if (wild && size == Cell && chance > .7f && !IsBare(x + size / 2, z + size / 2))
        {
            Growth(land, kind, -x - size * random.NextSingle(), z + size * random.NextSingle(), random);
        }
    }

    /// <summary>Wild ground changes its colour from corner to corner.</summary>
    void Soil(Solid land, float x, float z, float size, float light)
    {
        Vector3 Corner(float cx, float cz)
        {
            var sum = Vector3.Zero;
            int count = 0;
            foreach (var (dx, dz) in new[] { (-.4f, -.4f), (.4f, -.4f), (-.4f, .4f), (.4f, .4f) })
            {
                var (colour, _, _, wild) = Kinds[KindAt(cx + dx * size, cz + dz * size)];
                if (wild)
                {
                    sum += Solid.C(colour);
                    count++;
                }
            }

            return sum / Math.Max(1, count) * light * (.84f + .3f * Wave(cx * .4f, cz * .4f, 5));
        }

        float right = x + size,
            far = z + size;
        var (a, b, c, d) = (Corner(x, z), Corner(right, z), Corner(right, far), Corner(x, far));
        land.Add(new(-x, 0, z), new(-right, 0, z), new(-right, 0, far), a, b, c);
        // Two shades to a square keep large fields from looking painted on.
        float other = .94f + .1f * (MathF.Abs(MathF.Sin(x * 7.3f + z * 3.1f)) % 1);
        land.Add(new(-x, 0, z), new(-right, 0, far), new(-x, 0, far), a * other, c * other, d * other);
    }

    /// <summary>Blades of grass, or pebbles where nothing grows.</summary>
    static void Growth(Solid land, string kind, float x, float z, Random random)
    {
        if (kind is "lawn" or "meadow")
        {
            var green = Solid.C(0x7E9C46) * (.8f + .5f * random.NextSingle());
            land.Mat = FaceMesh.Grass;
            for (int i = 0; i < 3; i++)
            {
                float high = .14f + .16f * random.NextSingle(),
                    lean = .16f * random.NextSingle() - .08f;
                land.Cyl(new(x + i * .07f, 0, z), new(x + i * .07f + lean, high, z + lean), .03f, 0, 3, green, 0, .7f, false);
            }

            land.Mat = FaceMesh.Plain;
        }
        else if (random.NextSingle() < .45f)
        {
            float size = .06f + .09f * random.NextSingle();
            land.Cyl(new(x, 0, z), new(x + .02f, size, z), size * 1.3f, size * .7f, 5,
                Solid.C(0x9A8468) * (.8f + .35f * random.NextSingle()));
        }
    }

    static void Slab(Solid m, float x, float z, float size, float y, Vector3 colour, float gap)
    {
        float end = size - gap;
        m.Quad(new(-x, y, z), new(-x - end, y, z), new(-x - end, y, z + end), new(-x, y, z + end), colour, colour);
    }

    void Bank(Solid land, float x, float z, float size)
    {
        var stone = Buildings.Stone;
        foreach (var (dx, dz) in new[] { (-1, 0), (1, 0), (0, -1), (0, 1) })
        {
            if (KindAt(x + size * (dx + .5f), z + size * (dz + .5f)) == "water")
            {
                continue;
            }

            float wide = dx == 0 ? size : .3f,
                deep = dz == 0 ? size : .3f;
            var (across, along, shade) =
                (-(x + size / 2 + dx * (size / 2 + .1f)), z + size / 2 + dz * (size / 2 + .1f), MathF.Sin(x * 7.3f + z * 3.1f));
            land.Box(across, -1.1f, along, wide, .96f, deep, stone * (.7f + .12f * shade) * new Vector3(.9f, 1, .85f), ao: .3f);
            land.Box(across, -.14f, along, dx == 0 ? size - .04f : .46f, .22f, dz == 0 ? size - .04f : .46f,
                stone * (1.1f - .12f * shade));
        }
    }
}
