using System.Numerics;
using Engine;
using TVG;
using Widgets;

namespace Client;

/// <summary>Puts templates and objects where they belong, and tints them.</summary>
public partial class UIManager
{
    private static readonly Color _grey = new(0.5f, 0.5f, 0.5f);
    private static readonly Color _pictureGrey = new(0.7f, 0.7f, 0.7f);

    /// <summary>Makes the object a child at its parent's origin, in its layer; without a parent it stays where it is.</summary>
    public SceneObject? AddChild(SceneObject? parent, SceneObject? child) => MotorTools.AddChild(parent, child);

    /// <summary>
    /// Features choose the depths of their questions and tips as if pages lay where they usually do, so none of these is put
    /// below the page in front.
    /// </summary>
    public void SetDepth(SceneObject? go, int depth)
    {
        if (go.OrNull()?.Get<UIDrawPanel>() is { } panel)
        {
            var isPopup = panel.PanelAbove == null && (go!.Get<UIMessageBoxConfirm>() is not null || go.Get<UITip>() is not null);
            panel.depth = isPopup ? Math.Max(depth, GetDepth(GetStackTopUIObj()) + 1) : depth;
        }
    }

    /// <summary>0 for an object without a panel of its own.</summary>
    public int GetDepth(SceneObject? go) => go.OrNull()?.Get<UIDrawPanel>()?.depth ?? 0;

    /// <summary>Puts the new object one above the other, and above the whole window of which that one is a part.</summary>
    public void AddDepth(SceneObject? kFront, SceneObject? kNew)
    {
        var window = kNew.OrNull()?.Transform.Parent is null ? kFront.OrNull()?.GetAbove<UIScreenRoot>()?.Owner : null;
        SetDepth(kNew, Math.Max(GetDepth(kFront), GetDepth(window)) + 1);
    }

    public void SetUICustomWidget(SceneObject? go, int depth)
    {
        if (go != null)
        {
            go.Add<UICustomWidget>().depth = depth;
        }
    }

    public void SetWidgetSize(SceneObject? kGo, int width, int height) => kGo.OrNull()?.Get<UIWidget>()?.SetSize(width, height);

    /// <summary>Tints every widget; those that had a colour of their own come back white.</summary>
    public void SetGray(SceneObject? go, bool gray) => Tint<UIWidget>(go, gray ? _grey : Color.White);

    /// <summary>Draws the widgets without their colours.</summary>
    public void SetWidgetGray(SceneObject? go, bool gray)
    {
        foreach (var widget in go.OrNull()?.GetAllBelow<UIWidget>() ?? [])
        {
            widget.Greyed = gray;
        }
    }

    public void SetSceneObjectGray(SceneObject? go, bool bGray) => Tint<UIPicture>(go, bGray ? _pictureGrey : Color.White);

    public void SetGrayAndInteractable(SceneObject? go, bool gray)
    {
        SetGray(go, gray);
        if (go.OrNull()?.Get<BoxCollider>() is { } area)
        {
            area.Enabled = !gray;
        }
    }

    /// <summary>Gives a list the room that a wide screen has at its left.</summary>
    public void AdjustUIDraggablePanel(SceneObject? dp, SceneObject? grid, float fDefautGridPos)
    {
        var offset = SYSInfoSystem.Instance().GetComOffsetX(true);
        if (dp.OrNull()?.GetBelow<UIDrawPanel>(true) is { } panel)
        {
            ResetPanelClipRegion(panel, new Vector4(0, 0, MathF.Abs(offset), 0));
            if (grid != null)
            {
                grid.Transform.LocalPosition = grid.Transform.LocalPosition with { X = offset * 0.5f + fDefautGridPos };
            }
        }
    }

    public void ResetPanelClipRegion(UIDrawPanel? panel, Vector4 v)
    {
        if (panel != null)
        {
            panel.ClipArea = panel.ShiftedClipArea + v;
        }
    }

    /// <summary>The callback runs when the object is really gone.</summary>
    public void DestroySceneObject(SceneObject? obj, Action? callback)
    {
        Scenes.Destroy(obj);
        Game.Instance().OrNull()?.RunRoutine(CallNextFrame(callback));
    }

    private static System.Collections.IEnumerator CallNextFrame(Action? callback)
    {
        yield return null;
        callback?.Invoke();
    }

    private static void Tint<T>(SceneObject? go, Color color) where T : UIWidget
    {
        foreach (var widget in go.OrNull()?.GetAllBelow<T>() ?? [])
        {
            widget.color = color;
        }
    }

    /// <summary>A new object from the template, at the top of the scene; null and a line in the log if there is none.</summary>
    private static SceneObject? Load(string path) => ResourceMgr.SyncLoadResource(path, true, false);

    private static T? Load<T>(string path) where T : Component => Load(path)?.Get<T>();

    private SceneObject? LoadInto(SceneObject? kParent, string path) => Load(path) is { } made ? AddChild(kParent, made) : null;

    private T? LoadInto<T>(SceneObject? kParent, string path) where T : Component => LoadInto(kParent, path)?.Get<T>();

    /// <summary>For popups of which there is one at a time: nothing while it is open.</summary>
    private static SceneObject? LoadOnce(ref SceneObject? open, string path) => open != null ? null : open = Load(path);
}
