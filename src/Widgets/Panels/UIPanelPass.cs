using Engine;

namespace Widgets;

/// <summary>Gets all panels ready for drawing, once per frame, and hands out the render queues.</summary>
public static class UIPanelPass
{
    public const int FirstQueue = 3000;

    private static readonly List<UIDrawPanel> _panels = [];
    private static int _frame = -1;
    private static float _pixelsPerUnit;

    /// <summary>Something has changed since the last pass.</summary>
    internal static bool Wanted { get; set; } = true;

    /// <summary>Does nothing the second time in a frame, unless something has changed in between.</summary>
    public static void Run()
    {
        if (!Wanted && _frame == FrameTime.FrameCount)
        {
            return;
        }

        _frame = FrameTime.FrameCount;
        Wanted = false;
        _panels.Clear();
        _panels.AddRange(UIDrawPanel.All);
        if (_pixelsPerUnit != UIScreenRoot.PixelsPerUnit)
        {
            // Letters are drawn for the pixels of the screen; stretched with the window they would blur.
            _pixelsPerUnit = UIScreenRoot.PixelsPerUnit;
            _panels.ForEach(static panel => panel.MarkTexts());
        }

        var atlas = GlyphAtlas.Shared;
        atlas.BeginPass();
        Renew(atlas);
        if (atlas.HasMoved)
        {
            // Texts that were ready before point to the old places.
            _panels.ForEach(panel => panel.MarkTexts());
            atlas.BeginPass();
            Renew(atlas);
        }

        var queue = FirstQueue;
        foreach (var panel in _panels)
        {
            queue = panel.TakeQueues(queue);
        }

        Wanted = false;
    }

    private static void Renew(GlyphAtlas atlas)
    {
        foreach (var panel in _panels)
        {
            panel.Renew(atlas.Texture);
        }
    }
}
