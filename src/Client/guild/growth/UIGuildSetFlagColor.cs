using Engine;
using Widgets;

namespace Client;

/// <summary>A colour to choose for the emblem's border.</summary>
public class UIGuildSetFlagColor : Component
{
    private static readonly Color _notChosen = new(0.16078432f, 0.32156864f, 0.2784314f);

    [Layout] public UIGuildSetFlag m_kPanelMain;
    [Layout] public UIPicture m_kTexBg;
    [Layout] public UIWidget m_kObjSelect;

    public uint m_nId;

    public void SetData(uint id)
    {
        m_nId = id;
        m_kTexBg.color = SYSGuild.Instance().GetGuildIconBgColor(id);
    }

    public uint GetIconId() => m_nId;

    public void SetSelect(bool isChosen) => m_kObjSelect.color = isChosen ? Color.White : _notChosen;

    protected void OnClick() => m_kPanelMain.SetBgType(m_nId);
}
