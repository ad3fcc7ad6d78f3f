/*
 * Checks ray casts against box, capsule and mesh colliders, and the visitor hooks of a trigger.
 * The cast tests share the ray _ahead, which starts at z = -10 and runs along +Z through the
 * origin, so expected distances can be worked out from the colliders' places. The trigger test
 * instead moves time on with Tick and reads the calls that Door has strung together in Trace.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests.Physics;

public class CastTests : EngineTest
{
    private static readonly Ray _ahead = new(new Vector3(0, 0, -10), Vector3.UnitZ);

    [Fact]
    public void Hits_come_nearest_first_and_follow_place_size_and_turn()
    {
        var near = new SceneObject("near").Add<BoxCollider>();
        var far = new SceneObject("far").Add<CapsuleCollider>();
        far.Transform.Position = new Vector3(0, 0, 5);
        far.Transform.LocalScale = new Vector3(2);
        Assert.Equal([near, far], Casts.All(_ahead).Select(h => h.Collider));
        // The box reaches from -0.5 to 0.5, so its front is 10 - 0.5 = 9.5 away. The capsule's
        // radius of 0.5 is doubled by the scale, so its front lies at 5 - 1 = 4, which is 14 away.
        Assert.Equal([9.5f, 14], Casts.All(_ahead).Select(h => h.Distance));
        near.Transform.Euler = new Vector3(0, 45, 0);
        Assert.True(Casts.First(_ahead, out var hit));
        // Turned by 45 degrees, the box meets the ray with an edge, half a diagonal or about 0.707
        // before its centre.
        Assert.Equal(10 - MathF.Sqrt(0.5f), hit.Distance, 3);
        near.Transform.Position = new Vector3(3, 0, 0);
        Assert.True(Casts.First(_ahead, out hit) && hit.Collider == far);
        // The limit of 13 ends the ray before the capsule at 14.
        Assert.False(Casts.First(_ahead, out _, 13));
        Assert.Empty(Casts.All(new Ray(new Vector3(0, 9, -10), Vector3.UnitZ)));
    }

    [Fact]
    public void Layers_and_switched_off_colliders_are_left_out()
    {
        var box = new SceneObject("box").Add<BoxCollider>();
        box.Owner.Layer = 2;
        Assert.False(Casts.First(_ahead, out _));
        // The mask holds one bit per layer, so layer 2 needs 1 << 2 = 4; without a mask that layer
        // is passed over.
        Assert.True(Casts.First(_ahead, out _, mask: 1 << 2));
        box.Owner.Layer = 0;
        box.Enabled = false;
        Assert.False(Casts.First(_ahead, out _));
        box.Enabled = true;
        box.Owner.SetActive(false);
        Assert.False(Casts.First(_ahead, out _));
    }

    [Fact]
    public void Ground_is_hit_from_its_front()
    {
        var ground = new SceneObject("ground").Add<MeshCollider>();
        // The corners are ordered so that both triangles face up: the ray from above hits at y =
        // 2, the one from below meets their backs and goes through.
        ground.Mesh = new Mesh
        {
            Points = [new(-50, 0, -50), new(-50, 0, 50), new(50, 0, 50), new(50, 0, -50)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        ground.Transform.Position = new Vector3(0, 2, 0);
        Assert.True(Casts.First(new Ray(new Vector3(10, 9, 20), -Vector3.UnitY), out var hit));
        Assert.Equal(new Vector3(10, 2, 20), hit.Point);
        Assert.False(Casts.First(new Ray(new Vector3(10, -9, 20), Vector3.UnitY), out _));
    }

    private sealed class Door : Component
    {
        public string Trace = "";

        protected override void OnVisitorEntered(Collider visitor) => Trace += "in ";
        protected override void OnVisitorInside(Collider visitor) => Trace += ".";
        protected override void OnVisitorLeft(Collider visitor) => Trace += "out ";
    }

    [Fact]
    public void A_trigger_notices_bodies()
    {
        var door = new SceneObject("door").Add<BoxCollider>();
        door.IsTrigger = true;
        var seen = door.Owner.Add<Door>();
        var walker = new SceneObject("walker").Add<CapsuleCollider>();
        Tick(1, 0.02f);
        Assert.Equal("", seen.Trace);
        // A collider alone goes unnoticed; only with a Body does it count as a visitor. Of the
        // next two ticks, the first reports the entry and the second the stay.
        walker.Owner.Add<Body>();
        Tick(2, 0.02f);
        Assert.Equal("in .", seen.Trace);

        // Their boxes still overlap, they themselves don't.
        walker.Transform.Position = new Vector3(0.95f, 0, 0.95f);
        // The walker's centre is about 1.34 from the door along the diagonal. The turned door
        // reaches 0.5 that way and the capsule 0.5, which leaves a gap of about 0.34.
        door.Transform.Euler = new Vector3(0, 45, 0);
        Tick(1, 0.02f);
        Assert.Equal("in .out ", seen.Trace);
    }
}
