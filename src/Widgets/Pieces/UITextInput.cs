using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// A field to type into. Its label always holds the plain text.
/// A tap gives it the focus, a tap elsewhere takes it away.
/// </summary>
public sealed partial class UITextInput : Component
{
    private static UITextInput? _focused;

    [Layout] private string _value = "";
    [Layout] private string _hint = "";

    /// <summary>Shows the text.</summary>
    [Layout] public UILabel? label;

    /// <summary>Shown while there is no text.</summary>
    [Layout(Optional = true)] public UILabel? HintLabel;

    /// <summary>In characters; 0 for no limit.</summary>
    [Layout] public int MaxLength;

    /// <summary>Getting the focus selects the whole text, so that typing replaces it.</summary>
    [Layout] public bool SelectsAllOnFocus;

    /// <summary>Shows dots in place of the text.</summary>
    [Layout] public bool IsSecret;

    [Layout] public bool ManyLines;

    /// <summary>A part of the text that stays whole: a tap into it puts the caret behind it.</summary>
    public string Whole = "";

    [Layout] public Color CaretColor = new(1, 1, 1, 0.8f);
    [Layout] public Color SelectionColor = new(1, 0.87f, 0.55f, 0.35f);
    [Layout] public Color HintColor = new(0.6f, 0.55f, 0.48f);

    private Color? _textColor;
    private bool _showsHint;

    /// <summary>What the input method makes of the next text; it stands at the caret until the text comes.</summary>
    private string _composed = "";

    /// <summary>The press that gave the focus leaves all selected; the next one puts the caret where it is.</summary>
    private bool _keepsSelection;

    /// <summary>Run even when code sets the value; they may correct it.</summary>
    public List<Action> changed { get; } = [];

    public List<Action> Submitted { get; } = [];

    /// <summary>The field that has the focus, for the keyboard of a phone.</summary>
    public static UITextInput? Selection => _focused;

    /// <summary>The field whose handlers run.</summary>
    public static UITextInput? Reporting { get; private set; }

    public string value
    {
        get => _value;
        set
        {
            // A handler that corrects the typed text keeps the undo steps.
            if (Reporting != this)
            {
                ForgetSteps();
            }

            Change(value ?? "", (value ?? "").Length);
        }
    }

    /// <summary>Shown while the field is empty; without a label of its own only until the field gets the focus.</summary>
    public string Hint
    {
        get => _hint;
        set
        {
            _hint = value ?? "";
            if (HintLabel != null)
            {
                HintLabel.text = _hint;
            }

            ShowText();
        }
    }

    public bool Focused
    {
        get => ReferenceEquals(_focused, this);
        set
        {
            if (value != Focused)
            {
                UITouchCamera.Select(value ? Owner : null);
                if (value != Focused)
                {
                    Focus(value);
                }
            }
        }
    }

    public void Submit()
    {
        Run(Submitted);
        UITouchCamera.Deliver(Owner, "OnSubmit");
    }

    protected override void OnCreated()
    {
        if (label.OrNull() is { } text)
        {
            text.ReadsMarkup = false;
            text.Slides = !ManyLines;
        }

        ShowText();
    }

    protected override void OnSwitchedOff() => Focused = false;

    internal void OnSelect(bool selected) => Focus(selected && Enabled);

    private void Focus(bool on)
    {
        if (on == Focused)
        {
            return;
        }

        if (on)
        {
            _focused?.Focus(false);
            _focused = this;
            (_anchor, _caret) = (SelectsAllOnFocus ? 0 : _value.Length, _value.Length);
            _keepsSelection = SelectsAllOnFocus;
            GameLoop.Window.StartTyping(OnScreen);
        }
        else
        {
            _focused = null;
            _composed = "";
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

            var corners = Array.ConvertAll(text.CornersInWorld, touches.camera.WorldToScreen);
            return new Rect(corners[0].X, corners[0].Y, corners[2].X - corners[0].X, corners[2].Y - corners[0].Y);
        }
    }

    private void Change(string text, int caret)
    {
        if (MaxLength > 0 && text.Length > MaxLength)
        {
            // A character of two halves is kept whole or left out.
            var end = char.IsHighSurrogate(text[MaxLength - 1]) ? MaxLength - 1 : MaxLength;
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

        // The caret would stand amid the letters of a centred hint.
        HintLabel.OrNull()?.Owner.SetActive(_value.Length == 0 && _composed.Length == 0
            && !(Focused && text.alignment == UILabel.Align.Center));
        _showsHint = _value.Length == 0 && !Focused && _hint.Length > 0 && HintLabel == null;
        text.text = _showsHint ? _hint : IsSecret ? new string('\u2022', _value.Length)
            : _value.Insert(_caret, _composed);
        if (Owner.ActiveInScene)
        {
            // A value may come before the field has been created.
            _textColor ??= text.color;
            text.color = _showsHint ? HintColor : _textColor.Value;
        }
    }

    private void Run(List<Action> handlers)
    {
        var before = Reporting;
        Reporting = this;
        try
        {
            foreach (var handler in handlers.ToArray())
            {
                handler();
            }
        }
        finally
        {
            Reporting = before;
        }
    }
}
