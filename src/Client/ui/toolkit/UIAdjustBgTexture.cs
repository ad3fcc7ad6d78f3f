using Engine;
using Widgets;

namespace Client;

/// <summary>Sizes the widget on its object so that it covers the screen in the proportions of the design.</summary>
public class UIAdjustBgTexture : Component
{
    [Layout] public float SceenWidtih = 1136;
    [Layout] public float SceenHeight = 640;

    protected override void OnFirstFrame()
    {
        if (Owner.Get<UIWidget>() is not { } widget)
        {
            return;
        }

        if (View.Width / SceenWidtih < View.Height / SceenHeight)
        {
            if (Scenes.Find("UI_CAMERA_Prefab")?.Get<UISingleCamera>()?.m_kCam is { } camera)
            {
                widget.SetSize((int)(SceenWidtih * camera.FlatSize + 1), (int)(SceenHeight * camera.FlatSize));
            }

            return;
        }

        var width = View.Width * (int)SceenHeight / View.Height;
        widget.SetSize(width, width * (int)SceenHeight / (int)SceenWidtih);
    }
}
