using Engine;

namespace Client;

/// <summary>Marks the black mask of a layout.</summary>
public class UILoadFullscreenBlackMask : Component
{
    [Layout(Optional = true)] public SceneObject? _fullscreenBlackFrame;
}
