using System.Collections;
using Engine;
using TVG;

namespace Client;

/// <summary>Lets an outside service look at texts that players write, where the law wants it.</summary>
public partial class Game
{
    private const int ModeratedGame = 1700;
    private const int SecondsToAnswer = 10;

    /// <summary>Calls back when the text may be used. What the service thinks of it only shows as a notice.</summary>
    public IEnumerator YunDunCheck(SceneObject? kGo, string text, Action<SceneObject?> callback)
    {
        var settings = UT_IniConfigSystem.Instance();
        if (GetGameId() != ModeratedGame || settings.GetText("Chat", "IsOpenYunDun") != "1")
        {
            callback(kGo);
            yield break;
        }

        var guid = GetSdkBase()?.Data.SdkUId ?? "";
        var sign = Md5Sum.Calc($"guid={guid}&key={settings.GetText("Chat", "YunDunKey")}");
        var service = $"{settings.GetUrl("YUNDunUrl")}{ModeratedGame}";
        var address = $"{service}?guid={Uri.EscapeDataString(guid)}"
            + $"&detectionMessage={Uri.EscapeDataString(text)}&sign={sign}&ostype=1";

        // What the player wrote and the signature stay out of the log.
        DebugEx.Log($"RequestFXCheckState url: {service}");
        using var request = new HttpRequest(address, HttpRequest.RequestMethod.GET, null, SecondsToAnswer);
        yield return RunRoutine(request.Send());
        if (!request.Success || string.IsNullOrEmpty(request.Text))
        {
            DebugEx.LogError($"{service}--no receive data");
            yield break;
        }

        if (Answer(request.Text) is not var (code, reason))
        {
            DebugEx.LogError("The moderation service gave no answer that can be read");
            yield break;
        }

        if (code == "200")
        {
            DebugEx.Log("云盾正常");
        }
        else
        {
            DebugEx.Log($"云盾异常，得到数据：{request.Text};原因{reason}");
            SYSInfoSystem.Toast("云盾接入异常");
        }

        callback(kGo);
    }

    private static (string Code, string Reason)? Answer(string body)
    {
        using var json = JsonText.ParseObject(body);
        return json?.RootElement.TryGetProperty("code", out var code) == true
            && json.RootElement.TryGetProperty("msg", out var reason)
            ? (code.ToString(), reason.ToString())
            : null;
    }
}
