using Engine;

namespace Client;

/// <summary>A button whose children "...Enable..." and "...Disable..." show whether it can be pressed.</summary>
public class CP_ButtonControl : Component
{
    [Layout] public bool m_bEnable = true;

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
