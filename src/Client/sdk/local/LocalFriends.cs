using System.Collections;
using System.Globalization;
using System.Text.Json;
using Engine;

namespace Client;

/// <summary>
/// The friends of a platform, on a computer: the local server plays them,
/// and says with which callbacks the platform answers.
/// </summary>
internal sealed class LocalFriends
{
    private const string Message = "OvKakaoSendMessage";
    private const int Unsent = -1;

    private Question? _last;

    public void Ask(int channel, string account, string method, params object?[] arguments)
    {
        var form = new WebForm().Add("m", method).Add("channel", channel).Add("account", account)
            .Add("session", LocalAccounts.Session);
        for (var i = 0; i < arguments.Length; i++)
        {
            // Pictures stay here: nobody is there to look at them.
            if (arguments[i] is not byte[])
            {
                form.Add($"a{i}", Convert.ToString(arguments[i], CultureInfo.InvariantCulture) ?? "");
            }
        }

        Callbacks.Run(Post(form, method, _last, _last = new Question()));
    }

    /// <summary>One after the other: what is asked may hang on what was said before.</summary>
    private static IEnumerator Post(WebForm form, string method, Question? before, Question own)
    {
        while (before is { IsOver: false })
        {
            yield return null;
        }

        using var call = WebCall.Post(UT_IniConfigSystem.Instance().GetUrl("PlatformUrl"), form);
        yield return call;
        own.IsOver = true;
        if (call.Error.Length > 0)
        {
            // Until a message is answered no other can be sent.
            if (method == Message)
            {
                Callbacks.Send("OnSdkSendMessage", Unsent, new Dictionary<string, object> { ["msg"] = "" });
            }
            else
            {
                SYSInfoSystem.Toast($"{ConstString.Lan("UI_KAKAO_REFUSE")} {call.Status}");
            }

            yield break;
        }

        using var answers = JsonDocument.Parse(call.Text);
        foreach (var answer in answers.RootElement.EnumerateArray())
        {
            Callbacks.Send(answer.GetProperty("callback").GetString()!, answer.GetProperty("code").GetInt32(),
                answer.GetProperty("data").GetRawText());
        }
    }

    private sealed class Question
    {
        public bool IsOver { get; set; }
    }
}
