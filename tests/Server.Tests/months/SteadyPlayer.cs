using Battle;
using Shared;
using velmorprotocol;

namespace Server.Tests.months;

/// <summary>What the player taps next.</summary>
/// <param name="What">Names the cause in his books.</param>
/// <param name="Seconds">That the tap and its screens take; 0 for what the same tap asks besides.</param>
internal sealed record Wish(string What, ProtocolType Id, object? Body = null, int Seconds = 3)
{
    public static Wish Of(string what, ProtocolType id, params int[] numbers) =>
        new(what, id, new GameEvent { intparam = [.. numbers] });
}

/// <summary>What somebody spends his diamonds on.</summary>
internal enum Purse
{
    /// <summary>Orders and a chance of a good general; he hardly looks at the prices.</summary>
    Usual,

    /// <summary>Whatever gives most for a diamond.</summary>
    Bargains,

    Souls,
    Draws,
}

/// <summary>
/// An ordinary person who plays three times a day, about an hour in all. He reads what his screens show him and changes nothing
/// but by requests, as the game sends them; his battles are fought here and reported, as the game does it.
/// </summary>
internal sealed partial class SteadyPlayer : IDisposable
{
    private const string User = "steady";
    private const int SecondsAroundABattle = 15;
    private const int ThingsOfADay = 20;

    // A player with less time doesn't spend it on a war.
    private const int MinutesOfAnEvening = 20;

    // Causes that take no decision, by how their names begin.
    private static readonly string[] _collecting =
    [
        "letter", "market", "dispatch", "estate", "main tasks", "daily tasks", "first week", "activity", "chapter chests",
        "gifts to friends", "guild donation", "draw", "boxes", "smithy", "sweeping trials", "packages",
    ];

    private readonly Host _host;
    private readonly TurnedClock _clock;
    private readonly Dictionary<ProtocolType, byte[]> _newest = [];
    private readonly Dictionary<string, double> _minutes = [];
    private readonly Dictionary<string, int> _taps = [];
    private readonly Random _chance = new(1);
    private readonly Purse _purse;
    private readonly bool _joinsEvents;
    private GameClient? _client;
    private DateTimeOffset _bedtime;

    /// <summary>Sweeps that he has left today: the campaign, the trials and the yards share them.</summary>
    private int _sweeps;

    /// <param name="host">The server he plays on.</param>
    /// <param name="clock">Its clock, which he turns by playing.</param>
    /// <param name="purse">What he spends his diamonds on.</param>
    /// <param name="first">The general that he chooses at the beginning.</param>
    /// <param name="joinsEvents">He leaves out none that costs no diamonds.</param>
    public SteadyPlayer(Host host, TurnedClock clock, Purse purse = Purse.Usual, int first = 1, bool joinsEvents = false)
    {
        (_host, _clock, _purse, _joinsEvents) = (host, clock, purse, joinsEvents);
        Begin(first);
    }

    public Ledger Books { get; } = new();

    /// <summary>How often he was told no, by what he wanted and why.</summary>
    public Dictionary<string, int> Refusals { get; } = [];

    private bool IsTired => _clock.Now >= _bedtime;

    public void Dispose() => _client?.Dispose();

    /// <summary>What he reads on his screens. Nothing that the reading changes is his to keep.</summary>
    public T See<T>(Func<Turn, T> read)
    {
        var seen = default(T);
        _host.World.Ask(turn => seen = read(turn.For(turn.World.Players.Find(_client!.PlayerId)!)));
        return seen!;
    }

    /// <summary>One sitting: he does what waits for him, and goes when he has had enough.</summary>
    public void Play(int minutes, bool isEvening)
    {
        _bedtime = _clock.Now.AddMinutes(minutes);
        Enter();
        if (isEvening && minutes >= MinutesOfAnEvening)
        {
            GoOut();
        }

        Morning(isEvening);
        Spend();
        Fight();
        Spend();
        _client!.Vanish(_host);
    }

    private static string Name((int Kind, int Parameter) thing) => CSVResources.Instance().m_kItems.Values
        .Where(row => row.nType == thing.Kind).OrderBy(row => row.nSubType == thing.Parameter ? 0 : 1).FirstOrDefault()
        ?.strTitle is { } title
            ? $"{title} {thing.Kind}|{thing.Parameter}"
            : $"{(ERewardType)thing.Kind} {thing.Kind}|{thing.Parameter}";

    public List<string> Account() => See(_ => Books.Lines(Name).ToList());

    /// <summary>What he has of all that he has to spend, the most first.</summary>
    public List<string> Materials() => See(static turn => Holdings.Of(turn.Player).Where(static held => held.Value > 0)
        .OrderByDescending(static held => held.Value).Select(static held => $"{Name(held.Key)} {held.Value:N0}").ToList());

    /// <summary>The minutes a day that the longest things took him, on average over this many days.</summary>
    public string Day(int days) => string.Join(", ", _minutes.OrderByDescending(static spent => spent.Value).Take(ThingsOfADay)
        .Select(spent => $"{spent.Key} {spent.Value / days:F1}"));

    /// <summary>The taps so far on what he only fetches, by what it was.</summary>
    public Dictionary<string, int> Collected() =>
        _taps.Where(static taps => Array.Exists(_collecting, taps.Key.StartsWith)).ToDictionary();

    private void Enter()
    {
        _client = GameClient.Enter(_host, User);
        Hear();
    }

    private void Begin(int first)
    {
        Enter();
        Ask(new Wish("beginning", ProtocolType.CS_CREATE_CHAR, new CSCreateChar { avatar = 1, name = "Steady" }, 60));
        Ask(new Wish("beginning", ProtocolType.CS_PICK_FIRST_CARD, new CSPickFirstCard { cardcsvid = first }, 30));
        _client!.Vanish(_host);
    }

    /// <summary>Does all that a look at the screens suggests, and looks again, until nothing is left or he is refused.</summary>
    private void Do(Func<Turn, IEnumerable<Wish>> look, int times = 30)
    {
        for (var time = 0; time < times && !IsTired; time++)
        {
            var wishes = See(turn => look(turn).ToList());
            if (wishes.Count == 0 || !wishes.TrueForAll(Ask))
            {
                return;
            }
        }
    }

    private bool Ask(Wish wish)
    {
        var before = See(static turn => Holdings.Of(turn.Player));
        _client!.Send(wish.Id, wish.Body);
        var refusal = Hear();
        Books.Note(wish.What, before, See(static turn => Holdings.Of(turn.Player)));
        Pass(wish.What, wish.Seconds);
        Note(wish, refusal);
        return refusal is null;
    }

    /// <summary>Asks for a battle, fights it and reports how it went; none when he isn't let in.</summary>
    private BattleInfo? Fight(Wish wish)
    {
        var before = See(static turn => Holdings.Of(turn.Player));
        _newest.Remove(ProtocolType.SC_PRO_BATTLE_INFO);
        _client!.Send(wish.Id, wish.Body);
        var refusal = Hear();
        Note(wish, refusal);
        if (!_newest.TryGetValue(ProtocolType.SC_PRO_BATTLE_INFO, out var body))
        {
            return null;
        }

        var info = _client.Read<BattleInfo>(body);
        _host.World.Ask(turn => new Referee(turn.World.BattleRules, info).FightAlone());
        var seconds = See(turn =>
            info.iround / CardBattle.UsualRoundsPerSecond / (Has(turn, ELimitIndex.LI_Battle_Speed) ? 2 : 1));
        Pass(wish.What, SecondsAroundABattle + seconds);
        _client.Send(ProtocolType.CS_REAL_BATTLE_INFO, info);
        Hear();
        Books.Note(wish.What, before, See(static turn => Holdings.Of(turn.Player)));
        return info;
    }

    private void Pass(string what, double seconds)
    {
        _host.Pass(_clock, _clock.Now.AddSeconds(seconds));
        _minutes[what] = _minutes.GetValueOrDefault(what) + (seconds / 60);
        _taps[what] = _taps.GetValueOrDefault(what) + (seconds > 0 ? 1 : 0);
    }

    private void Note(Wish wish, string? refusal)
    {
        if (refusal is not null)
        {
            var key = $"{wish.What}: {refusal}{(wish.Body is GameEvent told ? $" {told.eventtype} {string.Join(' ', told.intparam ?? [])}" : "")}";
            Refusals[key] = Refusals.GetValueOrDefault(key) + 1;
        }
    }

    /// <summary>Takes in all that the server has said; gives its reason if it has refused something.</summary>
    private string? Hear()
    {
        _client!.CatchUp();
        string? refusal = null;
        foreach (var (id, body) in _client.Received)
        {
            _newest[id] = body;
            switch (id == ProtocolType.SC_GAME_EVENT ? _client.Read<GameEvent>(body) : null)
            {
                case { eventtype: (int)EGameEvent.GE_PopMessageBox, strparam: [var why, ..] }:
                    refusal ??= why == "Rewards_Mailed" ? null : why;
                    break;
                case { eventtype: (int)EGameEvent.GE_RepeatBattle, intparam: [var left, ..] }:
                    _sweeps = left;
                    break;
                case { eventtype: (int)EGameEvent.GE_Activity, intparam: [_, (int)EActivityGoldCardMsgType.GMT_ExInfo, var set] }:
                    _gate = set;
                    break;
            }
        }

        _client.Received.Clear();
        return refusal;
    }

    /// <summary>The last message of a kind, if one has come.</summary>
    private IEnumerable<T> Newest<T>(ProtocolType id)
        where T : class => _newest.TryGetValue(id, out var body) ? [_client!.Read<T>(body)] : [];

    private List<int> Numbers(ProtocolType id) => Newest<GameEvent>(id).FirstOrDefault()?.intparam ?? [];
}
