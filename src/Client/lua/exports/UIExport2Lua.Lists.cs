using Client;
using Engine;
using Lua;
using TVG;
using Widgets;

namespace Script;

public static partial class UIExport2Lua
{
    // Scripts count the items of a list from 1.

    public static void InitWrapView(in LuaArguments a)
    {
        var view = a.Get<UT_UIScrollView>(1);
        var (update, destroy) = (a.Function(3), a.Function(4));
        view.mCloneItem = a.Find<SceneObject>(2);
        view.mDefaultItemBG = a.Find<SceneObject>(5);
        view.onUpdateItem += (go, index) => update?.Call(go, index + 1);
        view.onDestoryGo += go => destroy?.Call(go);
    }

    public static void SetWrapViewUpdateMode(in LuaArguments a) => UT_UIScrollView.mUpdateOnce = a.Bool(1);

    public static int IsWrapViewInitialized(in LuaArguments a) => a.ReturnFound(List(a)?.HasLoaded);

    public static void ResizeWrapItemCount(in LuaArguments a) => List(a)?.ResizeItemCount(a.Int(2));

    public static void ResetWrapItemPosition(in LuaArguments a) => List(a)?.ResetPosition();

    public static void UpdateWrapItems(in LuaArguments a) => List(a)?.UpdateAllItems();

    public static int FindWrapItemByIndex(in LuaArguments a) =>
        List(a) is { } view ? a.Return(view.FindItem(a.Int(2) - 1, a.Int(3) - 1)) : 0;

    public static int FindWrapItemByRealIndex(in LuaArguments a) =>
        List(a) is { } view ? a.Return(view.FindRealItem(a.Int(2) - 1)) : 0;

    public static int GetShowMaxIndex(in LuaArguments a) => List(a) is { } view ? a.Return(view.GetMaxDataIndex() + 1) : 0;

    public static void MoveWrapToItem(in LuaArguments a) => a.Get<UT_UIScrollView>(1).MoveTo(a.Int(2) - 1, a.Bool(3, false));

    public static void AddWrapItemClick(in LuaArguments a)
    {
        var function = a.Function(2);
        List(a)?.onClickItem += (go, index) => function?.Call(go, index + 1);
    }

    public static void AddWrapItemPress(in LuaArguments a)
    {
        var function = a.Function(2);
        List(a)?.onPressItem += (go, pressed, index) => function?.Call(go, pressed, index + 1);
    }

    public static void AddWrapItemLongPress(in LuaArguments a)
    {
        var function = a.Function(2);
        List(a)?.onLongPressItem += (go, index) => function?.Call(go, index + 1);
    }

    public static void SetScrollView(in LuaArguments a) => a.Get<DragScroll>(1).Area = a.Find<UIScrollArea>(2);

    public static int GetScrollViewDragAmount(in LuaArguments a)
    {
        a.Get<UIScrollArea>(1).GetDragAmount(out var x, out var y);
        return a.ReturnAll(x, y);
    }

    public static void AddScrollViewDragStart(in LuaArguments a) => a.Get<UIScrollArea>(1).DragStarted += Plain(a.Function(2));

    public static void AddScrollViewDragFinished(in LuaArguments a) => a.Get<UIScrollArea>(1).DragEnded += Plain(a.Function(2));

    public static void AddScrollViewStopMoving(in LuaArguments a) => a.Get<UIScrollArea>(1).CameToRest += Plain(a.Function(2));

    public static void SetScrollViewDragFunc(in LuaArguments a)
    {
        if (a.Find<UIScrollArea>(1) is { } view)
        {
            var function = a.Function(2);
            view.onDraging += () => function.CallLive();
            view.Coasting += () => function.CallLive();
        }
    }

    public static int GetSpringPanelTarget(in LuaArguments a) => a.ReturnFound(a.Get<SceneObject>(1).Get<SpringPanel>()?.target);

    public static void ResetScrollViewPosition(in LuaArguments a) => a.Find<UIScrollArea>(1)?.ResetPosition();

    public static void SetScrollViewContentPivot(in LuaArguments a) => a.Get<UIScrollArea>(1).RestsAt = (UIWidget.Pivot)a.Int(2);

    public static int GetScrollIsEndPos(in LuaArguments a)
    {
        var view = a.Get<UIScrollArea>(1);
        return a.Return(a.Bool(2, true) ? view.isEndPos : view.isStartPos);
    }

    public static void SetScrollMoveDirection(in LuaArguments a) =>
        a.Get<UIScrollArea>(1).Direction = a.Int(2) <= 0 ? UIScrollArea.Movement.Vertical : UIScrollArea.Movement.Horizontal;

    public static int BeginTweenerPosition(in LuaArguments a) => a.Return(Move(a));

    public static void TweenPositionBegin(in LuaArguments a) => Move(a);

    public static void SetTweenFinishedCall(in LuaArguments a)
    {
        if (a.Find<UITween>(1) is not { } tween || a.Function(2) is not { } function)
        {
            return;
        }

        if (a.Bool(3, false))
        {
            tween.finished.Clear();
        }

        tween.finished.Add(() => function.Call(tween));
    }

    public static void ReplayTweener(in LuaArguments a) => a.Get<UITween>(1).Replay();

    public static void LoadVideo(in LuaArguments a)
    {
        if (Movie(a) is not { } player)
        {
            return;
        }

        if (ResourceMgr.SyncLoadResourceBase<MovieClip>(a.String(2), false, false, null) is not { } clip)
        {
            DebugEx.LogError("the VideoClip is null");
            return;
        }

        player.Clip = clip;
        if (a.Function(3) is { } function)
        {
            player.Ended += () => function.Call();
        }
    }

    public static void VideoPlay(in LuaArguments a) => Movie(a)?.Play();

    public static void VideoStop(in LuaArguments a) => Movie(a)?.Stop();

    public static void VideoPause(in LuaArguments a) => Movie(a)?.Pause();

    private static UT_UIScrollView? List(in LuaArguments a) => a.Find<UT_UIScrollView>(1);

    private static Action Plain(LuaFunction? function) => () => function?.Call();

    private static TweenMove Move(in LuaArguments a) =>
        TweenMove.Begin(a.Get<SceneObject>(1), a.Float(2), (System.Numerics.Vector3)a.Any(3)!);

    private static MoviePlayer? Movie(in LuaArguments a)
    {
        var player = a.Find<MoviePlayer>(1);
        if (player is null)
        {
            DebugEx.LogError("the video is null");
        }

        return player;
    }
}
