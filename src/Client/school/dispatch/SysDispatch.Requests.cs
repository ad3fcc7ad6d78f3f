using Shared;
using velmorprotocol;
using static Shared.ProtocolType;

namespace Client;

/// <summary>Sending generals out, where they may go, and the requests for the rest.</summary>
public partial class SysDispatch
{
    private const float WaitShowsAfter = 0.1f;
    private const float WaitEndsAfter = 3;

    /// <summary>The strongest come first.</summary>
    private static List<int> Generals => new CardListGenerator().SortedBy(CardChoices.StrongestFirst()).Run();

    public void OnReqAccreditCard() => Ask(new GameEvent(), CS_REQ_ACCREDIT_CARDS_INFO, SC_ACCREDIT_CARDS_INFO);

    /// <summary>Sends as many as may go, each as far as he can, up to the first who can't go anywhere.</summary>
    public void OnReqAutoDispatch()
    {
        var free = Generals.Except(GetDispatched()).ToList();
        if (free.Count == 0)
        {
            SYSInfoSystem.ToastKey("UI_DispatchNoWarriors");
            return;
        }

        var sent = free.Take(Math.Max(0, Max_Card_Count - Out.Count)).Select(guid => (Guid: guid, Map: GetMaxMapIdByGuid(guid)))
            .TakeWhile(static pair => pair.Map is >= 1 and <= Max_Map_Count).ToList();
        Dispatch(sent);
        DebugEx.LogWarning($"kEvent.AccreditRequests.Count = {sent.Count}");
    }

    public void OnReqSelectDispatch(List<int> kGuids, int nMapId) => Dispatch(kGuids.Select(guid => (guid, nMapId)));

    /// <summary>The last map that a general is strong enough for; 0 when there is none, -1 without a general.</summary>
    public int GetMaxMapIdByGuid(int guid)
    {
        var power = guid == SYSCardSystem.INVALID_GUID ? 0 : MapPower(guid);
        return power == 0 ? -1 : Maps.FindLastIndex(map => map.nFightingMin <= power) + 1;
    }

    /// <summary>The last map that is open. A map never closes again.</summary>
    public int GetMaxMapId()
    {
        m_nMaxWariiorZhanli = Math.Max(m_nMaxWariiorZhanli, Generals.Take(1).Select(MapPower).FirstOrDefault());
        if (m_nMaxWariiorZhanli < 1)
        {
            return -1;
        }

        var last = Maps.FindLastIndex(map => map.nFightingMin <= m_nMaxWariiorZhanli) + 1;
        return m_nMaxMapId = last == 0 ? m_nMaxMapId : last;
    }

    /// <summary>The generals who may go where this much power is asked for.</summary>
    public List<int> OnGetCardGuidListByZhanli(int nZhanli) =>
        nZhanli < 0 ? [] : [.. Generals.Except(GetDispatched()).Where(guid => MapPower(guid) >= nZhanli)];

    public void OnReqDispatchReward(int nPhaseId) =>
        Ask(Wire.Numbers(nPhaseId), CS_REQ_COMPLETE_EVENT_REWARD, SC_ACCREDIT_CARDS_INFO);

    public void OnReqDispatchEventRecord() => Ask(new GameEvent(), CS_REQ_ACCREDIT_EVENT_LIST, SC_ACCREDIT_EVENT_LIST);

    public void OnReqDispatchActionPoint() => Send(new GameEvent(), CS_REQ_ACTION_POINT);

    public void OnReqAutoFinishEvent() => Send(new GameEvent(), CS_REQ_COMPLETE_EVENT_BATCH);

    private static int MapPower(int guid) => SYSCardSystem.Instance().GetSingleCardAbility(guid, ECardAbility.CA_Zhanli);

    private static void Dispatch(IEnumerable<(int Guid, int Map)> generals)
    {
        Send(new CSReqAccreditCard
        {
            AccreditRequests = [.. generals.Select(static pair =>
                new AccreditCardRequestNode { map_id = (uint)pair.Map, card_guid = (uint)pair.Guid })],
        }, CS_REQ_ACCREDIT_CARD);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)SC_ACCREDIT_CARDS_INFO, WaitShowsAfter, WaitEndsAfter);
    }
}
