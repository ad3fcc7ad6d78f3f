using Engine;

namespace Client;

/// <summary>The button that leads to a war's map, which comes with an answer of the server.</summary>
public sealed class MapDoor
{
    private SceneObject? _button;

    /// <summary>Null when the player doesn't ask from a window.</summary>
    public void WaitAt(SceneObject? button) => _button = button;

    /// <summary>The answer is there. Whoever has turned back meanwhile stays where he is.</summary>
    public bool Opens()
    {
        var button = _button;
        _button = null;
        return button is null || button.OrNull() is { ActiveInScene: true };
    }
}
