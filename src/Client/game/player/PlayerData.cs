using Engine;
using velmorprotocol;

namespace Client;

/// <summary>
/// The player's state as the server last told it:
/// a slot for each kind of data with a counter of its changes, which screens compare in each frame.
/// </summary>
public partial class PlayerData
{
    public static PlayerData? s_kInstance;

    public readonly DataInfo?[] m_kDataInfo = new DataInfo?[(int)DataTypeIndex.DTI_MAX];
    public readonly Dictionary<int, DataInfo> m_kDataInfoMap = [];
    public GameEvent? m_kGameEvent;

    public static PlayerData Instance() => s_kInstance ??= new PlayerData();

    public void SetDataBaseInfo(DataTypeIndex eIndex, int iMsgType, Type rDataType, MessageDispatcher.MsgHandlerCBFunc? rFunc)
    {
        if (GetDateInfo(eIndex) is not { } slot)
        {
            return;
        }

        slot.SetBaseInfo(iMsgType, rDataType, rFunc);
        MessageDispatcher.Instance().RegeditMsgFunc(iMsgType, OnRecieve_SCDataMsg);
        m_kDataInfoMap.Add(iMsgType, slot);
    }

    public DataInfo? GetDateInfo(DataTypeIndex eType) => (uint)eType < (uint)m_kDataInfo.Length ? m_kDataInfo[(int)eType] : null;

    public int GetDataDirtyFlag(DataTypeIndex eType) => GetDateInfo(eType)?.m_iDirtyFlag ?? 0;

    /// <summary>The counter of a kind of data; whoever shows it watches this.</summary>
    public static int Changes(DataTypeIndex kind) => Instance().GetDataDirtyFlag(kind);

    /// <summary>Whether the counter isn't what it was when it was last seen, which it then becomes.</summary>
    public static bool Moved(ref int seen, DataTypeIndex kind)
    {
        var before = seen;
        seen = Changes(kind);
        return seen != before;
    }

    public void SetDataDirtyFlag(DataTypeIndex eType, int iValue)
    {
        if (GetDateInfo(eType) is { } slot)
        {
            slot.m_iDirtyFlag = iValue;
        }
    }

    public int IncreaseDirtyFlag(DataTypeIndex eType) => GetDateInfo(eType) is { } slot ? ++slot.m_iDirtyFlag : 0;

    public object? GetDataObject(DataTypeIndex eType) => GetDateInfo(eType)?.m_iDataObject;

    public T? GetDataObject<T>(DataTypeIndex eType) where T : class => (T?)GetDataObject(eType);

    public T? GetDataObject<T>() where T : class
    {
        foreach (var slot in m_kDataInfo)
        {
            if (slot?.m_iDataObject is T found)
            {
                return found;
            }
        }

        return null;
    }

    public bool SetDataObject(DataTypeIndex eType, object? rObject)
    {
        if (eType == DataTypeIndex.DTI_RechargeBackAsset)
        {
            DebugEx.Log("设置活动数据");
        }

        if (GetDateInfo(eType) is not { } slot)
        {
            return false;
        }

        slot.m_iDataObject = rObject;
        return true;
    }

    public void OnRecieve_SCDataMsg(int iMsgType, Stream kStream)
    {
        if (!m_kDataInfoMap.TryGetValue(iMsgType, out var slot))
        {
            return;
        }

        try
        {
            kStream.Position = 0;
            slot.m_iDataObject = NetReciever.Serializer.Deserialize(kStream, null, slot.m_iDataType!);
            slot.m_iDirtyFlag++;
            slot.m_kMsgHandlerCBFunc?.Invoke();
        }
#pragma warning disable CA1031 // whatever a listener does, the other listeners still hear of the message
        catch (Exception failure)
        {
            DebugEx.LogError($"Fail to Deserialize msg: {iMsgType}\n{failure}");
        }
#pragma warning restore CA1031
    }

    public void OnRecieve_GameEvent(int iMsgType, Stream kStream) => Instance().RecieveGameEvent(kStream, NetReciever.Serializer);

    /// <summary>Keeps the event while its handlers run; they take no argument and read it here.</summary>
    public void RecieveGameEvent(Stream kStream, Shared.velmorSerializer kSerializer)
    {
        m_kGameEvent = kSerializer.Deserialize(kStream, null, typeof(GameEvent)) as GameEvent;
        if (m_kGameEvent is not null)
        {
            MessageDispatcher.Instance().ProcessEvent(m_kGameEvent.eventtype);
        }
    }

    public GameEvent? GetGameEvent() => m_kGameEvent;

    public void Exit()
    {
        if (Game.Instance().OrNull() is { } game)
        {
            game.IsPlayerEnter = false;
        }

        s_kInstance = null;
    }
}
