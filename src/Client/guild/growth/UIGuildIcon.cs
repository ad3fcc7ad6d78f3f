using Engine;

namespace Client;

/// <summary>A guild's icon with its border.</summary>
public class UIGuildIcon : Component
{
    public void SetData(uint uiIconType, uint uiBorderType, bool bOutline) => Unfinished.Request();
}
