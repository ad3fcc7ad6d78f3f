using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The events of the day with their rewards, or the chronicle of the player's country.</summary>
public class UICupCountryFocusEvent : Component
{
    private const int FocusEvents = 1;
    private const int ValuesOfAnEvent = 3;

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UICupCountryFocusEventItem m_kEventItem;
    [Layout] public UIGridBox m_kGrid;

    /// <summary>The table counts an event's hours from the war's beginning.</summary>
    [Layout(Optional = true)] public SceneObject? m_kSince;

    private readonly List<UICupCountryFocusEventItem> kList = [];
    private int m_nowEventIndex = -1;
    private int m_nEventType = FocusEvents;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void SetData(int eventType) => m_nEventType = eventType;

    public void UpdateInitFocusEvent() => InitDetails();

    public void UpdateDailyEventMessage() => InitDetails();

    public void InitDetails()
    {
        if (!Owner.ActiveInScene)
        {
            return;
        }

        m_nowEventIndex = -1;
        m_kSince.OrNull()?.SetActive(m_nEventType == FocusEvents);
        if (m_nEventType == FocusEvents)
        {
            initMessageActivity();
        }
        else
        {
            initMessageEvent();
        }

        // The lists of both pages may come right after each other.
        StopRoutines(nameof(RefreshUI));
        RunRoutine(RefreshUI());
    }

    public void onReceived(int eventID)
    {
        var events = War.getFoucusEventAffectedCitysName() ?? [];
        for (var place = 0; place + ValuesOfAnEvent <= events.Count; place += ValuesOfAnEvent)
        {
            if (events[place] == eventID)
            {
                events[place + 2] = (int)ECCEventReward.Claimed;
                if (place / ValuesOfAnEvent < kList.Count)
                {
                    kList[place / ValuesOfAnEvent].Received();
                }

                return;
            }
        }
    }

    /// <summary>Moves the rows below one that opens or closes.</summary>
    public void ShowDetail(int nIndex, float offset)
    {
        foreach (var row in kList.Skip(nIndex + 1))
        {
            row.Transform.LocalPosition -= new Vector3(0, offset, 0);
        }
    }

    /// <summary>News that came while another window covered this one.</summary>
    protected override void OnSwitchedOn()
    {
        if (kList.Count > 0)
        {
            InitDetails();
        }
    }

    protected override void OnFirstFrame()
    {
        this.Listen(MessageName.MN_CC_INITFOUCUSEVENT, UpdateInitFocusEvent);
        this.Listen<int>(MessageName.MN_CC_FOCUSEVENTRECEIVED, onReceived);
        this.Listen(MessageName.MN_CC_DailyEventMessage, UpdateDailyEventMessage);
        UIEventListener.Get(m_kBtnClose).onClick = _ => Owner.SetActive(false);
        InitDetails();
    }

    private static string Clock(int minutes) => $"{minutes / 60:00}:{minutes % 60:00}";

    private static string Day(ulong time) => UT_TimeSystem.FormatTime(time, UT_TimeSystem.Moment);

    private void initMessageActivity()
    {
        List<int[]> events = [.. (War.getFoucusEventAffectedCitysName() ?? []).Chunk(ValuesOfAnEvent)
            .Where(static group => group.Length == ValuesOfAnEvent)];
        UIRows.Fill(kList, m_kEventItem, m_kGrid.Owner, events.Count, (row, place) => ShowEvent(row, place, events[place]));
    }

    private void ShowEvent(UICupCountryFocusEventItem row, int place, int[] now)
    {
        var (id, state) = (now[0], (ECCEventState)now[1]);
        if (CSVCupCountryEvent.Instance().GetItem(id) is not { nStartTime: [var hour, var minute, ..] } item)
        {
            DebugEx.LogError(CSVCupCountryEvent.Instance().GetItem(id) is null ? $"没有{id}号事件" : $"焦点事件ID{id}有错误");
            row.Owner.SetActive(false);
            return;
        }

        var start = (hour * 60) + minute;
        var isOpen = state == ECCEventState.Running;
        var message = state switch
        {
            ECCEventState.Over => ConstString.Lan("UI_CupCountry_FocusEventClosed"),
            ECCEventState.Coming => ConstString.Lan("UI_CupCountry_FocusEventNotOpen"),
            _ => StringHelper.SafeStringFormat(item.strMessage, [.. War.getNowFocusEventCityIDList() ?? []]),
        };
        m_nowEventIndex = isOpen ? place : m_nowEventIndex;

        string Ink(string text) => isOpen ? text : $"[aaaaaa]{text}[-]";
        row.SetData(Ink($"{Clock(start)}~{Clock(start + item.nDurationTime)}"), Ink(item.strTitle), Ink(message), place, id,
            now[2] == (int)ECCEventReward.Claimable, isOpen, item.arrRewards);
    }

    // The latest comes first; the opening of the war is always the last.
    private void initMessageEvent()
    {
        if (War.GetDailyEventsMessage()?.factionEvents is null)
        {
            DebugEx.Log(War.GetDailyEventsMessage() is null
                ? "kCCDailyEventMessage == null"
                : "kCCDailyEventMessage.factionEvents == null");
        }

        var entries = War.GetDailyEventsMessage()?.factionEvents ?? [];
        UIRows.Fill(kList, m_kEventItem, m_kGrid.Owner, entries.Count + 1, (row, place) =>
        {
            var entry = place < entries.Count ? entries[entries.Count - 1 - place] : null;
            if (CSVCupCountryEventFaction.Instance().GetItem(entry?.eventType ?? 0) is not { } item)
            {
                DebugEx.LogError($"没有{entry?.eventType}号事件");
                row.Owner.SetActive(false);
                return;
            }

            var message = entry is null
                ? item.strMessage
                : StringHelper.SafeStringFormat(item.strMessage, [.. entry.stringParams ?? []]);
            row.SetData(Day(entry?.date ?? (ulong)War.GetCupCountryData().m_kWarStart), item.strTitle, message, place, item.id,
                false, false, new int[4]);
        });
    }

    private IEnumerator RefreshUI()
    {
        yield return null;
        m_kGrid.Reposition();
        yield return null;

        // What calls the player here is the event that runs, or the gift of one that is over.
        foreach (var (place, row) in kList.Index())
        {
            if ((place == m_nowEventIndex || row.HasGift) && row.Owner.Active && !row.IsOpen)
            {
                row.OnClick();
            }
        }
    }
}
