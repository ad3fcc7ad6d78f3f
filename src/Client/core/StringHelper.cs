using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Engine;
using Shared;

namespace Client;

/// <summary>Safe formats, short numbers, colour markup, and places of scene objects written as text.</summary>
public static class StringHelper
{
    private const string Triple = @"\(([^#]+)#([^#]+)#([^#]+)\)";
    private const string PositionPattern = "ps" + Triple;
    private const string LocalPositionPattern = "lp" + Triple;
    private const string RotationPattern = "rt" + Triple;
    private const string LocalRotationPattern = "lr" + Triple;
    private const string LocalScalePattern = "ls" + Triple;

    private const long TooLongInFull = 10_000_000;

    private static readonly (long From, string Suffix)[] _shorthands = [(100000000000, "g"), (100000000, "m"), (100000, "k")];

    public static string SafeStringFormat(string format, params object[]? args)
    {
        try
        {
            return TextFormat.Fill(format, args ?? []);
        }
        catch (Exception)
        {
            DebugEx.LogError($"Format:{format} args count:{args?.Length ?? 0}");
            return format;
        }
    }

    public static string NumberShorthand(long number) => Shorten(number, "0");

    /// <summary>How players read a number: in full with separators, and only from ten million on in thousands.</summary>
    public static string Amount(long number) => number < TooLongInFull ? NumberSpilt(number) : Shorten(number, "#,##0");

    /// <summary>The count on or beside a small picture, "x2,400". There is less room, so it is short from 100,000 on.</summary>
    public static string Times(long count) => "x" + Shorten(count, "#,##0");

    public static string NumberSpilt(long num) => num.ToString("#,##0", CultureInfo.CurrentCulture);

    public static string Level(object? level) => ConstString.LanFormat("Card_Level", level);

    public static string GetRgbaTextStr(string content, int[]? colorRGBA, bool rgb) =>
        colorRGBA is { Length: 4 }
            ? $"[{string.Concat(colorRGBA.Take(rgb ? 3 : 4).Select(part => $"{part:X2}"))}]{content}[-]"
            : "";

    public static Color GetNormalColor(ENormalColor eColor, string strContent, out string strFinalContent)
    {
        if (eColor == ENormalColor.ENC_Red)
        {
            strFinalContent = $"[f64848]{strContent}[-]";
            return CustomColor.Red;
        }

        strFinalContent = strContent;
        if (eColor is not (ENormalColor.ENC_CC_Nation_Zei or (>= ENormalColor.ENC_Nation_Wei and <= ENormalColor.ENC_Nation_Qun))
            || CSVCupCountryFaction.Instance().GetItem((int)eColor % 100) is not { } faction)
        {
            return new Color(1, 1, 1, 1);
        }

        strFinalContent = $"[{string.Concat(faction.nTextColor.Take(3).Select(part => $"{part:x2}"))}]{strContent}[-]";
        return new Color(faction.nColor[0] / 255f, faction.nColor[1] / 255f, faction.nColor[2] / 255f, faction.nColor[3] / 255f);
    }

    /// <summary>Places an object by a text such as "ps(1#2.5#0) lr(0#90#0)"; what the text leaves out stays.</summary>
    public static void SetTransform(Transform t, string str)
    {
        if (String2Position(str, out Vector3 value))
        {
            t.Position = value;
        }

        if (String2LocalPosition(str, out value))
        {
            t.LocalPosition = value;
        }

        if (String2Rotation(str, out value))
        {
            t.Euler = value;
        }

        if (String2LocalRotation(str, out value))
        {
            t.LocalEuler = value;
        }

        if (String2LocalScale(str, out value))
        {
            t.LocalScale = value;
        }
    }

    public static bool String2Position(string str, out Vector3 vec) => String2Vector(PositionPattern, str, out vec);

    public static bool String2LocalPosition(string str, out Vector3 vec) => String2Vector(LocalPositionPattern, str, out vec);

    public static bool String2Rotation(string str, out Vector3 vec) => String2Vector(RotationPattern, str, out vec);

    public static bool String2LocalRotation(string str, out Vector3 vec) => String2Vector(LocalRotationPattern, str, out vec);

    public static bool String2LocalScale(string str, out Vector3 vec) => String2Vector(LocalScalePattern, str, out vec);

    public static bool String2Vector(string pattern, string str, out Vector3 vec)
    {
        vec = Vector3.Zero;
        Match match = Regex.Match(str, pattern);
        if (match.Groups.Count != 4 || !Number(1, out float x) || !Number(2, out float y) || !Number(3, out float z))
        {
            return false;
        }

        vec = new Vector3(x, y, z);
        return true;

        bool Number(int group, out float value) =>
            float.TryParse(match.Groups[group].ValueSpan, CultureInfo.CurrentCulture, out value);
    }

    public static string GetUTF_8(string str) => Encoding.UTF8.GetString(Encoding.Default.GetBytes(str));

    private static string Shorten(long number, string format)
    {
        var (from, suffix) = Array.Find(_shorthands, one => number >= one.From);
        return (from == 0 ? number : number / (from / 100)).ToString(format, CultureInfo.CurrentCulture) + suffix;
    }
}
