using Engine;
using Widgets;

namespace Client;

/// <summary>A button whose children "...Enable..." and "...Disable..." show whether it can be pressed.</summary>
public class CP_ButtonControl : Component
{
    [Layout] public bool m_bEnable = true;

    /// <summary>The button's text, for screens that change it.</summary>
    [Layout(Optional = true)] public UILabel? m_kLabel;

    public bool isEnabled
    {
        get => m_bEnable;
        set
        {
            if (Owner.Get<Collider>() is { } area)
            {
                area.Enabled = value;
            }

            SetBgActive(value);
            m_bEnable = value;
        }
    }

    /// <summary>Only shows it.</summary>
    public void SetBgActive(bool bActive)
    {
        foreach (var child in Transform)
        {
            if (child.Owner.Name.Contains("enable", StringComparison.OrdinalIgnoreCase))
            {
                child.Owner.SetActive(bActive);
            }
            else if (child.Owner.Name.Contains("disable", StringComparison.OrdinalIgnoreCase))
            {
                child.Owner.SetActive(!bActive);
            }
        }
    }
}
