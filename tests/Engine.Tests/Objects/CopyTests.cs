/*
 * Checks how Scenes.Copy and templates fill components and redirect the references they hold. Row
 * has fields of several kinds marked with Layout, and its OnCreated notes what Label held at that
 * moment. Comparing that note with the child shows that the fields are filled before creation
 * runs, on all three ways: copying an object, building from code and building from data.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests.Objects;

public class CopyTests : EngineTest
{
    [LayoutData]
    public sealed class Injection
    {
        public string Name = "";
        public SceneObject? Target;
    }

    public sealed class Row : Component
    {
        [Layout] public SceneObject? Label;
        [Layout] public SceneObject?[] Many = [];
        [Layout] public List<Injection> Injections = [];
        [Layout] public float Width;
        [Layout] public HostKind Kind;
        /// <summary>
        /// Has no Layout mark, so a copy leaves it at its default.
        /// </summary>
        public int Plain;
        public SceneObject? SeenAtCreation;

        protected override void OnCreated() => SeenAtCreation = Label;
    }

    public enum HostKind { None, City }

    [Fact]
    public void A_copy_points_into_itself_and_is_filled_before_it_is_created()
    {
        var outside = new SceneObject("outside");
        var original = new SceneObject("row") { Layer = 8 };
        // While the original is off its copy is off too, so OnCreated of the copied Row waits
        // until the copy is activated.
        original.SetActive(false);
        var label = new SceneObject("label", original.Transform);
        var row = original.Add<Row>();
        (row.Label, row.Many, row.Width, row.Plain) = (label, [label, outside], 3, 4);
        row.Injections.Add(new Injection { Name = "x", Target = label });
        original.Transform.LocalPosition = new Vector3(1, 2, 3);

        var list = new SceneObject("list");
        var copy = Scenes.Copy(original, list.Transform);
        var copied = copy.Get<Row>()!;
        Assert.Equal("row(Clone)", copy.Name);
        // The pattern "is null" tests the reference itself, while == also takes an ended object
        // for null.
        Assert.True(copied.SeenAtCreation is null && !copy.Active && copy.Layer == 8
            && copy.Transform.LocalPosition == new Vector3(1, 2, 3));
        copy.SetActive(true);
        var inner = copy.Transform.Child(0).Owner;
        // A reference to something within the copied tree is turned to its counterpart in the
        // copy; one to an outside object stays as it is.
        Assert.True(copied.SeenAtCreation == inner && copied.Many[0] == inner && copied.Many[1] == outside);
        // Layout data is copied as a new instance, and the references inside it are redirected
        // too.
        Assert.True(copied.Injections[0].Target == inner && copied.Injections[0] != row.Injections[0]);
        Assert.Equal((3, 0), (copied.Width, copied.Plain));
    }

    [Fact]
    public void Templates_are_made_from_code_and_from_data()
    {
        // Add runs before Label is assigned, so Label can only be seen at creation if creation is
        // held back until this builder returns.
        Templates.Register("Prefab/UI_Test_Prefab", root => root.Add<Row>().Label = new SceneObject("label", root.Transform));
        // The lookup ignores case, and the made object is named after the last part of the path.
        var coded = Templates.Find("prefab/ui_test_prefab")!.Make();
        Assert.Equal("UI_Test_Prefab(Clone)", coded.Name);
        Assert.True(coded.Get<Row>()!.SeenAtCreation == coded.Transform.Child(0).Owner);

        // Makes the type known, so that the data can name it as "Row".
        ComponentTypes.Add(ComponentType.Of(typeof(Row)));
        var written = new Template(RowNode()).Make(coded.Transform);
        var row = written.Get<Row>()!;
        Assert.True(row.SeenAtCreation == written.Transform.Child(0).Owner && row.Injections[0].Target == row.Label
            && row.Many.Length == 2);
        Assert.Equal((2.5f, HostKind.City), (row.Width, row.Kind));
        Assert.Empty(Logs);
    }

    internal static TemplateNode RowNode()
    {
        var root = new TemplateNode("row");
        var label = root.Add(new TemplateNode("label") { Position = Vector3.UnitX, Active = false });
        // Using the label node as a value stands for the object made from it, so it must be a node
        // of this same tree. The enum is given by name, and the null keeps its place in the array.
        root.Add("Row")
            .Set("Label", label)
            .Set("Many", new object?[] { label, null })
            .Set("Injections", new object[] { new TemplateData([new("Name", "x"), new("Target", label)]) })
            .Set("Width", 2.5f)
            .Set("Kind", "City");
        return root;
    }
}
