using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>Where widgets go on screens wider than the design.</summary>
public partial class SYSInfoSystem
{
    private const int Root_Width = UIScreenRoot.DesignWidth;
    private const int Root_Heigh = UIScreenRoot.DesignHeight;
    private const float HalfWidth = Root_Width / 2f;
    private const int WideRatio = 2;

    private readonly List<DPIData> m_kListDPI = [];

    private static int ScreenRatio => View.Height == 0 ? 0 : View.Width / View.Height;

    // Half the screen in design units.
    private static float HalfScreen =>
        View.Height == 0 ? HalfWidth : MathF.Max(Root_Width, View.Width * (float)Root_Heigh / View.Height) / 2;

    /// <summary>The x of the left or right screen edge; with bLimit no further out than the design.</summary>
    public float GetCommOffset(bool bLeft, bool bLimit)
    {
        var edge = bLimit && ScreenRatio >= WideRatio ? HalfWidth : HalfScreen;
        edge -= UISafeAreaControl.SafeArea_On ? UISafeAreaControl.NCutOutHeight : 0;
        return bLeft ? -edge : edge;
    }

    /// <summary>How far a widget at the side moves on wide screens.</summary>
    public float GetComOffsetX(bool bLeft) =>
        ScreenRatio < WideRatio ? 0 : (bLeft ? 1 : -1) * (HalfWidth - HalfScreen) + UISafeAreaControl.NCutOutHeight;

    public float GetMaxScreenWidthOffset() => ScreenRatio >= WideRatio ? ScreenRatio * Root_Heigh * 0.5f : HalfWidth;

    public float GetSpecialDPIOffset() => UISafeAreaControl.NCutOutHeight;

    /// <summary>Screens with a cut-out, from the settings.</summary>
    public List<DPIData> GetAPIData() => m_kListDPI;

    public void InitIphoneXScreen()
    {
        m_kListDPI.Clear();
        foreach (var screen in UT_IniConfigSystem.Instance().GetText("IPhoneX", "DPI").Split('|'))
        {
            if (screen.Split('_') is [var width, var height, var offset, ..])
            {
                m_kListDPI.Add(new DPIData { width = Number(width), height = Number(height), offset = Number(offset) });
            }
        }

        UISafeAreaControl.CheckSafeArea();

        static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    }

    /// <summary>Moves a widget docked to the left (3) or right (1) out to the screen's edge.</summary>
    public void SetAnchorAlign(SceneObject? obj, int alignment, bool bForBG)
    {
        var side = alignment switch { 3 => 1, 1 => -1, _ => 0 };
        if (side != 0 && obj.OrNull() is { } widget)
        {
            var place = widget.Transform.LocalPosition;
            place.X += side * (bForBG ? UIUtility.GetDockOffsetXForBG() : UIUtility.GetDockOffsetX());
            widget.Transform.LocalPosition = place;
        }
    }

    /// <summary>Makes a background cover the screen from now on.</summary>
    public void AdjustBackgroundImage(SceneObject? bg) => bg.OrNull()?.GetOrAdd<UIBackdrop>().Cover();

    public static void SetWidgetSize(UIWidget? widget, int x, int y)
    {
        if (widget == null)
        {
            DebugEx.LogError("SetWidgetSize - UIWidget is null !");
            return;
        }

        (widget.width, widget.height) = (x, y);
    }

    /// <summary>Has the toolkit lay it out again.</summary>
    public void RefreshObj(SceneObject? kGo)
    {
        kGo.OrNull()?.SetActive(false);
        kGo.OrNull()?.SetActive(true);
    }

    public UISmallMessage? GetSmallMsg() => Make<UISmallMessage>("Prefab/UI_MessageSmall_Prefab");
}
