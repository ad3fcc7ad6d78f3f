using System.Collections;
using Lua;
using TVG;

namespace Client;

/// <summary>Makes a web request for a script and hands it the reply.</summary>
public class WWWTransfer
{
    private const int Timeout = 10;

    /// <summary>The function isn't called when the request fails.</summary>
    public IEnumerator Transfer(string url, HttpRequest.RequestMethod method, LuaFunction? cb, object? param)
    {
        using HttpRequest request = new(url, method, param, Timeout);
        yield return request.Send();
        if (request.Success)
        {
            cb?.Call(request.Text);
        }
        else
        {
            DebugEx.Log($"url request error:{request.Error}|{url}");
        }
    }
}
