using Engine;

namespace Widgets;

/// <summary>A box that a tap ticks or clears. Of the boxes of one group at most one is ticked.</summary>
public sealed class UICheckBox : Component
{
    private static readonly List<UICheckBox> _live = [];

    [Layout] private bool _value;

    /// <summary>Shown while ticked.</summary>
    [Layout(Optional = true)] public UIWidget? mark;

    /// <summary>Boxes of the same number above 0 switch each other off.</summary>
    [Layout] public int group;

    /// <summary>A tap may leave the whole group without a tick.</summary>
    [Layout] public bool MayBeNone;

    public List<Action> changed { get; } = [];

    /// <summary>The box whose handlers run.</summary>
    public static UICheckBox? Reporting { get; private set; }

    public bool value
    {
        get => _value;
        set
        {
            if (_value == value)
            {
                return;
            }

            _value = value;
            Draw();
            if (value && group > 0)
            {
                foreach (var other in _live.ToArray())
                {
                    if (other.group == group && !ReferenceEquals(other, this))
                    {
                        other.value = false;
                    }
                }
            }

            Report();
        }
    }

    protected override void OnSwitchedOn()
    {
        _live.Add(this);
        Draw();
    }

    protected override void OnSwitchedOff() => _live.Remove(this);

    internal void OnClick()
    {
        if (Enabled && (!_value || group == 0 || MayBeNone))
        {
            value = !_value;
        }
    }

    private void Draw() => mark.OrNull()?.Owner.SetActive(_value);

    private void Report()
    {
        var before = Reporting;
        Reporting = this;
        try
        {
            foreach (var handler in changed.ToArray())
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
