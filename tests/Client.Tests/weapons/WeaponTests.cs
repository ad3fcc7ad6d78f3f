using Client.Tests.cards;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Client.Tests.weapons;

public sealed class WeaponTests : ArmyTest
{
    private const int None = WeaponAbilities.NoPassive;

    // The passive type of Bold, which Meng Tie has at its second level; its levels are worth 10, 40, 90 and 160.
    private const int Bold = 10;
    private const int KitchenKnife = 101;
    private const int DiamondBlade = 105;

    // Made for general 103: 30 more of each ability.
    private const int LastBladeFormula = 13;

    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    [Theory]
    [InlineData(KitchenKnife, 149, 1, 10)]
    [InlineData(KitchenKnife, 150, 2, 40)]
    [InlineData(KitchenKnife, 99_999, 3, 90)]
    [InlineData(DiamondBlade, 1350, 4, 160)]
    public void APassiveGrowsWithItsExperienceUpToTheWeaponsTop(int id, int experience, int level, int power)
    {
        var weapon = Hold(Blade(1, id, experience));

        Assert.True(Weapons.CalcWeaponAttrLev(weapon, out var levels));
        Assert.Equal([level, 0, 0], levels);
        Assert.Equal((2 * 15) + power, Weapons.GetWeaponZhanli(-1, weapon));
        Assert.Equal(id == KitchenKnife && level == 3, Weapons.IsExpFull(1).Length > 0);
    }

    [Fact]
    public void AGainOfExperienceIsPreviewedAndDecomposingReturnsNoMoreThanTheTop()
    {
        Assert.True(Weapons.CalcWeaponAttrLev(Hold(Blade(1, DiamondBlade)), Bold, 50, 600, out var levels, out var left,
            out var next));
        Assert.Equal((2, 50, 1350), (levels, left, next));
        Assert.Equal(600 + 20, Weapons.CalcWeaponTotalExp(Hold(Blade(2, KitchenKnife, 5000))));
    }

    [Fact]
    public void TheHigherLevelOfAPassiveThatBothHaveCounts()
    {
        Own(General(1, Partner));
        var card = Cards.FindOneCard(1);

        Assert.Equal([21072, 21122, 24072], Cards.GetFakeCardPassiveSkill(card, Hold(Blade(1, KitchenKnife))));
        Assert.Equal([21073, 21122, 24072], Cards.GetFakeCardPassiveSkill(card, Hold(Blade(1, KitchenKnife, 600))));
        var other = Blade(1, KitchenKnife);
        other.ultraAttrs![0] = 6;
        Assert.Equal([21072, 21122, 24072, 21051], Cards.GetFakeCardPassiveSkill(card, Hold(other)));
    }

    [Fact]
    public void OfATalentThatAGeneralHasTwiceTheHigherLevelStaysOnce()
    {
        List<int> skills = [21143, 21083, 21142];

        WeaponPassives.Join(skills, Partner, Blade(1, KitchenKnife), [1, 0, 0]);

        Assert.Equal([21143, 21083, 21071], skills);
    }

    [Fact]
    public void AnAwakenedWeaponCountsItsSpiritsWhichTheScriptsKeep()
    {
        var blade = Blade(9, DiamondBlade);
        (blade.baseAttrs, blade.formulaID, blade.bJueXing, blade.nStrengthenLevel, blade.nSpiritID) =
            ([96, 38, 17], LastBladeFormula, true, 1, [1, 2, 3]);
        (blade.enhanceLev, blade.smeltAttrs) = (1, Pairs((7, 40)));
        var weapon = Hold(blade);
        Own(General(1, 103));
        Field(new SCDataTroops.OneTroop { commandercardguid = 1, magicweaponguid = 9 });

        // Enhanced to 100, 40 and 20; then the formula, the awakening and one level of strengthening.
        var bare = (Force: 100 + 30 + 30 + 20, Intelligence: 40 + 30 + 12 + 8, Troops: 20 + 30 + 18 + 12);
        Assert.Equal(bare, Detail(1, ECardBonusType.CBT_MagicWeapon));

        // Each has 8 force, 8 intelligence, and a talent of 20 and a twentieth; three of a suit add a skill worth 10.
        Receive(SC_SPIRIT_LIST_SYNC, new SCDataSpirit { items = [Spirit(1, 11), Spirit(2, 12), Spirit(3, 13)] });
        Assert.Equal((bare.Force + (3 * 33), bare.Intelligence + (3 * 30), bare.Troops + (3 * 21)),
            Detail(1, ECardBonusType.CBT_MagicWeapon));
        Assert.Equal((true, 10 + 10, 8),
            (weapon.IsSuitEnable(), Weapons.GetWeaponSkillZhanli(weapon), Weapons.GetSmeltTexiaoZhanli(weapon)));
        Assert.Equal(Ability(1, ECardAbility.CA_Zhanli) - CardAbilities.FromTable(General(1, 103)).Power,
            Weapons.GetWeaponZhanli(0, weapon));

        Receive(SC_SPIRIT_LIST_SYNC, new SCDataSpirit { type = 1, items = [Spirit(3, 21)] });
        Assert.Equal((false, 10), (weapon.IsSuitEnable(), Weapons.GetWeaponSkillZhanli(weapon)));

        // The talent's share follows the enhance level.
        ReceiveNumbers(SC_MWEAPON_ENHANCE, 9, 0, 20);
        Assert.True(weapon.GetSpiritAttr(0) > 3 * 33);

        static SpiritItem Spirit(int guid, int id) =>
            new() { guid = guid, csvID = id, level = 1, baseAttrID = [1, 2], talentAttrID = 3, bindWeaponID = 9 };
    }

    [Fact]
    public void ALineOfSmeltingAddsItsValueOrItsShareToOneAbility()
    {
        CSVMagicWeaponSmeltAttr.Instance().m_kItems[98] = new() { id = 98, nPassiveSkill = 30001 };
        CSVMagicWeaponSmeltAttr.Instance().m_kItems[99] = new() { id = 99, nPassiveSkill = 30005 };
        var blade = Blade(1, KitchenKnife);
        (blade.baseAttrs, blade.enhanceLev, blade.smeltAttrs) = ([7, 98, 5], 1, Pairs((98, 6), (99, 1250)));
        var weapon = Hold(blade);

        Assert.Equal([6, 12, 0], Enumerable.Range(1, 3).Select(static ability => Weapons.GetAddAttrsByPassiveSkill(1, ability)));
        Assert.Equal(("6", "12.5%", 24),
            (Weapons.FormatAttrValue(98, 6), Weapons.FormatAttrValue(99, 1250), Weapons.GetSmeltCitiaoZhanli(weapon, 1)));
    }

    [Fact]
    public void AnswersChangeTheWeaponsThatTheyName()
    {
        var (one, other) = (Hold(Blade(4, 104)), Hold(Blade(9, KitchenKnife)));
        Assert.Equal([11, 111], Weapons.GetMatchFormulas(4)!.Select(static formula => formula.id));

        ReceiveNumbers(SC_MWEAPON_RECAST, 4, 12, 0);
        Assert.Equal([LastBladeFormula], Weapons.GetMatchFormulas(4)!.Select(static formula => formula.id));
        Assert.False(one.isUnlockAwake);
        ReceiveNumbers(SC_MWEAPON_RECAST, 4, LastBladeFormula, DiamondBlade);
        ReceiveNumbers(SC_MWEAPON_SMRITI, 4, 9, 3, 10);
        ReceiveNumbers(SC_MWEAPON_LOCK, 4, 1);

        Assert.Equal(("Inlaid Ferry Oath", 5, true, true),
            (one.GetName(), one.GetQuality(), one.isUnlockAwake, one.GetLockState()));
        Assert.Equal((10, 3, 0), (one.GetEnhanceLev(), other.GetEnhanceLev(), one.DeepCopy().GetEnhanceLev()));
        Assert.True(Weapons.FillWeaponProto(one) is { guid: 4, enhanceLev: 10, locked: false, baseAttrs: [7, 3, 5] });

        ReceiveNumbers(SC_MWEAPON_DECOMPOSE, 9, 77);
        Assert.Equal([4], Weapons.GetMagicWeaponList().Keys);
    }

    /// <summary>Qu Baichuan is one of those for whom the first blade is made. Advice and question depend on that.</summary>
    [Theory]
    [InlineData(103, true)]
    [InlineData(Archer, false)]
    public void ARecastIsAGainOnlyInTheHandsForWhichItIsMade(int general, bool isGain)
    {
        Own(General(1, general));
        var weapon = Hold(Blade(4, 104));
        Field(new SCDataTroops.OneTroop { commandercardguid = 1, magicweaponguid = 4 });
        ReceiveNumbers(SC_MWEAPON_ENHANCE, 4, 0, 3);
        Assert.Equal((Weapons.GetWeaponZhanli(0, weapon), isGain), (Weapons.PowerAfter(weapon, null), Weapons.GainsByRecast(4)));
    }

    [Fact]
    public void AWeaponOfAnotherPlanCountsAsCarriedUnlessRolesChange()
    {
        var (carried, stronger) = (Hold(Blade(1, KitchenKnife)), Hold(Blade(2, KitchenKnife, 600)));
        Field(new SCDataTroops.OneTroop(), new SCDataTroops.OneTroop());
        Field(new SCDataTroops { planindex = 1, troops = [new(), new() { magicweaponguid = 1 }] });

        Assert.Equal((1, -1), (Weapons.GetMagicWeaponPosition(1, false), Weapons.GetMagicWeaponPosition(1, true)));
        Assert.True(MagicWeaponSort.CompareFunc(carried, stronger) < 0);
        Assert.True(MagicWeaponSort.CompareZhanliFunc(carried, stronger) > 0);
    }

    /// <summary>General 103, for whom it was made, stands where another plan has the weapon.</summary>
    [Fact]
    public void InListsAWeaponHasThePowerThatItHasInThePlanInUse()
    {
        Own(General(1, 103));
        var blade = Blade(4, DiamondBlade);
        blade.formulaID = LastBladeFormula;
        var weapon = Hold(blade);
        Field(new SCDataTroops.OneTroop { commandercardguid = 1 });
        Field(new SCDataTroops { planindex = 1, troops = [new() { magicweaponguid = 4 }] });

        Assert.True(Weapons.GetWeaponZhanli(0, weapon) > Weapons.GetWeaponZhanli(-1, weapon));
        Assert.Equal(Weapons.GetWeaponZhanli(-1, weapon), Weapons.GetWeaponZhanLiFromMap(4));
    }

    [Fact]
    public void ACommonWeaponSuitsEverybodyAndAnyOtherItsOwnKind()
    {
        const int Rope = 601;
        int[] bow = [(int)EEquipType.EQUIP_BOW];

        Assert.True(WeaponStages.Suits(bow, Rope));
        Assert.False(WeaponStages.Suits(bow, KitchenKnife));
        Assert.False(WeaponStages.Suits(null, Rope));
    }

    [Fact]
    public void ABetterPieceOfEquipmentReplacesTheOneBeforeIt()
    {
        var better = CSVEquipmentLevelInfo.Instance().GetItem(20000)!;
        better.nPreId = 10000;
        Receive(SC_Equipment_Asset,
            new EquipmentAsset
            {
                AssetData = [new() { EquipmentTypeID = better.nPreId }, new() { EquipmentTypeID = better.id + 1 }],
            });
        var equipment = SYSEquipmentSystem.Instance();

        Assert.Equal([better.id + 1], equipment.GetEquipmentByType(better.nType)!.Select(static piece => piece.EquipmentTypeID));
        Assert.Equal((better.id + 1, null),
            (equipment.GetEquipmentAssetData(better.id)!.EquipmentTypeID, equipment.GetEquipmentAssetData(better.nPreId)));

        ReceiveEvent(EGameEvent.GE_EQUIPMENT_ACTIVITY_RESULT, 44, 20, 43);
        ReceiveEvent(EGameEvent.GE_EQUIPMENT_ACTIVITY_RESULT, 44, 30, 43, 1);
        Assert.Equal((1, 30), (equipment.m_iFinishDataVersionID, equipment.m_iRewardResNum));
    }

    private static OneMagicWeapon Blade(int guid, int id, int experience = 0) =>
        new() { guid = guid, csvID = id, baseAttrs = [7, 3, 5], ultraAttrs = [Bold, None, None], ultraExps = [experience, 0, 0] };

    private static MagicWeapon Hold(OneMagicWeapon record)
    {
        Receive(SC_MWEAPON_ADD, new SCDataMagicWeapons { weapons = [record] });
        return Weapons.GetMagicWeapon(record.guid)!;
    }
}
