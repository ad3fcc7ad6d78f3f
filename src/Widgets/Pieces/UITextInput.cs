using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>A field to type into. Its label always holds the plain text. A tap gives it the focus, a tap elsewhere takes it away.</summary>
public sealed partial class UITextInput : Component
{
    private static UITextInput? _focused;

    [Layout] private string _value = "";
    [Layout] private string _hint = "";

    /// <summary>Shows the text.</summary>
    [Layout] public UILabel? label;

    /// <summary>Shown in place of the text while that is empty and has no focus.</summary>
    [Layout(Optional = true)] public UILabel? hintLabel;

    /// <summary>In characters; 0 for no limit.</summary>
    [Layout] public int maxLength;

    /// <summary>Getting the focus selects the whole text, so that typing replaces it.</summary>
    [Layout] public bool selectAllOnFocus;

    /// <summary>Shows dots in place of the text.</summary>
    [Layout] public bool secret;

    [Layout] public bool manyLines;
    [Layout] public Color caretColor = new(1, 1, 1, 0.8f);
    [Layout] public Color selectionColor = new(1, 0.87f, 0.55f, 0.5f);
    [Layout] public Color hintColor = new(0.6f, 0.55f, 0.48f);

    private Color? _textColor;
    private bool _showsHint;

    /// <summary>Also when code sets the value: handlers may correct it.</summary>
    public List<Action> changed { get; } = [];

    public List<Action> submitted { get; } = [];

    /// <summary>The field that has the focus, for the keyboard of a phone.</summary>
    public static UITextInput? selection => _focused;

    /// <summary>The field whose handlers run.</summary>
    public static UITextInput? reporting { get; private set; }

    public string value
    {
        get => _value;
        set => Change(value ?? "", (value ?? "").Length);
    }

    /// <summary>Shown while the field is empty and has no focus.</summary>
    public string hint
    {
        get => _hint;
        set
        {
            _hint = value ?? "";
            if (hintLabel != null)
            {
                hintLabel.text = _hint;
            }

            ShowText();
        }
    }

    public bool focused
    {
        get => ReferenceEquals(_focused, this);
        set
        {
            if (value != focused)
            {
                UITouchCamera.Select(value ? Owner : null);
                if (value != focused)
                {
                    Focus(value);
                }
            }
        }
    }

    public void Submit()
    {
        Run(submitted);
        UITouchCamera.Deliver(Owner, "OnSubmit");
    }

    protected override void OnCreated()
    {
        if (label.OrNull() is { } text)
        {
            text.markup = false;
            text.Slides = !manyLines;
        }

        ShowText();
    }

    protected override void OnSwitchedOff() => focused = false;

    internal void OnSelect(bool selected) => Focus(selected && Enabled);

    private void Focus(bool on)
    {
        if (on == focused)
        {
            return;
        }

        if (on)
        {
            _focused?.Focus(false);
            _focused = this;
            (_anchor, _caret) = (selectAllOnFocus ? 0 : _value.Length, _value.Length);
            GameLoop.Window.StartTyping(OnScreen);
        }
        else
        {
            _focused = null;
            GameLoop.Window.StopTyping();
        }

        ShowText();
        ShowCaret();
    }

    /// <summary>Where the text stands, in pixels: input methods show their choices beside it.</summary>
    private Rect OnScreen
    {
        get
        {
            if (label.OrNull() is not { } text || UITouchCamera.main.OrNull() is not { } touches)
            {
                return default;
            }

            var corners = Array.ConvertAll(text.worldCorners, touches.camera.WorldToScreen);
            return new Rect(corners[0].X, corners[0].Y, corners[2].X - corners[0].X, corners[2].Y - corners[0].Y);
        }
    }

    private void Change(string text, int caret)
    {
        if (maxLength > 0 && text.Length > maxLength)
        {
            // A character of two halves is kept whole or left out.
            var end = char.IsHighSurrogate(text[maxLength - 1]) ? maxLength - 1 : maxLength;
            text = text[..end];
        }

        caret = Math.Min(caret, text.Length);
        (_anchor, _caret) = (caret, caret);
        if (text == _value)
        {
            ShowCaret();
            return;
        }

        _value = text;
        ShowText();
        ShowCaret();
        Run(changed);
    }

    private void ShowText()
    {
        if (label.OrNull() is not { } text)
        {
            return;
        }

        hintLabel.OrNull()?.Owner.SetActive(_value.Length == 0 && !focused);
        _showsHint = _value.Length == 0 && !focused && _hint.Length > 0 && hintLabel == null;
        text.text = _showsHint ? _hint : secret ? new string('\u2022', _value.Length) : _value;
        if (Owner.ActiveInScene)
        {
            // A value may come before the field has been created.
            _textColor ??= text.color;
            text.color = _showsHint ? hintColor : _textColor.Value;
        }
    }

    private void Run(List<Action> handlers)
    {
        var before = reporting;
        reporting = this;
        try
        {
            foreach (var handler in handlers.ToArray())
            {
                handler();
            }
        }
        finally
        {
            reporting = before;
        }
    }
}
