using Client;
using Lua;

namespace Script;

/// <summary>The platform's account and its named calls, for scripts.</summary>
public static class SDKExport2Lua
{
    public static int IsSDKLogined(in LuaArguments a) => a.Return(Sdk().Data.IsSdkLogined);

    public static void LoadWebview(in LuaArguments a)
    {
        if (a.Text(1) is { Length: > 0 } method && a.Text(2) is { Length: > 0 } address)
        {
            Platform.LoadWebView(method, address);
        }
    }

    public static void CallSdkMethod(in LuaArguments a) => Sdk().CallSdkMethod(a.String(1), Rest(a));

    public static int CallSdkMethodReturnInt(in LuaArguments a) => a.Return(Sdk().CallSdkMethodReturnInt(a.String(1), Rest(a)));

    public static int CallSdkMethodReturnBool(in LuaArguments a) => a.Return(Sdk().CallSdkMethodReturnBool(a.String(1), Rest(a)));

    public static int CallSdkMethodReturnString(in LuaArguments a) =>
        a.Return(Sdk().CallSdkMethodReturnString(a.String(1), Rest(a)));

    private static SdkInterface Sdk() =>
        Game.Instance()?.GetSdk() ?? throw new InvalidOperationException("the platform isn't up");

    private static object[] Rest(in LuaArguments a) => [.. (a.popArgs(2) ?? [])!];
}
