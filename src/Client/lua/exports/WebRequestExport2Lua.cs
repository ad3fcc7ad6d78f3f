using Client;
using Lua;
using TVG;
using Game = Client.Game;

namespace Script;

/// <summary>Web requests of scripts.</summary>
public static class WebRequestExport2Lua
{
    /// <summary>The function gets the reply; it isn't called when the request fails.</summary>
    public static void HttpRequestPost(in LuaArguments a)
    {
        var (address, function) = (a.Text(1), a.Function(3));
        DebugEx.Log(address ?? "");
        if (string.IsNullOrEmpty(address))
        {
            function?.Call("Failed");
            return;
        }

        using var fields = a.Table(2);
        Game.Instance()?.RunRoutine(new WWWTransfer().Transfer(address, HttpRequest.RequestMethod.POST, function,
            ScriptValues.Form(fields)));
    }
}
