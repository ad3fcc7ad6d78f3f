namespace Client;

/// <summary>Events of dispatched cards.</summary>
public class SysAdventureEvent : Singleton<SysAdventureEvent>
{
    public void Init()
    {
    }

    public velmorprotocol.SCNotifyEventShow? OnGetDispatchEventShow() => null;
    public void OnReqCompleteDispatchEvent(int guid, int option) => Unfinished.Request();
}
