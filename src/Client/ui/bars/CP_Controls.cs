using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Makes its object larger while it is pressed.</summary>
public class CP_ButtonPress : Component
{
    [Layout] public bool m_bUseZoomInEffect = true;
    [Layout] public float m_fZoomIn = 1.1f;

    private Vector3 m_kOriScale = Vector3.One;

    protected override void OnFirstFrame() => m_kOriScale = Transform.LocalScale;

    internal void OnPress(bool pressed) =>
        Transform.LocalScale = pressed && m_bUseZoomInEffect ? m_kOriScale * m_fZoomIn : m_kOriScale;
}

/// <summary>A button that can be marked and darkened.</summary>
public class CP_ButtonSelect : Component
{
    [Layout(Optional = true)] public SceneObject? m_kSelectFlag;
    [Layout(Optional = true)] public UIPicture? m_kTexture;
    [Layout(Optional = true)] public UILabel? m_kLabel;
    [Layout] public Color ColorDark = new(0.5019608f, 0.5019608f, 0.5019608f);

    public void SetSelect(bool bSelect) => m_kSelectFlag.OrNull()?.SetActive(bSelect);

    public void SetDark(bool bDark)
    {
        if (m_kTexture.OrNull() is { } picture)
        {
            picture.color = bDark ? ColorDark : Color.White;
        }
    }

    public void SetContent(string strContent)
    {
        if (m_kLabel.OrNull() is { } label)
        {
            label.text = strContent;
        }
    }
}

/// <summary>Stretches a picture along one axis so that it fills the screen, whatever the scales above it.</summary>
public class CP_ImageAdjustToScreenRatio : Component
{
    [Layout] public int imageWidth = 1136;
    [Layout] public int imageHeigt = 640;

    protected override void OnCreated()
    {
        var (screen, image) = ((float)View.Width / View.Height, (float)imageWidth / imageHeigt);
        var wanted = screen > image ? new Vector3(screen / image, 1, 1) : new Vector3(1, image / screen, 1);
        for (var t = Transform.Parent; t is not null; t = t.Parent)
        {
            wanted /= t.LocalScale;
        }

        Transform.LocalScale = wanted;
    }
}

/// <summary>A zoom between two limits as a number from 0 to 1.</summary>
public class CP_ZoomInOut : Component
{
    [Layout] public float m_kZoomOutLimit = 10;
    [Layout] public float m_kZoomOutNormal = 100;
    [Layout] public float m_kZoomInLimit = 100;

    public float mZoomRate { get; set; } = 1;

    public float mScale { get; private set; } = 1;

    public float GetScale() => mScale;

    public void CaculateScale() => mScale = (mZoomRate - m_kZoomOutLimit) / (m_kZoomInLimit - m_kZoomOutLimit);

    public void Reset() => (mZoomRate, mScale) = (m_kZoomOutLimit, 0);

    protected override void OnFirstFrame()
    {
        mZoomRate = m_kZoomOutNormal;
        CaculateScale();
    }
}
