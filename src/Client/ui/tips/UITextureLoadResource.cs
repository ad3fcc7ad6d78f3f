using Engine;
using Widgets;

namespace Client;

/// <summary>Loads the picture that the layout names.</summary>
public class UITextureLoadResource : Component
{
    [Layout(Optional = true)] public UIPicture? mTexture;
    [Layout] public string loadRes = "";

    protected override void OnFirstFrame() => RenderUtility.LoadUITextureColored(mTexture, loadRes, true);
}
