using Engine;

namespace Widgets;

public sealed partial class UIDrawPanel
{
    /// <summary>Models and effects that are drawn among the widgets, sorted by depth.</summary>
    public List<UICustomWidget> customWidgets { get; } = [];

    public void AddCustomWidget(UICustomWidget w)
    {
        if (w == null)
        {
            return;
        }

        customWidgets.Add(w);
        customWidgets.Sort(UICustomWidget.CompareCustomWidget);
        RebuildAllDrawCalls();
    }

    public void RemoveCustomWidget(UICustomWidget w)
    {
        if (customWidgets.Remove(w))
        {
            RebuildAllDrawCalls();
        }
    }

    public void ClearCustomWidgetRenderQueue()
    {
        foreach (var custom in customWidgets)
        {
            custom.ClearSetRenderQueueState();
        }
    }

    /// <summary>
    /// Gives the queue to the first custom widget that has none yet and lies no deeper;
    /// answers how many queues it uses, or -1.
    /// </summary>
    public int TrySetCustomWidgetRenderQueue(int currentDepth, int nextRenderQueue)
    {
        foreach (var custom in customWidgets)
        {
            if (!custom.IsRenderQueueSet() && custom.depth <= currentDepth)
            {
                custom.SetRenderQueue(nextRenderQueue);
                return custom.GetRenderQueueCount();
            }
        }

        return -1;
    }

    /// <summary>Gives consecutive queues to the custom widgets that lie above everything else.</summary>
    public void SetCustomWidgetRenderQueue(int nextRenderQueue)
    {
        foreach (var custom in customWidgets)
        {
            if (!custom.IsRenderQueueSet())
            {
                custom.SetRenderQueue(nextRenderQueue++);
            }
        }
    }

    /// <summary>Numbers the draw calls and custom widgets; answers where the next panel begins.</summary>
    internal int TakeQueues(int queue)
    {
        if (renderQueue == QueueMode.Automatic)
        {
            startingRenderQueue = queue;
        }

        ClearCustomWidgetRenderQueue();
        var offset = 0;
        foreach (var call in _batches)
        {
            while (TrySetCustomWidgetRenderQueue(call.FirstDepth, startingRenderQueue + offset) is >= 0 and var used)
            {
                offset += used;
            }

            call.renderQueue = startingRenderQueue + (renderQueue == QueueMode.Explicit ? 0 : offset);
            offset++;
        }

        SetCustomWidgetRenderQueue(startingRenderQueue + offset);
        if (renderQueue != QueueMode.Automatic)
        {
            return Math.Max(queue, startingRenderQueue + (renderQueue == QueueMode.Explicit ? 1 : _batches.Count));
        }

        queue += _batches.Count;
        foreach (var custom in customWidgets)
        {
            queue += custom.GetRenderQueueCount();
        }

        return queue;
    }

    /// <summary>Frees what the draw calls hold on to while the panel is off.</summary>
    private void Release()
    {
        _widgets.Clear();
        _batches.Clear();
        _quads.Clear();
        _orderStale = true;
        _buildStale = true;
    }
}
