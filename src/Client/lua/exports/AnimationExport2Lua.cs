using Client;
using Engine;
using Lua;

namespace Script;

/// <summary>Animations of scene objects and of the main camera, for scripts.</summary>
public static class AnimationExport2Lua
{
    public static void PlayAnimation(in LuaArguments a) => Play(a.Get<SceneObject>(1).Get<ClipPlayer>(), a.Text(2));

    public static void PlayAnimationInChildren(in LuaArguments a) =>
        Play(a.Get<SceneObject>(1).GetBelow<ClipPlayer>(), a.Text(2));

    public static void PlayAnimator(in LuaArguments a)
    {
        var (player, state) = (a.Get<SceneObject>(1).Get<StatePlayer>(), a.Text(2));
        if (player is null)
        {
            DebugEx.LogError("Missing animator Component. Failed To Play Animation  " + state);
        }
        else if (state is not null)
        {
            player.Play(state);
        }
    }

    /// <summary>The speed counts only as the last of three arguments.</summary>
    public static void CrossFadeAnimation(in LuaArguments a)
    {
        var (player, clip) = (a.Get<SceneObject>(1).Get<ClipPlayer>(), a.String(2));
        if (player is null)
        {
            DebugEx.LogError("Missing Animation Component. Failed To CrossFade Animation  " + clip);
        }
        else if (player[clip] is { } state)
        {
            state.Speed = a.Count == 3 ? a.Float(3) : 1;
            player.CrossFade(clip);
        }
    }

    public static int GetAnimationClipLength(in LuaArguments a)
    {
        var (player, clip) = (a.Get<SceneObject>(1).Get<ClipPlayer>(), a.String(2));
        if (player?[clip] is { } state)
        {
            return a.Return(state.Length);
        }

        DebugEx.LogError(
            $"Missing Animation {(player is null ? "Component" : "Clip")}. Failed To GetAnimationClip Length  {clip}");
        return 0;
    }

    public static void SetMainCameraTrigger(in LuaArguments a)
    {
        if (MainCameraPlayer() is not { } player)
        {
            return;
        }

        player.Enabled = a.Bool(1);
        if (player.Enabled)
        {
            player.Trigger(a.String(2));
        }
    }

    public static int GetMainCameraAnimNormalizedTime(in LuaArguments a) =>
        a.Return(MainCameraPlayer()?.NormalizedTime(a.Int(1)) ?? 0);

    public static void SetTrigger(in LuaArguments a) => a.Find<SceneObject>(1)?.Get<StatePlayer>()?.Trigger(a.String(2));

    public static void ReplayAnimation(in LuaArguments a)
    {
        foreach (var player in a.Find<SceneObject>(1)?.GetAllBelow<ClipPlayer>(true) ?? [])
        {
            player.Stop();
            player.Play();
        }
    }

    public static void RePlayAnimator(in LuaArguments a) => MotorTools.RePlayAnimator(a.Find<StatePlayer>(1), a.String(2), 0);

    private static void Play(ClipPlayer? player, string? clip)
    {
        if (player is null)
        {
            DebugEx.LogError("Missing Animation Component. Failed To Play Animation  " + clip);
        }
        else if (clip is not null)
        {
            player.Play(clip);
        }
    }

    private static StatePlayer? MainCameraPlayer() =>
        (Camera.Main.OrNull() ?? throw new InvalidOperationException("there is no main camera")).Transform.Root.Owner
            .Get<StatePlayer>();
}
