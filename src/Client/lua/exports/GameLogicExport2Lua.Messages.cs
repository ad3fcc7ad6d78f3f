using Client;
using Lua;
using TVG;

namespace Script;

public static partial class GameLogicExport2Lua
{
    public static void Send(in LuaArguments a) => Running().GetNetMsgSender()?.Send(a.Find<object>(1), a.Int(2));

    public static int connectServer(in LuaArguments a) =>
        a.Return(Running().GetConnector()?.ConnectHost(a.String(1), a.Int(2)) ?? false);

    /// <summary>The function gets the message when the name of its class was given, otherwise nothing.</summary>
    public static void RegeditMsgScriptFunc(in LuaArguments a)
    {
        var (function, type) = (a.Function(2), a.Text(3));
        MessageDispatcher.Instance().RegeditMsgFunc(a.Int(1), (_, body) =>
        {
            if (type is null)
            {
                function?.Call();
                return;
            }

            // All handlers read the same stream: some from its start, others from where it stands.
            var place = body.Position;
            body.Position = 0;
            var message = NetReciever.Serializer.Deserialize(body, null, Class(type));
            body.Position = place;
            function?.Call(message);
        });
    }

    public static void RegeditEventScriptFunc(in LuaArguments a)
    {
        var function = a.Function(2);
        MessageDispatcher.Instance().RegeditEventFunc(a.Int(1), () => function?.Call(PlayerData.Instance().GetGameEvent()));
    }

    public static int GameEvent(in LuaArguments a) =>
        a.Return(new velmorprotocol.GameEvent { eventtype = a.Int(1, 0), intparam = a.Count > 1 ? [] : null });

    public static void SendMessageByGameEvent(in LuaArguments a) =>
        Running().GetNetMsgSender()?.Send(EventOf(a.Table(2), a.Int(3, 0)), a.Int(1));

    /// <summary>
    /// Sends a game event with the numbers of the third value and the type in the fourth, and keeps the player from pressing
    /// again until the message named by the second has come. A payment that is under way isn't sent again.
    /// </summary>
    public static void AskServer(in LuaArguments a) =>
        Wire.Ask(EventOf(a.Table(3), a.Int(4, 0)), (Shared.ProtocolType)a.Int(1), (Shared.ProtocolType)a.Int(2));

    /// <summary>As <see cref="AskServer"/>, but the player may go on with other lines of a list meanwhile.</summary>
    public static void SendOnce(in LuaArguments a) =>
        Wire.Send(EventOf(a.Table(2), a.Int(3, 0)), (Shared.ProtocolType)a.Int(1));

    private static velmorprotocol.GameEvent EventOf(LuaTable values, int type)
    {
        using (values)
        {
            return new()
            {
                eventtype = type,
                intparam = [.. values.Pairs().Select(static pair => (int)ScriptValues.To(pair.Value, typeof(int))!)],
            };
        }
    }

    public static void MsgBroadcast(in LuaArguments a) => MessageHelper.Broadcast(Enum.Parse<MessageName>(a.String(1)));

    public static void HotReminderMsgBroadcast(in LuaArguments a) =>
        MessageHelper.Broadcast(MessageName.MN_HotReminderTips, a.Int(1, 0));

    public static void DisableScreenWaitForMsg(in LuaArguments a) =>
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg(a.Int(1), a.Float(2), a.Float(3));

    public static void HttpRequest(in LuaArguments a) =>
        Running().RunRoutine(Running().RequestWithBaffle(a.String(1), a.Bytes(2), a.Function(3), a.Bool(4, true)));

    public static void HttpRequestForm(in LuaArguments a) =>
        Running().RunRoutine(Running().RequestFormWithRecord(a.String(1), a.Table(2), a.Function(3), a.Bool(4, false)));

    public static int GetDataObject(in LuaArguments a) => a.Return(PlayerData.Instance().GetDataObject((DataTypeIndex)a.Int(1)));

    public static int GetDataDirtyFlag(in LuaArguments a) => a.Return(PlayerData.Changes((DataTypeIndex)a.Int(1)));

    public static void IncreaseDirtyFlag(in LuaArguments a) => PlayerData.Instance().IncreaseDirtyFlag((DataTypeIndex)a.Int(1));

    /// <summary>
    /// Whether the server has set a flag; flags count from 1, eight to a byte.
    /// Byte arrays are texts in scripts.
    /// </summary>
    public static int IsNumberInByteList(in LuaArguments a)
    {
        IReadOnlyList<byte> bytes = a.Any(2) switch
        {
            string => a.Bytes(2),
            IReadOnlyList<byte> list => list,
            _ => [],
        };
        var flag = a.Int(1) - 1;
        return a.Return(flag >= 0 && flag / 8 < bytes.Count && (bytes[flag / 8] & (1 << (flag % 8))) != 0);
    }
}
