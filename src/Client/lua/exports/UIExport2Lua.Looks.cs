using System.Globalization;
using System.Numerics;
using Client;
using Engine;
using Lua;
using Widgets;

namespace Script;

public static partial class UIExport2Lua
{
    public static void SetDepth(in LuaArguments a) => a.Get<SceneObject>(1).Get<UIDrawPanel>()?.depth = a.Int(2);

    public static int GetDepth(in LuaArguments a) => a.Return(a.Get<SceneObject>(1).Get<UIDrawPanel>()?.depth ?? 0);

    public static void SetWidgetDepth(in LuaArguments a) => Widget(a)?.depth = a.Int(2);

    public static int GetWidgetSize(in LuaArguments a) => Widget(a)?.localSize is { } size ? a.ReturnAll(size.X, size.Y) : 0;

    public static void SetWidgetSize(in LuaArguments a) => Widget(a)?.SetSize(a.Int(2), a.Int(3));

    /// <summary>Takes the height before the width.</summary>
    public static void SetTextureSize(in LuaArguments a) => a.Get<UIPicture>(1).SetSize(a.Int(3), a.Int(2));

    public static void SetWidgetPivot(in LuaArguments a) => a.Get<UIWidget>(1).pivot = (UIWidget.Pivot)a.Int(2);

    public static void SetTexPivot(in LuaArguments a) => a.Get<SceneObject>(1).Get<UIPicture>()?.pivot = (UIWidget.Pivot)a.Int(2);

    public static void SetAlpha(in LuaArguments a)
    {
        var alpha = a.Float(2);
        foreach (var widget in a.Find<SceneObject>(1)?.GetAllBelow<UIWidget>(true) ?? [])
        {
            widget.Alpha = alpha;
        }
    }

    public static void SetUIColor(in LuaArguments a) => a.Get<UIWidget>(1).color = new Color(a.Float(2), a.Float(3), a.Float(4));

    public static void SetGray(in LuaArguments a) => UIManager.Instance().SetGray(a.Find<SceneObject>(1), a.Bool(2));

    public static void SetWidgetGray(in LuaArguments a) => UIManager.Instance().SetWidgetGray(a.Find<SceneObject>(1), a.Bool(2));

    public static void SetText(in LuaArguments a) => a.Find<UILabel>(1)?.text = a.Text(2) ?? "";

    public static void SetLabelFontSize(in LuaArguments a) => a.Find<UILabel>(1)?.fontSize = a.Int(2);

    public static void SetLabelRebind(in LuaArguments a) => a.Find<UILabel>(1)?.Owner.Get<UILabelRebind>()?.getFont();

    public static void SetProgressValue(in LuaArguments a) => a.Get<SceneObject>(1).Get<UISlider>()?.Show(a.Float(2));

    public static void SetTextureFillAmount(in LuaArguments a) => a.Get<UIPicture>(1).Filled = a.Float(2);

    public static void SetGridWidth(in LuaArguments a) => a.Get<UIGridBox>(1).CellWidth = a.Float(2);

    public static void SetGridHeight(in LuaArguments a) => a.Get<UIGridBox>(1).cellHeight = a.Float(2);

    public static void SetGridColumn(in LuaArguments a) => a.Get<UIGridBox>(1).PerLine = a.Int(2);

    public static void SetGridHideInActive(in LuaArguments a) => a.Get<UIGridBox>(1).SkipsInactive = a.Bool(2);

    public static void RepositionNow(in LuaArguments a) => a.Find<SceneObject>(1)?.Get<UIGridBox>()?.RepositionSoon();

    public static void SetUITableRepositionNow(in LuaArguments a) => a.Get<UITableBox>(1).RepositionSoon();

    public static void SetAnchorMode(in LuaArguments a)
    {
        if (a.Find<SceneObject>(1) is not { } top)
        {
            DebugEx.LogError("SetAnchorMode: the object is null");
            return;
        }

        if (top.GetBelow<UIWidget>(true) is null && top.GetBelow<UIDrawPanel>(true) is null)
        {
            DebugEx.LogError("the rect is null:" + top.Name);
            return;
        }

        var mode = (UIAnchor.Update)a.Int(2);
        foreach (var anchor in top.GetAllBelow<UIAnchor>(true))
        {
            anchor.Follows = mode;
        }
    }

    public static void SetAnchorAlign(in LuaArguments a)
    {
        if (a.Find<SceneObject>(1) is { } go)
        {
            SYSInfoSystem.Instance().SetAnchorAlign(go, a.Int(2), a.Bool(3, false));
        }
    }

    public static void AdjustUIDraggablePanel(in LuaArguments a) =>
        UIManager.Instance().AdjustUIDraggablePanel(a.Find<SceneObject>(1), a.Find<SceneObject>(2), a.Float(3));

    /// <summary>Puts a widget over a point above a scene object, when that is in front of the camera and within range.</summary>
    public static int SetUIPosFrom3DPos(in LuaArguments a)
    {
        if (UITouchCamera.main.OrNull() is not { Enabled: true } || Camera.Main.OrNull() is not { } camera
            || a.Find<SceneObject>(1) is not { Active: true } shown || a.Find<SceneObject>(2) is not { } widget
            || Game.Instance()?.UiCamera.OrNull()?.Get<Camera>() is not { } view)
        {
            return a.Return(false);
        }

        var place = view.ScreenToWorld(camera.WorldToScreen(shown.Transform.Position + new Vector3(0, a.Float(3), 0)));
        var (range, depth) = (a.Float(4), a.Float(5));
        if (Math.Abs(place.X) > range || Math.Abs(place.Y) > range || place.Z < 0 || place.Z > depth)
        {
            return a.Return(false);
        }

        widget.Transform.Position = place with { Z = 1 };
        return a.Return(true);
    }

    public static void SetUICameraEnable(in LuaArguments a) => UITouchCamera.main.OrNull()?.Enabled = a.Bool(1);

    public static void AddCustomWidget(in LuaArguments a) => a.Find<SceneObject>(1)?.Add<UICustomWidget>().depth = a.Int(2);

    public static void AddParticleScale(in LuaArguments a)
    {
        var scale = a.Get<SceneObject>(1).GetOrAdd<ParticleScale>();
        scale.Scale = a.Float(2, scale.Scale);
        scale.ScalingWithParentLocalScale = a.Bool(3, scale.ScalingWithParentLocalScale);
    }

    public static void SetBezierVectorParam(in LuaArguments a)
    {
        using var points = a.Table(2);
        a.Get<BezierCurve>(1).SetVectorPostion([.. points.Pairs().Select(static pair => (Vector3)pair.Value!)]);
    }

    public static int DoubleToString(in LuaArguments a) => a.Return(a.Number(1).ToString("G15", CultureInfo.InvariantCulture));

    private static UIWidget? Widget(in LuaArguments a) => a.Find<SceneObject>(1)?.Get<UIWidget>();
}
