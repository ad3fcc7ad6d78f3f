using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Shows a text. Sizes that follow the text are right as soon as the text is set. Colour marks: "[RRGGBB]" up to "[-]",
/// and "[c]" to "[/c]" for colours that the label's own doesn't tint.
/// </summary>
public partial class UILabel : UIWidget
{
    /// <summary>How text and size agree.</summary>
    public enum Fit
    {
        /// <summary>The text gets smaller until it fits.</summary>
        ShrinkToBox,

        /// <summary>Lines that don't fit are left out.</summary>
        ClipToBox,

        /// <summary>Width and height follow the text.</summary>
        GrowBoth,

        /// <summary>The height follows the text.</summary>
        GrowHeight,
    }

    public enum Align
    {
        /// <summary>As the pivot stands.</summary>
        Auto,

        /// <summary>At the side where the script begins: right for Arabic.</summary>
        Start,
        Center,
        Right,
    }

    private const int SmallestSize = 8;

    [Layout] private string _text = "";
    [Layout] private int _fontSize = 16;
    [Layout] private Font? _font;

    /// <summary>The font by name, for layouts: looked up when the text is first set.</summary>
    [Layout] private string _face = "";

    [Layout] private BitmapFont? _pictureFont;
    [Layout] private Fit _fitting;
    [Layout] private Align _alignment;
    [Layout] private int _lineWidth;
    [Layout] private int _letterGap;
    [Layout] private int _lineGap;
    [Layout] private int _maxLines;
    [Layout] private bool _readsMarkup = true;
    private TextBlock? _block;
    private bool _slides;

    /// <summary>Set while the label takes over the size of its text.</summary>
    private bool _settling;

    public string text
    {
        get => _text;
        set
        {
            value ??= "";
            if (_text != value)
            {
                _text = value;
                TextChanged();
            }
        }
    }

    public int fontSize
    {
        get => _fontSize;
        set => Set(ref _fontSize, Math.Max(1, value));
    }

    /// <summary>Null takes the spare fonts of the game.</summary>
    public Font? Typeface
    {
        get => _font ??= _face.Length > 0 ? WidgetAssets.Source.FindFont(_face) : null;
        set => Set(ref _font, value);
    }

    /// <summary>Whether any of the game's fonts has the character.</summary>
    internal bool Has(int character) => FontFace.For(Typeface, character)?.Has(character) != false;

    /// <summary>Goes before <see cref="Typeface"/>.</summary>
    public BitmapFont? PictureFont
    {
        get => _pictureFont;
        set => Set(ref _pictureFont, value);
    }

    public Fit Fitting
    {
        get => _fitting;
        set => Set(ref _fitting, value);
    }

    public Align alignment
    {
        get => _alignment;
        set => Set(ref _alignment, value);
    }

    /// <summary>The longest line of a label that grows with its text; 0 for no limit. Otherwise the width counts.</summary>
    public int lineWidth
    {
        get => _lineWidth;
        set => Set(ref _lineWidth, value);
    }

    public int LetterGap
    {
        get => _letterGap;
        set => Set(ref _letterGap, value);
    }

    public int LineGap
    {
        get => _lineGap;
        set => Set(ref _lineGap, value);
    }

    /// <summary>0 for no limit.</summary>
    public int MaxLines
    {
        get => _maxLines;
        set => Set(ref _maxLines, value);
    }

    /// <summary>Whether colour marks are read; an input shows them as typed.</summary>
    public bool ReadsMarkup
    {
        get => _readsMarkup;
        set => Set(ref _readsMarkup, value);
    }

    /// <summary>The size of the text itself.</summary>
    public Vector2 TextSize => Block.Size;

    /// <summary>The text as shown, with a line feed at each place where it was broken.</summary>
    public string WrappedText => Block.WithLineFeeds();

    /// <summary>All of the text is shown and no word was cut.</summary>
    public bool IsWhole => Block.Fits && (_fitting is Fit.GrowBoth or Fit.GrowHeight || Block.Size.Y <= height + 0.5f);

    /// <summary>The size of the letters after shrinking.</summary>
    public float ShownFontSize => Block.Style.Size;

    public override Vector2 OwnSize => Vector2.Max(TextBlock.Set(_text, StyleOf(_fontSize, 0)).Size, new Vector2(0, _fontSize));

    /// <summary>For a field of one line: the text is never broken, and what lies beside the label is left out.</summary>
    internal bool Slides
    {
        get => _slides;
        set => Set(ref _slides, value);
    }

    internal TextBlock Block
    {
        get
        {
            if (_block is null)
            {
                SetText();
            }

            return _block!;
        }
    }

    /// <summary>Puts line feeds where this label would break the text; false when not all of it fits.</summary>
    public bool Wrap(string s, out string lines)
    {
        var block = TextBlock.Set(s, StyleOf(_fontSize, LineLimit));
        lines = block.WithLineFeeds();
        return block.Fits && (_fitting is Fit.GrowBoth or Fit.GrowHeight || block.Size.Y <= height + 0.01f);
    }

    /// <summary>How far right of and below this label's upper left corner a character of a text would stand.</summary>
    public Vector2 PlaceIn(string s, int character)
    {
        var block = TextBlock.Set(s, StyleOf(_fontSize, LineLimit));
        var (x, line) = block.PlaceOf(block.Markup.Shown(character));
        return new Vector2(x, line * block.Style.LineHeight);
    }

    /// <summary>The size that a text would have in this label, without a limit to its lines.</summary>
    public Vector2 Measure(string s) => TextBlock.Set(s, StyleOf(_fontSize, 0)).Size;

    /// <summary>Sets the text again with the present settings; the setters do this by themselves.</summary>
    public void UpdateWKitText()
    {
        TextChanged();
        Settle();
    }

    protected override void Settle()
    {
        if (_block is null && !_settling)
        {
            SetText();
        }
    }

    protected override void Resized()
    {
        if (!_settling)
        {
            _block = null;
        }

        base.Resized();
    }

    private int LineLimit
    {
        get
        {
            if (_fitting == Fit.GrowBoth)
            {
                return _lineWidth;
            }

            _settling = true;
            var limit = width;
            _settling = false;
            return limit;
        }
    }

    private TextStyle StyleOf(int size, int lineLimit) =>
        new(Typeface.OrNull(), size, lineLimit, _maxLines, new Vector2(_letterGap, _lineGap), _readsMarkup)
        {
            Bitmap = _pictureFont.OrNull(),
        };

    private void SetText()
    {
        _settling = true;
        try
        {
            var limit = _fitting == Fit.GrowBoth ? _lineWidth : _slides && _fitting == Fit.ClipToBox ? 0 : width;
            var block = TextBlock.Set(_text, StyleOf(_fontSize, limit));
            switch (_fitting)
            {
                case Fit.ShrinkToBox:
                    var smallest = Math.Min(_fontSize, SmallestSize);
                    for (var size = _fontSize - 1; size >= smallest && !(block.Fits && block.Size.Y <= height + 0.5f); size--)
                    {
                        block = TextBlock.Set(_text, StyleOf(size, limit));
                    }

                    break;
                case Fit.ClipToBox:
                    var style = StyleOf(_fontSize, limit);
                    var lines = Math.Max(1, (int)((height + style.Spacing.Y + 0.5f) / style.LineHeight));
                    if (block.Lines.Count > lines)
                    {
                        block = TextBlock.Set(_text, style with { MaxLines = lines });
                    }

                    break;
                case Fit.GrowBoth:
                    SetSize((int)MathF.Ceiling(block.Size.X),
                        (int)MathF.Ceiling(MathF.Max(block.Size.Y, _text.Length == 0 ? 0 : _fontSize)));
                    break;
                default:
                    SetSize(limit, (int)MathF.Ceiling(block.Size.Y));
                    break;
            }

            _block = block;
        }
        finally
        {
            _settling = false;
        }

        Adapt();
    }

    private void TextChanged()
    {
        _block = null;
        MarkChanged();
        if (TapFollows || mAdaptive)
        {
            Settle();
        }
    }

    private void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            TextChanged();
        }
    }
}
