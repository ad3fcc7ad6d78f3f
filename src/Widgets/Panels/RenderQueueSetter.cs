using Engine;

namespace Widgets;

/// <summary>Gives the materials below its object render queues that follow from one base.</summary>
public abstract class RenderQueueSetter : Component
{
    [Layout] public int mBaseRenderQueue = UIPanelPass.FirstQueue;

    public void SetRenderQueueBase(int baseRenderQueue)
    {
        mBaseRenderQueue = baseRenderQueue;
        SetRenderQueueImpl();
    }

    /// <summary>Sets the queues of the materials.</summary>
    public abstract void SetRenderQueueImpl();

    /// <summary>Collects the materials again.</summary>
    public abstract void ResetData();
}
