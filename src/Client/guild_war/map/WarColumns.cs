using System.Numerics;
using Engine;

namespace Client;

/// <summary>The men who march behind the warriors of the map, and their standards. Each side's are drawn together.</summary>
public class WarColumns : Component
{
    /// <summary>Larger than life, as the warriors are.</summary>
    private const float ManSize = 1.75f;
    private const float StandardSize = 2.9f;

    /// <summary>Standards fly across the view, wherever their bearers turn.</summary>
    private const float Wind = MathF.PI * 0.75f;

    private const float InRank = 1.5f;

    [Layout] public BakedModel Men = null!;
    [Layout] public BakedModel Standard = null!;

    /// <summary>What red's men wear, and blue's.</summary>
    [Layout] public Material[] Coats = [];

    private Crowd[] _men = [];
    private Crowd[] _standards = [];

    /// <summary>Everybody is placed again in every frame.</summary>
    internal void Clear()
    {
        foreach (var crowd in _men.Concat(_standards))
        {
            crowd.Count = 0;
        }
    }

    /// <param name="size">How much larger than usual the warrior is.</param>
    internal void Add(EGuildType side, Column column, float size, string clip, float time)
    {
        var (men, standards) = (_men[(int)side], _standards[(int)side]);
        var falls = clip == "die";
        standards.Add(new CrowdUnit
        {
            Position = column.Head - (column.Ahead * size * StandardSize * 0.55f),
            Yaw = Wind,
            Scale = StandardSize * size,
            Colour = Color32.White,
            AlwaysModel = true,
            Clip = Math.Max(0, Standard.Clip(falls ? clip : "idle")),
            Time = falls ? time : FrameTime.Now + column.Whim,
        });
        for (var man = 0; man < column.Rows.Length * 2; man++)
        {
            var (place, ahead) = column.Rows[man / 2];
            var whim = ((man * 0.618f) + column.Whim) % 1;
            var aside = new Vector3(ahead.Z, 0, -ahead.X) * (man % 2 == 0 ? InRank : -InRank);

            // Steps keep time; each man strikes at his own moment.
            men.Add(new CrowdUnit
            {
                Position = place + aside,
                Yaw = MathF.Atan2(ahead.X, ahead.Z),
                Scale = ManSize * size,
                Colour = Color32.White,
                Clip = Math.Max(0, Men.Clip(clip)),
                Time = falls || clip.StartsWith("attack", StringComparison.Ordinal)
                    ? time - (whim * 0.3f)
                    : FrameTime.Now + (whim * 0.2f),
            });
        }
    }

    protected override void OnCreated()
    {
        _men = Array.ConvertAll(Coats, coat => Make(Men, coat));
        _standards = Array.ConvertAll(Coats, coat => Make(Standard, coat));
    }

    private Crowd Make(BakedModel model, Material coat)
    {
        var crowd = Owner.Add<Crowd>();
        (crowd.Model, crowd.SharedMaterial, crowd.CastsShadow) = (model, coat, false);
        return crowd;
    }

    /// <summary>The pairs behind one warrior. Each goes where the one before it went.</summary>
    internal sealed class Column
    {
        private const float Gap = 3.6f;
        private const float Lost = 30;

        public readonly (Vector3 Place, Vector3 Ahead)[] Rows = new (Vector3, Vector3)[2];
        public readonly float Whim = Chance.Range(0f, 1f);

        public Vector3 Head { get; private set; }

        public Vector3 Ahead { get; private set; } = Vector3.UnitZ;

        public void Follow(Vector3 head, Vector3 ahead)
        {
            var leaps = Vector3.Distance(head, Head) > Lost;
            (Head, Ahead) = (head, ahead);
            for (var row = 0; row < Rows.Length; row++)
            {
                var way = head - Rows[row].Place;
                if (leaps || way.Length() < 0.01f)
                {
                    Rows[row] = (head - (ahead * Gap), ahead);
                }
                else if (way.Length() > Gap)
                {
                    way /= way.Length();
                    Rows[row] = (head - (way * Gap), way);
                }

                (head, ahead) = Rows[row];
            }
        }
    }
}
