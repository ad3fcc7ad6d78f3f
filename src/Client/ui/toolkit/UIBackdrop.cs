using Engine;
using Widgets;

namespace Client;

/// <summary>Makes its picture cover the screen in its own proportions, also when the player changes the window's shape.</summary>
public class UIBackdrop : Component
{
    private const int Width = UIScreenRoot.DesignWidth;
    private const int Height = UIScreenRoot.DesignHeight;

    public void Cover()
    {
        int width, height;
        if (View.Width * Height >= View.Height * Width)
        {
            width = View.Width * Height / Math.Max(View.Height, 1) + 1;
            height = width * Height / Width + 1;
        }
        else
        {
            height = View.Height * Width / Math.Max(View.Width, 1) + 1;
            width = height * Width / Height + 1;
        }

        SYSInfoSystem.SetWidgetSize(Owner.Get<UIWidget>(), width, height);
    }

    protected override void OnCreated() => View.Resized += Cover;

    protected override void OnFirstFrame() => Cover();

    protected override void OnDestroyed() => View.Resized -= Cover;
}
