using Engine;
using Widgets;

namespace Client;

/// <summary>Draws everything below it at a place of its own among the widgets.</summary>
public class SetRenderQueue : RenderQueueSetter
{
    /// <summary>Counted from the widget's queue.</summary>
    [Layout(Optional = true)] public int mRendererQueue;

    private Material[] _materials = [];

    public override void SetRenderQueueImpl()
    {
        foreach (var material in _materials)
        {
            material.Queue = mBaseRenderQueue + mRendererQueue;
        }
    }

    // Reading Materials gives each renderer copies of its own.
    public override void ResetData() =>
        _materials = [.. Owner.GetAllBelow<Drawable>(true).SelectMany(renderer => renderer.Materials)
            .Where(material => material != null)];

    protected override void OnFirstFrame()
    {
        if (_materials.Length == 0)
        {
            ResetData();
        }

        SetRenderQueueImpl();
    }

    protected override void OnDestroyed() => _materials = [];
}
