using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Shows a whole texture, or a part of it.</summary>
public class UIPicture : UIWidget
{
    [Layout] private Texture? _texture;

    /// <summary>The picture by its path, for layouts: loaded when the widget is created.</summary>
    [Layout] private string _path = "";

    [Layout] private Material? _material;
    [Layout] private Vector4 _uvPart = new(0, 0, 1, 1);
    [Layout] private float _filled = 1;
    [Layout] private FillFrom _fillsFrom;

    /// <summary>A picture has been loaded into the widget.</summary>
    [Layout] public bool m_bLoaded;

    public Texture? Texture
    {
        get => _texture.OrNull() ?? _material.OrNull()?.MainTexture;
        set => SetLook(ref _texture, value);
    }

    /// <summary>Own shader and shader values; null draws the plain picture.</summary>
    public Material? material
    {
        get => _material;
        set
        {
            if (!ReferenceEquals(_material, value))
            {
                _material = value;
                MarkChanged();
                panel?.RebuildAllDrawCalls();
            }
        }
    }

    /// <summary>The part of the picture that is shown. A negative width or height mirrors it.</summary>
    public Rect Cutout
    {
        get => new(_uvPart.X, _uvPart.Y, _uvPart.Z, _uvPart.W);
        set => SetLook(ref _uvPart, new Vector4(value.X, value.Y, value.Width, value.Height));
    }

    /// <summary>How much of it is drawn, from 0 to 1.</summary>
    public float Filled
    {
        get => _filled;
        set => SetLook(ref _filled, Math.Clamp(value, 0, 1));
    }

    public FillFrom FillsFrom
    {
        get => _fillsFrom;
        set => SetLook(ref _fillsFrom, value);
    }

    public override Vector2 OwnSize =>
        Texture is { } t ? t.OwnSize * Vector2.Abs(new Vector2(_uvPart.Z, _uvPart.W)) : base.OwnSize;

    protected internal override Texture? DrawnTexture => Texture;

    protected internal override Material? DrawnMaterial => _material.OrNull();

    protected override void OnCreated()
    {
        if (_texture is null && _path.Length > 0 && WidgetAssets.Source.FindPicture(_path) is { } found)
        {
            Texture = found;
            m_bLoaded = true;
        }
    }

    protected override void Fill(QuadBuffer quads)
    {
        if (Texture is not null)
        {
            FillShape.Add(quads, LocalRect, Cutout, _fillsFrom, _filled, color, color, QuadMode.Picture);
        }
    }
}

/// <summary>A plain coloured rectangle: veils, lines, the caret of an input.</summary>
public class UIFill : UIWidget
{
    protected override void Fill(QuadBuffer quads) => quads.Add(LocalRect, default, color, QuadMode.Plain);
}

/// <summary>Shows nothing itself; its alpha fades all that is below.</summary>
public sealed class UIGroup : UIWidget
{
    protected override void Fill(QuadBuffer quads) { }
}
