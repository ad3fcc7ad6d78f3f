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
        soldier.Model = new BakedModel(new Mesh { Points = new Vector3[3], Triangles = [0, 1, 2] }, new Vector4[9], [new("idle2", 0, 1, true), new("run", 1, 1, true), new("die", 2, 1, false)]);
        soldier.SharedMaterial = new Material("Lit/Texture");
        var system = ImposterSystem.getInstance();
        system.m_imposterPool = [new() { m_name = "qiangbing", m_lod0Prefab = soldier.Owner, m_animStates = new() { ["die"] = 1 } }];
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
        var group = new ImposterUnitGroup("qiangbing", ESide.SIDE_Red, CCMiliType.CC_DllMT_QiangBing, new Vector3(50, 0, 50), 0) { m_stateMachine = new() };
        Assert.Equal((9, 9), (group.m_units.Length, group.m_aliveCount));
        Assert.Equal(9, group.m_units.Select(unit => unit.m_transform.Position).Distinct().Count());

        (group.m_vel, group.m_state) = (new Vector3(10, 0, 0), ImposterGroupStateID.ISG_State_Move);
        Run(group, 2);
        group.CalBounds();
        Assert.Equal(EffectStateID.ES_Move, group.m_stateMachine!.m_curState);
        Assert.InRange(group.m_bounds.Centre.X, 65, 71);

        group.SetDamage(0.5f);
        Run(group, 0.1f);
        Assert.Equal((5, 4), (group.m_aliveCount, group.m_units.Count(unit => unit.m_isDead)));
        var fallen = group.m_units.First(unit => unit.m_isDead).m_transform;
        var lying = fallen.Position;
        group.m_forceLOD0 = true;
        Run(group, 5);
        Assert.True(Vector3.Distance(lying, fallen.Position) < 0.01f, "The fallen don't march on.");
        Assert.Equal(5, _crowd.Units.Count(unit => unit.AlwaysModel));
        Assert.Equal(5, _crowd.Units.Take(_crowd.Count).Count(unit => !unit.Hidden));

        group.m_state = ImposterGroupStateID.ISG_State_Die;
        Run(group, 0.1f);
        group.SetDamage(1);
        Assert.Equal(0, group.m_aliveCount);

        group.Reborn(new Vector3(0, 20, 50));
        Run(group, 0.1f);
        Assert.Equal(6, group.m_aliveCount);
        group.Fini();
        Assert.All(_crowd.Units.Take(_crowd.Count), unit => Assert.True(unit.Hidden));
        Assert.Equal(9, _crowd.Count);
    }

    [Fact]
    public void WithoutSoldiersThereIsNoCrowd()
    {
        Assert.Empty(new ImposterUnitGroup("qiangbing", ESide.SIDE_Red, CCMiliType.CC_DllMT_Wall, default, 0).m_units);
        Assert.Contains("ImposterUnitGroup Creation Failed! Size is invalid!", Logs);
        Assert.Null(ImposterSystem.getInstance().FindAnimInfo("none"));
    }

    private static void Run(ImposterUnitGroup group, float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.05f)
        {
            group.Update(0.05f);
            ImposterSystem.getInstance().Update(0.05f);
        }
    }
}
