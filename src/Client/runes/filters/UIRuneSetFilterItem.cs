using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A set in the list by which the bag is narrowed.</summary>
public class UIRuneSetFilterItem : UIDragBaseItem
{
    [Layout] public UIPicture m_kTexSet;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabContent;
    [Layout] public UILabel m_kLabCount;
    [Layout] public UISprite m_kSpriteBg;

    private CSVRuneSet.Item? m_kItem;
    private int m_nCount;

    public override void RefreshData()
    {
        if (Data is not UIRuneSetData data)
        {
            return;
        }

        (m_kItem, m_nCount) = (data.csvItem, data.nCount);
        var runes = SYSRuneSystem.Instance();
        Owner.Name = $"Set{m_kItem.id}";
        RenderUtility.LoadUITextureColoredORDefult(m_kTexSet, runes.GetRuneSetIconTex(m_kItem.id), "UI/Bg/Transparent", true);
        m_kLabName.text = m_kItem.name;
        m_kLabContent.text = runes.GetRuneSetEffectDesc(m_kItem.id) is [var first, ..]
            ? first
            : ConstString.Lan("UI_Rune_SetTip05");
        m_kLabCount.text = $"{m_nCount:N0}";
    }

    public override void OnDragSelect(bool bSelect) =>
        m_kSpriteBg.Sprite = bSelect ? "Button_Weapon_S03_Tex" : "Button_Weapon_S04_Tex";

    public void SetSelected(bool bValue) => OnDragSelect(bValue);

    public class UIRuneSetData
    {
        public required CSVRuneSet.Item csvItem;
        public int nCount;
    }
}
