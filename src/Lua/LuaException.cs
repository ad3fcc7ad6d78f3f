namespace Lua;

/// <summary>An error of a script, with the script's own message and stack.</summary>
public sealed class LuaException(string message) : Exception(message);
