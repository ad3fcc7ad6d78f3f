using System.Globalization;
using System.Numerics;
using System.Text;
using Engine;

namespace Widgets;

public sealed partial class UITextInput
{
    private const float BlinkTime = 0.5f;
    private const int StepsKept = 100;

    private int _caret;

    /// <summary>The other end of the selection; the same as the caret when nothing is selected.</summary>
    private int _anchor;

    /// <summary>The text before each of the player's steps, and after each one that he has undone.</summary>
    private readonly List<(string Text, int Caret)> _before = [], _after = [];

    /// <summary>Where the word ends that is being typed: its letters are one step. -1 for none.</summary>
    private int _wordEnd = -1;

    private UIFill? _line;
    private readonly List<UIFill> _marks = [];
    private float _blinkedAt;

    private (int Start, int End) Selected => (Math.Min(_caret, _anchor), Math.Max(_caret, _anchor));

    private static bool IsShiftHeld => Keys.Held(Key.LeftShift) || Keys.Held(Key.RightShift);

    internal void OnInput(string typed)
    {
        if (!Focused)
        {
            return;
        }

        typed = ManyLines
            ? typed.Replace("\r", "", StringComparison.Ordinal)
            : new string([.. typed.Where(c => !char.IsControl(c))]);
        typed = Readable(typed);
        var (start, end) = Selected;
        var room = MaxLength > 0 ? Math.Max(0, MaxLength - (_value.Length - (end - start))) : int.MaxValue;
        if (typed.Length > room)
        {
            typed = typed[..(room > 0 && char.IsHighSurrogate(typed[room - 1]) ? room - 1 : room)];
        }

        var isLetter = typed.Length == 1 && !char.IsWhiteSpace(typed[0]);
        Edit(_value[..start] + typed + _value[end..], start + typed.Length, isLetter && start == end && start == _wordEnd);
        _wordEnd = isLetter ? _caret : -1;
    }

    internal void OnCompose(string text)
    {
        if (!Focused || IsSecret || text == _composed)
        {
            return;
        }

        if (text.Length > 0 && _caret != _anchor)
        {
            Delete(_caret);
        }

        _composed = text;
        ShowText();
        ShowCaret();
    }

    // Drops characters that no font has: others would read empty boxes, and the player sees at once that nothing appears.
    private string Readable(string typed)
    {
        var (kept, isLost) = (new StringBuilder(), false);
        foreach (var character in typed.EnumerateRunes())
        {
            var goesWithTheLast = Rune.GetUnicodeCategory(character) is UnicodeCategory.Format or UnicodeCategory.NonSpacingMark;
            isLost = goesWithTheLast ? isLost : !Rune.IsControl(character) && label.OrNull()?.Has(character.Value) == false;
            kept.Append(isLost ? "" : character.ToString());
        }

        return kept.ToString();
    }

    internal void OnKey(Key key)
    {
        if (!Focused)
        {
            return;
        }

        var keep = IsShiftHeld;
        var command = Keys.Held(Key.LeftControl) || Keys.Held(Key.RightControl) || Keys.Held(Key.LeftCommand)
            || Keys.Held(Key.RightCommand);
        switch (key)
        {
            case Key.C or Key.X or Key.Insert when command && !IsSecret && _caret != _anchor:
            case Key.Delete when keep && !IsSecret && _caret != _anchor:
                GameLoop.Window.Clipboard = _value[Selected.Start..Selected.End];
                if (key is Key.X or Key.Delete)
                {
                    Delete(_caret);
                }

                break;
            case Key.V when command:
            case Key.Insert when keep:
                OnInput(GameLoop.Window.Clipboard);
                break;
            case Key.Backspace:
                Delete(command ? Word(-1) : Step(-1));
                break;
            case Key.Delete:
                Delete(command ? Word(1) : Step(1));
                break;
            case Key.Left:
                MoveTo(command ? Word(-1) : !keep && _caret != _anchor ? Selected.Start : Step(-1), keep);
                break;
            case Key.Right:
                MoveTo(command ? Word(1) : !keep && _caret != _anchor ? Selected.End : Step(1), keep);
                break;
            case Key.Up or Key.Down when ManyLines:
                MoveTo(Beside(key == Key.Up ? -1 : 1), keep);
                break;
            case Key.Home:
                MoveTo(command ? 0 : _value[.._caret].LastIndexOf('\n') + 1, keep);
                break;
            case Key.End:
                MoveTo(!command && _value.IndexOf('\n', _caret) is >= 0 and var end ? end : _value.Length, keep);
                break;
            case Key.Z when command && !keep:
                TakeBack(_before, _after);
                break;
            case Key.Z or Key.Y when command:
                TakeBack(_after, _before);
                break;
            case Key.A when command:
                _anchor = 0;
                MoveTo(_value.Length, true);
                break;
            case Key.Enter or Key.PadEnter when ManyLines:
                OnInput("\n");
                break;
            case Key.Enter or Key.PadEnter:
                Submit();
                break;
            case Key.Escape:
                Focused = false;
                break;
        }
    }

    internal void OnPress(bool pressed)
    {
        if (pressed && Focused)
        {
            if (!_keepsSelection)
            {
                MoveTo(OutOfWhole(UnderTouch()), IsShiftHeld);
            }

            _keepsSelection = false;
        }
    }

    internal void OnDrag(Vector2 _) => MoveTo(UnderTouch(), true);

    /// <summary>Selects the word.</summary>
    internal void OnDoubleClick()
    {
        if (Focused)
        {
            _anchor = Word(-1, false);
            MoveTo(Word(1, false), true);
        }
    }

    protected override void OnAfterFrame()
    {
        if (Focused && _line.OrNull() is { } line && FrameTime.RealNow - _blinkedAt > BlinkTime)
        {
            _blinkedAt = FrameTime.RealNow;
            line.Enabled = !line.Enabled;

            // The field or the window may have moved, and the input method's choices belong beside the text.
            GameLoop.Window.StartTyping(OnScreen);
        }
    }

    /// <summary>The place one whole character further.</summary>
    private int Step(int way)
    {
        var to = Math.Clamp(_caret + way, 0, _value.Length);
        return to > 0 && to < _value.Length && char.IsLowSurrogate(_value[to]) ? to + way : to;
    }

    /// <summary>The place one word further, or where the word at the caret ends.</summary>
    private int Word(int way, bool isNext = true)
    {
        var to = _caret;
        while (isNext && HasNext() && char.IsWhiteSpace(Next()))
        {
            to += way;
        }

        while (HasNext() && !char.IsWhiteSpace(Next()))
        {
            to += way;
        }

        return to;

        bool HasNext() => way < 0 ? to > 0 : to < _value.Length;
        char Next() => _value[way < 0 ? to - 1 : to];
    }

    /// <summary>The place above or below the caret.</summary>
    private int Beside(int way)
    {
        if (label.OrNull()?.Block is not { Lines.Count: > 0 } block)
        {
            return _caret;
        }

        var (x, line) = block.PlaceOf(_caret);
        var to = line + way;
        return to < 0 ? 0 : to >= block.Lines.Count ? _value.Length : Math.Min(block.CharacterAt(to, x), _value.Length);
    }

    private void Delete(int to)
    {
        var (start, end) = _caret != _anchor ? Selected : (Math.Min(_caret, to), Math.Max(_caret, to));
        Edit(_value.Remove(start, end - start), start, false);
        _wordEnd = -1;
    }

    /// <summary>A change by the player, which he can undo.</summary>
    private void Edit(string text, int caret, bool isSameStep)
    {
        if (text != _value && !isSameStep)
        {
            _before.Add((_value, _caret));
            _before.RemoveRange(0, Math.Max(0, _before.Count - StepsKept));
        }

        _after.Clear();
        Change(text, caret);
    }

    private void TakeBack(List<(string Text, int Caret)> from, List<(string Text, int Caret)> to)
    {
        if (from is [.., var last])
        {
            from.RemoveAt(from.Count - 1);
            to.Add((_value, _caret));
            _wordEnd = -1;
            Change(last.Text, last.Caret);
        }
    }

    private void ForgetSteps()
    {
        _before.Clear();
        _after.Clear();
        _wordEnd = -1;
    }

    private void MoveTo(int place, bool keepAnchor)
    {
        _caret = place;
        if (!keepAnchor)
        {
            _anchor = place;
        }

        ShowText();
        ShowCaret();
    }

    private int OutOfWhole(int place)
    {
        var start = _value.IndexOf(Whole, StringComparison.Ordinal);
        return start >= 0 && place > start && place < start + Whole.Length ? start + Whole.Length : place;
    }

    private int UnderTouch()
    {
        if (label.OrNull() is not { } text || _showsHint || UITouchCamera.current is not { } touch
            || !touch.MeetsPlane(text.Transform.Position, text.Transform.Forward, out var hit))
        {
            return _caret;
        }

        var at = text.Transform.PointToLocal(hit);
        var block = text.Block;
        if (block.Lines.Count == 0)
        {
            return 0;
        }

        var line = Math.Clamp((int)((text.LineStart(0).Y + block.Style.Ascent - at.Y) / block.Style.LineHeight), 0,
            block.Lines.Count - 1);
        var place = block.CharacterAt(line, at.X - text.LineStart(line).X);
        return Math.Min(place - Math.Clamp(place - _caret, 0, _composed.Length), _value.Length);
    }

    private void ShowCaret()
    {
        _line.OrNull()?.Owner.SetActive(Focused);
        _marks.ForEach(mark => mark.Owner.SetActive(false));
        if (!Focused || label.OrNull() is not { } text)
        {
            return;
        }

        _line = _line.OrNull() ?? MakeFill(text, "Caret", CaretColor, 1);
        _line.Enabled = true;
        _line.Owner.SetActive(true);
        _blinkedAt = FrameTime.RealNow;
        var caret = _caret + _composed.Length;
        text.SlideTo(caret);
        var (start, height) = PlaceOf(text, caret);
        Put(_line, start - Vector2.UnitX, start.X + 1, height);
        if (_caret != _anchor || _composed.Length > 0)
        {
            ShowSelection(text);
        }
    }

    private void ShowSelection(UILabel text)
    {
        var (from, to) = _composed.Length > 0 ? (_caret, _caret + _composed.Length) : Selected;
        var block = text.Block;
        for (var i = 0; i < block.Lines.Count; i++)
        {
            var line = block.Lines[i];
            var (low, high) = (Math.Max(from, line.Start), Math.Min(to, line.End));
            if (low >= high)
            {
                continue;
            }

            if (_marks.Count <= i)
            {
                _marks.Add(MakeFill(text, "Selection", SelectionColor, 1));
            }

            _marks[i].Owner.SetActive(true);
            var (a, height) = PlaceOf(text, low);
            var (b, _) = PlaceOf(text, high);
            var r = text.LocalRect;
            Put(_marks[i], a with { X = MathF.Max(r.X, MathF.Min(a.X, b.X)) }, MathF.Min(r.Right, MathF.Max(a.X, b.X)), height);
        }
    }

    /// <summary>The lower end of a caret before that character, and its height.</summary>
    private static (Vector2 At, float Height) PlaceOf(UILabel text, int character)
    {
        var block = text.Block;
        ref readonly var style = ref block.Style;
        if (block.Markup.Plain.Length == 0)
        {
            var r = text.LocalRect;
            var pivot = UIWidget.PivotPoint(text.pivot);
            var side = text.alignment switch
            {
                UILabel.Align.Auto => pivot.X + 0.5f,
                UILabel.Align.Center => 0.5f,
                UILabel.Align.Right => 1,
                _ => 0,
            };
            return (new Vector2(r.X + r.Width * side, r.Top - (r.Height - style.Size) * (0.5f - pivot.Y) - style.Size),
                style.Size);
        }

        var (x, line) = block.PlaceOf(character);
        return (text.LineStart(line) + new Vector2(x, -style.Size * 0.2f), style.Size * 1.15f);
    }

    private static void Put(UIFill fill, Vector2 at, float right, float height)
    {
        fill.Transform.LocalPosition = new Vector3(at, 0);
        fill.SetSize((int)MathF.Round(right - at.X), (int)MathF.Round(height));
    }

    private static UIFill MakeFill(UILabel text, string name, Color colour, int step)
    {
        var made = new SceneObject(name) { Layer = text.Owner.Layer };
        made.Transform.SetParent(text.Transform, false);
        var fill = made.Add<UIFill>();
        fill.pivot = UIWidget.Pivot.BottomLeft;
        fill.color = colour;
        fill.depth = text.depth + step;
        return fill;
    }
}
