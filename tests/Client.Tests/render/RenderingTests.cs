using System.Numerics;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.render;

public sealed class RenderingTests : ClientTest
{
    [Fact]
    public void TheQualityLevelIsKeptAndTold()
    {
        QualityManager.Release();
        var quality = QualityManager.Instance();
        var scene = new SceneObject("SceneQuality");
        scene.SetActive(false);
        var parts = scene.Add<SceneQuality>();
        (parts._midQualityRoot, parts._highQualityRoot) = (new SceneObject("mid"), new SceneObject("high"));
        scene.SetActive(true);

        quality.SetQualityLevel(QualityLevel.Medium);
        Assert.Equal((15, 1, true, false),
            (quality.MaxActivePlayer, Quality.Level, parts._midQualityRoot.Active, parts._highQualityRoot.Active));
        quality.SetQualityLevel(QualityLevel.NotSupport);
        Assert.Equal(QualityLevel.Medium, QualityManager.CurrentQualityLevel);

        QualityManager.Release();
        Assert.Equal(QualityLevel.Medium, QualityManager.CurrentQualityLevel);
        QualityManager.Instance().SetQualityLevel(QualityLevel.High);
        Assert.Equal((30, 2, true), (QualityManager.Instance().MaxActivePlayer, Quality.Level, parts._highQualityRoot.Active));
    }

    [Fact]
    public void ShadowsTakeAndGiveBackTheirSlots()
    {
        var pool = new SceneObject("pool").Add<ShadowPool>();
        var soldier = new SceneObject("soldier");
        soldier.Transform.Position = new Vector3(10, 2, 5);
        var shadow = soldier.Add<FakeShadow>();
        shadow.m_kShadowPool = pool;
        shadow.SetMiliType(EMiliType.MT_QiBing);
        Tick(2);

        var mesh = pool.Owner.Get<MeshDrawable>()!.Mesh!;
        Assert.Equal(1, pool.m_ShadowUsegeCount);
        Assert.Equal(new Vector3(10 - ShadowPool.SHADOW_RADIUS, 2.01f, 5 - ShadowPool.SHADOW_RADIUS), mesh.Points[0]);

        pool.m_eMtlType = ShadowPool.ShadowMaterial.SM_ATLAS;
        Tick();
        Assert.Equal((new Vector2(0.5f, 0), new Vector2(0.75f, 1)), (mesh.Uv[0], mesh.Uv[2]));

        soldier.SetActive(false);
        Assert.Equal(0, pool.m_ShadowUsegeCount);
        for (var slot = 0; slot < ShadowPool.SHADOW_COUNT; slot++)
        {
            Assert.Equal(slot, pool.ApplyShadow(0));
        }

        Assert.Equal(ShadowPool.INVALID_SHADOW_ID, pool.ApplyShadow(0));
    }

    [Fact]
    public void CombinedModelsFollowTheBonesOfAll()
    {
        List<SkinnedDrawable> soldiers = [Soldier("a"), Soldier("b")];

        var drawn = SkinnedMeshCombiner.Combine(soldiers, new Bounds(Vector3.Zero, Vector3.One)).Get<SkinnedDrawable>()!;

        Assert.Equal([soldiers[0].Bones[0], soldiers[1].Bones[0]], drawn.Bones);
        Assert.Equal([0, 1, 2, 3, 4, 5], drawn.Mesh!.Triangles);
        Assert.Equal(1, drawn.Mesh.Weights[3].Bone0);
        Assert.All(soldiers, soldier => Assert.False(soldier.Enabled));
        Assert.Null(SkinnedMeshCombiner.Combine([], default).Get<SkinnedDrawable>());

        static SkinnedDrawable Soldier(string name)
        {
            var model = new SceneObject(name).Add<SkinnedDrawable>();
            model.Bones = [model.Transform];
            model.Mesh = new Mesh
            {
                Points = new Vector3[3],
                Triangles = [0, 1, 2],
                Weights = [new(0), new(0), new(0)],
                BindPoses = [Matrix4x4.Identity],
            };
            return model;
        }
    }

    [Fact]
    public void AShakeDiesAway()
    {
        var effect = new SceneObject("blow").Add<FxShakeCamera>();
        Tick(1, 0.03f);
        Assert.True(FxShakeCamera.IsShaking && FxShakeCamera.ShakeLocalPosotion != default);

        Tick(5);
        Assert.Equal((false, default), (FxShakeCamera.IsShaking, FxShakeCamera.ShakeLocalPosotion));
        Assert.True(effect.Owner.Active);
    }

    [Fact]
    public void ABoundEffectStandsBesideItsTarget()
    {
        var (target, effect) = (new SceneObject("target"), new SceneObject("effect").Add<CP_FxBinder>());
        target.Transform.LocalPosition = new Vector3(1, 2, 3);
        effect.SetTarget(target.Transform, 2, true, EPosition.Up | EPosition.Left, EDirection.None);
        Tick();
        Assert.Equal(default, effect.Transform.LocalPosition);

        effect.ManualUpdate();
        Assert.Equal(new Vector3(-1, 4, 3), effect.Transform.LocalPosition);
    }
}
