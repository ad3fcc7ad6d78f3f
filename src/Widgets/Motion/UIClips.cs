using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// A pose at a part of a clip's time. Scale, place and angle are relative to how the object stands in the layout.
/// </summary>
[LayoutData]
public sealed class LayoutKey
{
    /// <summary>From 0 to 1.</summary>
    public float At;

    /// <summary>Which values count: 1 scale, 2 alpha, 4 move, 8 turn.</summary>
    public int Has;

    public float Scale = 1;
    public float Alpha = 1;
    public Vector2 Move;
    public float Turn;

    /// <summary>How the motion arrives at this key; see <see cref="Easing.Find"/>.</summary>
    public string Curve = "out";
}

/// <summary>A clip as a layout writes it.</summary>
[LayoutData]
public sealed class LayoutClip
{
    public string Name = "";

    /// <summary>In seconds.</summary>
    public float Length;

    /// <summary>Plays by itself whenever the object is shown.</summary>
    public bool AutoPlay;

    /// <summary>Seconds in which it stands at its first key.</summary>
    public float Delay;

    /// <summary>More delay for each row or cell before its own in a grid, counted up to <see cref="First"/> rows.</summary>
    public float Each;

    public int First = int.MaxValue;

    public LayoutKey[] Keys = [];
}

/// <summary>
/// Gives the clip player on its object the clips of the layout.
/// Unlike those of the scene, they go on while the game is paused.
/// </summary>
public sealed class UIClips : Component
{
    private const int StepsPerKey = 8;

    [Layout] public LayoutClip[] Clips = [];

    private ClipPlayer? _player;

    protected override void OnCreated()
    {
        _player = Owner.GetOrAdd<ClipPlayer>();
        foreach (var clip in Clips)
        {
            var delay = clip.Delay + (clip.Each > 0 ? clip.Each * Math.Min(RowsBefore(), clip.First - 1) : 0);
            var made = new PoseClip(clip.Name, delay + clip.Length) { Tracks = [.. Tracks(clip, delay)] };
            _player.AddClip(made, clip.Name);
            if (clip.AutoPlay)
            {
                _player.Default = made;
                _player.AutoPlay = true;
            }
        }

        _player.Default ??= _player.States.FirstOrDefault()?.Clip;
    }

    protected override void OnEveryFrame()
    {
        var missing = FrameTime.RealDelta - FrameTime.Delta;
        if (missing <= 0 || _player.OrNull() is not { } player || !player.IsPlaying())
        {
            return;
        }

        foreach (var state in player.States)
        {
            if (state.Enabled)
            {
                state.Time += missing * state.Speed;
                player.Sample();
            }
        }
    }

    private int RowsBefore()
    {
        var row = Transform;
        while (row.Parent is { } parent && parent.Owner.Get<UIChildBox>() is null)
        {
            row = parent;
        }

        return Math.Max(0, row.Parent?.Owner.Get<UIChildBox>()!.Children.IndexOf(row) ?? 0);
    }

    /// <summary>The player goes evenly from key to key, so curves are laid out as short pieces.</summary>
    private static IEnumerable<PoseKey> Eased(PoseKey from, PoseKey to, Func<float, float> curve) =>
        Enumerable.Range(1, StepsPerKey).Select(step => (float)step / StepsPerKey)
            .Select(t => new PoseKey(float.Lerp(from.Time, to.Time, t), Vector4.Lerp(from.Value, to.Value, curve(t))));

    private IEnumerable<PoseTrack> Tracks(LayoutClip clip, float delay)
    {
        var (place, scale, angles) = (Transform.LocalPosition, Transform.LocalScale, Transform.LocalEuler);
        PoseTrack? Track(int flag, string property, Func<LayoutKey, Vector4> value)
        {
            var poses = new List<PoseKey>();
            foreach (var key in clip.Keys.Where(key => (key.Has & flag) != 0))
            {
                var pose = new PoseKey(delay + key.At * clip.Length, value(key));
                poses.AddRange(poses.Count == 0 ? [pose] : Eased(poses[^1], pose, Easing.Find(key.Curve) ?? Easing.OutCubic));
            }

            return poses.Count == 0 ? null : new PoseTrack("", property, [.. poses]);
        }

        var faded = Owner.Get<UIDrawPanel>() is not null ? nameof(UIDrawPanel) : Owner.Get<UIWidget>()?.GetType().Name;
        return new[]
        {
            Track(1, "scale", key => new Vector4(scale.X * key.Scale, scale.Y * key.Scale, scale.Z, 0)),
            Track(2, faded + ".Alpha", key => new Vector4(key.Alpha)),
            Track(4, "position", key => new Vector4(place.X + key.Move.X, place.Y + key.Move.Y, place.Z, 0)),
            Track(8, "euler", key => new Vector4(angles.X, angles.Y, angles.Z + key.Turn, 0)),
        }.OfType<PoseTrack>();
    }
}
