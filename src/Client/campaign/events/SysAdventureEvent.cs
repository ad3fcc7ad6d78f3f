using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Ends the events that dispatched generals meet.</summary>
public class SysAdventureEvent : Singleton<SysAdventureEvent>
{
    public SCNotifyEventShow? kEventShow;

    public void Init() =>
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_NOTIFY_EVENT_SHOW, OnRecCompleteDispatchEvent);

    public SCNotifyEventShow? OnGetDispatchEventShow() => kEventShow;

    /// <param name="option">From 1; 0 where there was no choice.</param>
    public void OnReqCompleteDispatchEvent(int guid, int option)
    {
        if (guid == 0)
        {
            DebugEx.LogWarning("EventCardId = 0");
        }

        CSReqCompleteEvent request = new() { event_owner = (uint)guid, post_event = (uint)option };
        Ask(request, ProtocolType.CS_REQ_COMPLETE_EVENT, ProtocolType.SC_NOTIFY_EVENT_SHOW);
    }

    public void OnRecCompleteDispatchEvent(int iMsgType, Stream kStream)
    {
        kEventShow = Wire.Read<SCNotifyEventShow>(kStream);
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_DispatchCompleteEvent);
    }
}
