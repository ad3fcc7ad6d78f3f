using System.Numerics;

namespace Engine;

/// <summary>One figure of a <see cref="Crowd"/>.</summary>
public struct CrowdUnit
{
    public Vector3 Position;

    /// <summary>About y, in radians; 0 looks along z.</summary>
    public float Yaw;
    public float Scale;

    /// <summary>Number of the clip in the model.</summary>
    public int Clip;

    /// <summary>In the clip, in seconds.</summary>
    public float Time;
    public float Speed;

    /// <summary>The clip that it comes from, and how much of that still shows, from 1 down to 0.</summary>
    public int FadeClip;
    public float FadeTime;
    public float Fade;
    public Color32 Colour;
    public bool Hidden;

    /// <summary>Never drawn as a flat picture, however far away.</summary>
    public bool AlwaysModel;
}

/// <summary>Thousands of figures of one baked model in one object. The figures stand in world space.</summary>
public sealed class Crowd : Drawable, IMover
{
    private CrowdBatch? _visible;
    private CrowdBatch? _shadows;

    [Layout(Optional = true)]
    public BakedModel? Model { get; set; }

    /// <summary>Change them freely; <see cref="Count"/> says how many are used.</summary>
    public CrowdUnit[] Units { get; set; } = [];

    public int Count { get; set; }

    /// <summary>Takes the place of <see cref="CrowdPlacing.FlatFrom"/> for these figures.</summary>
    public float? FlatFrom { get; set; }

    /// <summary>Must hold all figures. The caller sets it, because finding it takes as long as placing them.</summary>
    public Bounds Area { get; set; } = new(Vector3.Zero, new Vector3(1e6f));

    public override Bounds WorldBounds => Area;

    /// <summary>Adds a figure and answers its number.</summary>
    public int Add(CrowdUnit unit)
    {
        if (Count == Units.Length)
        {
            var units = Units;
            Array.Resize(ref units, Math.Max(16, Count * 2));
            Units = units;
        }
        Units[Count] = unit;
        return Count++;
    }

    void IMover.Advance()
    {
        var delta = FrameTime.Delta;
        foreach (ref var unit in Units.AsSpan(0, Count))
        {
            unit.Time += delta * unit.Speed;
        }
    }

    protected internal override void Collect(CameraView view, DrawList list)
    {
        if (Model == null || PartMaterial(0) is not { } material || Count == 0)
        {
            return;
        }
        var forShadows = ReferenceEquals(list, view.Casters);
        ref var batch = ref forShadows ? ref _shadows : ref _visible;
        if (batch?.Model != Model)
        {
            batch = new CrowdBatch(Model);
        }
        batch!.Clear();
        batch.Reserve(Count);
        CrowdPlacing.Fill(batch, Units.AsSpan(0, Count), view, forShadows, CastsShadow, FlatFrom);
        ref var item = ref list.Add(material, SortOrder, 0);
        item.Kind = DrawKind.Crowd;
        item.Crowd = batch;
    }
}
