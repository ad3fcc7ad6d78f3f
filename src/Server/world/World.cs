using System.Threading.Channels;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The game's one loop: it takes messages in the order of their arrival and runs each to its end on one
/// thread, so that no operation needs a lock. What a handful of turns has changed is saved together, and
/// only then do their answers leave.
/// </summary>
internal sealed partial class World : IDisposable
{
    // Answers wait for the save, so long turns are saved sooner.
    private const int TurnsPerSave = 256;
    private const int MillisecondsPerSave = 10;

    private const int UnknownsNoted = 1000;

    // Milliseconds until a failing disk is tried again, and until somebody is told again that it fails.
    private const int SaveRest = 1000;
    private const int TroubleRest = 10_000;

    // What the player reads when the fault is ours.
    private const string Fault = "Refused_Fault";

    private readonly ServerOptions _options;
    private readonly Database _database;
    private readonly velmorSerializer _serializer = new();
    private readonly Channel<Action> _incoming = Channel.CreateBounded<Action>(4096);
    private readonly List<(Session Session, byte[]? Frame)> _outgoing = [];
    private readonly HashSet<string> _unknown = [];
    private readonly Thread _thread;
    private readonly Dictionary<Session, long> _toldOfTrouble = [];
    private readonly PrizeWatch? _prizes;
    private int _sentBefore;
    private int _request;
    private long _savesAgain;
    private bool _isSilent;
    private bool _stands;

    public World(ServerOptions options, Database database)
    {
        (_options, _database) = (options, database);
        Documents = new Documents(database);
        Clock = new WorldClock(options.Clock, () => Shared);
        Players = new Players(Documents);
        Texts = new Texts(options.Language);
        Random = options.Seed is { } seed ? new Random(seed) : new Random();
        Features.Register(Routes);
        options.Feature?.Invoke(Routes);
        _prizes = options.Fault is null ? null : new PrizeWatch(Routes);
        _thread = new Thread(Run) { Name = "world", IsBackground = true };
    }

    public ServerOptions Options => _options;

    public Routes Routes { get; } = new();

    public Documents Documents { get; }

    public Players Players { get; }

    public Texts Texts { get; private set; }

    public Random Random { get; }

    public Battle.RuleSet BattleRules => field ??= Battle.BattleRules.Load();

    public OperatorSettings Settings => field ??= _options.Settings is { } own
        ? new OperatorSettings(own)
        : OperatorSettings.Load(_options.Language);

    /// <summary>What belongs to nobody in particular.</summary>
    public Document Shared => Documents.Get("world");

    /// <summary>Why nothing can be saved at present; null while all is well.</summary>
    public Exception? Unsaved { get; private set; }

    /// <summary>Hours from universal time, known once the world is up.</summary>
    public double ZoneHours { get; private set; }

    /// <summary>
    /// Returns when the world is up and takes messages; what is due by then, such as the backup, comes right after.
    /// </summary>
    public void Start()
    {
        _thread.Start();
        Ask(_ => Players.Load());
        Ask(turn => Routes.Start.RunApart(turn));
        Ask(turn =>
        {
            if (_database.Repair is { } repair)
            {
                RepairLetters.Tell(turn, repair);
            }
        });
        _database.Repair = null;
        Ask(_ => Next(Backup));
        Ask(_ => Repeat(() => TimeSpan.FromDays(1), Backup));
        Ask(_ => (ZoneHours, _stands) = (ServerClock.Zone(this), true));
    }

    /// <summary>Runs everything that has arrived, saves, and stops.</summary>
    public void Dispose()
    {
        _incoming.Writer.Complete();
        _thread.Join();
    }

    /// <summary>Takes a message from a session.</summary>
    public async ValueTask Take(Session session, int id, byte[] body)
    {
        await session.NoteQuestion();
        await _incoming.Writer.WriteAsync(() =>
        {
            Handle(session, id, body);
            session.NoteAnswer();
        });
    }

    /// <summary>Takes note that a session has ended.</summary>
    public async ValueTask Leave(Session session)
    {
        try
        {
            await _incoming.Writer.WriteAsync(() => Try(new Turn(this, session, session.Player), turn => Login.Leave(turn)));
        }
        catch (ChannelClosedException)
        {
            // The world has stopped; there is nothing to leave.
        }
    }

    /// <summary>Runs what is due and then something else on the world's thread, and waits for its end.</summary>
    public void Ask(Action<Turn> run)
    {
        var done = new TaskCompletionSource();
        _incoming.Writer.WriteAsync(() =>
        {
            _sentBefore = _outgoing.Count;
            try
            {
                run(new Turn(this, null, null));
                Keep();
                Save();
                done.SetResult();
            }
            catch (Exception failure)
            {
                TakeBack();
                done.SetException(failure);
            }
        }).AsTask().GetAwaiter().GetResult();
        done.Task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Runs what one feature has to do with something that concerns them all. Should it fail, then that is logged and undone,
    /// and the others go on.
    /// </summary>
    public void Apart(Turn turn, Action<Turn> run)
    {
        Keep();
        var before = _sentBefore;
        _sentBefore = _outgoing.Count;
        try
        {
            run(turn);
            Keep();
        }
#pragma warning disable CA1031 // It may be any feature's fault.
        catch (Exception fault)
#pragma warning restore CA1031
        {
            TakeBack();
            _options.LogFault($"{run.Method.DeclaringType?.Name} failed and is skipped for {turn}: {fault}");
        }

        _sentBefore = before;
    }

    /// <summary>Runs something, and sends nothing of what it says.</summary>
    public void Silently(Action run)
    {
        var before = _isSilent;
        _isSilent = true;
        try
        {
            run();
        }
        finally
        {
            _isSilent = before;
        }
    }

    public void NotePayment()
    {
        if (_request != 0)
        {
            _options.Paid?.Invoke(_request);
        }
    }

    /// <summary>Ends a connection after what was sent to it before.</summary>
    public void Close(Session session) => _outgoing.Add((session, null));

    public void Send(Session? session, ProtocolType id, object? record)
    {
        if (session is not null && !_isSilent)
        {
            _outgoing.Add((session, Encode(id, record)));
            _prizes?.Hear(id, record);
        }
    }

    /// <summary>Whatever is said from now on is said in this language.</summary>
    public void Speak(string language) => Ask(turn =>
    {
        Texts = new Texts(language);
        if (_options.Tables is null)
        {
            // Rows hold the names of places and countries, which go into talk and reports.
            TableSide.Server = ServerTables.In(language);
            TableList.Release();
        }

        BotNames.Translate(turn);
    });

    private void Backup(Turn turn) => _database.Backup(_options.Clock.GetUtcNow());

    private void Run()
    {
        TableSide.Server = _options.Tables ?? ServerTables.In(_options.Language);
        Task<bool>? arrival = null;
        for (var open = true; open;)
        {
            if (!_incoming.Reader.TryRead(out var action))
            {
                // Short, since the clock may be one that tests turn.
                arrival ??= _incoming.Reader.WaitToReadAsync().AsTask();
                if (arrival.Wait(TimeSpan.FromMilliseconds(20)))
                {
                    (open, arrival) = (arrival.Result, null);
                }
            }

            var began = Environment.TickCount64;
            for (var turns = 0; action is not null; turns++)
            {
                // Also where several messages wait: otherwise their pace would decide what comes first.
                RunDue();
                action();
                var isTime = turns >= TurnsPerSave || Environment.TickCount64 - began >= MillisecondsPerSave;
                action = !isTime && _incoming.Reader.TryRead(out var next) ? next : null;
            }

            RunDue();
            Save();
        }

        if (Unsaved is not null)
        {
            // The last chance.
            _savesAgain = 0;
            Save();
        }
    }

    private void Handle(Session session, int id, byte[] body)
    {
        if (Routes.Find(id) is not { } route)
        {
            NoteUnknown($"{id} {(ProtocolType)id}");
            return;
        }

        if (session.Player is null && !Login.TakesBeforeEntering((ProtocolType)id))
        {
            return;
        }

        var turn = new Turn(this, session, session.Player);
        if (Read(turn, route, id, body) is not { } record)
        {
            Try(turn, Login.CountBadBody, id);
            return;
        }

        var operation = route.Operation(record);
        if (route.Find(operation) is not { } answer)
        {
            NoteUnknown($"{id} {(ProtocolType)id}, operation {operation}");
            Tell(turn, id, Refusal.NotOpen);
            return;
        }

        _request = id;
        Try(turn, _ => answer.Run(turn, record), id);
        _request = 0;
        if (answer.State is { } state)
        {
            Try(turn, state, id);
        }

        if (turn is { HasPlayer: true, Player.HasPaidUnseen: true })
        {
            Try(turn, Assets.Send, id);
        }
    }

    private object? Read(Turn turn, Route route, int id, byte[] body)
    {
        try
        {
            var limits = _options.Limits;
            return route.Body is null
                ? body
                : _serializer.Deserialize(route.Body(body), new ProtoReader(body, limits.Nesting, limits.ListLength));
        }
        catch (InvalidDataException bad)
        {
            _options.LogForStrangers($"{turn.Session.Address} message {id}: {bad.Message}");
            return null;
        }
    }

    private void NoteUnknown(string message)
    {
        if (_unknown.Count < UnknownsNoted && _unknown.Add(message))
        {
            _options.Log($"no handler for message {message}");
        }
    }

    private void Try(Turn turn, Action<Turn> run, int id = 0)
    {
        _sentBefore = _outgoing.Count;
        try
        {
            run(turn);
            Keep();
        }
        catch (Refusal refusal)
        {
            TakeBack();
            Tell(turn, id, refusal.Texts);
            if (id == 0)
            {
                _options.LogFault($"a turn of {turn} without a request was refused: {refusal}");
            }
        }
#pragma warning disable CA1031 // One operation's fault must not stop the others' game.
        catch (Exception fault)
#pragma warning restore CA1031
        {
            TakeBack();
            _options.LogFault($"message {id} of {turn}: {fault}");
            Tell(turn, id, Fault);
            if (turn.IsEntering)
            {
                // Nothing would come of it any more, and the client can only try again.
                turn.Close();
            }
        }
    }

    private void Keep()
    {
        Documents.Keep();
        KeepPlans();
        _prizes?.EndTurn().ForEach(_options.LogFault);
    }

    private void TakeBack()
    {
        _planned.Clear();
        _prizes?.EndTurn();
        Documents.Undo();
        _outgoing.RemoveRange(_sentBefore, _outgoing.Count - _sentBefore);
    }

    // With the request's id, since whoever has sent it waits for an answer that won't come.
    private static void Tell(Turn turn, int request, params string[] texts) =>
        turn.Send(ProtocolType.SC_GAME_EVENT, new GameEvent
        {
            eventtype = (int)EGameEvent.GE_PopMessageBox,
            strparam = [.. texts],
            uintparam = request == 0 ? null : [(uint)request],
        });

    // While it fails, everything that was to be sent waits with what was changed: nobody hears of what could still be lost.
    private void Save()
    {
        var now = Environment.TickCount64;
        if (Unsaved is not null && now < _savesAgain)
        {
            TellOfTrouble(now);
            return;
        }

        try
        {
            Documents.Save();
        }
#pragma warning disable CA1031 // Whatever it is, the world goes on and tries again.
        catch (Exception fault)
#pragma warning restore CA1031
        {
            if (Unsaved is null)
            {
                _options.LogFault($"could not save, will try again: {fault}");
            }

            (Unsaved, _savesAgain) = (fault, now + SaveRest);
            TellOfTrouble(now);
            return;
        }

        if (Unsaved is not null)
        {
            _options.Log("saving works again");
            Unsaved = null;
            _toldOfTrouble.Clear();
        }

        foreach (var (session, frame) in _outgoing)
        {
            if (frame is null)
            {
                session.Close();
            }
            else
            {
                session.Send(frame);
            }
        }

        _outgoing.Clear();
    }

    // Whoever waits for something reads why, and again if he goes on trying.
    private void TellOfTrouble(long now)
    {
        foreach (var session in _outgoing.Select(sent => sent.Session).Distinct()
            .Where(session => now >= _toldOfTrouble.GetValueOrDefault(session)))
        {
            _toldOfTrouble[session] = now + TroubleRest;
            session.Send(Encode(ProtocolType.SC_GAME_EVENT, new GameEvent
            {
                eventtype = (int)EGameEvent.GE_PopMessageBox,
                strparam = [$"Save_{StoreException.TroubleOf(Unsaved!) ?? StoreTrouble.Failing}"],
            }));
        }
    }

    private byte[] Encode(ProtocolType id, object? record) =>
        FrameCodec.Encode((int)id, 0, record is null ? [] : _serializer.Serialize(record));
}
