using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Battles from their start to their pay. One that the client fights stays pending, also over a stop, until it is
/// reported, dropped or followed by another; then it is fought again here and settled, once, by its type's feature.
/// </summary>
internal static class Fights
{
    // The code that the player sees when the server's fight doesn't confirm his win.
    private const int Disputed = 1;

    // With a tenth more power an army wins two fights of three.
    private const double Steepness = 7;

    private static readonly velmorSerializer _serializer = new();

    public static void Register(Routes routes)
    {
        routes.Split<CSBattle>(ProtocolType.CS_BATTLE, request => request.battleType);
        routes.On<BattleInfo>(ProtocolType.CS_REAL_BATTLE_INFO, TakeReport);
        routes.On<GameEvent>(ProtocolType.CS_RESTARTBATTLECONFIRM, Resume);
        routes.AtLogin(LoginStep.Prompts, turn =>
        {
            if (Pending(turn.Player) is not null)
            {
                turn.Event(EGameEvent.GE_BattleRestart);
            }
        });
    }

    /// <summary>
    /// Sets copies of two armies against each other, in a battle that runs by itself unless its run mode is changed.
    /// </summary>
    /// <param name="seed">For a battle that must not depend on when it is fought.</param>
    public static BattleData Set(Turn turn, EBattleType type, BattleTroop attack, BattleTroop defence, int? seed = null)
    {
        Refusal.Unless(attack.warriors is { Count: > 0 }, "Refused_NoArmy");
        return new BattleData
        {
            id = Records.NewId(turn.World),
            type = (int)type,
            runmode = (int)EDllRunMode.RM_AUTO,
            randnum = seed ?? turn.Random.Next(),
            rules = Battle.CardBattle.Rules,
            attack = _serializer.DeepClone(attack),
            defence = Armies.TurnRound(_serializer.DeepClone(defence)!),
        };
    }

    /// <summary>Sends the player into a battle. Its price is paid before; what it brings, by the type's settler.</summary>
    /// <param name="notes">For the settler and the client, which takes the first for the level and the
    /// second for the activity.</param>
    public static void Begin(Turn turn, BattleData data, params int[] notes)
    {
        if (!turn.World.Routes.Settlers.ContainsKey((EBattleType)data.type))
        {
            throw new InvalidOperationException($"Nobody settles battles of type {(EBattleType)data.type}.");
        }

        Draws.TakeOwed(turn);
        if ((EBattleType)data.type is EBattleType.EBT_TopArena or EBattleType.EBT_Bandit or EBattleType.EBT_ANNIVER_Bandit)
        {
            Show(turn, data, [turn.Player], notes);
            return;
        }

        data.npc ??= Allies.Take(turn, (EBattleType)data.type);
        Drop(turn);
        var info = Describe(turn, data, notes);
        turn.Player.Part<PendingBattle>().info = info;
        turn.Send(ProtocolType.SC_PRO_BATTLE_INFO, info);
    }

    /// <summary>
    /// Sends players into a battle of which no report comes: they only see what is decided here, each from his own side.
    /// </summary>
    public static Fight Show(Turn turn, BattleData data, IReadOnlyList<Player> players, params int[] notes)
    {
        data.runmode &= ~(int)EDllRunMode.RM_MANUAL;
        var fight = Run(turn, data, notes);
        foreach (var own in players.Select(turn.For))
        {
            Drop(own);
            var info = _serializer.DeepClone(fight.Info)!;
            info.pid = info.battledata!.attack!.pid = (uint)own.Player.Id;
            own.Send(ProtocolType.SC_PRO_BATTLE_INFO, info);
            Settle(own, fight);
        }

        return fight;
    }

    /// <summary>Fights a battle here and now, and keeps its record. Nobody is told or paid.</summary>
    public static Fight Run(Turn turn, BattleData data, params int[] notes) =>
        Keep(turn, new Referee(turn.World.BattleRules, Describe(turn, data, notes)).FightAlone());

    /// <summary>
    /// Tells who wins a battle, and keeps no record:
    /// the same battle can be run again when somebody wants to see it.
    /// </summary>
    public static bool Foresee(Turn turn, BattleData data) =>
        new Referee(turn.World.BattleRules, Describe(turn, data, [])).FightAlone().Won;

    /// <summary>Draws whether the first of two powers wins a battle that nobody will ask to see.</summary>
    public static bool Odds(Random random, double power, double other) =>
        random.NextDouble() < ChanceOf(power, other);

    /// <summary>How likely a power wins against another.</summary>
    public static double ChanceOf(double power, double other) =>
        1 / (1 + Math.Pow(Math.Max(1, other) / Math.Max(1, power), Steepness));

    /// <summary>The battle that the player has begun and not reported, for reading only.</summary>
    public static BattleInfo? Pending(Player player) => player.Look<PendingBattle>().info;

    /// <summary>Counts the pending battle, if there is one, as lost before its first round.</summary>
    public static void Drop(Turn turn) => TakeReport(turn, new BattleInfo { bid = Pending(turn.Player)?.bid });

    private static void TakeReport(Turn turn, BattleInfo report)
    {
        // A battle that is given up is reported twice.
        if (Pending(turn.Player) is not { } info || info.bid != report.bid)
        {
            return;
        }

        turn.Player.Part<PendingBattle>().info = null;
        var fight = Keep(turn, new Referee(turn.World.BattleRules, info).Follow(report));
        if (report.bWin && !fight.Won)
        {
            turn.World.Options.LogForStrangers($"{turn} reports battle {info.bid} as won, but it is lost in round {info.iround}");
            turn.Event(EGameEvent.GE_BattleException, Disputed);
        }

        Settle(turn, fight);
    }

    private static void Resume(Turn turn, GameEvent request)
    {
        if (request.Number(0) == (int)EBattleRestart.Continue)
        {
            turn.Send(ProtocolType.SC_PRO_BATTLE_INFO, Pending(turn.Player) ?? throw new Refusal(Refusal.Gone));
        }
        else
        {
            Drop(turn);
        }
    }

    private static void Settle(Turn turn, Fight fight)
    {
        turn.World.Routes.Settlers.GetValueOrDefault((EBattleType)fight.Info.type)?.Invoke(turn, fight);

        // Friendly ones cost nothing and can be had without end, so nobody counts them.
        if ((EBattleType)fight.Info.type
            is EBattleType.EBT_Casual_Fight or EBattleType.EBT_TopTeam_Statue or EBattleType.EBT_Kakao)
        {
            return;
        }

        turn.Did(DeedKind.Fought, fight.Info.type);
        if (fight.Won)
        {
            turn.Did(DeedKind.Won, fight.Info.type);
        }
    }

    private static Fight Keep(Turn turn, Fight fight)
    {
        Records.Keep(turn.World, fight.Info);
        return fight;
    }

    private static BattleInfo Describe(Turn turn, BattleData data, int[] notes) =>
        new()
        {
            pid = data.attack!.pid,
            bid = data.id,
            time = (int)turn.Now,
            type = data.type,
            iparam = [.. notes],
            battledata = data,
        };

    private sealed class PendingBattle
    {
        public BattleInfo? info;
    }
}
