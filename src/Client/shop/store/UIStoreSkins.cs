using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>All other looks that generals can wear, and where each is to be had.</summary>
public class UIStoreSkins : Component
{
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIStoreSkin m_kItem;

    public readonly List<UIStoreSkin> m_kListItem = [];

    protected override void OnFirstFrame() => this.Watch(
        static () => (SYSInfoSystem.Instance().GetAssetDirty(), SYSCardSystem.Instance().GetDirtyFlag()), RefreshUI);

    private void RefreshUI()
    {
        List<CSVCardSkin.Item> skins = [.. CSVCardSkin.Instance().m_kItems.Values];
        UIRows.Fill(m_kListItem, m_kItem, m_kGrid.Owner, skins.Count, (item, i) => item.SetData(skins[i]));
        m_kGrid.Reposition();
    }
}
