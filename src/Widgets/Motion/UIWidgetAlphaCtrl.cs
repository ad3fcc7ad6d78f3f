using Engine;

namespace Widgets;

/// <summary>Fades all widgets of its branch by one number. It has the last word in each frame.</summary>
public sealed class UIWidgetAlphaCtrl : Component
{
    [Layout] public float m_fAlpha = 1;

    /// <summary>Inactive widgets are collected too.</summary>
    [Layout] public bool m_bIncludeAll;

    /// <summary>Multiplies what each widget had, instead of replacing it.</summary>
    [Layout] public bool m_bRawAlpha;

    private UIWidget[] m_arrWidgets = [];
    private float[] m_alpha = [];
    private bool m_init;

    /// <summary>Collects the widgets and their present alphas again.</summary>
    public void Refresh()
    {
        m_arrWidgets = Owner.GetAllBelow<UIWidget>(m_bIncludeAll);
        m_alpha = Array.ConvertAll(m_arrWidgets, widget => widget.Alpha);
    }

    protected override void OnFirstFrame()
    {
        Refresh();
        m_init = true;
    }

    protected override void OnAfterFrame() => Apply();

    protected override void OnSwitchedOff()
    {
        if (m_init)
        {
            Apply();
        }
    }

    private void Apply()
    {
        for (var i = 0; i < m_arrWidgets.Length; i++)
        {
            if (m_arrWidgets[i] != null)
            {
                m_arrWidgets[i].Alpha = m_bRawAlpha ? m_fAlpha * m_alpha[i] : m_fAlpha;
            }
        }
    }
}

/// <summary>Darkens all widgets of its branch by one number, once <see cref="InitUI"/> has collected them.</summary>
public sealed class UIWidgetColorCtrl : Component
{
    [Layout] public float m_fColor = 1;

    /// <summary>Inactive widgets are collected too.</summary>
    [Layout] public bool m_bIncludeAll;

    /// <summary>Multiplies what each widget had, alpha included, instead of setting a plain grey.</summary>
    [Layout] public bool m_bRawAlpha;

    private UIWidget[] m_arrWidgets = [];
    private Color[] m_alpha = [];
    private bool m_init;

    /// <summary>Collects the widgets; only the first call does.</summary>
    public void InitUI()
    {
        if (!m_init)
        {
            Refresh();
            m_init = true;
        }
    }

    /// <summary>Collects the widgets and their present colours again.</summary>
    public void Refresh()
    {
        m_arrWidgets = Owner.GetAllBelow<UIWidget>(m_bIncludeAll);
        m_alpha = Array.ConvertAll(m_arrWidgets, widget => widget.color);
    }

    protected override void OnAfterFrame()
    {
        for (var i = 0; i < m_arrWidgets.Length; i++)
        {
            if (m_arrWidgets[i] != null)
            {
                m_arrWidgets[i].color = m_bRawAlpha ? m_alpha[i] * m_fColor : new Color(m_fColor, m_fColor, m_fColor);
            }
        }
    }
}

/// <summary>Sets the alpha of the widget on its own object in every frame; clips move the number.</summary>
public sealed class CPWidgetAlphaController : Component
{
    [Layout] public float m_fAlpha = 1;

    protected override void OnAfterFrame()
    {
        if (Owner.Get<UIWidget>() is { } widget)
        {
            widget.Alpha = m_fAlpha;
        }
    }
}
