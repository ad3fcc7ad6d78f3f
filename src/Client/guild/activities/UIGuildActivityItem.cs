using Engine;

namespace Client;

/// <summary>The cornucopia in a smaller place, whose effects stand in the layout.</summary>
public class UIGuildActivityItem : UICornucopia
{
    [Layout] public SceneObject[] m_kFx;

    protected override SceneObject?[] Effects => m_kFx;
}
