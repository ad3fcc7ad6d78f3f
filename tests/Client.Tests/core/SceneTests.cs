/*
 * Checks the helpers that search and handle scene objects: finding by name, path and type,
 * turning, picking, replaying clips, capturing the screen and placing widgets by language. Each
 * test builds a small scene, partly through Tree, and compares the positions, paths or messages
 * that result. Where a component has to react, Tick runs the frames between the call and the
 * check, so an assertion placed before it would see the old state.
 */
using System.Numerics;
using Engine;
using Widgets;
using Xunit;

namespace Client.Tests.core;

public sealed class SceneTests : ClientTest
{
    private static readonly Vector3 _ahead = new(0, 0, 5);

    [Fact]
    public void FindsObjectsByNameAndPath()
    {
        // Two objects are called "deep" and two "c", at different depths, so that a result shows
        // which search order was used.
        SceneObject top = Tree("top", Tree("a", Tree("deep"), Tree("b", Tree("c"))), Tree("deep", Tree("c")));
        // Slash and dot both separate the steps of a path, and each step must be a direct child;
        // that is why "a/c" finds nothing.
        Assert.Equal("top/a/b/c", Tk.Fullname(MotorTools.FindChild(top, "a/b.c")));
        Assert.Null(MotorTools.FindChild(top, "a/c"));
        // Direct children are tried before the search goes deeper, so top/deep wins over
        // top/a/deep.
        Assert.Equal("top/deep", Tk.Fullname(MotorTools.FindRecursive(top, "deep")));
        // No direct child is called "c", so the search goes down into a first and finds a/b/c,
        // although deep/c lies higher.
        Assert.Equal("top/a/b/c", Tk.Fullname(MotorTools.FindRecursive(top, "c")));
        // This search goes straight down each branch instead and ignores case, so it meets a/deep
        // first.
        Assert.Equal("top/a/deep", Tk.Fullname(Tk.FindChild(top, "DEEP", true, true)));
        Assert.Equal(2, Tk.FindAllChildWithPrefix(top, "de", false, true).Length);
        Assert.Equal(["a", "/b", "/c"], Tk.GetTransformPath(top.Transform, MotorTools.FindRecursive(top, "c")!.Transform, null)!);

        List<Transform> found = [];
        CSVUtility.FindInChild(top.Transform, "deep", found);
        Assert.Equal(2, found.Count);
    }

    [Fact]
    public void FindsTypesForScripts()
    {
        Errors.Expect("type:A.B");
        Assert.Equal(typeof(Battlefield), MotorTools.GetType("Battlefield"));
        Assert.Equal(typeof(EnumDefines.ELayer), MotorTools.GetType("EnumDefines.ELayer"));
        // Short names are found although the types stand in namespaces.
        Assert.Equal((typeof(Widgets.UIWidget), typeof(Collider)),
            (MotorTools.GetType("UIWidget"), MotorTools.GetType("Collider")));
        Assert.Null(MotorTools.GetType("A.B"));
        Assert.Contains("Fail to find type:A.B", Logs);
        Assert.Equal("Game", MotorTools.GetProperty(Game.Owner, "name"));
        // A missing field is reported by false and not by an exception.
        Assert.False(MotorTools.SetField(Game.Owner, "nothing", 1));
    }

    [Theory]
    [InlineData(5, 0, 90)]
    [InlineData(-5, 0, -90)]
    [InlineData(0, 5, 0)]
    [InlineData(0, -5, 180)]
    public void TurnsTowardATarget(float x, float z, float angle)
    {
        Transform source = new SceneObject("source").Transform;
        Transform target = new SceneObject("target").Transform;
        // The target stands 3 higher, yet the source must not tilt: with a pitch, Forward.Z for a
        // distance of 5 would be 0.86 and not 1.
        target.Position = new Vector3(x, 3, z);
        MotorTools.AdjustSrcOrientationToTargart(source, target);
        Assert.Equal(MathF.Cos(angle * MathF.PI / 180), source.Forward.Z, 0.001);
        Assert.Equal(MathF.Sin(angle * MathF.PI / 180), source.Forward.X, 0.001);
    }

    [Fact]
    public void PicksTheGroundUnderTheFinger()
    {
        // Without a main camera there is nothing to pick with.
        Assert.False(MotorTools.GetPickByPlane(out Vector3 pick, 0));
        Camera camera = new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Transform.Position = new Vector3(0, 10, 0);
        // Looking down at 45 degrees from height 10, the middle of the screen meets the plane at
        // height 2 after a drop of 8, thus 8 ahead.
        camera.Transform.LocalEuler = new Vector3(45, 0, 0);
        GameLoop.Input.Press(new Vector2(View.Width / 2f, View.Height / 2f));
        Tick();
        Assert.True(MotorTools.GetPickByPlane(out pick, 2));
        Assert.True(Vector3.Distance(pick, new Vector3(0, 2, 8)) < 0.01f, $"{pick}");
        Assert.True(Vector3.Distance(MotorTools.CalFocalPos(camera, 2), pick) < 0.01f);
        Assert.Equal(pick, MotorTools.TransformToUIPos(null, camera, pick));
        // Looking upward, the ray never reaches the plane below.
        camera.Transform.LocalEuler = new Vector3(-45, 0, 0);
        Assert.False(MotorTools.GetPickByPlane(out pick, 2));

        // The positions are random, so several are drawn; each must lie in front of the camera.
        for (int i = 0; i < 20; i++)
        {
            Vector3 stand = MotorTools.GetRandomPositionAroundTarget(camera.Transform, 3);
            Assert.True(Vector3.Dot(stand - camera.Transform.Position, camera.Transform.Forward) > 0);
        }
    }

    [Fact]
    public void ReplaysClipsBothWays()
    {
        SceneObject window = Tree("window", Tree("panel"));
        // The player sits on the child, so the helpers have to search below the window they are
        // given.
        ClipPlayer player = window.Transform.Child(0).Owner.Add<ClipPlayer>();
        player.Default = new PoseClip("open", 1);
        MotorTools.ReplayAnimatioinBackwards(window, 2, false);
        Tick(1, 0.25f);
        // Backwards the clip starts at its end: 1 - 2 * 0.25 = 0.5.
        Assert.Equal(0.5f, player["open"]!.Time, 0.001);
        MotorTools.ReplayAnimatioinForwards(window, 1);
        Tick(1, 0.25f);
        Assert.Equal(0.25f, player["open"]!.Time, 0.001);
        MotorTools.PauseAnimation(window, "open", true);
        Tick(1, 0.25f);
        Assert.Equal(0.25f, player["open"]!.Time, 0.001);
    }

    [Fact]
    public void CapturesTheScreenUnderAKey()
    {
        Game.UiCamera = new SceneObject("ui");
        Game.UiCamera.Add<Camera>();
        UT_CaptureCamera capture = new SceneObject("capture").Add<UT_CaptureCamera>();
        SceneObject hidden = new("hidden window");
        // This second listener is switched off after its first tick and must not answer, or the
        // first key would be told twice.
        hidden.Add<UT_CaptureCamera>();
        Tick();
        hidden.SetActive(false);
        List<string> told = [];
        MessageHelper.AddListener<string, string>(MessageName.MN_CAPTURE_SCREEN_SUCCESS,
            (key, file) => told.Add($"{key}:{Path.GetFileName(file)}"));
        MessageHelper.Broadcast<string, int, string, Camera>(MessageName.MN_CAPTURE_FULLSCREEN, "shot.png", -1, "mine", null!);
        // With an empty file name the texture is kept under its key and the message carries no
        // file.
        capture.CaptureFullScreen("", -1, "mine", null);
        Tick();
        Assert.Equal(["mine:shot.png", "mine:"], told);
        Assert.True(File.Exists(Path.Combine(Device.PersistentFolder, "shot.png")));
        Assert.Equal(View.Width, UT_CaptureCamera.GetCaptureTexture("mine")!.Width);
        // The textures go with the component that took them, although they are looked up
        // statically.
        Scenes.DestroyNow(capture.Owner);
        Assert.Null(UT_CaptureCamera.GetCaptureTexture("mine"));
    }

    [Fact]
    public void PlacesWidgetsByLanguage()
    {
        Errors.Expect("object bare has no");
        SceneObject picture = new("picture");
        picture.Add<UIPicture>();
        TransformLocalizeMgr place = picture.Add<TransformLocalizeMgr>();
        place.mTransformDataList = [new()
        {
            isEnabled = true,
            language = "Simple Chinese",
            position = _ahead,
            rotation = new(0, 0, 30),
            scale = new(9, 9, 9),
        }];
        new SceneObject("bare").Add<TransformLocalizeMgr>();
        Tick();
        // Position and rotation are taken over, but the scale of 9 is not applied to a picture.
        Assert.Equal((_ahead, Vector3.One), (picture.Transform.LocalPosition, picture.Transform.LocalScale));
        Assert.Equal(30, picture.Transform.LocalEuler.Z, 0.01);
        Assert.Contains(Logs, static l => l.Contains("game object bare has no supported component"));
    }

    /// <summary>
    /// The arguments are built before the call, so lower branches are complete when they are hung
    /// under their parent.
    /// </summary>
    private static SceneObject Tree(string name, params SceneObject[] below)
    {
        SceneObject top = new(name);
        foreach (SceneObject child in below)
        {
            MotorTools.AddChild(top, child);
        }

        return top;
    }
}
