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

    private static readonly Vector2 _pictureSize = new(960, 640);
    private static readonly Vector3 _previewSize = new(601.5f, 400, 1);

    public static bool IsOffered => ELimitIndex.LI_Share.IsOpen() && SYSInfoSystem.Instance().CanSocialShare();

    /// <param name="key">Also the name of the file.</param>
    public static void Capture(UIShareHide? panel, string key)
    {
        if (panel != null)
        {
            panel.RefreshUI(CardLayout);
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
