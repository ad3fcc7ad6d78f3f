using System.Numerics;
using Client.Shown;
using Engine;
using Shared;
using Xunit;
using static Client.Warrior.eGroupAction;
using static Shared.EMiliType;

namespace Client.Tests.battle_view;

public sealed class WarriorTests : FieldTest
{
    [Theory]
    [InlineData(MT_QiangBing, QualityLevel.High, 12)]
    [InlineData(MT_FangQiang, QualityLevel.Low, 3)]
    [InlineData(MT_GongBing, QualityLevel.Low, 2)]
    [InlineData(MT_QiBing, QualityLevel.Medium, 4)]
    [InlineData(MT_Tower, QualityLevel.Low, 1)]
    public void ATroopHasFewerUnitsAtLowQuality(EMiliType arm, QualityLevel quality, int units) =>
        Assert.Equal(units, TroopOutfit.UnitCount(arm, quality));

    [Fact]
    public void BothSidesStandInTheirColoursUnderTheirGeneralsOwnHeads()
    {
        Open([Troop(MT_QiangBing, -20), Troop(MT_FangGong, -30, 12)], [Troop(MT_QiBing, 20)]);
        string Dyes(int gid) =>
            UnitsOf(gid).Select(unit => unit.GetSceneObject().GetBelow<BakedDrawable>()!.SharedMaterial!.MainTexture!.Name)
                .Distinct().Single();
        Assert.Equal(["Soldier/soldiers_red_1", "Soldier/bzzf_soldier_red", "Soldier/soldiers_blue_1"],
            new[] { Red, Red + 1, Blue }.Select(Dyes));
        Assert.Equal([new(20, 0, 0), new(-20, 0, 0), new Vector3(-30, 0, 12)], Field.GetWarriors()!.GetLiveWarriorPositions());
        Assert.All(UnitsOf(Blue).Skip(1), soldier => Assert.True(soldier.GetPos().X > 20));
        Assert.Equal($"{Rider.Heads}{Card}", At(Red).GetCommander()!.GetSceneObject().GetBelow<MeshDrawable>()!.Mesh!.Name);
        Assert.Null(Battlefield.Find(20000));
    }

    [Fact]
    public void TheTroopsOfTheFormationFieldAreTakenOver()
    {
        var group = new SceneObject(TroopOutfit.GroupName(Red, ESide.SIDE_Red),
            new SceneObject(Battlefield.SoldierRootName).Transform);
        var standing = Battlefield.Load(Client.Shown.WarriorDesc.GetBossModel(MT_QiangBing));
        standing.Transform.SetParent(group.Transform);
        TroopOutfit.Dye(standing.GetBelow<BakedDrawable>()!, TroopOutfit.DyesOf(MT_QiangBing, ESide.SIDE_Red, 1));
        Ranks.Muster([standing], null, ESide.SIDE_Red);
        Tick(2, 0);
        Open();
        Assert.Same(standing, At(Red).GetCommander()!.GetSceneObject());
        Assert.Equal(VelmorDef.MAX_SOLDIRE_QIANGBING, group.Transform.ChildCount);

        Run(.1f);
        MessageHelper.Broadcast(MessageName.MN_ObjectFadeBlack, FadeBlackCtrl.FadeOP.FS_NORMAL_TO_DARK);
        Run(.3f);
        Assert.All(group.GetAllBelow<BakedDrawable>(),
            figure => Assert.Equal(.35f, figure.SharedMaterial!.GetColor("_FadeColor").R, .01f));
    }

    [Fact]
    public void OnlyTheFirstTwoTalentsAddToATroop()
    {
        static CSVPassiveSkill.Item Talent(int id, EPassiveSkill kind, float more) =>
            CSVPassiveSkill.Instance().m_kItems[id] = new() { id = id, nType = (int)kind, fTroopBuffs = more };
        var (might, armour, troop) =
            (Talent(1, EPassiveSkill.ES_XiongShi, .1f), Talent(2, EPassiveSkill.ES_BingJia, 100), Troop(MT_QiBing, 0));
        troop.passiveskills = [might.id, -1, armour.id, might.id];
        Assert.Equal(1420 * CSVDamageFormula.Instance().GetItem(0)!.fHPTroopsCoef,
            BattleWarriors.Describe([troop])!.GetGroupDefAt(0)!.m_fHP, .01f);
    }

    [Fact]
    public void UnitsFallFromTheLastAndStayDown()
    {
        Open();
        var (troop, share) = (At(Red), At(Red).GetHP() / 12);
        List<int> fallen = [];
        MessageHelper.AddListener<int, int>(MessageName.MN_SoldireDead, (_, unit) => fallen.Add(unit));

        troop.ChangeTotalSheildPoint(share);
        troop.HpChangeDecrese(-share * 3.5f, EDamageType.DT_Skill, true, false);
        Assert.Equal([11, 10], fallen);
        Assert.Equal(0, troop.GetShieldPoint());

        Run(1);
        troop.HpChangeIncrease(share * 2, true);
        troop.Idle();
        Run(1);
        Assert.Equal((10, "die"), (troop.GetAliveCount(), Shown(troop.GetUnitAt(11)!)));

        troop.HpChangeDecrese(-1e8f, EDamageType.DT_Hand2Hand, true, false);
        Assert.Equal(Enumerable.Range(0, 12).Reverse(), fallen);
        Run(5.5f);
        Assert.All(UnitsOf(Red), unit => Assert.False(unit.GetSceneObject().Active));
    }

    [Fact]
    public void SoldiersMarchWithTheirCommanderAndNobodyGlides()
    {
        Open();
        for (var round = 1; round <= 15; round++)
        {
            At(Red).CommanderGoto(new Vector3(-4, 0, round), .2f);
            At(Red).SetAction(GA_MOVE);
            Run(.2f);
        }

        At(Red).Idle();
        var places = UnitsOf(Red).Select(unit => unit.GetPos()).ToArray();
        Run(8, () =>
        {
            foreach (var (i, unit) in UnitsOf(Red).Index())
            {
                Assert.True(unit.GetPos() == places[i] || Shown(unit) == "run" || unit.ArriveTarget());
                places[i] = unit.GetPos();
            }
        });
        Assert.All(UnitsOf(Red).Skip(1), soldier => Assert.Equal(StateID.UNIT_SID_IDLE, soldier.GetCurrentStateID()));
        Assert.All(UnitsOf(Red), unit => Assert.InRange(unit.GetPos().Z, 4, 15.1f));
    }

    [Fact]
    public void InAMeleeNoMoreThanThreeGoForOneWhoStands()
    {
        Open();
        At(Blue).HpChangeDecrese(-At(Blue).GetHP() * .85f, EDamageType.DT_Hand2Hand, false, false);
        At(Red).GetAttackTargetMgr().SetTargetWarrior(Blue);
        At(Red).SetAction(GA_HAND2HAND_ATTACK);
        HashSet<Unit> struck = [];
        Run(8, () => struck.UnionWith(UnitsOf(Red).Skip(1)
            .Where(soldier => Shown(soldier).StartsWith("attack", StringComparison.Ordinal))));

        var foes = struck.Select(soldier => soldier.GetEnemyPos(out var foe) ? foe : default).CountBy(foe => foe).ToDictionary();
        Assert.Equal(UnitsOf(Blue).Take(2).ToDictionary(unit => unit.GetPos(), _ => 3), foes);
    }

    [Fact]
    public void AChargeThrowsSoldiersBackUnlessTheFightIsPaused()
    {
        Open();
        At(Blue).GetAttackTargetMgr().SetTargetWarrior(Red);
        At(Blue).SetAction(GA_HAND2HAND_ATTACK);
        Run(.5f);
        float Front() => UnitsOf(Blue).Skip(1).Average(soldier => soldier.GetPos().X);
        var before = Front();

        Field.GetWarriors()!.Pause();
        At(Blue).SetSufferTuji(Vector3.UnitX);
        Run(1);
        Assert.Equal(before, Front());

        Field.GetWarriors()!.Resume();
        Run(.3f);
        Assert.InRange(Front() - before, 4, 14);
    }

    [Fact]
    public void EveryArcherLoosesOneArrowADrawAndItComesDownOnTheEnemy()
    {
        Open([Troop(MT_GongBing, -15)], [Troop(MT_QiangBing, 15)]);
        var mesh = Field.GetArrowPoolScript()!.Owner.Get<MeshDrawable>()!.Mesh!;
        At(Red).SetAction(GA_GONGBING_SHEJI);
        At(Red).SetLongDistanceAttackTarget(At(Blue).GetPos());

        var (flying, landed) = (new Dictionary<int, Vector3>(), new List<Vector3>());
        Run(1.9f, () =>
        {
            foreach (var (slot, corners) in mesh.Points.Chunk(MissilePool.VERTICES_COUNT_PER_ARROW).Index())
            {
                if ((corners[0] + corners[3]) / 2 is { Y: > 0 } middle)
                {
                    flying[slot] = middle;
                }
                else if (flying.Remove(slot, out var last))
                {
                    landed.Add(last);
                }
            }
        });
        Assert.Equal(VelmorDef.MAX_SOLDIRE_GONGBING, landed.Count);
        Assert.All(landed, arrow => Assert.InRange(Vector3.Distance(arrow, At(Blue).GetPos()), 0, 8));
    }

    [Fact]
    public void ABallistaLoosesOneStoneAShotAndNoneOnceItRests()
    {
        const int Ballista = 50, Golem = 2;
        const float BetweenShots = .8f;
        Open(null, [Troop(MT_QiangBing, 15)]);
        Field.GetWarriors()!.AddWarrior(Ballista, ESide.SIDE_Red, new WarriorDesc(
            MT_Turret, CSVEquipmentGolem.Instance().GetItem(Golem)!.strModel, "", 100, new Vector3(-15, 0, 0), nzhanfa: 0, Golem,
            skillID: 0, fPower: 0, nAdvLevel: 0, nLevel: 0, hasMatchWeapon: false, ability: 0, creature: true, nSoldierLevel: 1,
            nJoinRound: 0, nController: 0, skinID: 0), false);
        Run(.2f);

        var (stones, flown) = (0, float.MaxValue);
        for (var shot = 0; shot < 5; shot++)
        {
            At(Ballista).SetAction(GA_TURRET_SHEJI);
            At(Ballista).SetLongDistanceAttackTarget(At(Blue).GetPos());
            Run(BetweenShots, Count);
        }

        Assert.Equal(5, stones);
        At(Ballista).SetAction(GA_IDLE);
        Run(3, Count);
        Assert.Equal(5, stones);

        void Count()
        {
            var now = Scenes.All<CurveAnimAffector>().FirstOrDefault()?.m_movingTime ?? float.MaxValue;
            stones += now < flown ? 1 : 0;
            flown = now;
        }
    }

    [Fact]
    public void ABattleThatIsLeftHearsNothingMore()
    {
        Open();
        var troop = At(Red);
        troop.GetData().m_nLifeRound = 5;
        Round(1);
        Scenes.DestroyNow(Field.Owner);
        Round(2);
        Assert.Equal((4, 0, null), (troop.GetData().m_nLifeRound, troop.GetUnitCount(), Battlefield.Current));
    }
}
