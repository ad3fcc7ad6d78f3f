using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Sends the requests of the systems that the boot starts in its fixed order.</summary>
internal static class Requests
{
    private const float WaitShowsAfter = 0.1f;
    private const float WaitEndsAfter = 5;

    public static GameEvent Numbers(params IEnumerable<int> numbers) => new() { intparam = [.. numbers] };

    public static void Send(object? record, ProtocolType id) => Game.Instance()?.GetNetMsgSender()?.Send(record, id);

    /// <summary>Sends, and keeps the player from pressing again until the answer has come.</summary>
    public static void Ask(object? record, ProtocolType id, ProtocolType answer, float showsAfter = WaitShowsAfter)
    {
        Send(record, id);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)answer, showsAfter, WaitEndsAfter);
    }

    public static T? Read<T>(Stream body) where T : class => NetReciever.DeserializeResetPosition<T>(body, true);

    /// <summary>The numbers of an answer that is a list of them.</summary>
    public static List<int> ReadNumbers(Stream body) => Read<GameEvent>(body)?.intparam ?? [];
}
