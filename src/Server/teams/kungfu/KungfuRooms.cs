using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Two players who are about to fight, or one who looks for an opponent.</summary>
internal sealed class KungfuMatch
{
    public int id;

    /// <summary>Player ids, the red one first; 0 where nobody has come yet.</summary>
    public int[] seats = [0, 0];

    public int theme;

    /// <summary>0 while a seat is free.</summary>
    public KungfuRoomStage stage;

    /// <summary>When the stage ends at the latest.</summary>
    public long until;

    /// <summary>The bits of the sides that have formed up.</summary>
    public int ready;

    /// <summary>A row of CSVKungfuRobot that fights on the blue side; 0 for none.</summary>
    public int robot;
}

/// <summary>The rooms that stand. They end at a stop; the runs go on.</summary>
internal sealed class KungfuHall
{
    public List<KungfuMatch> matches = [];
    public int last;

    /// <summary>Who has the lobby open.</summary>
    public SortedSet<int> watchers = [];

    /// <summary>How often the lobby's news has begun.</summary>
    public int news;
}

/// <summary>Finds opponents, and has them fight. Nobody waits longer than the settings say, whoever leaves.</summary>
internal static class KungfuRooms
{
    private const string NextStage = "kungfu.stage";
    private const int BothAreReady = KungfuRules.RedIsReady | KungfuRules.BlueIsReady;

    private static readonly velmorSerializer _serializer = new();

    private static CSVKungfuConf.Item Settings => KungfuRuns.Settings;

    public static void Register(Routes routes)
    {
        On(KUNGFU_EVENT_TTYPE.EK_SEARCH, Search);
        On(KUNGFU_EVENT_TTYPE.EK_STOP_SEARCH, StopSearch);
        On(KUNGFU_EVENT_TTYPE.EK_BUZHEN_FINISH, FinishFormation);
        routes.OnTimer(NextStage, static (turn, numbers) =>
        {
            if (Standing(turn.World).Find(match => match.id == numbers[0]) is { } match && (int)match.stage == numbers[1])
            {
                GoOn(turn, match);
            }
        });
        routes.AtStart(static turn => Standing(turn.World).Clear());
        routes.AtLeaving(Leave);

        void On(KUNGFU_EVENT_TTYPE operation, Action<Turn> run) =>
            routes.On<GameEvent>(ProtocolType.CS_KUNGFU_EVENT, operation, (turn, _) => run(turn), KungfuRuns.Send);
    }

    public static KungfuMatch? Of(Turn turn) => Standing(turn.World).Find(match => match.seats.Contains(turn.Player.Id));

    /// <summary>The player has formed up, and waits for his opponent.</summary>
    public static bool IsReady(Turn turn) => Of(turn) is { } match
        && (match.ready & (match.seats[0] == turn.Player.Id ? KungfuRules.RedIsReady : KungfuRules.BlueIsReady)) != 0;

    /// <summary>The generals of the opponent that the player may look at.</summary>
    public static List<int>? SeenOf(Turn turn, KungfuMatch? match) => match is null or { stage: 0 } ? null
        : [.. ArmyOf(turn, match, 1 - Array.IndexOf(match.seats, turn.Player.Id)).warriors!
            .Select(static warrior => warrior.csvid).Take(Settings.iNormalLook)];

    /// <summary>A room as its players see it; none while somebody still looks for an opponent.</summary>
    public static KungfuRoom? Describe(Turn turn, KungfuMatch? match) => match is null or { stage: 0 } ? null : new()
    {
        iRoomId = match.id,
        iMasterServer = turn.World.Options.ServerId,
        kRed = Side(turn, match, 0),
        kBlue = Side(turn, match, 1),
        iRoomState = (int)match.stage,
        iStateEndTime = (uint)match.until,
        iBuzhenFinish = match.ready,
    };

    /// <summary>Whoever leaves the lobby looks for no opponent any longer.</summary>
    public static void StopSearch(Turn turn)
    {
        if (Of(turn) is { stage: 0 } match)
        {
            Standing(turn.World).Remove(match);
        }
    }

    private static void Search(Turn turn)
    {
        var run = turn.Player.Part<KungfuRun>();
        Refusal.Unless(run.StageIn(Of(turn)) == KungfuStage.Ready, Refusal.NotAllowed);
        if (Standing(turn.World).Find(match => match.stage == 0 && match.theme == run.theme
            && Math.Abs(Opponent(match).Wins - run.Wins) <= Settings.iWinRange) is { } waiting)
        {
            waiting.seats[1] = turn.Player.Id;
            Meet(turn, waiting);
            return;
        }

        var hall = Hall(turn.World);
        var match = new KungfuMatch { id = ++hall.last, seats = [turn.Player.Id, 0], theme = run.theme };
        hall.matches.Add(match);
        Await(turn, match, 0, Settings.iSearchTime);

        KungfuRun Opponent(KungfuMatch other) => turn.World.Players.Find(other.seats[0])!.Look<KungfuRun>();
    }

    private static void Await(Turn turn, KungfuMatch match, KungfuRoomStage stage, int seconds)
    {
        (match.stage, match.until) = (stage, turn.Now + seconds);
        turn.Later(seconds, NextStage, match.id, (int)stage);
    }

    // One timer ends each stage, if nothing else has ended it before.
    private static void GoOn(Turn turn, KungfuMatch match)
    {
        switch (match.stage)
        {
            case 0 when SeatRobot(turn, match):
                Meet(turn, match);
                break;
            case 0:
                Await(turn, match, 0, Settings.iSearchTime);
                break;
            case KungfuRoomStage.Looks:
                Await(turn, match, KungfuRoomStage.Forms, Settings.iSetTroopTime);
                match.ready = (IsAway(turn, match, 0) ? KungfuRules.RedIsReady : 0)
                    | (IsAway(turn, match, 1) ? KungfuRules.BlueIsReady : 0);
                Tell(turn, match);
                FightWhenReady(turn, match);
                break;
            default:
                Fight(turn, match);
                break;
        }
    }

    private static void Meet(Turn turn, KungfuMatch match)
    {
        Await(turn, match, KungfuRoomStage.Looks, Settings.iLookCardTime);
        Tell(turn, match);
    }

    // In a world without bots nobody can lend the robot a name.
    private static bool SeatRobot(Turn turn, KungfuMatch match)
    {
        var player = turn.World.Players.Find(match.seats[0])!;
        if (Bots.Near(turn.World, Power.Of(player), 1, turn.Random) is not [var bot])
        {
            return false;
        }

        var wins = player.Look<KungfuRun>().Wins;
        var rows = CSVKungfuRobot.Instance().m_kItems.Values.Where(row => row.iTheme == 0 || row.iTheme == match.theme).ToList();
        var most = rows.Where(row => row.iWinCount <= wins).Max(static row => row.iWinCount);
        match.robot = turn.Random.One([.. rows.Where(row => row.iWinCount == most)]).id;
        match.seats[1] = bot.Id;
        return true;
    }

    private static void FinishFormation(Turn turn)
    {
        if (Of(turn) is { stage: KungfuRoomStage.Forms } match)
        {
            Finish(turn, match);
        }
    }

    private static void Finish(Turn turn, KungfuMatch match)
    {
        match.ready |= match.seats[0] == turn.Player.Id ? KungfuRules.RedIsReady : KungfuRules.BlueIsReady;
        Tell(turn, match);
        FightWhenReady(turn, match);
    }

    private static void Leave(Turn turn)
    {
        StopSearch(turn);
        FinishFormation(turn);
    }

    private static void FightWhenReady(Turn turn, KungfuMatch match)
    {
        if (match.ready == BothAreReady)
        {
            Fight(turn, match);
        }
    }

    private static void Fight(Turn turn, KungfuMatch match)
    {
        Standing(turn.World).Remove(match);
        var fight = Fights.Run(turn, Fights.Set(turn, EBattleType.EBT_Kungfu, ArmyOf(turn, match, 0), ArmyOf(turn, match, 1)));
        for (var side = 0; side < match.seats.Length; side++)
        {
            if (turn.World.Players.Find(match.seats[side]) is { IsBot: false } player)
            {
                Book(turn.For(player), fight.Won == (side == 0));
            }
        }

        match.stage = KungfuRoomStage.Fought;
        var room = Describe(turn, match)!;
        (room.kBattleInfo, room.bFromWin, room.iRandomSeed) = (fight.Info, fight.Won, fight.Data.randnum);
        ForHumans(turn, match, own => KungfuRuns.Send(own, room));
    }

    private static void Book(Turn own, bool isWon)
    {
        var (run, day) = (own.Player.Part<KungfuRun>(), Daily.Part<KungfuDay>(own));
        run.results.Add(isWon ? 0 : 1);
        (run.totalWins, run.totalLosses) = isWon ? (run.totalWins + 1, run.totalLosses) : (run.totalWins, run.totalLosses + 1);
        run.streak = isWon ? run.streak + 1 : 0;
        run.longestStreak = Math.Max(run.longestStreak, run.streak);
        day.best = Math.Max(day.best, run.Wins);
        own.Did(DeedKind.Fought, (int)EBattleType.EBT_Kungfu);
        if (isWon)
        {
            own.Did(DeedKind.Won, (int)EBattleType.EBT_Kungfu);
            KungfuNews.Tell(own, run);
        }
    }

    private static BattleTroop ArmyOf(Turn turn, KungfuMatch match, int side)
    {
        var player = turn.World.Players.Find(match.seats[side])!;
        return IsRobot(match, side)
            ? KungfuArmies.Of(turn.World, player, CSVKungfuRobot.Instance().GetItem(match.robot)!,
                CSVKungfuTheme.Instance().GetItem(match.theme)!)
            : Armies.TurnRound(_serializer.DeepClone(KungfuPlans.ArmyOf(player, player.Look<KungfuRun>()))!);
    }

    private static KungfuPlayer Side(Turn turn, KungfuMatch match, int side)
    {
        var face = KungfuRuns.Face(turn.World, turn.World.Players.Find(match.seats[side])!);
        face.iZhanli = ArmyOf(turn, match, side).zhanli;
        if (IsRobot(match, side))
        {
            face.iRegionId = KungfuRules.NeedsNoWaiting;
            face.kCurrentFail = [.. new int[CSVKungfuRobot.Instance().GetItem(match.robot)!.iWinCount]];
        }

        return face;
    }

    private static bool IsRobot(KungfuMatch match, int side) => side == 1 && match.robot != 0;

    private static bool IsAway(Turn turn, KungfuMatch match, int side) =>
        IsRobot(match, side) || turn.World.Players.Find(match.seats[side]) is not { Session: not null };

    private static void Tell(Turn turn, KungfuMatch match) => ForHumans(turn, match, KungfuRuns.Send);

    private static void ForHumans(Turn turn, KungfuMatch match, Action<Turn> send)
    {
        foreach (var player in match.seats.Select(turn.World.Players.Find).Where(static player => player is { IsBot: false }))
        {
            send(turn.For(player!));
        }
    }

    private static List<KungfuMatch> Standing(World world) => Hall(world).matches;

    private static KungfuHall Hall(World world) => world.Documents.Get("kungfu").Part<KungfuHall>();
}
