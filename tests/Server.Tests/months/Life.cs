using Shared;
using velmorprotocol;

namespace Server.Tests.months;

/// <summary>A new world with one person in it, on a clock that he turns by playing and by sleeping.</summary>
internal sealed class Life : IDisposable
{
    public const string Heading =
        " day   power  level  won  next needs   souls  diamonds  fetching  generals              what is new";

    private const int UsualMinutes = 20;
    private const int CommonStyle = 1;
    private const int LevelsOfAChapter = CampaignLevels.PerChapter;

    private static readonly TimeSpan[] _sittings = [new(7, 20, 0), new(12, 20, 0), new(20, 6, 0)];

    private readonly TurnedClock _clock = new();
    private readonly Host _host;
    private readonly HashSet<string> _known = [];
    private readonly int _minutes;
    private readonly int _visits;
    private Dictionary<string, int> _fetched = [];

    /// <param name="luck">The seed of the world's chance.</param>
    /// <param name="purse">What he spends his diamonds on.</param>
    /// <param name="minutes">Of each of his visits.</param>
    /// <param name="begins">The day on which his world begins.</param>
    /// <param name="first">The general that he chooses at the beginning.</param>
    /// <param name="visits">Per day; a player who comes less often comes in the evening.</param>
    /// <param name="joinsEvents">He leaves out none that costs no diamonds.</param>
    public Life(int luck = 1, Purse purse = Purse.Usual, int minutes = UsualMinutes, DateOnly? begins = null, int first = 1,
        int visits = 3, bool joinsEvents = false)
    {
        (_minutes, _visits) = (minutes, visits);
        _clock.Now = begins is { } day ? new DateTimeOffset(day, new TimeOnly(12, 0), _clock.Now.Offset) : _clock.Now;
        const int Unlimited = 1_000_000;
        var limits =
            SessionLimits.InStep with { FramesPerSecond = Unlimited, FrameBurst = Unlimited, SessionsPerAddress = Unlimited };
        _host = TestHost.Start(options => options with
        {
            Seed = luck,
            Clock = _clock,
            Limits = limits,
            DataFolder = Environment.GetEnvironmentVariable("WORLD"),
        });
        Player = new SteadyPlayer(_host, _clock, purse, first, joinsEvents);
    }

    public SteadyPlayer Player { get; }

    /// <summary>Levels of the campaign.</summary>
    public int Won => Player.See(static turn => LevelsWon(turn));

    public int Power => Player.See(static turn => Server.Power.Of(turn.Player));

    /// <summary>Taps of the last day that only fetched what waited, the most frequent first.</summary>
    public List<(string What, int Taps)> Fetched { get; private set; } = [];

    public void Dispose()
    {
        Player.Dispose();
        _host.Dispose();
    }

    /// <summary>Lives a day, and names what has opened or begun in it: systems, chapters, master levels and events.</summary>
    public List<string> Day()
    {
        var midnight = new DateTimeOffset(_clock.Now.Date, _clock.Now.Offset);
        foreach (var sitting in _sittings.TakeLast(_visits))
        {
            Sleep(midnight + sitting);
            Player.Play(_minutes, isEvening: sitting == _sittings[^1]);
        }

        Sleep(midnight.AddDays(1));
        var fetched = Player.Collected();
        Fetched = [.. fetched.Select(taps => (taps.Key, Taps: taps.Value - _fetched.GetValueOrDefault(taps.Key)))
            .Where(static taps => taps.Taps > 0).OrderByDescending(static taps => taps.Taps)];
        _fetched = fetched;
        return Player.See(turn => Reached(turn).Where(_known.Add).ToList());
    }

    /// <summary>Of the day's news, those that are no chapter or level.</summary>
    public static bool IsSystem(string news) => !char.IsDigit(news[^1]);

    private static IEnumerable<string> Reached(Turn turn) =>
    [
        .. from row in CSVActivity.Instance().m_kItems.Values
           where row.strOpenTime.StartsWith("2_", StringComparison.Ordinal) && Activities.Runs(turn.World, row)
           let day = ServerClock.Day(turn.World, Activities.PeriodOf(turn.World, row).Opens)
           where day > 0
           select $"{row.strDefaultTitle} from day {day + 1}",
        // What was there before him isn't news.
        .. Systems(turn, isOpen: true).Where(static row => row is not { zhanliLimit: 0, taskLimit: 0, guanQiaLimit: [0, 0] })
            .Select(static row => row.strDesc),
        .. Enumerable.Range(2, LevelsWon(turn) / LevelsOfAChapter).Select(static chapter => $"Chapter {chapter}"),
        .. Enumerable.Range(1, (LevelsWon(turn, EGuanQiaType.GQ_Hell) + LevelsOfAChapter - 1) / LevelsOfAChapter)
            .Select(static chapter => $"Hell {chapter}"),
        .. Enumerable.Range(1, LevelsWon(turn, EGuanQiaType.GQ_Master)).Select(static level => $"Master {level}"),
    ];

    /// <summary>Systems of the game that wait for something that he hasn't reached.</summary>
    public List<string> Closed() =>
        Player.See(static turn => Systems(turn, isOpen: false).Select(static row => row.strDesc).ToList());

    public string Describe() => Player.See(turn =>
    {
        var generals = Cards.Commanders(turn.Player).ToList();
        var next = SteadyPlayer.NextLevel(turn)?.nStandardZhanli ?? 0;
        var (souls, money) = (Assets.Held(turn.Player, ERewardType.RT_CardSoul), Assets.Held(turn.Player, ERewardType.RT_Money));
        var ranks = string.Join(' ', generals.Select(static card => $"{(int)card.Quality()}.{card.cardAdvLevel}"));
        return $"{Server.Power.Of(turn.Player),6}  {generals.Average(static card => card.caredLevel),5:F1}  {LevelsWon(turn),3}  {next,10}  {souls,6}  {money,8}  {Fetched.Sum(static taps => taps.Taps),8}  {ranks}";
    });

    /// <summary>
    /// What each source gives the commanders, in percent, the largest first. What levels give a general beyond the most common
    /// ones counts as his quality's.
    /// </summary>
    public List<(string Source, int Percent)> Strengths() => Player.See(static turn =>
    {
        var (army, sources) = (Server.Power.Army(turn.Player, Troops.Of(turn.Player).InUse), new Dictionary<string, int>());
        foreach (var card in Cards.Commanders(turn.Player))
        {
            var common = CardAbilities.PerLevel(CommonStyle)!.Value.Times(card.caredLevel - 1);
            Add("table", CardAbilities.FromTable(card));
            Add("quality", (CardAbilities.Level(card) ?? default) + common.Times(-1));
            army.Of(card.guid, card, null, (source, given) =>
                Add($"{source}"["CBT_".Length..], source == ECardBonusType.CBT_Level ? common : given));
        }

        var sum = sources.Values.Sum();
        return sources.Select(source => (source.Key, Percent: 100 * source.Value / sum)).Where(static source => source.Percent > 0)
            .OrderByDescending(static source => source.Percent).ToList();

        void Add(string source, Abilities given) => sources[source] = sources.GetValueOrDefault(source) + given.Power;
    });

    /// <summary>How far he is in what follows the campaign: levels of the hell campaign, and his places in the arenas.</summary>
    public (int Hell, int Arena, int TopArena) Standing() => Player.See(static turn =>
    {
        return (LevelsWon(turn, EGuanQiaType.GQ_Hell), Place(new ArenaSeason()), Place(new TopArenaSeason()));

        int Place(LadderSeason season) => 1 + season.Standings(turn).FindIndex(row => row.Player == turn.Player);
    });

    private static int LevelsWon(Turn turn, EGuanQiaType kind = EGuanQiaType.GQ_Normal) =>
        Campaign.Stars(turn.Player, kind).Count(static stars => stars > 0);

    private static IEnumerable<CSVSystemLimit.Item> Systems(Turn turn, bool isOpen) =>
        CSVSystemLimit.Instance().m_kItems.Values.Where(row =>
            row.bOpen != 0 && Limits.Has(turn.Player, (ELimitIndex)row.id) == isOpen);

    // What happened meanwhile is over when he comes.
    private void Sleep(DateTimeOffset until) => _host.Pass(_clock, until > _clock.Now ? until : _clock.Now);
}
