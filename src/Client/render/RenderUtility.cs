using Engine;
using Widgets;

namespace Client;

/// <summary>Puts pictures and materials on widgets and models.</summary>
public static class RenderUtility
{
    public enum MATERIALTYPE
    {
        MT_UNLIT_TEXTRUE = 0,
        MT_UNLIT_TRANSPARENT = 1,
        MT_UNLIT_TRANSPARENT_COLORED = 2,
        MT_UNLIT_TRANSPARENT_COLORED_ALHPA_CLIP = 3,
    }

    private static readonly string[] _shaders = ["Unlit/Texture", "Unlit/Transparent", "Unlit/Transparent Colored"];

    /// <summary>
    /// False, with the widget as it was, when the picture is missing.
    /// The material and the default name have no effect.
    /// </summary>
    public static bool LoadUITexture(
        UIPicture? texture, string? texAssetPathName, MATERIALTYPE matType, string? defaultName, bool addToCache)
    {
        if (texture == null || string.IsNullOrEmpty(texAssetPathName)
            || TVG.ResourceMgr.SyncLoadTexture(texAssetPathName, addToCache) is not { } picture)
        {
            return false;
        }

        texture.Texture = picture;
        texture.m_bLoaded = true;
        return true;
    }

    public static bool LoadUITextureColored(UIPicture? texture, string? texAssetPathName, bool addToCache) =>
        LoadUITexture(texture, texAssetPathName, MATERIALTYPE.MT_UNLIT_TEXTRUE, null, addToCache);

    public static bool LoadUITextureColoredORDefult(UIPicture? texture, string? path, string? defaultPath, bool addToCache) =>
        LoadUITextureColored(texture, path, addToCache) || LoadUITextureColored(texture, defaultPath, addToCache);

    public static bool LoadUITextureMaterial(UIPicture? texture, MATERIALTYPE matType)
    {
        if (texture == null)
        {
            return false;
        }

        texture.material = CreateMaterial(matType);
        return true;
    }

    public static bool LoadMeshRenderer(Drawable? renderer, string? path, bool addToCache)
    {
        if (renderer?.Material is not { } material || string.IsNullOrEmpty(path)
            || TVG.ResourceMgr.SyncLoadTexture(path, addToCache) is not { } picture)
        {
            return false;
        }

        material.MainTexture = picture;
        return true;
    }

    public static Material? CreateMaterial(MATERIALTYPE matType) =>
        matType == MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED_ALHPA_CLIP
            ? TVG.ResourceMgr.SyncLoadResourceBase<Material>("Misc/Clipping_Material_Round", false, true, null)
            : _shaders.ElementAtOrDefault((int)matType) is { } shader && TVG.ResourceMgr.FindShader(shader) is { } found
                ? new Material(found) : null;
}
