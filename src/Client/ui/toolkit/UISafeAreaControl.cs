using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// The part of the screen that a cut-out leaves free.
/// Once switched on, it stays on for the life of the process.
/// </summary>
public static class UISafeAreaControl
{
    public static bool SafeArea_On { get; private set; }

    /// <summary>Factors of the camera's half width and half height for what is anchored inside the safe area.</summary>
    public static float SafeArea_X_Offset { get; private set; } = 0.9211823f;

    public static float SafeArea_Y_Offset { get; } = 1;

    /// <summary>In pixels, on one side.</summary>
    public static int NCutOutHeight { get; set; }

    public static void CheckSafeArea()
    {
        // Platforms that can't tell answer -1.
        NCutOutHeight = Math.Max(0, Game.Instance()?.GetSdkBase()?.CallSdkMethodReturnInt("getCutOutHeight") ?? 0);
        DebugEx.Log("GetCutOutHeight: " + NCutOutHeight);
        if (NCutOutHeight > 0)
        {
            SafeArea_X_Offset = (View.Width - 2f * NCutOutHeight) / View.Width;
            SafeArea_On = true;
            UIAnchor.SafePart = new Vector2(SafeArea_X_Offset, SafeArea_Y_Offset);
        }

        DebugEx.Log($"check_safe_area: {SafeArea_On}|{NCutOutHeight}");
    }
}
