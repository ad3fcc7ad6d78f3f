using System.Numerics;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.battle_view;

public sealed class BarTests : FieldTest
{
    private UIHPBarItem Bar => Field.GetUIHPMgr()!.BarOf(Blue)!;

    private IEnumerable<string> Cells => Bar.m_kHPCellsMgr.Owner.GetAllBelow<Widgets.UISprite>()
        .OrderBy(cell => cell.Transform.LocalPosition.Y).Select(cell => cell.Sprite);

    private IEnumerable<string> Numbers => Bar.Owner.GetAllBelow<UIAtlasTypography>()
        .Select(row => string.Concat(row.m_kSpriteList.Where(sprite => sprite.Owner.Active)
            .Select(sprite => sprite.Sprite.Replace("Num", ""))));

    private Vector2 OnScreen(Component part) =>
        Camera.All.First(camera => camera != Eye).WorldToScreen(part.Transform.Position).AsVector2();

    private float HeightOf(Component part) => OnScreen(part).Y;

    [Theory]
    [InlineData(1136, 640)]
    [InlineData(2272, 1136)]
    public void ABarNamesItsGeneralAndStandsOverHim(int width, int height)
    {
        const int HuoLieTwelfthWall = 601;
        var general = Troop(EMiliType.MT_QiangBing, 4);
        general.csvid = HuoLieTwelfthWall;
        Open(null, [general]);
        View.SetSize(width, height);
        Run(.1f);
        var over = Eye.WorldToScreen(At(Blue).GetPos() + new Vector3(0, 4.5f, 0));
        Assert.Equal(("Huo Lie, Twelfth Wall", "bg_blue"), (Bar.m_kName.text, Bar.m_kBackGround.Sprite));
        Assert.InRange(Vector2.Distance(over.AsVector2(), OnScreen(Bar)), 0, 1);
    }

    [Fact]
    public void NamesKeepTheirDistanceToTheHatsWhileTheCameraPasses()
    {
        Open([Troop(EMiliType.MT_QiangBing, -40)]);
        Run(1);
        List<float> distances = [];
        for (var frame = 0; frame < 90; frame++)
        {
            Eye.Transform.Position += Eye.Transform.Forward * .05f;
            Tick(1, Step);
            var hat = Eye.WorldToScreen(At(Blue).GetPos() + new Vector3(0, 8.2f, 0));
            distances.Add(HeightOf(Bar.m_kBackGround) - hat.Y);
        }

        // Drawing on whole pixels moves it by up to a pixel.
        Assert.InRange(distances.Max() - distances.Min(), .5f, 1.1f);
    }

    [Fact]
    public void InAMeleeEachBarKeepsItsWordsAndItsPlace()
    {
        Open([Troop(EMiliType.MT_QiangBing, 0), Troop(EMiliType.MT_QiangBing, .5f)],
            [Troop(EMiliType.MT_QiangBing, 1), Troop(EMiliType.MT_QiBing, 2)]);
        Run(2);
        UIHPBarItem[] bars = [.. new[] { Red, Red + 1, Blue, Blue + 1 }.Select(gid => Field.GetUIHPMgr()!.BarOf(gid)!)];
        Assert.All(bars, static bar => Assert.Equal((1, 1), (bar.m_kName.Alpha, bar.m_kBody.Transform.LocalScale.X)));
        var heights = bars.Select(bar => HeightOf(bar.m_kBackGround)).Order().ToList();
        Assert.All(heights.Zip(heights.Skip(1)), static pair => Assert.True(pair.Second - pair.First > 35));
    }

    [Fact]
    public void CellsShowLifeAndShieldAndAFallenGeneralsBarStaysAway()
    {
        Open();
        var tenth = At(Blue).GetHP() / 10;
        Assert.Equal(Enumerable.Repeat("blood_1", 10), Cells);

        At(Blue).HpChangeDecrese(-tenth * 6.5f, EDamageType.DT_Skill, true, false);
        At(Blue).ChangeTotalSheildPoint(tenth * 1.5f);
        Run(Step);
        Assert.Equal([.. Enumerable.Repeat("blood_1", 4), "purple_1", "purple_1"], Cells);

        At(Blue).SetAllDeath();
        Field.GetUIHPMgr()!.ShowAll();
        Assert.False(Bar.Owner.Active);
    }

    [Fact]
    public void BlowsOfASecondAreOneNumberAndSkillsHaveTheirOwn()
    {
        SYSServerSystem.Instance().BeConnectLan = true;
        Open();
        Round(1);
        At(Blue).HpChangeDecrese(-30, EDamageType.DT_Hand2Hand, false, false);
        At(Blue).HpChangeDecrese(-77.4f, EDamageType.DT_Fire, true, false);
        At(Blue).HpChangeIncrease(9, true);
        Round(2);
        At(Blue).HpChangeDecrese(-12, EDamageType.DT_Hand2Hand, false, false);
        Run(Step);
        Assert.Equal(["77", "9"], Numbers);

        At(Blue).GetData().m_bCritDamage = true;
        Round(1 + SYSBattleSystem.Instance().m_nFramesPerSecond);
        Run(Step);
        Assert.Equal(["77", "9", "Crit42"], Numbers);
        var rows = Bar.Owner.GetAllBelow<UIAtlasTypography>().ToList();
        Assert.True(rows[2].scale > rows[0].scale * 1.2f, "A deadly blow is no larger than others.");
    }

    [Fact]
    public void WhatHitsATroopAtOnceHasANumberOfItsColourForEachKind()
    {
        SYSServerSystem.Instance().BeConnectLan = true;
        Open();
        Round(1);
        At(Red).HpChangeDecrese(-.3f, EDamageType.DT_Sheji, true, false);
        At(Blue).HpChangeDecrese(-20, EDamageType.DT_Sheji, true, true);
        At(Blue).HpChangeDecrese(-70, EDamageType.DT_Fire, true, false);
        Round(2);
        Run(Step);
        Assert.Equal([("0", Color.Red)], Coloured(Red));
        Assert.Equal([("20", UIHPBarItem.DamageNumLogic.Violet), ("70", new Color32(255, 235, 4))], Coloured(Blue));

        IEnumerable<(string Number, Color Colour)> Coloured(int gid) => Field.GetUIHPMgr()!.BarOf(gid)!.Owner
            .GetAllBelow<UIAtlasTypography>().Select(static row => (string.Concat(row.m_kSpriteList
                .Where(static sprite => sprite.Owner.Active).Select(static sprite => sprite.Sprite[3..])),
                row.m_kSpriteList[0].color with { A = 1 }));
    }

    [Fact]
    public void ABarStepsAsideFromAPanelOfTheScreen()
    {
        Open();
        Run(1);
        var panel = new SceneObject("Panel", Field.GetUIHPMgr()!.Transform) { Layer = Bar.Owner.Layer }.Add<Widgets.UISprite>();
        panel.SetSize(120, 60);
        panel.Transform.Position = Bar.m_kBody.Transform.Position;
        panel.Owner.Add<UICover>();
        Run(2);
        var way = OnScreen(panel) - OnScreen(Bar.m_kBackGround);
        Assert.True(MathF.Abs(way.X) > 90 || MathF.Abs(way.Y) > 30, $"The bar is still under the panel: {way}");
    }

    [Fact]
    public void NumbersOfTroopsOnOneSpotLieNeitherOnEachOtherNorOnABar()
    {
        Open(blue: [Troop(EMiliType.MT_QiangBing, 4), Troop(EMiliType.MT_QiBing, 4), Troop(EMiliType.MT_GongBing, 4)]);
        Run(1);
        Round(1);
        for (var gid = Blue; gid < Blue + 3; gid++)
        {
            At(gid).HpChangeDecrese(-770, EDamageType.DT_Fire, true, false);
        }

        Round(2);
        Run(.6f);
        var heights = Scenes.All<UIAtlasTypography>().Select(HeightOf).Order().ToList();
        var bars = Enumerable.Range(Blue, 3).Select(gid => HeightOf(Field.GetUIHPMgr()!.BarOf(gid)!.m_kHPCellsMgr)).ToList();
        Assert.Equal(3, heights.Count);
        Assert.All(heights.Zip(heights.Skip(1)), pair => Assert.True(pair.Second - pair.First > 12));
        Assert.All(heights, number => Assert.All(bars, bar => Assert.True(MathF.Abs(number - bar) > 12)));
    }

    [Fact]
    public void ChangesWaitForThePauseToEnd()
    {
        Open();
        var data = At(Blue).GetData();
        (data.m_fForceChange, data.m_nForceChangeDirtyFlag, Field.m_bFightingIsPausing) = (-25, 1, true);
        Run(.1f);
        Assert.Empty(Numbers);
        Field.m_bFightingIsPausing = false;
        Run(.1f);
        Assert.Equal(["ForceSub-25"], Numbers);
    }

    [Theory]
    [InlineData(1, "DamageAdd12")]
    [InlineData(2, "GuardAdd12")]
    public void WhatARageStrengthensIsWrittenInPoints(int kind, string written)
    {
        Open();
        var data = At(Blue).GetData();
        (data.m_nRageDamageChangeType, data.m_fRageDamageChange, data.m_nRageDamageChangeDirtyFlag) = (kind, 12, 1);
        Run(.1f);
        Assert.Equal([written], Numbers);
    }

    [Fact]
    public void AChargeShowsItsCountAndTellsTheBattleItsStage()
    {
        Open();
        At(Blue).SetChargeStatus((int)EChargeStatus.ECS_CHARGING, 150, 300, 2170, Blue);
        Run(Step);
        Assert.Equal(["UI/_Word/icon_ChargeNumber9_tex", "UI/_Word/icon_ChargeNumber9_tex"],
            Bar.m_kChargeNums.Select(digit => digit.Texture!.Name));
        Assert.Equal(1, SYSBattleSystem.Instance().m_kChargeData[Blue]);

        At(Blue).SetChargeStatus((int)EChargeStatus.ECS_ACTED, 0, 0, 2170, Blue);
        Run(Step);
        Assert.False(Bar.m_kChargeObj.Active);
    }

    [Fact]
    public void TriggersThatFindNoRowWaitTheirTurn()
    {
        Open();
        var list = Field.GetEquipmentTriggerInfo()!;
        var icons = CSVEquipmentEffect.Instance().m_kItems.Values.Select(row => row.strIcon).ToList();
        icons.ForEach(icon => list.AddInfo(Card, icon, true, false, 0, 0));
        Assert.True(icons.Count > list.m_kItem.Count);

        List<string> told = [];
        Run(20, () =>
            told.AddRange(list.m_kItem.Where(row => row.Owner.ActiveInScene).Select(row => row.m_kEquipIcon!.Texture!.Name)));
        Assert.Equal(icons.Order(), told.Distinct().Order());
        Assert.DoesNotContain(list.m_kItem, row => row.Owner.Active);
    }
}
