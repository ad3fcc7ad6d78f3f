using System.Collections;
using System.Text;
using System.Text.Json;
using Engine;
using Lua;
using TVG;

namespace Client;

/// <summary>Web exchanges that run beside the game, each as a routine.</summary>
public partial class Game
{
    private const int WebTimeout = 10;
    private const float LanListPatience = 1;

    /// <summary>Posts a form for a script. The reply may be a battle record, which is played back.</summary>
    public IEnumerator RequestFormWithRecord(string url, LuaTable? formDic, LuaFunction? function, bool isRequestBattleRecord)
    {
        using var request = new HttpRequest(url, HttpRequest.RequestMethod.POST, ScriptValues.Form(formDic), WebTimeout);
        yield return request.Send();
        if (!request.Success || string.IsNullOrEmpty(request.Text))
        {
            DebugEx.LogError(url + "--no receive data");
        }
        else if (isRequestBattleRecord)
        {
            var record = SYSBattleSystem.ReadRecord(request.Data!);
            if (record is not null)
            {
                SYSBattleSystem.Instance().WatchRecord(record, false, null, true);
            }

            function?.Call($$$"""{"data":{"battleDataError":{{{(record is null ? 101 : 0)}}}}}""");
        }
        else
        {
            function?.Call(request.Text);
        }
    }

    /// <summary>Puts bytes for a script, with a screen in front that keeps touches away meanwhile.</summary>
    public IEnumerator RequestWithBaffle(string url, byte[] postDate, LuaFunction? function, bool loadBaffle)
    {
        using var request = new HttpRequest(url, HttpRequest.RequestMethod.PUT, postDate, WebTimeout);
        var baffle = loadBaffle ? ResourceMgr.SyncLoadResource("ForceBuildIn/UI_BAFFLE_Prefab", true, false) : null;
        try
        {
            baffle?.SetActive(true);
            yield return request.Send();
            if (!request.Success || string.IsNullOrEmpty(request.Text))
            {
                DebugEx.LogError(url + "--no receive data");
            }
            else
            {
                function?.Call(request.Text);
            }
        }
        finally
        {
            Scenes.Destroy(baffle);
        }
    }

    public IEnumerator PostCrashLogToPHP(EClientLogType eType)
    {
        var fields = SYSInfoSystem.Instance().GetCrashReportInfo(eType);
        if (string.IsNullOrWhiteSpace(fields?.GetValueOrDefault("stat_info")))
        {
            yield return null;
            yield break;
        }

        var form = new WebForm();
        foreach (var (name, value) in fields!)
        {
            form.Add(name, value);
        }

        using var call = WebCall.Post(UT_IniConfigSystem.Instance().GetUrl("CrashReportLogUrl"), form);
        yield return call;
        DebugEx.Log(call.Error is { Length: > 0 } error
            ? "Post crashReport has something wrong:" + error
            : "Post crashReport is finished.");
    }

    private IEnumerator _LoadAnnouncement()
    {
        var data = Data!;
        yield return Fetch(data.AnnouncementUrl, data.AnnouncementContent, text => data.AnnouncementContent = text);
        yield return Fetch(data.ChannelAnnouncementUrl, data.ChannelAnnouncementContent,
            text => data.ChannelAnnouncementContent = text);
        MessageHelper.Broadcast(MessageName.MN_GetAnn);

        IEnumerator Fetch(string? url, string? known, Action<string> keep)
        {
            if (string.IsNullOrEmpty(url))
            {
                yield break;
            }

            using var request = new HttpRequest(url, HttpRequest.RequestMethod.GET, "", WebTimeout);
            yield return request.Send();
            if (request.Success)
            {
                m_bHasNewAnn |= request.Text != (known ?? "");
                keep(request.Text!);
            }
        }
    }

    public IEnumerator _GetLanServerList()
    {
        var start = FrameTime.Now;
        var body = JsonSerializer.Serialize(new
        {
            channeltype = GetSdk()!.GetChannelType(),
            version = Data!.GameVersion?.ToString(),
            macaddr = SYSInfoSystem.Instance().GetMacInfo(),
        });
        DebugEx.Log("LAN Server Post Data " + body);

        using var call = WebCall.Post(SYSServerSystem.Instance().GetLanUrl("info_new.php"), Encoding.UTF8.GetBytes(body));
        while (!call.Over)
        {
            if (FrameTime.Now - start > LanListPatience)
            {
                yield break;
            }

            yield return null;
        }

        if (call.Error is not { Length: > 0 } && call.Text is { Length: > 0 } text)
        {
            SYSServerSystem.Instance().UpdateServerInfo(text, ServerGroupType.SGT_LAN);
        }
        else
        {
            DebugEx.Log("Lan Server List is Null");
        }

        DebugEx.Log("LAN Server List Get End!!");
    }
}
