using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The battles that the player has saved, those that anybody has published, and the last ones of the arena.</summary>
public class UIBattleRecordCenter : UIScriptBase
{
    private const int Saved = 0;
    private const int Published = 1;
    private const int OfArena = 2;

    /// <summary>The texts of the tabs.</summary>
    private static readonly string[] _pages =
        ["Record_Saved", "Record_Published", UIComingWindow.TitleKey(FULLSCREENUI.UI_Arena_Info)];

    // Opened with this parameter, the window lists only the drills.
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
        this.Listen<SCArenaBattleRecord>(ProtocolType.SC_ARENA_BATTLE_RECORD, OnArenaRecord);
        var hasArena = m_nParam1 != ForKungfu && SYSInfoSystem.Instance().IsOpened((int)ELimitIndex.LI_Arena, false);
        var tabs = Enumerable.Range(Saved, hasArena ? _pages.Length : OfArena).ToDictionary(static page => page,
            page => windows.GetTabData(ConstString.Lan(_pages[page]), false, true, -1, null));
        windows.AddAnchorLeftToPanel(m_kAnchor)
            ?.SetLeftTabData(tabs, Show, m_nParam1 == ForKungfu || Battle.GetSavedBattleData().Count == 0 ? Published : Saved);
    }

    private void Show(int page)
    {
        _page = page;
        if (page == Saved)
        {
            ShowSaved();
            return;
        }

        ShowRows(0, "Record_Fetching", static (_, _) => { });
        if (page == Published)
        {
            RecordCentre.List(ShowPublished);
        }
        else
        {
            AskForArena([]);
        }
    }

    /// <param name="battle">The id of the one to watch; none for the list.</param>
    private static void AskForArena(List<string> battle) =>
        Wire.Ask(new GameEvent { strparam = battle }, ProtocolType.CS_ARENA_EVENT, ProtocolType.SC_ARENA_BATTLE_RECORD);

    private void OnArenaRecord(SCArenaBattleRecord record)
    {
        if (record.battle is not null)
        {
            Battle.WatchRecord(record.battle, true, null, true);
        }
        else if (_page == OfArena)
        {
            var fights = Enumerable.Reverse(record.fights ?? []).ToList();
            ShowRows(fights.Count, "Record_NoneOfArena", (row, place) =>
                row.SetData(ConstString.Lan("Record_Battle"), fights[place], () => AskForArena([fights[place].id!]), null));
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

        var shown = records?.FindAll(record =>
            record.battle is not null && (m_nParam1 != ForKungfu || record.type == (int)EBattleType.EBT_Kungfu)) ?? [];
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
    public void SetData(string title, BattleAbstract battle, Action watch, Action? remove)
    {
        m_kRecord.SetData(title, battle);
        UIEventListener.Get(m_kBtnWatch).onClick = _ => watch();
        UIEventListener.Get(m_kBtnRemove).onClick = _ => remove?.Invoke();
        m_kBtnRemove.SetActive(remove is not null);
        m_kActions.Reposition();
    }
}
