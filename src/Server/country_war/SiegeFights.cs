using Battle;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Fights a siege out with the battle library, as those who take part will see it.</summary>
internal static class SiegeFights
{
    private const int Archers = 1;
    private const int Riders = 2;
    private const int BeforeTheGate = 2;

    // The share of the fallen who are dead; the others are wounded and come home.
    private const double Dead = 0.9;

    public static SiegeOutcome Fight(CCBattleData siege)
    {
        Deploy(siege);
        var (rules, battle) = (CountryWar.Rules, new SiegeBattle());
        var library = new Library(battle);
        SiegeSetup.SetRules(library, siege, rules);
        SiegeSetup.AddSide(library, siege, rules, SiegeSetup.Attackers);
        SiegeSetup.AddSide(library, siege, rules, SiegeSetup.Defenders);
        int winner;
        do
        {
            winner = battle.Poll(SiegeSetup.MostRounds);
        }
        while (winner == SiegeBattle.StillFighting);

        Dictionary<int, SiegeDeed> deeds = [];
        foreach (var man in siege.fromCreatures!.Take(rules.nTeamCap).Concat(siege.tarCreatures!)
            .Where(static man => man.playerId > 0))
        {
            var (killed, broken, _) = battle.ResultOf(man.playerId, 0, 0, 0);
            deeds[man.playerId] = new SiegeDeed((int)((man.bingli - battle.StrengthOf(man.playerId)) * Dead), killed, broken);
        }

        return new SiegeOutcome(winner == SiegeSetup.Attackers, battle.WallLeft, deeds);
    }

    // Riders before and behind the gate; beside them archers and ladders take turns, alike on both sides.
    // The wall runs along z, and the attackers come from high x.
    private static void Deploy(CCBattleData siege)
    {
        var riders = siege.fromCreatures!.Count(static man => man.miliType == Riders);
        foreach (var (turn, man) in Lines(siege.fromCreatures!).Index())
        {
            // Nobody can lean a ladder against the gate.
            var place = turn < riders ? turn : turn + Math.Max(0, BeforeTheGate - riders);
            (man.posX, man.posY) = (man.miliType == Archers ? 120 : 90, Aside(place, 10, 20));
        }

        var present = Math.Max(0, siege.tarCreatures!.Count - siege.tarYuanjunCnt);
        foreach (var group in siege.tarCreatures.Take(present).GroupBy(static man => man.miliType == Riders))
        {
            foreach (var (place, man) in group.OrderBy(static man => man.miliType != Archers).Index())
            {
                (man.posX, man.posY) = group.Key
                    ? (-30, Aside(place, 9, 18))
                    : (CountryWar.Rules.arrWallInfo[1], Aside(place, 32, 18));
            }
        }
    }

    private static IEnumerable<CCBattleCreature> Lines(List<CCBattleCreature> men)
    {
        var archers = new Queue<CCBattleCreature>(men.Where(static man => man.miliType == Archers));
        var spears = new Queue<CCBattleCreature>(men.Where(static man => man.miliType is not (Archers or Riders)));
        foreach (var rider in men.Where(static man => man.miliType == Riders))
        {
            yield return rider;
        }

        for (var turn = 1; archers.Count + spears.Count > 0; turn++)
        {
            var isArcher = spears.Count == 0 || (archers.Count > 0 && turn / 2 % 2 == 0);
            yield return (isArcher ? archers : spears).Dequeue();
        }
    }

    private static int Aside(int place, int first, int step) => (place % 2 == 0 ? 1 : -1) * (first + (place / 2 * step));

    private sealed class Library(SiegeBattle battle) : ISiegeLibrary
    {
        public void SetWall(float x, float z, int depth, int width) => battle.SetWall(x, z, depth, width);

        public void SetBound(float leftX, float leftZ, float rightX, float rightZ) =>
            battle.SetBound(leftX, leftZ, rightX, rightZ);

        public void SetEnergySteps(int attackers, int engines, int defenders) =>
            battle.SetEnergySteps(attackers, engines, defenders);

        public void SetEnergyRates(int spears, int archers, int cavalry) => battle.SetEnergyRates(spears, archers, cavalry);

        public void SetEngineRates(int ladder, int catapult, int ram) => battle.SetEngineRates(ladder, catapult, ram);

        public void SetMeritRate(int rate) => battle.SetMeritRate(rate);

        public void SetEnhancements(int ladder, int catapult, int ram) => battle.SetEnhancements(ladder, catapult, ram);

        public bool IsOnWall(float x, float z) => battle.IsOnWall(x, z);

        public void AddTroop(int side, int player, int type, int most, int strength, int x, int z) =>
            battle.AddTroop(side, player, type, most, strength, x, z);

        public (int X, int Z) EngineOf(int x, int z, int type) => SiegeBattle.EngineOf(x, z, type);
    }
}
