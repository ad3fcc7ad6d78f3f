using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Who attacked the player in the top arena, ten to a page, the newest first.</summary>
public class UITopArenaRecord : Component
{
    private const int RowsAPage = 10;

    [Layout] public SceneObject m_kClosePanel;
    [Layout] public SceneObject m_kBtnArrowLeft;
    [Layout] public SceneObject m_kBtnArrowRight;
    [Layout] public UILabel m_kLabPage;
    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public UITopArenaRecordItem m_kDragItem;
    [Layout] public UILabel m_kLabEmpty;

    public int m_nPlayerCount;
    public int m_nCurPage = 1;
    public int m_nMaxPage = 1;

    public void RefreshUI()
    {
        if (SYSTopArenaSystem.Instance().GetSCTopArenaData() is not { } state)
        {
            DebugEx.LogError("_SCTopArena == null");
            return;
        }

        var records = Enumerable.Reverse(state.kTopArenaRecord ?? []).ToList();
        if (records.Count > 0)
        {
            (m_nPlayerCount, m_nMaxPage) = (records.Count, (records.Count + RowsAPage - 1) / RowsAPage);
        }

        var isEmpty = records.Count == 0;
        m_kLabEmpty.Owner.SetActive(isEmpty);
        m_kLabEmpty.text = isEmpty ? ConstString.Lan("UI_TopArena05") : "";
        m_kLabPage.text = ConstString.LanFormat("UI_BattleArray_Text15", m_nCurPage, m_nMaxPage);
        m_kUIDragPanel.SetSelectMode(1, null);
        m_kUIDragPanel.SetCloneItemData(m_kDragItem.Owner, records.Skip((m_nCurPage - 1) * RowsAPage).Take(RowsAPage).ToList());
        m_kUIDragPanel.ResetItemsData(true);
    }

    public void OnArrowRight(SceneObject? go)
    {
        if (m_nCurPage < m_nMaxPage)
        {
            m_nCurPage++;
            RefreshUI();
        }
    }

    public void OnArrowLeft(SceneObject? go)
    {
        if (m_nCurPage > 1)
        {
            m_nCurPage--;
            RefreshUI();
        }
    }

    public void OnClosePanel(SceneObject? go)
    {
        Owner.SetActive(false);
        SYSTopArenaSystem.Instance().ReqReadRecord();
    }

    protected override void OnFirstFrame()
    {
        m_kDragItem.Owner.SetActive(false);
        UIEventListener.Get(m_kBtnArrowLeft).onClick += OnArrowLeft;
        UIEventListener.Get(m_kBtnArrowRight).onClick += OnArrowRight;
        UIEventListener.Get(m_kClosePanel).onClick += OnClosePanel;
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_TopArenaAesst), RefreshUI);
    }
}
