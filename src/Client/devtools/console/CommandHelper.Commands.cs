using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;
using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A command is the name of a public method of the console, and its arguments as words.</summary>
public sealed partial class CommandHelper
{
    private const char _SEPERATOR = ' ';
    private const char _VECTOR_SEPERATOR = ',';

    /// <summary>These are run again and again, until their name is typed a second time.</summary>
    private static readonly string[] _SUPPORT_DEBUG_INFO_FUNCTIONS = [nameof(DisplayTime), "ShowAllGO"];

    private static readonly Dictionary<string, MethodInfo> _commands =
        typeof(CommandHelper).GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .ToDictionary(static method => method.Name);

    private readonly List<string> _CmdRecordStrList = [];
    private readonly List<SceneObject> _rows = [];
    private readonly Dictionary<string, Action> _DebugInfoCmds = [];
    private string _DebugInfoStr = "";

    private string Input
    {
        get => Field.OrNull()?.value ?? InputCmdLabel.text;
        set
        {
            InputCmdLabel.text = value;
            Field.OrNull()?.value = value;
        }
    }

    private UITextInput? Field => CmdPanel.GetBelow<UITextInput>(true);

    public void Clear()
    {
        DebugInfoLabel.text = _DebugInfoStr = "";
        _DebugInfoCmds.Clear();
    }

    public void DisplayTime() => Display(string.Create(CultureInfo.InvariantCulture, $"Current Time - {FrameTime.Now}"));

    /// <summary>Tries every kind of argument.</summary>
    public void NoDebugInfoCmd(int whole, float number, string text, bool flag, Vector3 place) => EngineLog.Info(string.Create(
        CultureInfo.InvariantCulture,
        $"[CommandHelper] NoDebugInfoCmd run successfully, the inputted parameters are: {whole},{number},{text},{flag},{Geo.Text(place)}"));

    public void speed(float scale) => FrameTime.Scale = scale;

    /// <summary>Whether battles begin with a look at both armies.</summary>
    public void openingshow(bool on) => BattleStateManager.ShowsAround = on;

    /// <summary>On the country war's map: what it would show of a city on which guilds have planted flags.</summary>
    public void cityflags(int city)
    {
        if (Scenes.All<UICupCountry>().FirstOrDefault() is not { } map)
        {
            return;
        }

        map.m_kPanelCityFlags.m_nCityID = city;
        map.m_kPanelCityFlags.Owner.SetActive(true);
        MessageHelper.Broadcast<CCGuildFlags?>(MessageName.MN_CC_ShowCityFlag, new()
        {
            guildFlag =
            [
                new()
                {
                    serverId = 1,
                    cityId = city,
                    guildName = GallerySamples.Say("Reed Sea", "芦海"),
                    creatorName = GallerySamples.Say("Ji An", "纪安"),
                    readyTime = "20:30",
                },
                new()
                {
                    serverId = 2,
                    cityId = city,
                    guildName = GallerySamples.Say("Kilns", "窑火"),
                    creatorName = GallerySamples.Say("Huo Lie", "霍烈"),
                    readyTime = "21:00",
                },
            ],
        });
    }

    /// <summary>An old command that lists of commands still hold.</summary>
    public void printlog()
    {
    }

    /// <summary>A line that can't be run stays as it is, to be mended.</summary>
    private void RunLine()
    {
        string line = Input;
        string[] words = Blanks().Replace(line, $"{_SEPERATOR}").Split(_SEPERATOR);
        if (!_commands.TryGetValue(words[0], out MethodInfo? command))
        {
            return;
        }

        bool staysFresh = _SUPPORT_DEBUG_INFO_FUNCTIONS.Contains(words[0]);
        if ((staysFresh ? [] : Arguments(command, words.AsSpan(1))) is not { } arguments)
        {
            return;
        }

        if (staysFresh && !_DebugInfoCmds.Remove(words[0]))
        {
            _DebugInfoCmds[words[0]] = command.CreateDelegate<Action>(this);
        }

        Remember(line);
        command.Invoke(this, arguments);
    }

    private void Display(string text) => _DebugInfoStr += text + "\n";

    private void Remember(string line)
    {
        _CmdRecordStrList.Add(line);
        _CmdRecordStrList.RemoveRange(0, Math.Max(0, _CmdRecordStrList.Count - _MaxCmdRecords));
        ShowHistory();
        Input = "";
    }

    private void ShowHistory()
    {
        foreach (var (place, row) in _rows.Index())
        {
            string? line = _CmdRecordStrList.ElementAtOrDefault(place);
            row.SetActive(line is not null);
            row.GetBelow<UILabel>(true)!.text = line ?? "";
        }
    }

    /// <summary>None when words are missing or one doesn't fit. Extra words don't matter.</summary>
    private static object?[]? Arguments(MethodInfo command, ReadOnlySpan<string> words)
    {
        var parameters = command.GetParameters();
        if (words.Length < parameters.Length)
        {
            return null;
        }

        var arguments = new object?[parameters.Length];
        bool fits = true;
        foreach (var (place, parameter) in parameters.Index())
        {
            arguments[place] = Argument(words[place], parameter.ParameterType, ref fits);
        }

        return fits ? arguments : null;
    }

    private static object? Argument(string word, Type type, ref bool fits)
    {
        if (type == typeof(string))
        {
            return word;
        }

        if (type == typeof(bool))
        {
            return word != "0";
        }

        if (type == typeof(int))
        {
            fits &= int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int whole);
            return whole;
        }

        if (type == typeof(float))
        {
            fits &= IsNumber(word, out float number);
            return number;
        }

        if (type == typeof(Vector3))
        {
            var place = default(Vector3);
            fits &= word.Split(_VECTOR_SEPERATOR) is [var x, var y, var z]
                && IsNumber(x, out place.X) & IsNumber(y, out place.Y) & IsNumber(z, out place.Z);
            return place;
        }

        DebugEx.LogError($"[CommandHelper] Cannot handle type-{type.Name}");
        return Activator.CreateInstance(type);
    }

    private static bool IsNumber(string word, out float number) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();
}
