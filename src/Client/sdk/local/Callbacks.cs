using System.Collections;
using System.Text.Json;
using Engine;

namespace Client;

/// <summary>Sends the game the answers of the machine's own platform, each in a later frame.</summary>
internal static class Callbacks
{
    private const string Receiver = "CallbackObject";

    public static void Send(string callback, int code, Dictionary<string, object> data) =>
        Send(callback, code, JsonSerializer.Serialize(data));

    /// <param name="data">The text of a JSON object.</param>
    public static void Send(string callback, int code, string data) =>
        Send(callback, JsonSerializer.Serialize(new Dictionary<string, object> { ["code"] = code, ["data"] = data }));

    public static void Send(string callback, string words) => Run(Deliver(callback, words));

    public static void Run(IEnumerator routine) => Scenes.Find(Receiver)?.Get<SdkCallback>()?.RunRoutine(routine);

    private static IEnumerator Deliver(string callback, string words)
    {
        yield return null;
        Scenes.Find(Receiver)?.SendHere(callback, words);
    }
}
