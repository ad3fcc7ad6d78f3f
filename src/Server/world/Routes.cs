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
        _routes.Add((int)id, new Route(typeof(T), (turn, record) => run(turn, (T)record), state));

    /// <summary>Adds an operation that needs nothing from the body.</summary>
    public void On(ProtocolType id, Action<Turn> run, Action<Turn>? state = null) => _routes.Add((int)id, new Route(null, (turn, _) => run(turn), state));

    public Route? Find(int id) => _routes.GetValueOrDefault(id);
}

/// <param name="Body">The class of the body; null when nobody reads it.</param>
internal sealed record Route(Type? Body, Action<Turn, object> Run, Action<Turn>? State);
