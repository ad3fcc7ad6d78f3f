using System.Numerics;

namespace Engine;

/// <summary>
/// One figure of a baked model that stands where its object stands. All of one model and material are drawn together.
/// It plays by itself, unless a <see cref="ClipPlayer"/> on the object or above plays the model's clips.
/// </summary>
public sealed class BakedDrawable : Drawable, IMover
{
    private CrowdUnit _unit = new() { Speed = 1, Colour = Color32.White };
    private bool _driven;

    [Layout(Optional = true)]
    public BakedModel? Model { get; set; }

    [Layout(Optional = true)]
    public float Speed
    {
        get => _unit.Speed;
        set => _unit.Speed = value;
    }

    /// <summary>Shown where the model leaves its colour open.</summary>
    [Layout(Optional = true)]
    public Color32 Colour
    {
        get => _unit.Colour;
        set => _unit.Colour = value;
    }

    /// <summary>Takes the place of <see cref="CrowdPlacing.FlatFrom"/> for this figure.</summary>
    public float? FlatFrom { get; set; }

    /// <summary>In the clip, in seconds.</summary>
    public float Time
    {
        get => _unit.Time;
        set => _unit.Time = value;
    }

    public string Clip => Model == null || _unit.Clip >= Model.Clips.Length ? "" : Model.Clips[_unit.Clip].Name;

    public override Bounds WorldBounds =>
        Model == null ? new Bounds(Transform.Position, default) : Model.Mesh.Bounds.Moved(Transform.ToWorld);

    /// <summary>Starts the clip of that name; answers false when the model has none.</summary>
    public bool Play(string clip)
    {
        var i = Model == null ? -1 : Model.Clip(clip);
        if (i < 0)
        {
            return false;
        }
        _unit.Clip = i;
        _unit.Time = 0;
        return true;
    }

    /// <summary>Where a vertex of the model is in the pose that it shows, to hang things on it.</summary>
    public Vector3 PlaceOf(Index vertex)
    {
        CrowdInstance shown = default;
        CrowdPlacing.Pose(Model!, _unit, ref shown);
        var count = Model!.Mesh.Points.Length;
        var at = vertex.GetOffset(count);
        return Vector4.Lerp(Model.Poses[((int)shown.Pose0 * count) + at], Model.Poses[((int)shown.Pose1 * count) + at],
            shown.Blend).AsVector3();
    }

    /// <summary>A player shows one of the clips, while it leaves the one shown before.</summary>
    internal void Show(string clip, float time, string? leaving, float leavingTime, float weight)
    {
        _driven = true;
        var i = Model == null ? -1 : Model.Clip(clip);
        if (i < 0)
        {
            return;
        }
        (_unit.Clip, _unit.Time, _unit.Fade) = (i, time, 0);
        if (leaving is not null && Model!.Clip(leaving) is >= 0 and var old)
        {
            (_unit.FadeClip, _unit.FadeTime, _unit.Fade) = (old, leavingTime, 1 - weight);
        }
    }

    void IMover.Advance()
    {
        if (!_driven)
        {
            _unit.Time += FrameTime.Delta * _unit.Speed;
        }
    }

    protected internal override void Collect(CameraView view, DrawList list)
    {
        if (Model == null || _unit.Clip >= Model.Clips.Length || PartMaterial(0) is not { } material)
        {
            return;
        }
        var forward = Transform.Forward;
        _unit.Position = Transform.Position;
        _unit.Yaw = MathF.Atan2(forward.X, forward.Z);
        _unit.Scale = Transform.WorldScale.Y;
        var batch = list.CrowdOf(Model, material, SortOrder);
        batch.Reserve(1);
        CrowdPlacing.Fill(
            batch, new ReadOnlySpan<CrowdUnit>(in _unit), view, ReferenceEquals(list, view.Casters), CastsShadow,
            material.Shader.Blend == BlendMode.Opaque ? FlatFrom : float.PositiveInfinity);
    }
}
