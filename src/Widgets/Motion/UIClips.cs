using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>A pose at a part of a clip's time. Scale, place and angle are relative to how the object stands in the layout.</summary>
[LayoutData]
public sealed class LayoutKey
{
    /// <summary>From 0 to 1.</summary>
    public float at;

    /// <summary>Which values count: 1 scale, 2 alpha, 4 move, 8 turn.</summary>
    public int has;

    public float scale = 1;
    public float alpha = 1;
    public Vector2 move;
    public float turn;
}

/// <summary>A clip as a layout writes it.</summary>
[LayoutData]
public sealed class LayoutClip
{
    public string name = "";

    /// <summary>In seconds.</summary>
    public float length;

    /// <summary>Plays by itself whenever the object is shown.</summary>
    public bool play;

    public LayoutKey[] keys = [];
}

/// <summary>Gives the clip player on its object the clips of the layout. Unlike those of the scene, they go on while the game is paused.</summary>
public sealed class UIClips : Component
{
    [Layout] public LayoutClip[] clips = [];

    private ClipPlayer? _player;

    protected override void OnCreated()
    {
        _player = Owner.GetOrAdd<ClipPlayer>();
        foreach (var clip in clips)
        {
            var made = new PoseClip(clip.name, clip.length) { Tracks = [.. Tracks(clip)] };
            _player.AddClip(made, clip.name);
            if (clip.play)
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

    private IEnumerable<PoseTrack> Tracks(LayoutClip clip)
    {
        var (place, scale, angles) = (Transform.LocalPosition, Transform.LocalScale, Transform.LocalEuler);
        PoseTrack? Track(int flag, string property, Func<LayoutKey, Vector4> value)
        {
            var keys = clip.keys.Where(key => (key.has & flag) != 0).Select(key => new PoseKey(key.at * clip.length, value(key))).ToArray();
            return keys.Length == 0 ? null : new PoseTrack("", property, keys, KeyStyle.Ease);
        }

        var faded = Owner.Get<UIDrawPanel>() is not null ? nameof(UIDrawPanel) : Owner.Get<UIWidget>()?.GetType().Name;
        return new[]
        {
            Track(1, "scale", key => new Vector4(scale.X * key.scale, scale.Y * key.scale, scale.Z, 0)),
            Track(2, faded + ".alpha", key => new Vector4(key.alpha)),
            Track(4, "position", key => new Vector4(place.X + key.move.X, place.Y + key.move.Y, place.Z, 0)),
            Track(8, "euler", key => new Vector4(angles.X, angles.Y, angles.Z + key.turn, 0)),
        }.OfType<PoseTrack>();
    }
}
