using Client;
using Engine;
using Lua;
using Shared;
using TVG;
using Widgets;
using static Client.RenderUtility;

namespace Script;

public static partial class UIExport2Lua
{
    /// <summary>Whether to cache counts only as the last of four arguments.</summary>
    public static int LoadUITexture(in LuaArguments a) =>
        a.Return(RenderUtility.LoadUITexture(a.Find<UIPicture>(1), a.Text(2), (MATERIALTYPE)a.Int(3), null,
            a.Count != 4 || a.Bool(4)));

    public static int LoadUITextureColored(in LuaArguments a)
    {
        var picture = a.Find<UIPicture>(1);
        var loaded = a.Text(2) is { Length: > 0 } path && RenderUtility.LoadUITextureColored(picture, path, a.Bool(3, true));
        if (loaded && a.Bool(4, false))
        {
            picture!.TakeOwnSize();
        }

        return a.Return(loaded);
    }

    public static int LoadMeshRendererColored(in LuaArguments a) =>
        a.Return(a.Text(2) is { Length: > 0 } path && LoadMeshRenderer(a.Find<Drawable>(1), path, a.Bool(3, true)));

    public static int LoadUITextureMaterial(in LuaArguments a) =>
        a.Return(RenderUtility.LoadUITextureMaterial(a.Find<UIPicture>(1), (MATERIALTYPE)a.Int(2)));

    public static void LoadHeadIconByPath(in LuaArguments a)
    {
        var picture = a.Get<UIPicture>(1);
        RenderUtility.LoadUITextureColored(picture, a.Text(2), true);
        RenderUtility.LoadUITextureMaterial(picture, MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED_ALHPA_CLIP);
        picture.Owner.SetActive(true);
    }

    public static void SetUITexture(in LuaArguments a)
    {
        if (a.Find<UIPicture>(1) is { } picture && a.Find<Texture>(2) is { } texture)
        {
            picture.Texture = texture;
            if (a.Bool(3, false))
            {
                picture.TakeOwnSize();
            }
        }
    }

    public static int GetTexture2DSize(in LuaArguments a) =>
        a.Get<UIPicture>(1).Texture.OrNull() is { OwnSize: var size } ? a.ReturnAll(size.X, size.Y) : 0;

    public static int GetPixelByUV(in LuaArguments a) =>
        a.ReturnFound(a.Find<UIPicture>(1)?.Texture.OrNull()?.Sample(a.Float(2), a.Float(3)));

    public static void SetUITextureMaterialProperty(in LuaArguments a)
    {
        if (a.Find<UIPicture>(1) is { } picture && picture.material.OrNull() is { } material)
        {
            material.SetNumber(a.String(2), a.Float(3));

            // The panel draws with a copy.
            picture.panel.OrNull()?.RebuildAllDrawCalls();
        }
    }

    public static void SetMatrial(in LuaArguments a)
    {
        if (ResourceMgr.SyncLoadMaterial(a.String(2), false) is { } material)
        {
            Need<Drawable>(a).Material = material;
        }
    }

    public static int LoadUIResources(in LuaArguments a) => a.ReturnFound(ResourceMgr.SyncLoadResource(a.String(1), true, false));

    public static int LoadResources(in LuaArguments a) => LoadUIResources(a);

    /// <summary>Whether the copy shows counts only as the last of three arguments.</summary>
    public static int CloneUi(in LuaArguments a)
    {
        var copy = UITree.Copy(a.Get<SceneObject>(1), a.Get<SceneObject>(2));
        copy.SetActive(a.Count != 3 || a.Bool(3));
        return a.Return(copy);
    }

    /// <summary>Moves the object itself; a script that drives it is loaded at once.</summary>
    public static int AddChild(in LuaArguments a)
    {
        var child = UIManager.Instance().AddChild(a.Find<SceneObject>(1), a.Find<SceneObject>(2));
        child?.Get<UIScript>()?.Init();
        return a.Return(child);
    }

    public static int GetChildByIndex(in LuaArguments a)
    {
        var (place, index) = (a.Get<SceneObject>(1).Transform, a.Int(2));
        return a.Return(index < place.ChildCount ? place.Child(index).Owner : null);
    }

    public static int GetPlayerAvatarIcon(in LuaArguments a) =>
        a.Return(UIManager.Instance().GetPlayerAvatarIcon(a.Find<SceneObject>(1)));

    public static int GetResItem(in LuaArguments a) => a.Return(SYSInfoSystem.Instance().GetResItem());

    public static int GetResIcon(in LuaArguments a) => a.Return(SYSInfoSystem.Instance().GetResIcon());

    public static void SetNewResData(in LuaArguments a) =>
        a.Get<UIResIcon>(1).SetResData(SYSInfoSystem.Instance().SetNewResData((ERewardType)a.Int(2), a.Int(3), 1, 0));
}
