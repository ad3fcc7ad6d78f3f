using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Lua;

/// <summary>Finds the Lua 5.1 library and its bit-operation library on this machine.</summary>
public static partial class LuaLibrary
{
    internal const string Name = "lua51";

    // Names a Lua 5.1 library where the usual names don't find one; it may hold the bit library as well.
    private const string Setting = "LUA51_LIBRARY";
    private const string BitSetting = "LUA51_BIT_LIBRARY";

    private static nint _library;

    internal static nint Handle => _library != 0 ? _library : Open();

    /// <summary>The address of a function that opens one of the standard libraries, or 0.</summary>
    internal static nint Find(string function) =>
        NativeLibrary.TryGetExport(Handle, function, out var address) ? address : 0;

    /// <summary>The function that opens the bit-operation library.</summary>
    internal static nint FindBitLibrary()
    {
        if (Find("luaopen_bit") is var inside and not 0)
        {
            return inside;
        }

        var names = Candidates(BitSetting, ["bit.dll"], ["bit.so"], ["liblua5.1-bitop.so.0", "bit.so"]);
        foreach (var name in names)
        {
            if (NativeLibrary.TryLoad(name, typeof(LuaLibrary).Assembly, null, out var found)
                && NativeLibrary.TryGetExport(found, "luaopen_bit", out var address))
            {
                return address;
            }
        }

        throw Missing("bit-operation library", "lua-bitop", BitSetting, names);
    }

    // The import resolver has to be set before the first call into the library.
#pragma warning disable CA2255
    [ModuleInitializer]
    internal static void Register() =>
        NativeLibrary.SetDllImportResolver(typeof(LuaLibrary).Assembly, (name, _, _) => name == Name ? Handle : 0);
#pragma warning restore CA2255

    private static nint Open()
    {
        var names = Candidates(Setting, ["lua51.dll", "lua5.1.dll"], ["liblua5.1.dylib", "liblua.5.1.dylib"],
            ["liblua5.1.so.0", "liblua5.1.so"]);
        foreach (var name in names)
        {
            if (OpenForAll(name) is var found and not 0)
            {
                return _library = found;
            }
        }

        throw Missing("library", "liblua5.1-0", Setting, names);
    }

    // The bit library takes Lua's functions from whatever the process shows to everyone.
    private static nint OpenForAll(string name)
    {
        if (OperatingSystem.IsWindows())
        {
            return NativeLibrary.TryLoad(name, out var found) ? found : 0;
        }

        const int now = 2;
        var global = OperatingSystem.IsMacOS() ? 8 : 0x100;
        return OperatingSystem.IsMacOS() ? OpenOnMac(name, now | global) : OpenOnLinux(name, now | global);
    }

    private static string[] Candidates(string setting, string[] windows, string[] mac, string[] others)
    {
        var usual = OperatingSystem.IsWindows() ? windows : OperatingSystem.IsMacOS() ? mac : others;
        return Environment.GetEnvironmentVariable(setting) is { Length: > 0 } own ? [own, .. usual] : usual;
    }

    private static DllNotFoundException Missing(string what, string package, string setting, string[] tried) =>
        new($"The Lua 5.1 {what} is missing. Install the package {package}, or name the file in {setting}. Tried: {string.Join(", ", tried)}");

    [LibraryImport("libc.so.6", EntryPoint = "dlopen", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenOnLinux(string name, int flags);

    [LibraryImport("libSystem.dylib", EntryPoint = "dlopen", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenOnMac(string name, int flags);
}
