/*
 * Checks how scene objects are placed, turned, nested and searched. Each test builds small trees
 * of SceneObjects, sets local or world values on their transforms and reads the result back
 * through the other side, mostly with Near, which allows for rounding. The last two tests leave
 * geometry aside and look at child paths, sibling order and the scene-wide search by name, path
 * and tag.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests.Objects;

public class TransformTests : EngineTest
{
    [Fact]
    public void Places_go_through_all_parents()
    {
        var top = new SceneObject("top").Transform;
        var child = new SceneObject("child", top).Transform;
        child.LocalPosition = Vector3.UnitZ;
        Near(Vector3.UnitZ, child.Position);
        // The child's local (0, 0, 1) is doubled to (0, 0, 2), turned by 90 degrees about Y to (2,
        // 0, 0), then moved up by 5, which gives (2, 5, 0). Forward must stay of length 1 despite
        // the scale.
        top.LocalEuler = new Vector3(0, 90, 0);
        top.LocalScale = new Vector3(2);
        top.Position = new Vector3(0, 5, 0);
        Near(new Vector3(2, 5, 0), child.Position);
        Near(Vector3.UnitX, child.Forward);
        child.Position = new Vector3(4, 5, 6);
        Near(new Vector3(4, 5, 6), child.PointToWorld(default));
        Near(default, child.PointToLocal(new Vector3(4, 5, 6)));
    }

    [Fact]
    public void Changing_the_parent_keeps_the_place_in_the_world_when_asked()
    {
        var top = new SceneObject("top").Transform;
        top.LocalEuler = new Vector3(30, 40, 50);
        top.LocalScale = new Vector3(2);
        var o = new SceneObject("o").Transform;
        o.Position = new Vector3(1, 2, 3);
        o.Euler = new Vector3(10, 20, 30);
        // By default the world place is kept, so the local scale turns into 1 / 2 = 0.5 under a
        // parent of scale 2. With false the local values stay instead, and 0.5 becomes the world
        // scale.
        o.SetParent(top);
        Near(new Vector3(1, 2, 3), o.Position);
        Near(new Vector3(10, 20, 30), o.Euler);
        Near(new Vector3(0.5f), o.LocalScale);
        o.SetParent(null, false);
        Near(new Vector3(0.5f), o.WorldScale);
        top.SetParent(o);
        // By now top hangs below o, so this would close a ring: the call must change nothing and
        // log one line.
        o.SetParent(top);
        Assert.True(o.Parent == null && Logs.Count == 1);
    }

    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(300, 200, 100)]
    [InlineData(0, 359, 0)]
    [InlineData(90, 45, 0)]
    [InlineData(270, 45, 0)]
    public void Angles_read_back_as_the_same_rotation(float x, float y, float z)
    {
        var q = Geo.FromEuler(new Vector3(x, y, z));
        // A quaternion and its negative are the same rotation, hence the absolute value. Comparing
        // angles would not do: with X at 90 or 270, different Y and Z angles describe one
        // rotation.
        Assert.InRange(MathF.Abs(Quaternion.Dot(q, Geo.FromEuler(Geo.ToEuler(q)))), 0.99999f, 1.00001f);
    }

    [Fact]
    public void Turning_and_looking()
    {
        var o = new SceneObject("o").Transform;
        // Straight up is the awkward case, since the direction is then parallel to the usual up
        // vector.
        o.LookAt(new Vector3(0, 5, 0));
        Near(Vector3.UnitY, o.Forward);
        o.LookAt(new Vector3(-3, 0, 0));
        Near(-Vector3.UnitX, o.Forward);
        Near(Vector3.UnitY, o.Up);
        o.Turn(new Vector3(0, 90, 0));
        Near(Vector3.UnitZ, o.Forward);
    }

    [Fact]
    public void Children_are_found_by_path_and_kept_in_order()
    {
        var top = new SceneObject("top").Transform;
        var (a, b) = (new SceneObject("a", top).Transform, new SceneObject("b", top).Transform);
        new SceneObject("deep", b).SetActive(false);
        Assert.Equal("deep", top.FindChild("b/deep")?.Owner.Name);
        Assert.True(top.FindChild("deep") == null && top.FindChild("B") == null);
        b.SiblingIndex = 0;
        Assert.True(top.Child(0) == b && a.SiblingIndex == 1 && b.Child(0).Root == top);
        // The loop takes away the children it is walking over, so the enumeration must not skip
        // any when the list shrinks.
        foreach (var child in top)
        {
            child.SetParent(null);
        }
        Assert.Equal(0, top.ChildCount);
    }

    [Fact]
    public void Scene_search_sees_active_objects_and_paths_below_any_parent()
    {
        var other = new SceneObject("doors");
        var doors = new SceneObject("doors", new SceneObject("city").Transform);
        var door = new SceneObject("left_door", doors.Transform) { Tag = "NPC" };
        // The path has to match below the nested "doors", although a top-level object of the same
        // name has no such child.
        Assert.True(Scenes.Find("doors/left_door") == door && Scenes.Find("left_door") == door && Scenes.Find("doors") == other);
        Assert.True(Scenes.FindTagged("NPC") == door && Scenes.AllTagged("NPC").Length == 1);
        doors.SetActive(false);
        Assert.True(Scenes.Find("left_door") == null && Scenes.FindTagged("NPC") == null);
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"{actual} instead of {expected}");
}
