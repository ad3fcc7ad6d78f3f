using Shared;

namespace Server;

/// <summary>Which operation answers which message id.</summary>
internal sealed class Routes
{
    private readonly Dictionary<int, Route> _routes = [];

    public IEnumerable<int> Ids => _routes.Keys;

    /// <summary>
    /// Adds an operation for a message. Where the client waits for a state, that is sent afterwards, also
    /// when the request is refused: it ends the wait and corrects what the client changed ahead of time.
    /// </summary>
    public void On<T>(ProtocolType id, Action<Turn, T> run, Action<Turn>? state = null)
        where T : class =>
        _routes.Add((int)id, new Route(_ => typeof(T), (turn, record) => run(turn, (T)record), state));

    /// <summary>Adds the operations of an id that two kinds of body share.</summary>
    public void On<TFirst, TSecond>(ProtocolType id, Func<byte[], bool> isFirst, Action<Turn, TFirst> first, Action<Turn, TSecond> second, Action<Turn>? state = null)
        where TFirst : class
        where TSecond : class =>
        _routes.Add((int)id, new Route(body => isFirst(body) ? typeof(TFirst) : typeof(TSecond), (turn, record) =>
        {
            if (record is TFirst known)
            {
                first(turn, known);
            }
            else
            {
                second(turn, (TSecond)record);
            }
        }, state));

    /// <summary>Adds an operation that needs nothing from the body.</summary>
    public void On(ProtocolType id, Action<Turn> run, Action<Turn>? state = null) => _routes.Add((int)id, new Route(null, (turn, _) => run(turn), state));

    public Route? Find(int id) => _routes.GetValueOrDefault(id);
}

/// <param name="Body">Tells the class of a body; null when nobody reads it.</param>
internal sealed record Route(Func<byte[], Type>? Body, Action<Turn, object> Run, Action<Turn>? State);
