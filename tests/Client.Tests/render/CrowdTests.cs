using System.Numerics;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.render;

public sealed class CrowdTests : ClientTest
{
    private readonly Crowd _crowd;

    public CrowdTests()
    {
        Tick();
        GameContent.Load();
        var soldier = new SceneObject("soldier").Add<BakedDrawable>();
        soldier.Model = new BakedModel(new Mesh { Points = new Vector3[3], Triangles = [0, 1, 2] }, new Vector4[9],
            [new("idle2", 0, 1, true), new("run", 1, 1, true), new("die", 2, 1, false)]);
        soldier.SharedMaterial = new Material("Lit/Texture");
        var system = ImposterSystem.getInstance();
        system.m_imposterPool =
            [new() { m_name = "qiangbing", m_lod0Prefab = soldier.Owner, m_animStates = new() { ["die"] = 1 } }];
        system.Init(10);
        _crowd = Scenes.Find("qiangbing_SIDE_Red")!.Get<Crowd>()!;
    }

    public override void Dispose()
    {
        ImposterSystem.ReleaseInstance();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void ACrowdMarchesFallsAndMakesRoom()
    {
        var group = Spearmen(new Vector3(50, 0, 50));
        Assert.Equal((36, 36), (group.m_units.Length, group.m_aliveCount));
        Assert.Equal(36, group.m_units.Select(unit => unit.m_transform.Position).Distinct().Count());

        (group.m_vel, group.m_target, group.m_state) =
            (new Vector3(10, 0, 0), new Vector3(70, 0, 50), ImposterGroupStateID.ISG_State_Move);
        Run(group, 4);
        group.CalBounds();
        Assert.Equal(EffectStateID.ES_Move, group.m_stateMachine!.m_curState);
        Assert.InRange(group.m_bounds.Centre.X, 69.9, 70.1);

        group.SetDamage(0.5f);
        Run(group, 0.1f);
        Assert.Equal((18, 18), (group.m_aliveCount, group.m_units.Count(unit => unit.m_isDead)));
        var fallen = group.m_units.First(unit => unit.m_isDead).m_transform;
        var lying = fallen.Position;
        (group.m_forceLOD0, group.m_target) = (true, new Vector3(90, 0, 50));
        Run(group, 5);
        Assert.True(Vector3.Distance(lying, fallen.Position) < 0.01f, "The fallen don't march on.");
        Assert.Equal(18, _crowd.Units.Count(unit => unit.AlwaysModel));
        Assert.Equal(18, _crowd.Units.Take(_crowd.Count).Count(unit => !unit.Hidden));

        group.m_state = ImposterGroupStateID.ISG_State_Die;
        Run(group, 0.1f);
        group.SetDamage(1);
        Assert.Equal(0, group.m_aliveCount);

        group.Reborn(new Vector3(0, 20, 50));
        Run(group, 0.1f);
        Assert.Equal(27, group.m_aliveCount);
        group.Fini();
        Assert.All(_crowd.Units.Take(_crowd.Count), unit => Assert.True(unit.Hidden));
        Assert.Equal(36, _crowd.Count);
    }

    [Fact]
    public void AHiddenCrowdIsGoneAtOnceAndComesBackWithItsLosses()
    {
        var group = Spearmen(new Vector3(50, 0, 50));
        Array.ForEach(group.m_units, unit => unit.m_isDead = true);
        group.SetDamage(0.5f);
        Run(group, 0.05f);
        Assert.All(_crowd.Units.Take(_crowd.Count), unit => Assert.True(unit.Hidden));

        Array.ForEach(group.m_units, unit => unit.m_isDead = false);
        Run(group, 0.05f);
        Assert.Equal(18, group.m_aliveCount);
    }

    [Fact]
    public void ClimbersStayOutsideTheWallAndFightFromItsTop()
    {
        var group = Spearmen(new Vector3(20, 0, 50));
        (group.m_target, group.m_vecParam1, group.m_param1) = (new Vector3(9, 0, 50), new Vector3(-5, 17.9f, 50), 20);
        group.m_state = ImposterGroupStateID.ISG_State_ClimbUp;
        for (var step = 0; step < 20; step++)
        {
            Run(group, 0.1f);
            Assert.All(group.m_units, unit => Assert.True(unit.m_transform.Position is { X: > 0 } or { Y: > 17.8f }));
        }

        group.m_state = ImposterGroupStateID.ISG_State_Attack;
        Run(group, 2);
        Assert.All(group.m_units, unit => Assert.True(unit.m_transform.Position is { X: < 0, Y: > 17.8f }));
        Assert.Equal(EffectStateID.ES_Long_Dist_Attack, group.m_stateMachine!.m_curState);

        group.m_enemy = Spearmen(new Vector3(-5, 17.9f, 58));
        Run(group, 0.05f);
        Assert.Equal(EffectStateID.ES_Hand_Attack, group.m_stateMachine.m_curState);
    }

    [Fact]
    public void WithoutSoldiersThereIsNoCrowd()
    {
        Errors.Expect("Size is invalid");
        Assert.Empty(new ImposterUnitGroup("qiangbing", ESide.SIDE_Red, CCMiliType.CC_DllMT_Wall, default, 0).m_units);
        Assert.Contains("ImposterUnitGroup Creation Failed! Size is invalid!", Logs);
        Assert.Null(ImposterSystem.getInstance().FindAnimInfo("none"));
    }

    private static ImposterUnitGroup Spearmen(Vector3 place) =>
        new("qiangbing", ESide.SIDE_Red, CCMiliType.CC_DllMT_QiangBing, place, 0) { m_stateMachine = new() };

    private static void Run(ImposterUnitGroup group, float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.05f)
        {
            group.Update(0.05f);
            ImposterSystem.getInstance().Update(0.05f);
        }
    }
}
