using velmorprotocol;

namespace Client;

/// <summary>Sends the small requests that are a few numbers or a text.</summary>
public class SYSEventSystem : Singleton<SYSEventSystem>
{
    private readonly GameEvent m_kGameEvent =
        new() { intparam = [], strparam = [], int64param = [], uintparam = [], uint64param = [], bytesparam = [] };

    public void ClearEvent()
    {
        m_kGameEvent.intparam!.Clear();
        m_kGameEvent.int64param!.Clear();
        m_kGameEvent.strparam!.Clear();
        m_kGameEvent.eventtype = 0;
    }

    public void AddInt(int iParam) => m_kGameEvent.intparam!.Add(iParam);

    public void AddInt64(long iParam) => m_kGameEvent.int64param!.Add(iParam);

    public void AddString(string strParam) => m_kGameEvent.strparam!.Add(strParam);

    public void SendGameEvent(int eType, int iParam1) => Send(eType, iParam1);

    public void SendGameEvent(int eType, int iParam1, int iParam2) => Send(eType, iParam1, iParam2);

    public void SendGameEvent(int eType, int iParam1, int iParam2, int iParam3) => Send(eType, iParam1, iParam2, iParam3);

    public void SendGameEvent(int eType, string sParam1)
    {
        ClearEvent();
        AddString(sParam1);
        Wire.Send(m_kGameEvent, (Shared.ProtocolType)eType);
    }

    private void Send(int eType, params ReadOnlySpan<int> numbers)
    {
        ClearEvent();
        m_kGameEvent.intparam!.AddRange(numbers);
        Wire.Send(m_kGameEvent, (Shared.ProtocolType)eType);
    }
}
