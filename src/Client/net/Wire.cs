using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Records to and from the server. A <see cref="Singleton{T}"/> has these as its own methods.</summary>
public static class Wire
{
    private const float WaitShowsAfter = 0.1f;
    private const float WaitEndsAfter = 5;

    /// <summary>Until the next boot. A component listens through <see cref="OwnedListeners"/> instead.</summary>
    public static void Listen<TRecord>(ProtocolType id, Action<TRecord> hear) where TRecord : class =>
        MessageDispatcher.Instance().RegeditMsgFunc((int)id, Reading(hear));

    /// <summary>Sends, unless it is a payment that is still under way.</summary>
    /// <param name="refused">Called when the server refuses this request, which then has no answer.</param>
    /// <param name="times">How often it is sent: a draw of many is as many requests.</param>
    public static void Send(object? record, ProtocolType id, Action? refused = null, int times = 1)
    {
        var isPayment = PaidRequests.Instance().Takes(id);
        if (isPayment && !PaidRequests.Instance().Begin(record, id))
        {
            return;
        }

        SYSMsgWaitSystem.Instance().WhenRefused(id, refused);
        var sender = Game.Instance()?.GetNetMsgSender();
        for (; times > 0; times--)
        {
            sender?.Send(record, id);
        }

        if (isPayment)
        {
            sender?.Send(null, ProtocolType.CS_TIME_SYNC);
        }
    }

    /// <summary>Sends, and keeps the player from pressing again until the answer has come.</summary>
    /// <inheritdoc cref="Send"/>
    public static void Ask(
        object? record, ProtocolType id, ProtocolType answer, float showsAfter = WaitShowsAfter, Action? refused = null)
    {
        Send(record, id, refused);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)answer, showsAfter, WaitEndsAfter);
    }

    /// <summary>The body of a request that is a list of numbers.</summary>
    public static GameEvent Numbers(params IEnumerable<int> numbers) => new() { intparam = [.. numbers] };

    public static TRecord? Read<TRecord>(Stream body) where TRecord : class =>
        NetReciever.DeserializeResetPosition<TRecord>(body, true);

    internal static MessageDispatcher.GameMsgFunc Reading<TRecord>(Action<TRecord> hear) where TRecord : class =>
        (_, body) => hear(NetReciever.DeserializeResetPosition<TRecord>(body, true)!);
}
