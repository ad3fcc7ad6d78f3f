using Engine;
using Widgets;

namespace Client;

/// <summary>A guild's emblem: its sign on a border of its colour.</summary>
public class UIGuildIcon : Component
{
    [Layout] public UIPicture m_kTexBroder;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public SceneObject m_kObjOutline;

    public void SetData(uint nIconType, uint nBroderType, bool bShowOutline)
    {
        if (nIconType == 0 || nBroderType == 0)
        {
            (nIconType, nBroderType) = (1, 1);
        }

        m_kObjOutline.SetActive(bShowOutline);
        m_kTexBroder.color = SYSGuild.Instance().GetGuildIconBgColor(nBroderType);
        RenderUtility.LoadUITextureColored(m_kTexIcon, SYSGuild.Instance().GetGuildIconTexture(nIconType), true);
        Owner.SetActive(true);
    }
}
