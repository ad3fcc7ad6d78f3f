using Engine;

namespace Client;

/// <summary>A board of pieces that opens from the gallery.</summary>
public class UIGalleryBoard : Component
{
    protected virtual void OnReturn() => Scenes.Destroy(Owner);
}
