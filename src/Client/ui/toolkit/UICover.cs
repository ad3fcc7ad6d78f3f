using Engine;

namespace Client;

/// <summary>On a part of the screen that labels of things in the world must not lie on, or under.</summary>
public class UICover : Component
{
    private static readonly List<UICover> _shown = [];

    internal static IReadOnlyList<UICover> Shown => _shown;

    protected override void OnSwitchedOn() => _shown.Add(this);

    protected override void OnSwitchedOff() => _shown.Remove(this);
}
