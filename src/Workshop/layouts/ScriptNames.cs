using System.Globalization;
using System.Text;
using Client;
using Lua;

namespace Workshop;

/// <summary>
/// Finds names that a script reads and nobody defines, mostly misspelt variables. What isn't local is told by the code that Lua
/// makes of a script (its format is that of Lua 5.1, as luac lists it).
/// </summary>
public static class ScriptNames
{
    private const int HeaderLength = 12;
    private const int GetGlobal = 5, SetGlobal = 7;

    // Lua's own, those of the client's environment, and what any script defines.
    private static readonly HashSet<string> _defined =
    [
        "cs",
        .. OfTheEnvironment(),
        .. Checkout.Files(TextFiles.Folder, "*.lua").SelectMany(static file => DefinedIn(File.ReadAllText(Checkout.File(file)))),
    ];

    public static IEnumerable<(int Place, string Fault)> Faults(string script)
    {
        var uses = Uses(script);
        return
            from use in uses.Distinct()
            where use.Code == GetGlobal && !_defined.Contains(use.Name) && !ScriptEnums.Has(use.Name)
                && !uses.Exists(other => other.Code == SetGlobal && other.Name == use.Name)
            select (StartOf(use.Line, script), $"nobody defines {use.Name}");
    }

    private static IEnumerable<string> DefinedIn(string script) =>
        Uses(script).Where(static use => use.Code == SetGlobal).Select(static use => use.Name);

    private static List<string> OfTheEnvironment()
    {
        using var state = new LuaState();
        LuaStatic.Prepare(state);
        return [.. state.GlobalTable().Pairs().Select(static pair => pair.Key).OfType<string>()];
    }

    /// <summary>Every reading and writing of a global name; none of a script that doesn't compile.</summary>
    private static List<(int Code, string Name, int Line)> Uses(string script)
    {
        var uses = new List<(int Code, string Name, int Line)>();
        using var state = new LuaState();
        LuaFunction chunk;
        try
        {
            chunk = state.Compile(Encoding.UTF8.GetBytes(script), "=script");
        }
        catch (LuaException)
        {
            return uses;
        }

        // As digits, since bytes don't come back as they are.
        var dump = state.Compile("""
            return (string.dump(...):gsub('.', function(byte) return ('%02x'):format(byte:byte()) end))
            """u8, "=dump");
        using var code = new BinaryReader(new MemoryStream(Convert.FromHexString((string)state.Invoke(dump, chunk)[0]!)));
        code.ReadBytes(HeaderLength);
        ReadFunction(code, uses);
        return uses;
    }

    private static void ReadFunction(BinaryReader code, List<(int Code, string Name, int Line)> uses)
    {
        ReadText(code);
        code.ReadBytes(2 * sizeof(int) + 4); // its first and last line; counts of upvalues, parameters and registers
        var steps = ReadAll(code, static code => code.ReadUInt32());
        var constants = ReadAll(code, ReadConstant);
        ReadAll(code, code =>
        {
            ReadFunction(code, uses);
            return 0;
        });
        var lines = ReadAll(code, static code => code.ReadInt32());
        ReadAll(code, static code => (ReadText(code), code.ReadInt64())); // local variables, and from where to where they live
        ReadAll(code, ReadText);
        uses.AddRange(
            from step in steps.Index()
            let operation = (int)(step.Item & 0x3F)
            where operation is GetGlobal or SetGlobal
            select (operation, constants[step.Item >> 14], lines[step.Index]));
    }

    private static T[] ReadAll<T>(BinaryReader code, Func<BinaryReader, T> read)
    {
        var items = new T[code.ReadInt32()];
        for (var i = 0; i < items.Length; i++)
        {
            items[i] = read(code);
        }

        return items;
    }

    private static string ReadConstant(BinaryReader code) => code.ReadByte() switch
    {
        0 => "nil",
        1 => $"{code.ReadBoolean()}",
        3 => code.ReadDouble().ToString(CultureInfo.InvariantCulture),
        _ => ReadText(code),
    };

    private static string ReadText(BinaryReader code)
    {
        var length = IntPtr.Size == sizeof(long) ? (int)code.ReadInt64() : code.ReadInt32();
        return Encoding.UTF8.GetString(code.ReadBytes(length)).TrimEnd('\0');
    }

    private static int StartOf(int line, string script)
    {
        var start = 0;
        while (--line > 0)
        {
            start = script.IndexOf('\n', start) + 1;
        }

        return start;
    }
}
