using Shared;
using velmorprotocol;

namespace Server;

// What a feature takes part in besides its requests. Within one step the features come in the order of their names.
internal sealed partial class Routes
{
    public Steps<StartStep> Start { get; } = new();

    public Steps<LoginStep> Login { get; } = new();

    public Steps<DemoStep> Demo { get; } = new();

    public List<Action<Turn>> Leaving { get; } = [];

    private readonly List<Action<Turn>> _towns = [];

    public List<Action<Turn>> NewDay { get; } = [];

    public List<(ELimitIndex System, Action<Turn> Send)> Openings { get; } = [];

    public Dictionary<Type, Action<Turn, object>> DayEnds { get; } = [];

    public List<Attempts> Attempts { get; } = [];

    public Dictionary<ERewardType, Giver> Givers { get; } = [];

    public Dictionary<ERewardType, Action<Turn>> ShownApart { get; } = [];

    public Dictionary<int, Ranking> Rankings { get; } = [];

    public SortedDictionary<string, Command> Commands { get; } = new(StringComparer.Ordinal);

    public List<(Func<Player, int, bool> Has, string Reason, bool LetsGo)> CardKeepers { get; } = [];

    public List<Action<Turn, Deed>> Witnesses { get; } = [];

    public Dictionary<EBattleType, Action<Turn, Fight>> Settlers { get; } = [];

    public Dictionary<string, Action<Turn, int[]>> Timers { get; } = [];

    public List<Action<Player, SavedTimes>> PlayerTimes { get; } = [];

    public List<Action<World, SavedTimes>> WorldTimes { get; } = [];

    public List<Mode> Modes { get; } = [];

    public Dictionary<string, Action<Turn, Room>> RoomKinds { get; } = [];

    public List<Action<Turn>> ActivityStates { get; } = [];

    public Dictionary<EActivityType, Action<Turn, CSVActivity.Item>> ActivityEnds { get; } = [];

    /// <summary>Runs at every start of the world, in a turn without a player.</summary>
    public void AtStart(Action<Turn> run, StartStep step = StartStep.Features) => Start.Add(step, run);

    /// <summary>Sends what the game must know from the login on.</summary>
    public void AtLogin(LoginStep step, Action<Turn> send) => Login.Add(step, send);

    /// <summary>Runs when a player has left the game.</summary>
    public void AtLeaving(Action<Turn> run) => Leaving.Add(run);

    /// <summary>Runs when a player's game shows a town or the yard of his guild: he has left whatever map he was on.</summary>
    public void AtTown(Action<Turn> run) => _towns.Add(run);

    /// <summary>The player's game has asked for what only a town's screen shows.</summary>
    public void ShowTown(Turn turn) => _towns.ForEach(run => turn.World.Apart(turn, run));

    /// <summary>
    /// Runs once on each day on which a player is here: at midnight, or else before his login block, where what it sends goes
    /// nowhere.
    /// </summary>
    public void EachDay(Action<Turn> run) => NewDay.Add(run);

    /// <summary>Sends what the game must know from the moment when the system opens to a player.</summary>
    public void AtOpening(ELimitIndex system, Action<Turn> send) => Openings.Add((system, send));

    /// <summary>
    /// Sends what is new with the day to a player who is here at midnight.
    /// Whoever comes later gets it with his login block.
    /// </summary>
    public void TellsEachDay(Action<Turn> send) => EachDay(turn =>
    {
        if (turn.Player.Session is not null)
        {
            send(turn);
        }
    });

    /// <summary>Settles what the player has left of an earlier day in such a <see cref="Daily.Part"/>.</summary>
    public void EndsDay<T>(Action<Turn, T> settle)
        where T : class => DayEnds.Add(typeof(T), (turn, last) => settle(turn, (T)last));

    /// <summary>Keeps what is left of bought attempts when the day ends.</summary>
    public void Sells(params Attempts[] attempts) => Attempts.AddRange(attempts);

    /// <summary>Says what a timer does with its numbers. The name is saved, so it must stay.</summary>
    public void OnTimer(string name, Action<Turn, int[]> run) => Timers.Add(name, run);

    /// <summary>
    /// Names the times and days that a part of the player keeps, so that nothing waits for a future from which the clock
    /// was set back.
    /// </summary>
    public void KeepsTimes<T>(Action<T, SavedTimes> mend)
        where T : class, new() => PlayerTimes.Add((player, times) =>
    {
        if (player.Has<T>())
        {
            mend(player.Part<T>(), times);
        }
    });

    /// <summary>The same for what belongs to no player.</summary>
    public void KeepsTimes(Action<World, SavedTimes> mend) => WorldTimes.Add(mend);

    /// <summary>Has a mode's stages sent, its ended cycles paid, and its phases known to the command "phase".</summary>
    public void Runs(Mode mode) => Modes.Add(mode);

    /// <summary>Sends what belongs to the activities: in the city after the login, and whenever one opens or closes.</summary>
    public void WithActivities(Action<Turn> send) => ActivityStates.Add(send);

    /// <summary>
    /// Settles with each player who has an <see cref="Activities.Part"/> in an activity of a type whose run is over.
    /// </summary>
    public void EndsActivity(EActivityType type, Action<Turn, CSVActivity.Item> settle) => ActivityEnds.Add(type, settle);

    /// <summary>Names a kind of <see cref="Room"/>, and what tells its people when a seat is taken, left or ready.</summary>
    public void HasRooms(string kind, Action<Turn, Room> changed) => RoomKinds.Add(kind, changed);

    /// <summary>Fills the demo account.</summary>
    public void ForDemo(DemoStep step, Action<Turn> fill) => Demo.Add(step, fill);

    /// <summary>Gives rewards of a kind that is more than a number.</summary>
    /// <param name="room">How many more of the thing with an id a player can hold; what doesn't fit is mailed.</param>
    public void Gives(ERewardType kind, Action<Turn, Reward> give, Func<Player, int, int>? room = null) =>
        Givers.Add(kind, new Giver(give, room));

    /// <summary>Names the message that shows a counted kind which the game doesn't look for among the assets.</summary>
    public void Shows(ERewardType kind, Action<Turn> send) => ShownApart.Add(kind, send);

    /// <summary>Fills a ranking of players; a player without a score is not listed.</summary>
    /// <param name="opens">Since when the game shows the list; null for one that it always shows.</param>
    public void Ranks(ERankType kind, Func<Turn, Player, long> score, Func<Turn, long>? opens = null) =>
        Rankings.Add((int)kind, Ranking.OfPlayers(score) with { Opens = opens });

    /// <summary>Fills a ranking with rows of the feature's own, best first.</summary>
    /// <param name="ownId">The id in the row that is the asker's.</param>
    /// <param name="seasons">After which the list starts over; null for one that goes on for ever.</param>
    public void Ranks(
        ERankType kind, Func<Turn, IEnumerable<SCTopItem>> rows, Func<Turn, int> ownId, Func<World, Calendar>? seasons = null) =>
        Rankings.Add((int)kind, new Ranking(rows, ownId) { Seasons = seasons });

    /// <summary>Adds a developer's command by its usage, such as "give TYPE PARAMETER COUNT".</summary>
    public void Command(string usage, Action<Turn, Words> run) => Commands.Add(usage.Split(' ')[0], new Command(usage, run));

    /// <summary>Says which cards, by guid, are at work in the feature, and the text key that tells a player so.</summary>
    /// <param name="letsGo">They can be decomposed all the same, after a question that names what loses them.</param>
    public void KeepsCards(Func<Player, int, bool> has, string reason = Refusal.AtWork, bool letsGo = false) =>
        CardKeepers.Add((has, reason, letsGo));

    /// <summary>Pays for the battles of a type that <see cref="Fights.Begin"/> began: once for each, won or lost.</summary>
    public void Settles(EBattleType type, Action<Turn, Fight> settle) => Settlers.Add(type, settle);

    /// <summary>Hears of everything that a player does, in the turn in which he does it.</summary>
    public void OnDeed(Action<Turn, Deed> count) => Witnesses.Add(count);
}

/// <summary>What features do one after the other, in the order of an enumeration.</summary>
internal sealed class Steps<TStep>
    where TStep : struct, Enum
{
    private readonly SortedDictionary<TStep, List<Action<Turn>>> _steps = [];

    public void Add(TStep step, Action<Turn> run)
    {
        _steps.TryAdd(step, []);
        _steps[step].Add(run);
    }

    public void Run(Turn turn, Func<TStep, bool> only) => All(only).ForEach(run => run(turn));

    /// <summary>As <see cref="Run"/>, but a feature that fails is left out.</summary>
    public void RunApart(Turn turn, Func<TStep, bool>? only = null) => All(only).ForEach(run => turn.World.Apart(turn, run));

    private List<Action<Turn>> All(Func<TStep, bool>? only) =>
        [.. _steps.Where(step => only?.Invoke(step.Key) != false).SelectMany(static step => step.Value)];
}
