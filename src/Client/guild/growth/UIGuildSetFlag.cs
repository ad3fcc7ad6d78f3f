using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The leaders choose the guild's emblem: a sign, and the colour of its border.</summary>
public class UIGuildSetFlag : UIScriptBase
{
    public const int Max_Icon_Num = 10;

    [Layout] public SceneObject m_kMainPanel;
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIGuildSetFlagIcon m_kIconItem;
    [Layout] public List<UIGuildSetFlagColor> m_kColorList;

    public uint m_nIconType = 1;
    public uint m_nBgType = 1;
    public List<UIGuildSetFlagIcon> m_kIconList = [];
    public UIGuildIcon? m_kGuildIcon;

    private static readonly Vector3 _place = new(-251.8f, 72.4f, 0), _scale = new(1.2f, 1.2f, 1);

    public void SetIconType(uint nType)
    {
        m_nIconType = nType;
        Show();
    }

    public void SetBgType(uint nType)
    {
        m_nBgType = nType;
        Show();
    }

    protected override void OnFirstFrame()
    {
        GuildLook.Listen(m_kBtnClose, OnReturn);
        GuildLook.Listen(m_kBtnConfirm, () =>
        {
            GuildLook.Guild.OnReqSetGuildIcon(m_nIconType, m_nBgType);
            OnReturn();
        });
        if (GuildLook.Guild.GetGuildIconLabels() is [var icon, var border, ..])
        {
            (m_nIconType, m_nBgType) = (icon, border);
        }

        Show();
    }

    /// <summary>Also the back key.</summary>
    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_SetGuildIcon);

    private void Show()
    {
        GuildLook.ShowEmblem(ref m_kGuildIcon, m_kMainPanel, [m_nIconType, m_nBgType], _place, _scale);
        m_kGuildIcon.OrNull()?.SetData(m_nIconType, m_nBgType, false);
        UIRows.Fill(m_kIconList, m_kIconItem, m_kGrid.Owner, Max_Icon_Num, (row, place) =>
        {
            row.SetData((uint)place + 1);
            row.SetSelect(row.GetIconId() == m_nIconType);
        });
        m_kGrid.Reposition();
        foreach (var (place, row) in m_kColorList.Index())
        {
            row.SetData((uint)place + 1);
            row.SetSelect(row.GetIconId() == m_nBgType);
        }
    }
}
