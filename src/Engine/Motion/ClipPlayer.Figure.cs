using System.Runtime.CompilerServices;

namespace Engine;

public sealed partial class ClipPlayer
{
    private static readonly ConditionalWeakTable<BakedModel, PoseClip[]> _clipsOfModels = [];
    private BakedDrawable? _figure;
    private BakedModel? _model;
    private bool _sought;

    /// <summary>A model's clips have no tracks: only their names, lengths and loops matter to a player.</summary>
    private static PoseClip[] ClipsOf(BakedModel model) =>
        Array.ConvertAll(model.Clips, clip => new PoseClip(clip.Name, clip.Length(model.PosesPerSecond)) { Loop = clip.Loop });

    /// <summary>Takes over the clips of the figure, and again when it was given another model.</summary>
    private void TakeFigure()
    {
        if (!_sought || _figure is { IsDestroyed: true })
        {
            _sought = true;
            _figure = FindFigure();
        }
        if (_figure == null || _figure.Model == null || ReferenceEquals(_figure.Model, _model))
        {
            return;
        }
        if (_model is not null)
        {
            var old = _clipsOfModels.GetValue(_model, ClipsOf);
            _states.RemoveAll(s => old.Contains(s.Clip));
        }
        _model = _figure.Model;
        var clips = _clipsOfModels.GetValue(_model, ClipsOf);
        _states.AddRange(clips.Where(c => !_states.Exists(s => s.Name == c.Name)).Select(static c => new ClipState(c.Name, c)));
        Default = Default.OrNull() ?? clips.FirstOrDefault();
    }

    /// <summary>On the object itself or on a child that has no player of its own.</summary>
    private BakedDrawable? FindFigure()
    {
        var found = Owner.Get<BakedDrawable>();
        for (var i = 0; i < Transform.ChildCount && found is null; i++)
        {
            var child = Transform.Child(i).Owner;
            found = child.Get<ClipPlayer>() is null ? child.Get<BakedDrawable>() : null;
        }
        return found;
    }

    private void ShowFigure(float weight)
    {
        if (_figure != null)
        {
            _figure.Show(_current!.Name, _current.Wrapped(), _leaving?.Name, _leaving?.Wrapped() ?? 0, weight);
        }
    }
}
