using System.Numerics;

namespace Engine;

/// <summary>Something that cameras see. A subclass adds what is to be drawn in <see cref="Collect"/>.</summary>
public abstract class Drawable : Component
{
    internal static readonly LiveList<Drawable> Live = new(Hooks.Draw);
    private Material[] _materials = [];
    private Material[] _own = [];

    /// <summary>A camera is about to draw this.</summary>
    public event Action? AboutToDraw;

    /// <summary>The materials themselves, which other drawables may use too.</summary>
    [Layout(Optional = true)]
    public Material[] SharedMaterials
    {
        get => _materials;
        set => _materials = value ?? [];
    }

    /// <summary>Reading it gives this drawable its own copies, named "... (Instance)".</summary>
    public Material[] Materials
    {
        get
        {
            if (!_materials.AsSpan().SequenceEqual(_own, ReferenceEqualityComparer.Instance))
            {
                _materials = Array.ConvertAll(_materials, OwnCopy);
                _own = [.. _materials];
            }
            return _materials;
        }
        set => SharedMaterials = value;
    }

    public Material? SharedMaterial
    {
        get => _materials.Length > 0 ? _materials[0].OrNull() : null;
        set => SharedMaterials = WithFirst(_materials, value);
    }

    public Material? Material
    {
        get => Materials.Length > 0 ? _materials[0].OrNull() : null;
        set => SharedMaterial = value;
    }

    /// <summary>Among equal queues, low numbers are drawn first.</summary>
    [Layout(Optional = true)]
    public int SortOrder { get; set; }

    [Layout(Optional = true)]
    public bool CastsShadow { get; set; } = true;

    /// <summary>The box that holds all of it; cameras leave out what they can't see by it.</summary>
    public abstract Bounds WorldBounds { get; }

    /// <summary>Adds what is to be drawn now. Called for each camera that sees it, and again for its shadow.</summary>
    protected internal abstract void Collect(CameraView view, DrawList list);

    /// <summary>Parts without a material of their own get the last one.</summary>
    protected Material? PartMaterial(int part) =>
        _materials.Length == 0 ? null : _materials[Math.Min(part, _materials.Length - 1)].OrNull();

    /// <summary>Adds all parts of a mesh that stands where the object stands.</summary>
    private protected void AddMesh(CameraView view, DrawList list, DrawKind kind, Mesh? mesh, Matrix4x4[]? bones)
    {
        if (mesh == null)
        {
            return;
        }
        var matrix = Transform.ToWorld;
        var distance = Vector3.Distance(view.Position, WorldBounds.Centre);
        for (var part = 0; part < mesh.PartStarts.Length; part++)
        {
            if (PartMaterial(part) is { } material)
            {
                ref var item = ref list.Add(material, SortOrder, distance);
                item.Kind = kind;
                item.Mesh = mesh;
                item.Part = part;
                item.Source = Id;
                item.Matrix = matrix;
                item.Bones = bones;
            }
        }
    }

    /// <summary>If it throws, the exception is logged and nothing of it is drawn.</summary>
    internal void AddTo(CameraView view, DrawList list)
    {
        var before = list.Count;
        try
        {
            if (ReferenceEquals(list, view.Items))
            {
                AboutToDraw?.Invoke();
            }
            Collect(view, list);
        }
        catch (Exception e)
        {
            list.CutTo(before);
            EngineLog.Exception(e);
        }
    }

    private protected override void EngineSwitchedOn() => Live.Join(this);

    private Material OwnCopy(Material material) =>
        material == null || Array.IndexOf(_own, material) >= 0
            ? material!
            : new Material(material) { Name = material.Name + " (Instance)" };

    private static Material[] WithFirst(Material[] old, Material? first) => first is null ? [] : [first, .. old.Skip(1)];
}
