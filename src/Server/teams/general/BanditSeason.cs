using Shared;
using velmorprotocol;
using Calendar = Shared.Calendar;

namespace Server;

/// <summary>A team's best time against the last camp of a season.</summary>
internal sealed class BanditFeat
{
    public List<int> players = [];
    public int rounds;
    public long time;
}

internal sealed class BanditState
{
    public List<BanditFeat> feats = [];
}

/// <summary>Each season has another band of robbers, and in a part of every hour a battle costs fewer orders.</summary>
internal sealed class BanditSeason() : Mode<BanditState>("bandits", "usual", "happy")
{
    public const int Happy = 1;

    private const int SecondsAMinute = 60;
    private const int TeamSize = TeamRoom.Seats;

    // How long bots need, in seconds; the best need the least.
    private const int QuickestBots = 55, SlowestBots = 150;

    public static readonly BanditSeason Instance = new();

    private static CSVBanditConf.Item Settings => CSVBanditConf.Instance().Settings;

    public override ELimitIndex? System => ELimitIndex.LI_Bandit;

    public override Calendar CalendarOf(World world)
    {
        // How long the hour is usual, and then happy; what is left is usual again.
        var minutes = CellNumbers.All(Settings.strHappyTime);
        var (before, happy) = (minutes.At(0) * SecondsAMinute, minutes.At(1) * SecondsAMinute);
        (int Phase, int Seconds)[] hour = [(0, before), (Happy, happy), (0, ServerClock.SecondsAnHour - before - happy)];
        var hours = Settings.nPeriod * ServerClock.SecondsADay / ServerClock.SecondsAnHour;
        return new Calendar(Enumerable.Repeat(hour, hours).SelectMany(static steps => steps),
            ServerClock.Read(world, Settings.strOpenTime) + (Settings.nDailyResetHour * ServerClock.SecondsAnHour));
    }

    public override void SendStage(Turn turn, Period period)
    {
        if (Limits.Has(turn.Player, ELimitIndex.LI_Bandit))
        {
            turn.Send(ProtocolType.SC_BANDIT, new BanditInfo
            {
                uiSeasonEndTime = (uint)CalendarOf(turn.World).StartOf(period.Cycle + 1),
                iTheme = ThemeOf(period.Cycle),
                bIsHappy = period.Phase == Happy,
                bNoticed = turn.Player.Look<BanditNotice>().season > period.Cycle,
            });
        }
    }

    public Period Now(Turn turn) => CalendarOf(turn.World).At(turn.Now);

    public static int ThemeOf(long season)
    {
        var themes = CSVBanditTheme.Instance().m_kItems.Values.Select(static row => row.id).ToList();
        return themes[(int)((themes.IndexOf(Settings.nFirstBuffTheme) + season) % themes.Count)];
    }

    /// <summary>The player has seen who the robbers of this season are.</summary>
    public void Notice(Turn turn) => turn.Player.Part<BanditNotice>().season = Now(turn).Cycle + 1;

    /// <summary>Keeps the best time of those who fought together, whatever sellswords they had.</summary>
    public void Note(Turn turn, List<Player> members, int rounds)
    {
        var cycle = Advance(turn);
        List<int> team = [.. members.Select(static player => player.Id)];
        foreach (var player in members.Where(static player => !player.IsBot))
        {
            Act(turn.For(player));
        }

        // Otherwise one player would fill the ranking, with different companions each time.
        var lords = LordsOf(team);
        if (cycle.state.feats.Find(feat => lords.SetEquals(LordsOf(feat.players))) is not { } known)
        {
            cycle.state.feats.Add(new BanditFeat { players = team, rounds = rounds, time = turn.Now });
        }
        else if (rounds < known.rounds)
        {
            (known.players, known.rounds, known.time) = (team, rounds, turn.Now);
        }

        HashSet<int> LordsOf(List<int> players) => [.. players.Where(id => turn.World.Players.Find(id) is { IsBot: false })];
    }

    /// <summary>The quickest teams, with those of the bots who have been there by now.</summary>
    public List<BanditFeat> Standings(Turn turn) => Standings(turn, Advance(turn), turn.Now);

    protected override void Finish(Turn turn, Cycle<BanditState> cycle)
    {
        var standings = Standings(turn, cycle, CalendarOf(turn.World).StartOf(cycle.number!.Value + 1) - 1);
        foreach (var player in cycle.players.Select(turn.World.Players.Find).OfType<Player>())
        {
            Pay(turn, cycle, player.Id, () =>
            {
                if (standings.FindIndex(feat => feat.players.Contains(player.Id)) is >= 0 and var place
                    && CSVBanditRankReward.Instance().MailOf(place + 1) is > 0 and var letter)
                {
                    RankLetters.Send(turn.For(player), ERankType.ERT_Bandit, letter);
                }
            });
        }
    }

    private List<BanditFeat> Standings(Turn turn, Cycle<BanditState> cycle, long until)
    {
        var (start, length) = (CalendarOf(turn.World).StartOf(cycle.number!.Value), CalendarOf(turn.World).Length);
        var strongest = turn.World.Players.Bots.OrderByDescending(Power.Of).Take(Settings.nRankNum * TeamSize).Chunk(TeamSize)
            .Where(static team => team.Length == TeamSize);
        var bots = strongest.Index().Select(team =>
        {
            var random = new Random(ServerClock.SeedOf(turn.World, $"{Name} {team.Index}", cycle.number.Value));
            var seconds = QuickestBots + ((SlowestBots - QuickestBots) * (team.Index + random.NextDouble()) / Settings.nRankNum);
            return new BanditFeat
            {
                players = [.. team.Item.Select(static bot => bot.Id)],
                rounds = (int)(seconds * BanditRules.RoundsASecond),

                // Half of them on the first day.
                time = start + (long)(length * Math.Pow(random.NextDouble(), Settings.nPeriod)),
            };
        });
        return [.. bots.Where(feat => feat.time <= until).Concat(cycle.state.feats).OrderBy(static feat => feat.rounds)
            .ThenBy(static feat => feat.time).Take(Settings.nRankNum)];
    }

    private sealed class BanditNotice
    {
        /// <summary>The last season whose robbers the player knows, counted from 1.</summary>
        public long season;
    }
}
