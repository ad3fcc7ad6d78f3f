using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Attacks on the boss's cities. They last a minute, and what counts is the damage.</summary>
internal static class BossFights
{
    // The first two notes of a battle are the client's.
    private const int CycleNote = 2;
    private const int NoActivity = 0;

    // Measured by the benchmark "boss".
    private const double DamageAt30000 = 1_050_000, Growth = 1.2;

    public static void Register(Routes routes)
    {
        routes.On<CSBattle>(ProtocolType.CS_BATTLE, EBattleType.EBT_GLOBALBOSS_PVE, Begin);
        routes.Settles(EBattleType.EBT_GLOBALBOSS_PVE, Settle);
    }

    /// <summary>
    /// The player before a city as it is now: what is held strengthens him,
    /// and the altars that still stand the boss.
    /// </summary>
    public static BattleData Set(Turn turn, CSVGlobalBossCity.Item city, BossMap map)
    {
        var battle = LevelFights.Set(turn, EBattleType.EBT_GLOBALBOSS_PVE,
            CSVLevel.Instance().GetItem(city.nLevel) ?? throw new Refusal(Refusal.NotOpen));
        var bonuses = CSVGlobalBossCity.Instance().m_kItems.Values.Where(other => map.IsHeld(other.id))
            .SelectMany(static other => other.nPassiveSkillType.Zip(other.nPassiveSkillValue,
                static (kind, value) => new ValuePair { key = kind, value = value }))
            .Where(static bonus => bonus.value != 0).ToList();
        battle.attack!.warriors!.ForEach(warrior =>
            ((warrior.kNewPassiveSkill ??= new ValueGroup()).values ??= []).AddRange(bonuses));
        if (city.nCamp == CSVGlobalBossCity.BossCamp)
        {
            var skills = CellNumbers.All(CSVGlobalBoss.Instance().Settings!.sBossPassiveSkill);
            var blessings = skills.Where((_, camp) =>
                CSVGlobalBossCity.Instance().AltarOf(camp + 1) is { } altar && !map.IsHeld(altar.id)).ToList();
            battle.defence!.warriors!.ForEach(warrior => (warrior.passiveskills ??= []).AddRange(blessings));
        }

        return battle;
    }

    /// <summary>What an army of a power does in one attack, roughly.</summary>
    public static double UsualDamage(int power) => DamageAt30000 * Math.Pow(power / 30_000.0, Growth);

    private static void Begin(Turn turn, CSBattle request)
    {
        WorldBoss.Require(turn);
        var city = CSVGlobalBossCity.Instance().OfLevel(request.battleValue) ?? throw new Refusal(Refusal.Malformed);
        Refusal.Unless(WorldBoss.Mode.IsOpen(turn) && BossDays.MayAttack(turn), "UI_GlobalBossAttackIsClose");
        var cycle = WorldBoss.Mode.Advance(turn);
        Refusal.Unless(!cycle.state.IsHeld(city.id), "Boss_Held");
        Refusal.Unless(cycle.state.Of(city.id).State == CSVGlobalBossCity.Open, "UI_CityCantAttack");
        BossDays.PayOrders(turn, city.nCost);
        Fights.Begin(turn, Set(turn, city, cycle.state), city.nLevel, NoActivity, (int)cycle.number!.Value);
    }

    private static void Settle(Turn turn, Fight fight)
    {
        if (CSVGlobalBossCity.Instance().OfLevel(fight.Notes[0]) is not { } city)
        {
            return;
        }

        if (CSVGlobalBossAward.Instance().PrizeOf(fight.Damage) is { } prize)
        {
            Rewards.Give(turn, Rewards.Read(prize));
        }

        // The result screen shows the prize by itself.
        BossDays.Count(turn, fight.Damage);
        WorldBoss.Mode.Hurt(turn, city, fight.Notes.ElementAtOrDefault(CycleNote), fight.Damage);
    }
}
