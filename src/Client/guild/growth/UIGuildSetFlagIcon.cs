using Engine;
using Widgets;

namespace Client;

/// <summary>A sign to choose for the emblem.</summary>
public class UIGuildSetFlagIcon : Component
{
    [Layout] public UIGuildSetFlag m_kPanelMain;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public SceneObject m_kObjSelect;

    public uint m_nId;

    public void SetData(uint id)
    {
        m_nId = id;
        RenderUtility.LoadUITextureColored(m_kTexIcon, SYSGuild.Instance().GetGuildIconTexture(id), true);
    }

    public uint GetIconId() => m_nId;

    public void SetSelect(bool isChosen) => m_kObjSelect.SetActive(isChosen);

    protected void OnClick() => m_kPanelMain.SetIconType(m_nId);
}
