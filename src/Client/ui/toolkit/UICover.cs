using Engine;

namespace Client;

/// <summary>Put on a part of the screen that the labels of things in the world must stay clear of.</summary>
public class UICover : Component
{
    private static readonly List<UICover> _shown = [];

    internal static IReadOnlyList<UICover> Shown => _shown;

    protected override void OnSwitchedOn() => _shown.Add(this);

    protected override void OnSwitchedOff() => _shown.Remove(this);
}
