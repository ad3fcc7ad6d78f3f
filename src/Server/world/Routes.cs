using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What the features have registered. This half says which of them answers which message.</summary>
internal sealed partial class Routes
{
    private readonly Dictionary<int, Route> _routes = [];

    public IEnumerable<int> Ids => _routes.Keys;

    /// <summary>
    /// Answers a message. Where the client waits for a state, that is sent afterwards, also when the request
    /// is refused: it ends the wait and corrects what the client changed ahead of time.
    /// </summary>
    public void On<T>(ProtocolType id, Action<Turn, T> run, Action<Turn>? state = null)
        where T : class => Reading<T>(id).Add(null, new Answer((turn, record) => run(turn, (T)record), state));

    /// <summary>Answers a message and needs nothing from its body.</summary>
    public void On(ProtocolType id, Action<Turn> run, Action<Turn>? state = null) =>
        Of(id).Add(null, new Answer((turn, _) => run(turn), state));

    /// <summary>
    /// Answers one operation of an id that serves many:
    /// the type of its event, or what <see cref="Split"/> says.
    /// </summary>
    public void On<T>(ProtocolType id, Enum operation, Action<Turn, T> run, Action<Turn>? state = null)
        where T : class => Reading<T>(id).Add(Convert.ToInt32(operation, CultureInfo.InvariantCulture), new Answer((turn, record) => run(turn, (T)record), state));

    /// <summary>Answers an id that two kinds of body share.</summary>
    public void On<TFirst, TSecond>(
        ProtocolType id, Func<byte[], bool> isFirst, Action<Turn, TFirst> first, Action<Turn, TSecond> second,
        Action<Turn>? state = null)
        where TFirst : class
        where TSecond : class
    {
        Of(id).Body = body => isFirst(body) ? typeof(TFirst) : typeof(TSecond);
        Of(id).Add(null, new Answer(Run, state));

        void Run(Turn turn, object record)
        {
            if (record is TFirst known)
            {
                first(turn, known);
            }
            else
            {
                second(turn, (TSecond)record);
            }
        }
    }

    /// <summary>Says where the requests of an id carry their operation.</summary>
    public void Split<T>(ProtocolType id, Func<T, int> operation)
        where T : class => Reading<T>(id).Operation = record => operation((T)record);

    public Route? Find(int id) => _routes.GetValueOrDefault(id);

    private Route Reading<T>(ProtocolType id)
    {
        Of(id).Body = _ => typeof(T);
        return Of(id);
    }

    private Route Of(ProtocolType id)
    {
        _routes.TryAdd((int)id, new Route(id));
        return _routes[(int)id];
    }
}

internal sealed record Answer(Action<Turn, object> Run, Action<Turn>? State);

/// <summary>The answers to one message id: one for each operation, and one for all that have none of their own.</summary>
internal sealed class Route(ProtocolType id)
{
    private readonly Dictionary<int, Answer> _operations = [];
    private Answer? _others;

    /// <summary>Tells the class of a body; null when nobody reads it.</summary>
    public Func<byte[], Type>? Body { get; set; }

    public Func<object, int> Operation { get; set; } = record => (record as GameEvent)?.eventtype ?? 0;

    public bool HasAnswers => _others is not null || _operations.Count > 0;

    public Answer? Find(int operation) => _operations.GetValueOrDefault(operation) ?? _others;

    public void Add(int? operation, Answer answer)
    {
        if (operation is null ? _others is not null : !_operations.TryAdd(operation.Value, answer))
        {
            throw new InvalidOperationException($"Two features answer {id} {operation}.");
        }

        _others = operation is null ? answer : _others;
    }
}
