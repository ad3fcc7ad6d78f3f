using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Shared;

namespace Client;

public static partial class CSVUtility
{
    private const int LongestStamp = 10;

    private static readonly string[] _urlParams =
        ["", "sid", "gid", "m", "rid", "pid", "tid", "ftid", "ttid", "seasonID", "battleid", "type"];

    private static readonly string[] _phpMethods =
    [
        "", "GETTEAMINFO", "GETWINNERINFO", "GETBETHISTORY", "GETDECLARATION", "GETBRECORDS", "GETCHALLTIMES", "GETTROOP",
        "GETTEAMPRICE", "GETBRECORD", "GETBRECORDABS", "GETTROOPINFO",
    ];

    public static string GetUrlParamName(EUrlParamType type) => _urlParams.ElementAtOrDefault((int)type) ?? "";

    public static string GetPhpMethodName(EUrlMethodType type) => _phpMethods.ElementAtOrDefault((int)type) ?? "";

    public static string MakeBattleRecordKey(EBattleType type, int playerid, int time) =>
        string.Create(CultureInfo.InvariantCulture, $"{playerid}:{time}");

    /// <summary>The device's seconds since 1970.</summary>
    public static int GetTimeStamp() =>
        (int)(Engine.Device.Clock.GetUtcNow().UtcDateTime - UT_TimeSystem.m_kTimeBase).TotalSeconds;

    /// <summary>Takes either seconds since 1970 or a written date and time.</summary>
    public static int GetTimeStamp(string time) => time.Length == 0 ? 0
        : time.Length <= LongestStamp ? int.Parse(time, CultureInfo.InvariantCulture)
        : (int)(DateTime.Parse(time, CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal) - UT_TimeSystem.m_kTimeBase).TotalSeconds;

    public static string TruncName(string name, int length)
    {
        if (IsKakao())
        {
            // A name that has nothing else is shown as it is.
            name = Unshown().Replace(name, "") is { Length: > 0 } shown ? shown : name;
        }

        return name.Length > length ? name[..length] + "..." : name;
    }

    public static bool IsKakao() => Channels.IsKakao(Game.Instance()?.GetSdkBase()?.Data.ChannelType ?? 0);

    /// <summary>Reads "x|y|z".</summary>
    public static bool GetVector3(string strVector, out Vector3 rVec)
    {
        string[] pieces = strVector.Split('|');
        rVec = pieces.Length == 3 ? new Vector3(Number(pieces[0]), Number(pieces[1]), Number(pieces[2])) : Vector3.Zero;
        return pieces.Length == 3;
    }

    /// <summary>The first of that name anywhere below.</summary>
    public static Transform? FindInChildren(Transform tran, string name)
    {
        foreach (Transform child in tran)
        {
            if ((child.Owner.Name == name ? child : FindInChildren(child, name)) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Adds all of that name; what lies below one of them doesn't count.</summary>
    public static void FindInChild(Transform parent, string name, List<Transform>? childs)
    {
        if (childs is null)
        {
            return;
        }

        foreach (Transform child in parent)
        {
            if (child.Owner.Name == name)
            {
                childs.Add(child);
            }
            else
            {
                FindInChild(child, name, childs);
            }
        }
    }

    /// <summary>Tells the player about a server's error code; texts with "hide" in them are for nobody.</summary>
    public static void DealErrorMsg(int code, string head)
    {
        string text = ErrorText(code, head);
        if (code != 0 && !text.Contains("hide"))
        {
            string notice = text.Length > 0 ? text : string.Create(CultureInfo.InvariantCulture, $"Error:{code}");
            SYSInfoSystem.Toast(notice);
        }
    }

    /// <summary>The text for a server's or platform's error code; only some codes have one.</summary>
    public static string ErrorText(int code, string head)
    {
        string key = string.Create(CultureInfo.InvariantCulture, $"{head}{(code < 0 ? "N" : "")}{Math.Abs((long)code)}");
        return ConstString.Has(key) ? ConstString.Lan(key) : "";
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// What the platform's names can't show: all but Korean letters, full-width signs and plain letters and digits.
    /// </summary>
    [GeneratedRegex(@"[^\u1100-\u11FF\uAC00-\uD7AF\u3130-\u318F\u3200-\u32FF\uA960-\uA97F\uD7B0-\uD7FF\uFF00-\uFFEFa-zA-Z0-9]")]
    private static partial Regex Unshown();
}
