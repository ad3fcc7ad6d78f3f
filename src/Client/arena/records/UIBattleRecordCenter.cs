using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The battles that the player has saved, and those that anybody has published.</summary>
public class UIBattleRecordCenter : UIScriptBase
{
    private const int Saved = 0;
    private const int Published = 1;

    // Opened with these two, only the drills are listed.
    private const int ForKungfu = 4;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UIScrollArea m_kScroll;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIRecordRow m_kItem;
    [Layout] public SceneObject m_kObjEmpty;
    [Layout] public UILabel m_kLabEmpty;

    private readonly List<UIRecordRow> _rows = [];
    private int _page;

    private static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_BattleRecord_Center);

    protected override void OnFirstFrame()
    {
        var windows = UIManager.Instance();
        windows.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan(UIComingWindow.TitleKey(FULLSCREENUI.UI_BattleRecord_Center)));
        var tabs = new[] { Saved, Published }.ToDictionary(static page => page,
            page => windows.GetTabData(ConstString.Lan(page == Saved ? "Record_Saved" : "Record_Published"), false, true, -1, null));
        windows.AddAnchorLeftToPanel(m_kAnchor)?.SetLeftTabData(tabs, Show, m_nParam1 == ForKungfu || Battle.GetSavedBattleData().Count == 0 ? Published : Saved);
    }

    private void Show(int page)
    {
        _page = page;
        if (page == Saved)
        {
            ShowSaved();
        }
        else
        {
            ShowRows(0, "Record_Fetching", static (_, _) => { });
            RecordCentre.List(ShowPublished);
        }
    }

    private void ShowSaved()
    {
        var saved = Battle.GetSavedBattleData();
        ShowRows(saved.Count, "Record_NoneSaved", (row, place) =>
        {
            var battle = saved[place];
            row.SetData(ConstString.Lan("Record_Battle"), PublishedRecord.Summary(battle.bid, battle.time, battle.battledata!),
                () => Battle.WatchRecord(battle.battledata, true, null, true),
                () =>
                {
                    Battle.BattleDataRemoveItem(place);
                    ShowSaved();
                });
        });
    }

    private void ShowPublished(List<PublishedRecord>? records)
    {
        // The player may have gone on meanwhile.
        if (this == null || _page != Published)
        {
            return;
        }

        var shown = records?.FindAll(record => record.battle is not null && (m_nParam1 != ForKungfu || record.type == (int)EBattleType.EBT_Kungfu)) ?? [];
        ShowRows(shown.Count, records is null ? "Record_NoAnswer" : "Record_NonePublished", (row, place) =>
            row.SetData(shown[place].title, shown[place].battle!,
                () => UIManager.Instance().ShowUI(FULLSCREENUI.UI_BattleRecordDetail, shown[place].id, 0), null));
    }

    private void ShowRows(int count, string whenEmpty, Action<UIRecordRow, int> show)
    {
        UIRows.Fill(_rows, m_kItem, m_kGrid.Owner, count, show);
        m_kGrid.Reposition();
        m_kScroll.ResetPosition();
        m_kObjEmpty.SetActive(count == 0);
        m_kLabEmpty.text = ConstString.Lan(whenEmpty);
    }
}

/// <summary>A line of the list, with what can be done about it.</summary>
public class UIRecordRow : Component
{
    [Layout] public UIBattleRecordItem m_kRecord;
    [Layout] public UIGridBox m_kActions;
    [Layout] public SceneObject m_kBtnWatch;
    [Layout] public SceneObject m_kBtnRemove;

    /// <param name="remove">Null where there is nothing to remove.</param>
    public void SetData(string title, velmorprotocol.BattleAbstract battle, Action watch, Action? remove)
    {
        m_kRecord.SetData(title, battle);
        UIEventListener.Get(m_kBtnWatch).onClick = _ => watch();
        UIEventListener.Get(m_kBtnRemove).onClick = _ => remove?.Invoke();
        m_kBtnRemove.SetActive(remove is not null);
        m_kActions.Reposition();
    }
}
