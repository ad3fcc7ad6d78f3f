using Shared;
using velmorprotocol;
using static Shared.global_war_feed_type;
using static Shared.player_state;

namespace Server;

// Fights at the buildings, and what they bring.
internal sealed partial class WarField
{
    private const int SecondsOfBots = 30;

    // How long after the news of a battle a client shows it, and how long its player may look at the result.
    private const int SecondsBefore = 7;
    private const int SecondsAfter = 20;

    // The skills that fill its screen hold the battle up: to watch it takes up to twice as long as to fight it.
    private const int SlowerToWatch = 2;

    private const double Tiring = 0.1;
    private const double Exhausted = 0.75;

    // Wins in a row that earn a title, and give the rows of CSVGlobalBuff.
    private static readonly int[] _streaks = [3, 5, 8];

    private const int ForWin = 10;
    private const int ForStreak = 2;
    private const int ForEndOfStreak = 5;
    private const int ForConquest = 15;

    /// <summary>The row of CSVGlobalBuff that a fighter's wins in a row have given him; 0 for none.</summary>
    public static int BuffOf(WarFighter fighter) => _streaks.Count(wins => fighter.streak >= wins);

    public WarDuel? DuelOf(WarFighter fighter) =>
        map.duels.Find(duel => duel.attacker == fighter.id || duel.defender == fighter.id);

    /// <summary>
    /// A human is back on the map, and with him the outcome of the fight that he has watched. One that began meanwhile is
    /// shown to him, and fought by the army that he has now.
    /// </summary>
    public void Return(Player player)
    {
        if (map.isOver || map.Find(player.Id) is not { } fighter || DuelOf(fighter) is not { } duel)
        {
            return;
        }

        if (duel.seen.TryGetValue(player.Id, out var since))
        {
            if (Now - since >= SecondsBefore)
            {
                duel.seen.Remove(player.Id);
                End(duel);
            }

            return;
        }

        if (duel.seen.Count == 0)
        {
            FightOut(duel);
        }

        if (duel.record is null)
        {
            End(duel);
            return;
        }

        _meetings.Add((fighter, map.Find(duel.attacker == player.Id ? duel.defender : duel.attacker)!, duel.record));
        See(player);
    }

    /// <summary>The player looks at the map, where his game shows him the fight that he is in.</summary>
    public void See(Player player)
    {
        if (map.Find(player.Id) is { } fighter && DuelOf(fighter) is { record: not null } duel && duel.seen.TryAdd(player.Id, Now))
        {
            duel.until = Now + SecondsBefore + (SlowerToWatch * duel.seconds) + SecondsAfter;
            foreach (var one in new[] { duel.attacker, duel.defender })
            {
                Put(map.Find(one)!, STATE_FIGHTING, duel.place, duel.place, duel.until);
            }
        }
    }

    /// <summary>Ends the battle. What its players still watch counts.</summary>
    public void Close()
    {
        map.duels.FindAll(static duel => duel.record is not null).ForEach(End);
        map.isOver = true;
    }

    private double StrengthOf(WarFighter fighter)
    {
        var title = CSVGuildWarTitle.Instance().GetItem(fighter.title);
        var buff = CSVGlobalBuff.Instance().GetItem(BuffOf(fighter))?.fFactor ?? 1;
        var bonus = title is null ? 0 : title.nUpgradeDamage + title.nUpgradeThreeAttribute.Average();
        return (1 - Math.Min(Exhausted, fighter.fatigue * Tiring)) * buff * (1 + (bonus / 100));
    }

    private void Fight(WarFighter attacker, WarFighter defender, int building)
    {
        var duel = new WarDuel
        {
            attacker = attacker.id,
            defender = defender.id,
            place = building,
            since = Now,
            until = Now + SecondsOfBots,
        };
        if ((attacker.isHuman || defender.isHuman) && !IsLate)
        {
            // The fight waits for a player who is still looking at something else, and lasts until he has watched it, but neither
            // takes for ever.
            FightOut(duel);
            duel.until = Now + (duel.record is null ? SecondsBefore : SecondsOfPatience);
        }
        else
        {
            duel.winner = Fights.Odds(Chance, attacker.power * StrengthOf(attacker), defender.power * StrengthOf(defender))
                ? attacker.id
                : defender.id;
        }

        map.duels.Add(duel);
        (attacker.target, defender.target) = (defender.id, attacker.id);
        News(GLOBAL_FEED_START_ATTACK, attacker.side, NameOf(attacker), defender.side, NameOf(defender), building);
        foreach (var (fighter, other) in new[] { (attacker, defender), (defender, attacker) })
        {
            Put(fighter, STATE_FIGHTING, building, building, duel.until);
            if (fighter.isHuman && duel.record is not null)
            {
                _meetings.Add((fighter, other, duel.record));
            }
        }
    }

    /// <summary>Has a duel fought by the battle library, for those who will see it. Others go by odds.</summary>
    public void FightOut(WarDuel duel)
    {
        // A battle is shown, and reported as won or lost, from the side of its attacker, so a player who defends himself takes
        // that side, too.
        var (first, second) = map.Find(duel.defender)!.isHuman && !map.Find(duel.attacker)!.isHuman
            ? (duel.defender, duel.attacker)
            : (duel.attacker, duel.defender);
        var (red, blue) = (ArmyOf(first), ArmyOf(second));
        if (red.warriors is not { Count: > 0 } || blue.warriors is not { Count: > 0 })
        {
            (duel.winner, duel.record) = (red.warriors is { Count: > 0 } ? first : second, null);
            return;
        }

        var fight = Fights.Run(turn, Fights.Set(turn, voice.Battle, red, blue, Chance.Next()));
        (duel.winner, duel.record, duel.seconds) = (fight.Won ? first : second, fight.Info.bid, fight.Seconds);
    }

    private BattleTroop ArmyOf(int fighter)
    {
        var player = turn.World.Players.Find(fighter)!;
        return Armies.Of(turn.World, player, voice.Battle, Troops.Of(player).Ready).Times(StrengthOf(map.Find(fighter)!));
    }

    private void End(WarDuel duel)
    {
        map.duels.Remove(duel);

        var winner = map.Find(duel.winner)!;
        var loser = map.Find(duel.winner == duel.attacker ? duel.defender : duel.attacker)!;
        var streak = loser.streak;
        var reward = ForWin + (ForStreak * Math.Min(winner.streak, _streaks[^1])) + voice.ExtraFor(loser.fatigue);
        Pay(winner, reward);
        (winner.wins, winner.streak, winner.fatigue) = (winner.wins + 1, winner.streak + 1, winner.fatigue + 1);
        (loser.used, loser.streak, loser.fatigue, loser.back, loser.path) = (loser.used + 1, 0, 0, 0, null);
        Put(loser, STATE_DEAD, duel.place, duel.place, Now + SecondsFallen);

        var kind = winner.streak >= _streaks[0] ? GLOBAL_FEED_CONTINUOUS_WIN : GLOBAL_FEED_BASE_WIN;
        News(kind, winner.side, NameOf(winner), loser.side, NameOf(loser), winner.streak, Earned(reward), winner.id);
        if (streak >= _streaks[0])
        {
            Pay(winner, ForEndOfStreak);
            News(GLOBAL_FEED_KILL_CONTINUOUS_WIN, loser.side, NameOf(loser), winner.side, NameOf(winner), streak,
                Earned(ForEndOfStreak), winner.id);
        }

        if (Holds(winner.side, duel.place))
        {
            Engage(winner, duel.place);
        }
        else
        {
            // He waits before the gate to which his road has led.
            var road = WarRoads.Join(winner.back, duel.place) ? winner.back : WarRoads.From(duel.place)[0];
            winner.back = road;

            // The other one may be back first. A player who is still watching gets his choice after the end.
            var seen = duel.seen.ContainsKey(winner.id) ? Math.Max(Now, duel.until) : Now;
            Put(winner, STATE_RESTING, road, duel.place, seen + SecondsOfRest);
        }
    }

    private int Earned(int contribution) => (int)(contribution * voice.FactorOf(map));

    private void Pay(WarFighter fighter, int contribution)
    {
        fighter.earned += Earned(contribution);
        _moved.Add(fighter);
    }
}
