using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Shows a picture of a sheet.</summary>
public class UISprite : UIWidget
{
    public enum Draw
    {
        Plain,

        /// <summary>The borders keep their size.</summary>
        Sliced,

        /// <summary>Repeated at its own size.</summary>
        Tiled,

        /// <summary>Only a part, see <see cref="Filled"/>.</summary>
        Filled,
    }

    private static readonly HashSet<(string, string)> _missing = [];

    [Layout] private SpriteSheet? _sheet;

    /// <summary>The sheet by name, for layouts: looked up when the sprite is first shown.</summary>
    [Layout] private string _sheetPath = "";

    [Layout] private string _sprite = "";
    [Layout] private Draw _drawAs;
    [Layout] private float _filled = 1;
    [Layout] private FillFrom _fillsFrom;
    [Layout] private Flip _mirrored;
    [Layout] private bool _hasGradient;
    [Layout] private Color _top = Color.White;
    [Layout] private Color _bottom = new(0.7f, 0.7f, 0.7f);
    private Sprite? _entry;
    private bool _found;
    private bool _pressed;

    public SpriteSheet? Sheet
    {
        get => _sheet ??= _sheetPath.Length > 0 ? WidgetAssets.Source.FindSheet(_sheetPath) : null;
        set
        {
            if (!ReferenceEquals(Sheet, value))
            {
                _sheet = value;
                LookAgain();
            }
        }
    }

    /// <summary>The size stays when the name changes. A name that the sheet lacks shows nothing.</summary>
    public string Sprite
    {
        get => _sprite;
        set
        {
            value ??= "";
            if (_sprite != value)
            {
                _sprite = value;
                LookAgain();
            }
        }
    }

    public Draw DrawAs
    {
        get => _drawAs;
        set => SetLook(ref _drawAs, value);
    }

    /// <summary>From 0 to 1; needs <see cref="Draw.Filled"/>.</summary>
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

    public Flip Mirrored
    {
        get => _mirrored;
        set => SetLook(ref _mirrored, value);
    }

    /// <summary>Blends from <see cref="top"/> to <see cref="bottom"/>, both times the widget's colour.</summary>
    public bool HasGradient
    {
        get => _hasGradient;
        set => SetLook(ref _hasGradient, value);
    }

    public Color top
    {
        get => _top;
        set => SetLook(ref _top, value);
    }

    public Color bottom
    {
        get => _bottom;
        set => SetLook(ref _bottom, value);
    }

    /// <summary>Shows the sprite of the same name with "_Down" behind it, if the sheet has one.</summary>
    internal bool Pressed
    {
        get => _pressed;
        set
        {
            if (_pressed != value)
            {
                _pressed = value;
                LookAgain();
            }
        }
    }

    public override Vector2 OwnSize => Found?.Size ?? base.OwnSize;

    protected internal override Texture? DrawnTexture => Found is null ? null : Sheet!.Texture;

    private Sprite? Found
    {
        get
        {
            if (!_found)
            {
                _found = true;
                _entry = (_pressed ? Sheet.OrNull()?.Find(_sprite + "_Down") : null) ?? Sheet.OrNull()?.Find(_sprite);
                if (_entry is null && _sprite.Length > 0 && _sheet is not null && _missing.Add((_sheet.Name, _sprite)))
                {
                    EngineLog.Error($"The sheet {_sheet.Name} has no sprite \"{_sprite}\".");
                }
            }

            return _entry;
        }
    }

    protected override void Fill(QuadBuffer quads)
    {
        if (Found is not { } sprite)
        {
            return;
        }

        var r = LocalRect;
        var uv = sprite.Uv;
        if (_mirrored.HasFlag(Flip.Sideways)) { uv = new Rect(uv.Right, uv.Y, -uv.Width, uv.Height); }
        if (_mirrored.HasFlag(Flip.UpsideDown)) { uv = new Rect(uv.X, uv.Top, uv.Width, -uv.Height); }
        var high = _hasGradient ? color * _top : color;
        var low = _hasGradient ? color * _bottom : color;
        switch (_drawAs)
        {
            case Draw.Sliced when sprite.HasBorder:
                AddSlices(quads, r, uv, sprite, high, low);
                break;
            case Draw.Tiled:
                AddTiles(quads, r, uv, sprite, high, low);
                break;
            case Draw.Filled:
                FillShape.Add(quads, r, uv, _fillsFrom, _filled, high, low, QuadMode.Picture);
                break;
            default:
                quads.Add(r, uv, high, low);
                break;
        }
    }

    private void AddSlices(QuadBuffer quads, Rect r, Rect uv, Sprite sprite, Color high, Color low)
    {
        var (left, bottom, right, top) = (sprite.Border.X, sprite.Border.Y, sprite.Border.Z, sprite.Border.W);
        var (uvLeft, uvRight, uvTop, uvBottom) =
            (left / sprite.Size.X, right / sprite.Size.X, top / sprite.Size.Y, bottom / sprite.Size.Y);
        if (_mirrored.HasFlag(Flip.Sideways)) { (left, right, uvLeft, uvRight) = (right, left, uvRight, uvLeft); }
        if (_mirrored.HasFlag(Flip.UpsideDown)) { (top, bottom, uvTop, uvBottom) = (bottom, top, uvBottom, uvTop); }

        // Too small for its borders, the sprite shrinks them evenly.
        var narrow = MathF.Min(1, r.Width / MathF.Max(left + right, 1e-3f));
        var flat = MathF.Min(1, r.Height / MathF.Max(top + bottom, 1e-3f));
        Span<float> x = [r.X, r.X + left * narrow, r.Right - right * narrow, r.Right];
        Span<float> y = [r.Y, r.Y + bottom * flat, r.Top - top * flat, r.Top];
        Span<(float From, float To)> u = [
            (uv.X, uv.X + uv.Width * uvLeft),
            Middle(uv.X + uv.Width * uvLeft, uv.Right - uv.Width * uvRight, x[2] - x[1], sprite.Size.X - left - right),
            (uv.Right - uv.Width * uvRight, uv.Right),
        ];
        Span<(float From, float To)> v = [
            (uv.Y, uv.Y + uv.Height * uvBottom),
            Middle(uv.Y + uv.Height * uvBottom, uv.Top - uv.Height * uvTop, y[2] - y[1], sprite.Size.Y - top - bottom),
            (uv.Top - uv.Height * uvTop, uv.Top),
        ];
        for (var row = 0; row < 3; row++)
        {
            if (y[row + 1] - y[row] < 1e-3f)
            {
                continue;
            }

            var (upper, lower) = _hasGradient
                ? (Color.Lerp(low, high, (y[row + 1] - r.Y) / r.Height), Color.Lerp(low, high, (y[row] - r.Y) / r.Height))
                : (high, low);
            for (var column = 0; column < 3; column++)
            {
                if (x[column + 1] - x[column] > 1e-3f)
                {
                    quads.Add(new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]),
                        new Rect(u[column].From, v[row].From, u[column].To - u[column].From, v[row].To - v[row].From),
                        upper, lower);
                }
            }
        }
    }

    /// <summary>
    /// With less room than its own size, the middle part shows only its centre;
    /// squeezed, it would turn into a line.
    /// </summary>
    private static (float From, float To) Middle(float from, float to, float room, float own)
    {
        if (room >= own || own <= 0)
        {
            return (from, to);
        }

        var (centre, half) = ((from + to) / 2, (to - from) * room / own / 2);
        return (centre - half, centre + half);
    }

    private void AddTiles(QuadBuffer quads, Rect r, Rect uv, Sprite sprite, Color high, Color low)
    {
        for (var y = 0f; y < r.Height; y += sprite.Size.Y)
        {
            var h = MathF.Min(sprite.Size.Y, r.Height - y);
            for (var x = 0f; x < r.Width; x += sprite.Size.X)
            {
                var w = MathF.Min(sprite.Size.X, r.Width - x);
                quads.Add(new Rect(r.X + x, r.Y + y, w, h),
                    new Rect(uv.X, uv.Y, uv.Width * w / sprite.Size.X, uv.Height * h / sprite.Size.Y),
                    Color.Lerp(low, high, (y + h) / r.Height), Color.Lerp(low, high, y / r.Height));
            }
        }
    }

    private void LookAgain()
    {
        _found = false;
        MarkChanged();
    }
}
