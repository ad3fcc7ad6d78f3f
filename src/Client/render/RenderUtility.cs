using Engine;
using Widgets;

namespace Client;

/// <summary>Loads pictures into widgets.</summary>
public static class RenderUtility
{
    public enum MATERIALTYPE { MT_UNLIT_TEXTRUE, MT_UNLIT_TRANSPARENT, MT_UNLIT_TRANSPARENT_COLORED, MT_UNLIT_TRANSPARENT_COLORED_ALHPA_CLIP }

    public static bool LoadMeshRenderer(Drawable? renderer, string? path, bool addToCache) => false;

    public static bool LoadUITexture(UIPicture? texture, string? texAssetPathName, MATERIALTYPE matType, string? defaultName, bool addToCache) => false;

    public static Material? CreateMaterial(MATERIALTYPE matType)
    {
        Unfinished.Request();
        return null;
    }
}
