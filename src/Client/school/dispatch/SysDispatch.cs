using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using static Shared.ProtocolType;

namespace Client;

/// <summary>Generals who are out on the four maps, and the events that they meet.</summary>
public partial class SysDispatch : Singleton<SysDispatch>
{
    public const int Max_Map_Count = 4;
    public const int Max_Card_Count = 20;
    public const int Max_Event_Count = 20;
    public const int Max_Event_Record_Count = 40;

    private const int NotNow = (int)AccreditError.NOT_IN_ACCREDIT_OPEN_TIME;
    private const int Success = (int)AccreditError.ACCREDIT_SUCCESS;

    private readonly Dictionary<int, List<Vector3>> _eventPlaces = [];
    private SCAccreditCardInfo? kAccCardInfo;
    private SCAccreditEventList? kEventList;
    private int m_nActionPoint;
    private int m_nRenownNum;
    private int m_nMaxWariiorZhanli;
    private int m_nMaxMapId;

    internal bool HasEvent => Out.Exists(static card => card.event_id != 0);

    /// <summary>Today's answers have earned a chest that is still closed.</summary>
    internal bool HasChest => Chests.Exists(chest =>
        GetFinishEventNum() >= chest.nLimit && kAccCardInfo?.reward_counts?.Contains((uint)chest.nLimit) != true);

    /// <summary>A general who is sent now meets nothing before tomorrow.</summary>
    internal bool IsDayOver => GetFinishEventNum() + Out.Count(static card => card.event_id != 0) >= Max_Event_Count;

    /// <summary>Nobody is out, though there is something left to meet today.</summary>
    internal bool CanSend => Out.Count == 0 && !IsDayOver;

    internal bool HasNews => HasEvent || HasChest;

    private static List<CSVPhaseReward.Item> Chests =>
        [.. SYSInfoSystem.Instance().GetPhaseRewardCsvItem(ERewardBoxType.ERB_DISPATCH, -1)
            .Select(CSVPhaseReward.Instance().GetItem).OfType<CSVPhaseReward.Item>()];

    private static List<CSVAccreditMap.Item> Maps => [.. CSVAccreditMap.Instance().m_kItems.Values];

    private List<AccreditCardNode> Out => kAccCardInfo?.AccreditCards ?? [];

    public void Init()
    {
        var messages = MessageDispatcher.Instance();
        messages.RegeditMsgFunc((int)SC_ACCREDIT_CARDS_INFO, OnRecAccreditCard);
        messages.RegeditMsgFunc((int)SC_ACCREDIT_EVENT_LIST, OnRecDispatchEventRecord);
        messages.RegeditEventFunc((int)EGameEvent.GE_ACCREDIT_CARDS, OnRecDispatchResult);
        messages.RegeditEventFunc((int)EGameEvent.GE_GET_ACTION_POINT, OnRecDispatchActionPoint);
        messages.RegeditEventFunc((int)EGameEvent.GE_GET_RENOWN, OnRecRenown);
        messages.RegeditMsgFunc((int)SC_COMPLETE_EVENT_BATCH, OnRecAutoEvent);
        InitEventPos();
    }

    public void InitEventPos()
    {
        for (var map = 1; map <= Max_Map_Count; map++)
        {
            _eventPlaces[map] =
            [
                .. CSVAccreditEventPos.Instance().m_kItems.Values.Where(place => place.nMapID == map)
                    .Select(static place => new Vector3(place.fPosX, place.fPosY, place.fPosZ)),
            ];
        }
    }

    public List<string> GetMapNameList() => Maps.ConvertAll(static map => map.strName);

    public List<int> GetZhanliLimitList() => Maps.ConvertAll(static map => map.nFightingMin);

    /// <summary>The power that a map asks for; -1 for one that doesn't exist.</summary>
    public int GetMapZhanLiLimit(int nMapId) => Maps.ElementAtOrDefault(nMapId - 1)?.nFightingMin ?? -1;

    public int GetMaxCardCount() => Max_Card_Count;

    public int GetMaxEventCount() => Max_Event_Count;

    public int GetMaxEventRecordCount() => Max_Event_Record_Count;

    /// <summary>The lines of one kind; for any other number those of the departure.</summary>
    public List<string> GetDialog(int nType) =>
    [
        .. CSVDispatchDialog.Instance().m_kItems.Values
            .Where(line =>
                line.nType == (nType is >= (int)EDispatchCardType.EDCT_MJ and <= (int)EDispatchCardType.EDCT_NJ ? nType : 0))
            .Select(static line => line.strContent),
    ];

    public void ShowStartDialog()
    {
        if (GetDialog((int)EDispatchCardType.EDCT_Start) is { Count: > 0 } lines)
        {
            SYSInfoSystem.Toast(lines[Chance.Range(0, lines.Count)]);
        }
    }

    /// <summary>Where events stand; none for a map that doesn't exist.</summary>
    public List<Vector3>? GetEventPosList(int nMapId) => _eventPlaces.GetValueOrDefault(nMapId);

    public SCAccreditCardInfo? GetAccreditCardInfo() => kAccCardInfo;

    public int GetAccreditCardNum() => Out.Count;

    internal List<int> GetDispatched() => Out.ConvertAll(static card => (int)card.card_guid);

    public int GetFinishEventNum() => (int)(kAccCardInfo?.event_count ?? 0);

    public SCAccreditEventList? GetDispatchEventRecord() => kEventList;

    public int OnGetActionPoint() => m_nActionPoint;

    public int GetRenown() => m_nRenownNum;

    /// <summary>Some event can be answered without being read.</summary>
    public bool HasAutoEvent() =>
        Out.Count <= Max_Card_Count
        && Out.Exists(static card => CSVEvent.Instance().GetItem((int)card.event_id)?.nQuickFlag == 1);

    /// <summary>Nobody is out; somebody has met an event.</summary>
    public bool[] HasAskOrNotice() => ELimitIndex.LI_Dispatch.IsOpen() ? [Out.Count == 0, HasEvent] : [false, false];

    /// <summary>A digit for each chest, 1 for one that was opened, the last chest first.</summary>
    public string GetDispatchRewardState() =>
        string.Concat(Chests.AsEnumerable().Reverse()
            .Select(chest => kAccCardInfo?.reward_counts?.Contains((uint)chest.nLimit) == true ? '1' : '0'));

    public void OnRecAccreditCard(int iMsgType, Stream kStream)
    {
        kAccCardInfo = Wire.Read<SCAccreditCardInfo>(kStream);
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_AccreditCard);
    }

    public void OnRecDispatchEventRecord(int iMsgType, Stream kStream)
    {
        kEventList = Wire.Read<SCAccreditEventList>(kStream);
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_DispatchEventRecord);
    }

    public void OnRecDispatchResult()
    {
        var result = EventNumber(EGameEvent.GE_ACCREDIT_CARDS);
        if (result == Success)
        {
            ShowStartDialog();
        }
        else if (result == NotNow)
        {
            SYSInfoSystem.ToastKey("UI_Dispatch_NotTime");
            if (UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_Event))
            {
                UIManager.Instance().CloseUI(FULLSCREENUI.UI_Event);
            }
        }
    }

    public void OnRecDispatchActionPoint() => m_nActionPoint = EventNumber(EGameEvent.GE_GET_ACTION_POINT) ?? m_nActionPoint;

    public void OnRecRenown() => m_nRenownNum = EventNumber(EGameEvent.GE_GET_RENOWN) ?? m_nRenownNum;

    /// <summary>Tells what the events that were answered together have brought.</summary>
    public void OnRecAutoEvent(int iMsgType, Stream kStream)
    {
        if (Wire.Read<SCAccreditBatchCompleteEvents>(kStream) is not { } batch)
        {
            return;
        }

        var rewards = string.Join(ConstString.Lan("UI_Tip_And"),
            (batch.event_rewards ?? []).Select(static reward => ConstString.LanFormat("UI_Dispatch_AutoReward",
                SYSInfoSystem.Instance().GetResourceName((ERewardType)reward.res_type, -1, 0, 0), reward.count)));
        var manager = UIManager.Instance();
        var window = manager.ShowUI(FULLSCREENUI.UI_Event, 0, 0);
        manager.SetDepth(window, manager.GetDepth(window) + 1);
        if (window?.Get<UIEvent>() is { } dialog)
        {
            dialog.SetParams([$"{batch.batch_event_count}", rewards]);
            dialog.SetAdventureInfo(UT_IniConfigSystem.Instance().GetIntValue("Dispatch", "EventId", 0));
            dialog.SetDispatchGuid(SYSCardSystem.INVALID_GUID);
        }
    }

    private static int? EventNumber(EGameEvent type) =>
        PlayerData.Instance().GetGameEvent() is { intparam: [var number, ..] } told && told.eventtype == (int)type
            ? number
            : null;
}
