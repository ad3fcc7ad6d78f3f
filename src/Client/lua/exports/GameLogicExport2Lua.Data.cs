using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using Client;
using Engine;
using Lua;
using TVG;
using velmorprotocol;

namespace Script;

/// <summary>Hashes, digits and bits, and records that came as bytes inside an event.</summary>
public static partial class GameLogicExport2Lua
{
    /// <summary>How a battle library logs: with a zero-terminated text in its own memory.</summary>
    public delegate void MRVM_LogFunction(nint text);

    public static void Log(nint text) => EngineLog.Info("LogicDll|" + Marshal.PtrToStringUTF8(text));

    public static int GetFNV1a32(in LuaArguments a) => a.Return(a.String(1).ToFNV1a32S());

    public static int CalcMD5(in LuaArguments a) => a.Return(Client.Md5Sum.Calc(a.String(1)));

    /// <summary>Each digit as a text, and a minus as the first.</summary>
    public static int NumToTable(in LuaArguments a) =>
        a.ReturnTable(a.Int(1).ToString(CultureInfo.InvariantCulture).Select(static digit => digit.ToString()).ToArray());

    /// <summary>0 unless the bit is set.</summary>
    public static int GetNumByteValueByIndex(in LuaArguments a) => a.Return(a.Int(1) & (1 << a.Int(2)));

    public static int GetReservedInt32ValueLua(in LuaArguments a) =>
        a.Return(PlayerData.Instance().GetReservedInt32Value(a.Int(1)));

    public static int DeserilizeByteToGameEvent(in LuaArguments a) => a.Return(Records<GameEvent>(a));

    public static int DeserilizeByteToGameEvents(in LuaArguments a) => a.Return(Records<GameEvents>(a));

    public static int DeserilizeByteToMailGoods(in LuaArguments a) => a.Return(Records<MailGoods>(a));

    /// <summary>Players come as one list, which is the first record.</summary>
    public static int DeserilizeByteToPlayerList(in LuaArguments a) => a.Return(Records<PlayerList>(a)[0]);

    /// <summary>The angle by which an object turns to face a point, given by x and y, of the plane that it stands on.</summary>
    public static int PubCalcKojiRotateAngle(in LuaArguments a)
    {
        var (own, x, y) = (a.Get<Transform>(1), a.Float(2), a.Float(3));
        var (place, up) = (own.Position, own.Up);
        var way = new Vector3(x, y, (Vector3.Dot(up, place) - (x * up.X) - (y * up.Y)) / up.Z) - place;
        var cosine = Vector3.Dot(own.Forward, way) / way.Length();
        var angle = float.RadiansToDegrees(MathF.Acos(Math.Clamp(cosine, -1, 1)));
        return a.Return(Vector3.Cross(own.Forward, way).Y < 0 ? -angle : angle);
    }

    public static int GetDistanceFormCityPlayer(in LuaArguments a) =>
        a.Return(CityHelper.GetDistanceFormCityPlayer((Vector3)a.Any(1)!));

    /// <summary>Takes year, month, day, hour, minute and second.</summary>
    public static int GetDateTimeAtServerTimeZone(in LuaArguments a) => a.Return(a.Any(1) switch
    {
        LuaTable table => table.Items().Select(static field => (int)ScriptValues.To(field, typeof(int))!).ToArray(),
        var list => [.. (IEnumerable<int>)list!],
    } is [var year, var month, var day, var hour, var minute, var second, ..]
        ? Info.GetDateTimeAtServerTimeZone(new DateTime(year, month, day, hour, minute, second))
        : throw new ArgumentException("a date has six numbers"));

    private static List<T> Records<T>(in LuaArguments a) where T : class =>
        [.. a.Get<IEnumerable<byte[]>>(1)
            .Select(static bytes => (T)NetReciever.Serializer.Deserialize(new MemoryStream(bytes), null, typeof(T)))];

    /// <summary>A script's value as it would write it itself.</summary>
    private static string TextOf(object? value) => value is double number
        ? number.ToString("G15", CultureInfo.InvariantCulture)
        : Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
