using Engine;

namespace Widgets;

/// <summary>Neighbouring widgets of a panel that are drawn in one go.</summary>
public sealed class DrawCall
{
    private Material? _source;
    private (string Shader, int Clips, bool TextureClip, Material? Source) _builtFor;

    public Texture? Texture { get; private set; }

    /// <summary>Drawn without its colours.</summary>
    public bool isGrey { get; set; }

    /// <summary>Depth of the first widget, which decides where models and effects go.</summary>
    public int FirstDepth { get; private set; }

    public int renderQueue { get; internal set; }

    /// <summary>The material that draws it: a copy of the widgets' own, with the shader that suits the clipping.</summary>
    public Material OwnMaterial { get; private set; } = null!;

    internal int First { get; private set; }

    internal int Count { get; private set; }

    internal void Begin(UIWidget widget, int first)
    {
        First = first;
        Count = 0;
        FirstDepth = widget.depth;
        isGrey = widget.Greyed;
        Texture = null;
        _source = widget.DrawnMaterial;
    }

    /// <summary>Texts and plain colours go with any picture, because the glyphs have a texture of their own.</summary>
    internal bool Takes(UIWidget widget) =>
        widget.Greyed == isGrey && ReferenceEquals(widget.DrawnMaterial, _source)
        && (widget.DrawnTexture is null || Texture is null || ReferenceEquals(widget.DrawnTexture, Texture));

    internal void Add(UIWidget widget)
    {
        Count += widget.Quads.Count;
        Texture ??= widget.DrawnTexture;
    }

    internal void RenewMaterial(int clips, bool textureClip, bool always)
    {
        var name = _source?.Shader.Name ?? "Unlit/Transparent Colored";
        var wanted = (name, clips, textureClip, _source);
        if (!always && _builtFor == wanted)
        {
            return;
        }

        _builtFor = wanted;
        var shader = PanelShaders.Choose(name, clips, textureClip);
        OwnMaterial = _source is null ? new Material(shader) : new Material(_source) { Shader = shader! };
        OwnMaterial.Name = "[WKit] " + (_source?.Name ?? shader?.Name ?? name);
    }

    internal void BeforeDrawing() => OwnMaterial.SetNumber("_Greyed", isGrey ? 1 : 0);
}
