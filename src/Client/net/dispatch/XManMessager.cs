using Engine;
using velmorprotocol;

namespace Client;

/// <summary>Sends a game event that is set up in the scene.</summary>
public class XManMessager : Component
{
    [Layout] public int m_MessageType;
    [Layout] public int m_EventType;
    [Layout(Optional = true)] public List<int> m_intparam = [];
    [Layout(Optional = true)] public List<string> m_StrParam = [];
    [Layout(Optional = true)] public List<long> m_Int64Param = [];
    [Layout(Optional = true)] public List<uint> m_UintParam = [];
    [Layout(Optional = true)] public List<ulong> m_Uint64Param = [];

    public void Go() => Game.Instance()?.GetNetMsgSender()?.Send(
        new GameEvent
        {
            eventtype = m_EventType,
            intparam = m_intparam,
            strparam = m_StrParam,
            int64param = m_Int64Param,
            uintparam = m_UintParam,
            uint64param = m_Uint64Param,
        },
        m_MessageType);
}
