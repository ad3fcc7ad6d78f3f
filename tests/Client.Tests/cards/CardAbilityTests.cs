using Shared;
using velmorprotocol;
using Xunit;
using static Client.ECardAbility;
using static Shared.ECardBonusType;

namespace Client.Tests.cards;

/// <summary>Each source against numbers worked out by hand from the tables.</summary>
public sealed class CardAbilityTests : ArmyTest
{
    private const int Rebel = 605;
    private const int ShiningStar = 611;

    [Fact]
    public void AGeneralAloneHasHisTableLevelsAdvanceStonesAwakeningAndSkin()
    {
        var (gold, archer) = (General(1, Gold, 10, 1), General(2, Archer));
        (gold.arrStoneLevel, gold.arrStoneStar) = ([3, 1, 1, 1], [2, 0, 0, 1]);
        (archer.juexingActive, archer.juexingExp, archer.cardSkinId) = (true, 299, 802);
        Own(gold, archer);

        // A quarter more, cut off, and 5, 3 and 4 for each level.
        Assert.Equal((135 + 33 + 45, 80 + 20 + 27, 115 + 28 + 36), Detail(1, CBT_Group_Base));

        // Dragon stones give 5, 7 and 9 troops a star, and a finished level counts four;
        // a tortoise's first star gives 2 of each.
        Assert.Equal((2, 2, 20 + 28 + 18 + 2), Detail(1, CBT_Stone));

        var second = CSVCardJuexingTalent.Instance().Find(5, 2)!;
        Assert.Equal((second.addWu, second.addZhi, second.addBing), Detail(2, CBT_Juexing));
        Assert.Equal((30, 10, 20), Detail(2, CBT_CardSkin));
        Assert.Equal((135 + 45, 2 * (519 + 72), 0, -1),
            (Ability(1, CA_Wuli, [CBT_Level]), Ability(1, CA_Zhanli), Ability(1, CA_Morale), Ability(9, CA_Wuli)));
    }

    [Fact]
    public void FollowersGiveTheirShareAndPartnersMore()
    {
        Own(General(1, Archer), General(2, Partner), General(3, Gold, 1, 2), General(4, Partner));
        Field(new SCDataTroops.OneTroop { commandercardguid = 1, xianfengcardguid = 2, junshicardguid = 3, shinvcardguid = 4 });

        // Half of 213 and a quarter of that; four tenths of 80 and its half. The maid adds nothing.
        Assert.Equal((106 + 26, 48, 0), Detail(1, CBT_Group_Retinue));
        Assert.Equal((106 + 26, 106), (Ability(2, CA_Wuli, commander: 1), Ability(2, CA_Wuli, commander: 3)));
        Assert.Equal(213 + (2 * 132), SYSBuduiSystem.Instance().GetWarriorAbility(1, CA_Wuli));
        Assert.Equal(213, Cards.GetSingleCardAbility(1, CA_Wuli));
        Assert.Equal(("The Forge Gate", true, false), (Cards.CoopName(1, 2), Cards.IsCoopFinish(1, 0), Cards.IsCoopFinish(1, 1)));
    }

    [Fact]
    public void TechTakesItsShareOfWhatStandsBeforeIt()
    {
        var archer = General(1, Archer, 11);
        archer.arrStoneLevel = [9, 9, 9, 9];
        Own(archer, General(2, Partner));

        // The first rank of archers gives 2 %.
        Receive(ProtocolType.SC_SOLDIRES,
            new SCDataSoldiresTech { soldires = [new(), new() { level = 1, itemsLevel = [0, 0, 0, 0] }] });

        Assert.Equal((303 / 50, 175 / 50, 242 / 50), Detail(1, CBT_Tech));
        Assert.Equal(213 + 4, Ability(1, CA_Wuli, [CBT_Tech]));
        Assert.Equal((0, 0, 0), Detail(2, CBT_Tech));
    }

    [Fact]
    public void BattleArrayAndFormationAreForCommandersOnly()
    {
        Own(General(1, Archer), General(2, Partner), General(3, Partner));
        Field(new SCDataTroops
        {
            troops = [new() { commandercardguid = 1 }, new() { commandercardguid = 2 }],
            battle_formation = 1,
            battle_formation_pos = [1, 0, 0, 0, 2],
        });
        SYSBuduiSystem.Instance().OnRecBattleFormationLevelData([1, 1, 2, 2, 2, 0]);
        Receive(ProtocolType.SC_DATA_MYASSETS,
            new SCDataMyAssets { resources = [new() { groupID = (int)ERewardType.RG_NORMAL, valueGroup = Pairs((65, 918)) }] });
        Tick(2, 0.02f);

        // Level 2 of the array is 2 %. The formation has 10, and a fifth of the 20 of the one bound to it.
        Assert.Equal(((4, 2, 3), (14, 14, 14)), (Detail(1, CBT_BattleArray), Detail(1, CBT_BattleFormation)));
        Assert.Equal(2 * 520, Ability(3, CA_Zhanli));

        // The fifth seat's skill is worth 40, the first one's 10.
        Assert.Equal((2 * 571) + 40, Ability(2, CA_Zhanli));
        Assert.Equal((2 * 571) + 10, Ability(1, CA_Zhanli));

        Receive(ProtocolType.SC_BATTLEARRAY_INFO, new SCBattleArrayInfo { battleArrayRank = 1 });
        Assert.Equal((31, 18, 27), Detail(1, CBT_BattleArray));
    }

    [Fact]
    public void RebelFateAndDestinyAddAbilitiesSkillsAndPower()
    {
        var (rebel, star) = (General(1, Rebel), General(2, ShiningStar));
        rebel.rebelFateTalent = Pairs((1, 5), (3, 2));
        (star.mingmenLvl, star.mingweiExp) = (1, 250);
        Own(rebel, star);
        var (card, table) = (Cards.FindOneCard(1)!, CardAbilities.FromTable(rebel));

        Assert.Equal((68, 8, 8), Detail(1, CBT_RebelFate));
        Assert.Equal(table.Power + (2 * 84) + 40, Ability(1, CA_Zhanli));
        Assert.Equal((0, false, ""),
            (card.GetRebelFateSkill(), card.GetIsFinishRebelFate(), Cards.GetCardSpecialEffect0Path(card)));

        card.SetRebelFateTalent(Cards.GetMaxRebelFateTalent(Rebel));
        Assert.True(card.Clone().GetIsFinishRebelFate() && Cards.IsFinishRebelFateDisanxi(Rebel, card.GetRebelFateSkill()));
        Assert.NotEmpty(Cards.GetCardSpecialEffect0Path(card));
        Assert.NotNull(Cards.GetFateOutLine(card.GetRebelFateSkill(), 5));

        // The first gate with its five steps, two steps of the second, and a skill worth 10.
        var points = 30 + 40 + 8 + 10;
        Assert.Equal((points, 21081), (Cards.FindOneCard(2)!.TianMingJiangli, Cards.FindOneCard(2)!.BingJiaSkillID));
        Assert.Equal(CardAbilities.FromTable(star).Power + (2 * points) + 10, Ability(2, CA_Zhanli));
    }

    [Fact]
    public void ASkillTextShowsMoreForAStrongerGeneral()
    {
        var stoned = General(2, Gold, 30);
        stoned.arrStoneLevel = [9, 9, 9, 9];
        Own(General(1, Gold, 30), stoned);

        var plain = Cards.GetCardSkillDesc(1);

        Assert.Matches(@"\d", plain);
        Assert.DoesNotContain("_param", plain);
        Assert.NotEqual(plain, Cards.GetCardSkillDesc(2));
        Assert.Equal(plain, Cards.GetCardSkillDesc(Cards.FindOneCard(2), false));
    }

    [Fact]
    public void AKungfuGeneralHasTheModesStrengthWhateverThePlayerHasLearned()
    {
        CSVKungfuWarriorStrength.Instance().m_kItems.Clear();
        CSVKungfuWarriorStrength.Instance().m_kItems[1] = new() { id = 1, iQuality = 5, iLevel = 11, iStone = 1, iTech = 1 };
        Receive(ProtocolType.SC_SOLDIRES, new SCDataSoldiresTech { soldires = [new(), SoldierTechs.Complete(5)] });
        var card = Cards.KungfuCard(Archer)!;

        // In between, a card is made whose quality has no row in this mode: that must not change the first.
        Assert.Equal(1, Cards.KungfuCard(Gold)!.GetLevel());
        Assert.True(Cards.GetKungfuCardAbility(card, CA_Wuli, out var force, null));

        Assert.Equal(303 + (int)(303 * SoldierTechs.Shares(1, SoldierTechs.Complete(1)).Force) + 15 + 6, force);
    }

    [Fact]
    public void TalentPointsAreThoseReachedLessThoseSpent()
    {
        var archer = General(1, Archer);
        (archer.juexingActive, archer.juexingExp, archer.juexingTalent) = (true, 700, [2, 0, 0, 0]);
        Own(archer, General(2, Gold, 1, 2));
        var (card, awakening) = (Cards.FindOneCard(1)!, SYSJueXing.Instance());

        Assert.Equal((4, 2, 1, 1),
            (card.GetJueXingLevel(), awakening.OnGetJueXingGrade(card), awakening.GetJueXingPoint(card),
                awakening.GetJueXingMaxLv(card)));
        Assert.Equal([awakening.GetCardTalentIDList(card.Style())[1]], awakening.GetCardJueXingPassiveSkill(card));
        Assert.Equal(1600, awakening.GetExpOfCard([2, 99]));
    }
}
