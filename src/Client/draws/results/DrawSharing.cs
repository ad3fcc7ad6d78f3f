using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>A picture of a draw for the player's friends.</summary>
internal static class DrawSharing
{
    /// <summary>The layers of windows and of the share panel.</summary>
    private const int Layers = (1 << 8) | (1 << 23);
    private const int CardLayout = 1;

    private static readonly Vector2 _pictureSize = new(1136, 640);
    private static readonly Vector3 _previewSize = new(710, 400, 1);

    public static bool IsOffered => ELimitIndex.LI_Share.IsOpen() && SYSInfoSystem.Instance().CanSocialShare();

    /// <param name="key">Also the name of the file.</param>
    /// <param name="besides">What the picture leaves out, besides the bars and the feet of the windows.</param>
    public static void Capture(UIShareHide? panel, string key, params SceneObject[] besides)
    {
        if (panel != null)
        {
            panel.RefreshUI(CardLayout);
            panel.SetWidePos();
            panel.KeepOff([.. Scenes.All<UITitle>().Select(static bar => bar.Owner),
                .. Scenes.All<UICardDrawWindow>().Select(static window => window.m_kFooter), .. besides]);
            MessageHelper.Broadcast(MessageName.MN_CAPTURE_SCREEN,
                new UT_CaptureCameraParam(panel.Owner, _pictureSize, key, Layers, key));
        }
    }

    public static void Show(UIShareHide? panel, string key, string path)
    {
        panel?.SetShareBtns(UT_CaptureCamera.GetCaptureTexture(key), _previewSize);
        panel?.SetSharePicturePath(path);
    }
}
