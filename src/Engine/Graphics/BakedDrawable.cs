namespace Engine;

/// <summary>One figure of a baked model that stands where its object stands. All of one model and material are drawn together.</summary>
public sealed class BakedDrawable : Drawable, IMover
{
    private CrowdUnit _unit = new() { Speed = 1, Colour = Color32.White };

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

    /// <summary>In the clip, in seconds.</summary>
    public float Time
    {
        get => _unit.Time;
        set => _unit.Time = value;
    }

    public string Clip => Model == null || Model.Clips.Length == 0 ? "" : Model.Clips[_unit.Clip].Name;

    public override Bounds WorldBounds => Model == null ? new Bounds(Transform.Position, default) : Model.Mesh.Bounds.Moved(Transform.ToWorld);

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

    void IMover.Advance() => _unit.Time += FrameTime.Delta * _unit.Speed;

    protected internal override void Collect(CameraView view, DrawList list)
    {
        if (Model == null || PartMaterial(0) is not { } material)
        {
            return;
        }
        var forward = Transform.Forward;
        _unit.Position = Transform.Position;
        _unit.Yaw = MathF.Atan2(forward.X, forward.Z);
        _unit.Scale = Transform.WorldScale.Y;
        var batch = list.CrowdOf(Model, material, SortOrder);
        batch.Reserve(1);
        CrowdPlacing.Fill(batch, new ReadOnlySpan<CrowdUnit>(in _unit), view, ReferenceEquals(list, view.Casters));
    }
}
