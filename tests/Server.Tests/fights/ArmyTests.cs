using Battle;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.fights;

/// <summary>What commanders and the enemies of levels take along into a battle.</summary>
public sealed class ArmyTests() : DemoTest(bots: 0)
{
    private const EBattleType Type = EBattleType.EBT_PVE;
    private const int EmberMoth = 11, Ye = 1;

    [Fact]
    public void AnArmyWithASoulBeatsItsLikeWithout() => _host.As(_demo, turn =>
    {
        var without = Army(turn);
        Troops.Of(turn.Player).InUse.jianghunCard = (uint)Cards.Commanders(turn.Player).First(card => card.juexingActive).guid;
        var with = Army(turn);

        Assert.InRange(
            Enumerable.Range(0, 200).Count(seed => Fights.Run(turn, Fights.Set(turn, Type, with, without, seed)).Won), 125, 200);
    });

    [Fact]
    public void ASuitOfSpiritsHasItsSkillAndThreeThatResonateAGreaterOne() => _host.As(_demo, turn =>
    {
        var moth = CSVMagicWeaponSpirit.Instance().GetItem(EmberMoth)!;
        var generals = CSVCard.Instance().m_kItems.Values.Where(static row => row.nCountry == Ye).ToList();
        var weapons = Troops.Of(turn.Player).InUse.troops!.Take(3).Zip(generals, (troop, general) =>
        {
            var weapon = Weapons.Of(turn.Player).weapons!.Single(held => held.guid == troop.magicweaponguid);
            troop.commandercardguid = Cards.Put(turn.Player, general.id).guid;
            (weapon.bJueXing, weapon.nResonanceLevel, weapon.nResonanceSubtype) = (true, 5, general.id);
            (weapon.nSpiritID, weapon.ultraAttrs) =
                (weapon.nSpiritID!.ConvertAll(_ => Spirits.Put(turn.Player, EmberMoth).guid), []);
            return weapon;
        }).ToList();
        var greater = moth.arrSkillAdvance[CSVMagicWeaponResonance.Instance().GetItem(5)!.nSpiritSkillLevel];

        var army = Army(turn).warriors!;
        Assert.Equal([moth.nSuitID, moth.nSuitID, moth.nSuitID, 0, 0], army.Select(warrior => warrior.nUnitTacticID));
        Assert.Contains(greater, army[0].passiveskills!);

        weapons[2].nResonanceSubtype = 0;
        army = Army(turn).warriors!;
        Assert.All(army, warrior => Assert.Equal(0, warrior.nUnitTacticID));
        Assert.All(army[..3], warrior => Assert.Contains(moth.nSkillBase, warrior.passiveskills!));
    });

    [Fact]
    public void AttendantsRaiseTheMoraleThatTheArmyBeginsWith() => _host.As(_demo, turn =>
    {
        var without = Army(turn);
        var lady = CSVCard.Instance().m_kItems.Values.First(row =>
            row is { nQuality: (int)ECardQuality.CQ_Gold, nGender: not 1 });
        foreach (var troop in Troops.Of(turn.Player).InUse.troops!)
        {
            var attendant = Cards.Put(turn.Player, lady.id);
            (attendant.cardAdvLevel, troop.shinvcardguid) = (1, attendant.guid);
        }

        var with = Army(turn);
        Assert.Equal((0, 2), (without.extramorale, with.extramorale));
        Assert.All(with.warriors!, commander => Assert.InRange(commander.fMorale, 0.4f, 0.6f));
    });

    [Fact]
    public void NoLineOfAWeaponOrARuneIsVoid() => _host.As(_demo, turn =>
    {
        var (plan, weapons) = (Troops.Of(turn.Player).InUse, Weapons.Of(turn.Player).weapons!);
        var rune = Runes.Put(turn.Player, CSVRune.Instance().m_kItems.Values.First(row => row is { nPos: 1, nQuality: 5 }).id, new Random(1));
        Array.ForEach([ITEM_ATTR_GROUP.EITEM_MAIN_ATTR, ITEM_ATTR_GROUP.EITEM_SECOND_ATTR], group => Runes.Values(rune, group).Clear());
        plan.rune = [rune.iGuid, 0, 0, 0, 0, 0];
        weapons.ForEach(weapon => weapon.smeltAttrs = null);
        var plain = Army(turn);
        var usual = Damage();

        Assert.All(CSVRuneAttr.Instance().m_kItems.Values, attribute =>
        {
            Runes.Values(rune, ITEM_ATTR_GROUP.EITEM_MAIN_ATTR).Add(new() { key = attribute.id, value = RuneRules.Cap(attribute.id, 5) });
            Assert.NotEqual(usual, Damage());
            Runes.Values(rune, ITEM_ATTR_GROUP.EITEM_MAIN_ATTR).Clear();
        });
        Assert.All(CSVMagicWeaponSmeltAttr.Instance().m_kItems.Values, line =>
        {
            weapons.ForEach(weapon => weapon.smeltAttrs = new() { values = [new() { key = line.id, value = line.nQdtgMax }] });
            Assert.NotEqual(usual, Damage());
        });

        List<long> Damage() => [.. Enumerable.Range(0, 5).Select(seed =>
            Fights.Run(turn, Fights.Set(turn, Type, Army(turn), plain, seed)).Damage)];
    });

    [Fact]
    public void TechMakesSpecialAttacksHarder() => _host.As(_demo, turn =>
    {
        var arms = Runes.Tech(turn.Player).soldires!;
        arms.ForEach(arm => (arm.level, arm.itemsLevel) = (1, [0, 0, 0, 0]));
        var untrained = Share();
        arms.ForEach(arm => (arm.level, arm.itemsLevel) = (SoldierTechs.Ranks, [4, 4, 4, 4]));

        Assert.InRange(Share() - untrained, 500, PassiveTypes.Whole);

        int Share() =>
            Army(turn).warriors![0].kNewPassiveSkill!.values!.Find(pair => pair.key == PassiveKind.SpecialAttack)?.value ?? 0;
    });

    [Fact]
    public void ALevelStandsBetweenItsBrothersWithItsOwnSoulAndRune() => _host.As(_demo, turn =>
    {
        const int Sleeping = 21071;
        const int Rune = 21051;
        var (own, brother) = (CSVLevel.Instance().GetItem(1)!, CSVLevel.Instance().GetItem(2)!);
        var alone = Armies.Of(brother).warriors!;

        var team = Armies.Of(new CSVLevel.Item
        {
            nType = (int)EGuanQiaType.GQ_Bandit,
            nStrategy = own.nStrategy,
            nWarrior0 = own.nWarrior0,
            nJiangHunWarrior = own.nWarrior0,
            nJiangHunId = Sleeping,
            nTroopRuneSkill = Rune,
            nBrother2 = brother.id,
        });

        var (first, others) = (team.warriors![0], team.warriors[1..]);
        Assert.True(first is { nController: 1, jianghun_passiveskills: [_, Sleeping], passiveskills: [.., Rune] });
        Assert.Equal(
            alone.Select(warrior => (warrior.csvid, 2, warrior.fStartPosY - FormationField.SeatOffset(2))),
            others.Select(warrior => (warrior.csvid, warrior.nController, warrior.fStartPosY)));
        Assert.True(Fights.Run(turn, Fights.Set(turn, EBattleType.EBT_Bandit, Army(turn), team)).Won);
    });

    [Fact]
    public void AReserveComesLaterAndFromTheMiddle() => _host.As(_demo, _ =>
    {
        var level = CSVLevel.Instance().m_kItems.Values.First(static row => row is { nType: (int)EGuanQiaType.GQ_Normal, nBrother1: not 0 });
        var reserve = CSVLevel.Instance().GetItem(level.nBrother1)!;

        var warriors = Armies.Of(level).warriors!;

        Assert.Equal(reserve.nJoinRound, warriors[^1].nJoinRound);
        Assert.All(warriors[..^1], static warrior => Assert.Equal(0, warrior.nJoinRound));
        Assert.All(warriors, static warrior => Assert.Equal(0, warrior.nController));
    });

    private static BattleTroop Army(Turn turn) => Armies.Of(turn.World, turn.Player, Type);
}
