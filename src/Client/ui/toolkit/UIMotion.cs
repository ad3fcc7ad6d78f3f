using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The motions of pages, rows and slots that code fills again and again. None of them makes the player wait.</summary>
public static class UIMotion
{
    private const float SlotTime = 0.18f, SlotGap = 0.09f, AllSlots = 0.6f;
    private const float RowTime = 0.2f, RowGap = 0.04f;
    private const int MovingRows = 6;

    private static readonly ValueCurve _comes = Easing.Curve(Easing.OutCubic);

    /// <summary>The content of another tab comes in from the right.</summary>
    public static void TurnPage(SceneObject page) => Slide(page, new Vector3(12, 0, 0), 0.16f, 0);

    /// <summary>A map is larger, and comes from the side to which the player turns.</summary>
    public static void TurnMap(SceneObject map, bool back) => Slide(map, new Vector3(back ? -60 : 60, 0, 0), 0.24f, 0);

    /// <summary>The first rows of a list rise one after the other.</summary>
    public static void RaiseRow(SceneObject row, int place)
    {
        if (place < MovingRows)
        {
            Slide(row, new Vector3(0, -10, 0), RowTime, place * RowGap);
        }
    }

    /// <summary>Rewards land one after the other, faster when there are many.</summary>
    public static void DropSlot(SceneObject slot, float scale, int place, int count)
    {
        var delay = place * MathF.Min(SlotGap, AllSlots / count);
        var landing = TweenScale.Begin(slot, SlotTime, new Vector3(scale, scale, 1));
        landing.from = new Vector3(scale * 1.4f, scale * 1.4f, 1);
        Play(landing, delay);
        FadeIn(slot, SlotTime, delay);
    }

    private static void Slide(SceneObject go, Vector3 from, float time, float delay)
    {
        var rest = go.Get<TweenMove>() is { Enabled: true } running ? running.to : go.Transform.LocalPosition;
        var move = TweenMove.Begin(go, time, rest);
        move.from = rest + from;
        Play(move, delay);
        FadeIn(go, time, delay);
    }

    private static void FadeIn(SceneObject go, float time, float delay)
    {
        // Fading the parts one by one would spoil those that are translucent.
        if (go.Get<UIDrawPanel>() is not { Enabled: true } && go.Get<UIWidget>() is null)
        {
            go.Add<UIGroup>();
        }

        var fade = TweenFade.Begin(go, time, 1);
        fade.from = 0;
        Play(fade, delay);
    }

    private static void Play(UITween tween, float delay)
    {
        (tween.curve, tween.delay) = (_comes, delay);
        tween.Replay();
    }
}
