using Client.Tests.cards;
using Shared;
using velmorprotocol;
using Xunit;
using static Client.ItemDataTypeIndex;

namespace Client.Tests.runes;

public sealed class RuneTests : ArmyTest
{
    // Rows of attributes.
    private const int Force = 1;
    private const int ShareOfForce = 4;
    private const int ShareOfAll = 10;

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    [Theory]
    [InlineData(new[] { 1, 2, 3 }, new int[0])]
    [InlineData(new[] { 2, 1, 1, 2, 1 }, new[] { 21101, 21241 })]
    [InlineData(new[] { 1, 1, 1, 1, 2, 2 }, new[] { 21101, 21241, 21132 })]
    public void TwoRunesOfASetGiveOneEffectAndFourBoth(int[] sets, int[] effects)
    {
        Hold([.. sets.Select(static (set, slot) => Rune(slot + 1, set, slot + 1))]);
        Assert.Equal(effects, new RuneTroopInfo(0, [.. Enumerable.Range(1, 6)]).GetSuits());
    }

    [Fact]
    public void WornRunesAddValuesAndSharesOfTheBaseToEveryCommander()
    {
        Hold(Rune(11, 1, 1, (Force, 8), (ShareOfForce, 500)), Rune(12, 2, 2, (Force, 4), (ShareOfAll, 1000)),
            Rune(13, 1, 3, (Force, 1000)));
        Own(General(1, Archer), General(2, Partner));
        Field(new SCDataTroops { troops = [new() { commandercardguid = 1 }], rune = [11, 12, 0, 0, 0, 0] });

        // 12 + 10.65 + 21.3, 12.5 and 18.2, rounded.
        Assert.Equal((44, 13, 18), Detail(1, ECardBonusType.CBT_Rune));
        Assert.Equal((0, 0, 0), Detail(2, ECardBonusType.CBT_Rune));
        Assert.Equal((2, -1, true), (Runes.GetRuneTroopPos(12, true), Runes.GetRuneTroopPos(13, false), Runes.HasNotice()));

        // The third one is worn by another plan, and can't be had.
        Field(new SCDataTroops { planindex = 1, rune = [0, 0, 13, 0, 0, 0] });
        Assert.Equal((3, -1, false), (Runes.GetRuneTroopPos(13, false), Runes.GetRuneTroopPos(13, true), Runes.HasNotice()));
    }

    [Fact]
    public void ASkillReachesTheGeneralsOfItsRange() =>
        Assert.Equal([3, 4, 7, 12, 14, 21],
            Enumerable.Range(0, 25).Where(static range => SYSRuneSystem.IsSkillRanged(new Card(Archer, 1, 0, 0, 0, 0), range)));

    [Fact]
    public void EachChangeOfTheBagRaisesItsOwnCounter()
    {
        Hold(Rune(1, 1, 1, (Force, 8)), Rune(2, 1, 2));
        var plan = new RunePlanData();
        plan.SetData(3, "First", -1, [1, 2, 0, 0, 0, 0]);

        Receive(ProtocolType.SC_ITEM_ADD, Bag(ITEM_OP_TTYPE.EITEM_REFINE, Rune(1, 1, 1, (Force, 12))));
        Receive(ProtocolType.SC_ITEM_DELETE, Bag(ITEM_OP_TTYPE.EITEM_SMRITI, Rune(2, 1, 2)));

        Assert.Equal([2, 0, 1, 0, 0, 1],
            Enumerable.Range(0, (int)IDTI_MAX).Select(static kind => Runes.GetDataDirtyFlag((ItemDataTypeIndex)kind)));
        var left = Assert.Single(Runes.GetRuneList().Values);
        Assert.Equal((12, 3), (Runes.ParseRune(Runes.FillRuneProto(left))!.MainAttr.get_value(Force), left.GetFirstPlanId()));
    }

    [Theory]
    [InlineData(1015, 1234, "1234")]
    [InlineData(11015, 1239, "12.3%")]
    [InlineData(11015, 70, "0.7%")]
    [InlineData(10001, -1234, "-12.4%")]
    public void AShareIsWrittenRoundedDown(int type, int value, string text) =>
        Assert.Equal(text, Runes.FormatAttrValue(type, value));

    [Theory]
    [InlineData(1, 3, 4, "3 > 4")]
    [InlineData(4, 171, 180, "1.7% > 1.8%")]
    [InlineData(4, 171, 174, "1.71% > 1.74%")]
    public void EveryStepOfRefiningIsSeen(int attribute, int before, int after, string text) =>
        Assert.Equal(text, UIRuneRefine.Step(attribute, before, after));

    [Fact]
    public void TheSummaryHasALineForEachKindOfValue()
    {
        const int Slower = 99;
        CSVPassiveSkill.Instance().m_kItems[Slower] = new() { id = Slower, nType = 69 };
        var values = new stValueGroup();
        values.push_back_pair(Slower, -30);
        Array.ForEach([(Force, 12), (ShareOfForce, 500)],
            pair => values.push_back_pair(CSVRuneAttr.Instance().GetItem(pair.Item1)!.nPassive, pair.Item2));

        var lines = Runes.FormatSuitAttrsDes(values);

        Assert.Equal(("[FEDC6F]Force  [73ff72]5.0%+12[-][-]", "[999999]Speed  0[-]", "[FEDC6F]Slowness  [73ff72]30[-][-]"),
            (lines[0], lines[10], lines[11]));
    }

    [Fact]
    public void BreakingASetThatWidensTheFormationWarnsOnlyOfTroopsOutThere()
    {
        Hold(Rune(11, 1, 1), Rune(12, 1, 2), Rune(13, 2, 3));
        Field(new SCDataTroops { troops = [At(row: 3, FormationField.Columns - 1), At(row: 3, -1)], rune = [11, 12, 13, 0, 0, 0] });

        Assert.True(Runes.GetErrorBuZhenAreaTip(12, out var warning));
        Assert.Equal("Without it, troops would stand outside: Right\n", warning);
        Assert.False(Runes.GetErrorBuZhenAreaTip(13, out _));

        static SCDataTroops.OneTroop At(int row, int column)
        {
            var place = FormationField.ToRelative(FormationField.Troops().CentreOf(row, column));
            return new() { fx = place.X, fy = place.Y };
        }
    }

    [Fact]
    public void TheTechPathIsAllEarlierRanksAndWhatThisOneHas()
    {
        const EMiliType Arm = EMiliType.MT_GongBing;
        Assert.Empty(TechSystem.GetPlayerTechUpgradePath(Arm));

        Receive(ProtocolType.SC_SOLDIRES,
            new SCDataSoldiresTech { soldires = [new(), new() { level = 3, itemsLevel = [4, 2, 0, 1] }] });

        var path = TechSystem.GetPlayerTechUpgradePath(Arm);
        Assert.Equal((39, 80, false), (path.Count, TechSystem.GetFullTechUpgradePath(Arm).Count, TechSystem.IsTechEmpty()));
        Assert.Equal(path, TechSystem.GetPlayerBeforeTechPath(Arm).Concat(TechSystem.GetPlayerCurrentTechPath(Arm)));
        Assert.Equal((path[^2], null, null),
            (TechSystem.GetCurrentTechLevelItem(Arm, 1), TechSystem.GetCurrentTechLevelItem(Arm, 2),
            TechSystem.GetNextTechLevelItem(Arm, 0)));
        Assert.Equal((3 * 0.02) + path.Sum(static step => step.fWuliBonus),
            TechSystem.GetAbilityBonus(Arm, ECardAbility.CA_Wuli, false), 6);
    }

    // The first attribute is the main one.
    private static Item Rune(int guid, int set, int position, params (int, int)[] attributes) => new()
    {
        iGuid = guid,
        iCsvId = Runes.GetRuneCsvID(set, position, 1),
        kAttr = [new() { groupID = 2, valueGroup = Pairs([.. attributes.Take(1)]) },
            new() { groupID = 3, valueGroup = Pairs([.. attributes.Skip(1)]) }],
    };

    private static SCItemAssets Bag(ITEM_OP_TTYPE operation, params Item[] runes) =>
        new() { iOpType = (int)operation, kBags = [new() { iBagType = (int)BAG_TYPE.EBAG_RUNE, kItems = [.. runes] }] };

    private static void Hold(params Item[] runes) => Receive(ProtocolType.SC_ITEM_ASSET, Bag(ITEM_OP_TTYPE.EITEM_SYNC, runes));
}
