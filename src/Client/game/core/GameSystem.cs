using Shared;

namespace Client;

/// <summary>
/// Base of a feature's system that needs no place in the fixed order of the boot. Nothing lists it: the boot
/// finds it and starts it after the others, it is updated in every frame, and a new boot makes it afresh.
/// </summary>
public abstract class GameSystem<T> : Singleton<T>, IGameSystem where T : GameSystem<T>, new()
{
    private const float WaitShowsAfter = 0.1f;
    private const float WaitEndsAfter = 5;

    /// <summary>Says what the system listens to.</summary>
    public abstract void Init();

    public virtual void Update()
    {
    }

    void IGameSystem.End() => Release();

    protected static void Listen<TRecord>(ProtocolType id, Action<TRecord> hear) where TRecord : class =>
        MessageDispatcher.Instance().RegeditMsgFunc((int)id, (_, body) => hear(NetReciever.DeserializeResetPosition<TRecord>(body, true)!));

    protected static void Send(object? record, ProtocolType id) => Game.Instance()?.GetNetMsgSender()?.Send(record, id);

    /// <summary>Sends, and keeps the player from pressing again until the answer has come.</summary>
    protected static void Ask(object? record, ProtocolType id, ProtocolType answer)
    {
        Send(record, id);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)answer, WaitShowsAfter, WaitEndsAfter);
    }
}
