using Engine;
using Widgets;

namespace Client;

/// <summary>A button whose children show whether it is enabled.</summary>
public class CP_ButtonControl : Component
{
    public bool isEnabled { get; set; } = true;

    public void SetBgActive(bool bActive) => Unfinished.Request();

    public UILabel? m_kLabel;
}
