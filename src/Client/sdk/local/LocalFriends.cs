using System.Collections;
using System.Globalization;
using System.Text.Json;
using Engine;

namespace Client;

/// <summary>
/// The other end of a platform, on a computer: the game's server acts as the platform and its members,
/// and says with which callbacks the platform answers.
/// </summary>
internal sealed class LocalFriends
{
    private const string Message = "OvKakaoSendMessage";
    private const int Unsent = -1;

    /// <summary>How long after an answer the screens may still show the state before it.</summary>
    private const float SecondsToShow = 1.5f;

    // Requests that succeed only once: a second quick tap would be refused.
    private static readonly HashSet<string> _once =
    [
        "OvKakaoDoGiftRequestAction", "OvKakaoDoGiftResponseAction", "OvKakaoInviteFriend", "OvLineSendGift", "OvLineReceiveGift",
        "OvLineGetInviteFriend",
    ];

    private readonly HashSet<string> _underWay = [];

    private Question? _last;

    /// <param name="hear">Gets each answer: a callback, its code and its data.</param>
    public void Ask(int channel, string account, string method, Action<JsonElement> hear, params object?[] arguments)
    {
        var wish = string.Join(' ', [method, .. arguments]);
        if (_once.Contains(method) && !_underWay.Add(wish))
        {
            return;
        }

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

        Callbacks.Run(Post(form, method, hear, _last, _last = new Question()));
        if (_once.Contains(method))
        {
            Callbacks.Run(Forget(wish, _last));
        }
    }

    private IEnumerator Forget(string wish, Question question)
    {
        while (!question.IsOver)
        {
            yield return null;
        }

        yield return new WaitSeconds(SecondsToShow);
        _underWay.Remove(wish);
    }

    /// <summary>Sends one request after the other, since one may depend on what came of the last.</summary>
    private static IEnumerator Post(WebForm form, string method, Action<JsonElement> hear, Question? before, Question own)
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
            hear(answer);
        }
    }

    private sealed class Question
    {
        public bool IsOver { get; set; }
    }
}
