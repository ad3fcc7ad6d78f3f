/*
 * Checks what the engine hands to the graphics device, by a Recorder in place of a real one. The
 * constructor gives the recorder to GameLoop and adds a camera at the origin that looks along
 * positive z. Tests then place things in front of it, let frames pass with Tick, and look at the
 * recorded names, counts and crowd poses. Other tests read results directly, such as baked meshes,
 * materials or particles. Thing makes the simple drawable that many of them use.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests.Graphics;

public class DrawTests : EngineTest
{
    /// <summary>Keeps the names of what is drawn.</summary>
    private sealed class Recorder : IGraphics
    {
        public List<string> Drawn { get; } = [];
        public List<string> Shadows { get; } = [];
        /// <summary>
        /// Near, Far and First keep their last values when no item has a crowd, so a test has to
        /// draw one before it reads them.
        /// </summary>
        public int Near;
        public int Far;
        public CrowdInstance First;
        /// <summary>
        /// Counts begun frames, which shows whether a tick has drawn at all.
        /// </summary>
        public int Frames;

        public string Name => "recorder";
        public int MaxTextureSize => 4096;
        public bool Supports(Shader shader) => true;
        public void BeginFrame(int width, int height)
        {
            // Drawn gathers the items of all views in a frame, while Shadows starts again with
            // each view.
            Drawn.Clear();
            Frames++;
        }

        public void EndFrame() { }

        public void Draw(CameraView view)
        {
            Shadows.Clear();
            for (var i = 0; i < view.Items.Count; i++)
            {
                Drawn.Add(view.Items[i].Material.Name);
                Near = view.Items[i].Crowd?.Near.Length ?? Near;
                First = view.Items[i].Crowd is { Near: [var first, ..] } ? first : First;
                Far = view.Items[i].Crowd?.Far.Length ?? Far;
            }
            for (var i = 0; i < view.Casters.Count; i++)
            {
                Shadows.Add(view.Casters[i].Material.Name);
            }
        }

        /// <summary>
        /// The fixed colour lets tests recognise pixels that came from here.
        /// </summary>
        public void ReadPixels(RenderTarget? source, PixelRect part, Span<Color32> into) => into.Fill(new Color32(1, 2, 3));
    }

    private readonly Recorder _graphics = new();
    private readonly Camera _camera;

    public DrawTests()
    {
        GameLoop.Use(graphics: _graphics);
        _camera = new SceneObject("camera").Add<Camera>();
    }

    [Fact]
    public void Solid_things_come_near_first_then_clear_ones_far_first()
    {
        Thing("glass near", "Unlit/Transparent", 5);
        Thing("glass far", "Unlit/Transparent", 9);
        Thing("wall far", "Lit/Texture", 8);
        Thing("wall near", "Lit/Texture", 4);
        // The farthest thing of all, at 20, but its sort order puts it last, after the nearer
        // glass.
        Thing("sign", "Unlit/Transparent", 20).SortOrder = 1;
        // The queue of 1500 brings it before the walls, though its shader is a transparent one.
        Thing("floor", "Unlit/Transparent", 1).SharedMaterial!.Queue = 1500;
        Thing("behind", "Lit/Texture", -5);
        Thing("hidden", "Lit/Texture", 5).Owner.Layer = 3;
        // All layers but 3, which leaves out "hidden".
        _camera.LayerMask = ~(1 << 3);
        Tick();
        Assert.Equal(["floor", "wall near", "wall far", "glass far", "glass near", "sign"], _graphics.Drawn);
        // What is behind the camera isn't drawn, but its shadow may still fall into view.
        Assert.Contains("behind", _graphics.Shadows);
    }

    [Fact]
    public void Windows_are_drawn_only_when_they_look_different_and_scenes_always()
    {
        var page = Thing("page", "Unlit/Transparent", 5);
        _camera.Flat = true;
        // Nothing has been drawn yet, so the first of the four ticks draws and the other three
        // have nothing new.
        Assert.Equal(1, FramesAfter(() => { }));
        // Each change has to be noticed by itself, even one made inside a texture or a mesh that
        // stays the same object. The order matters: the pixels are set on the texture given just
        // before.
        foreach (var change in new Action[]
        {
            () => page.Transform.Position += Vector3.UnitX,
            () => page.SharedMaterial!.Color = new Color(1, 0, 0),
            () => page.SharedMaterial!.MainTexture = new Texture(2, 2),
            () => page.SharedMaterial!.MainTexture!.SetPixels(new PixelRect(0, 0, 1, 1), [default]),
            () => page.Mesh!.Points = [default, Vector3.UnitY, Vector3.UnitZ],
            () => page.Enabled = false,
            Camera.DrawAnew,
        })
        {
            Assert.Equal(1, FramesAfter(change));
        }
        // No tick comes between this and the next count, so showing the page again causes one of
        // the frames there. Waiting for the frame's end may cause another.
        page.Enabled = true;
        Assert.InRange(FramesAfter(() => page.RunRoutine(ReadTheScreen())), 1, 2);
        // This shader's look changes with time, so all four ticks draw.
        Assert.Equal(4, FramesAfter(() => page.SharedMaterial = new Material("Lit/Water")));
        // A camera that isn't flat draws at each tick, even with the page hidden.
        Assert.Equal(4, FramesAfter(() => (page.Enabled, _camera.Flat) = (false, false)));

        int FramesAfter(Action change)
        {
            change();
            var before = _graphics.Frames;
            Tick(4);
            return _graphics.Frames - before;
        }

        static System.Collections.IEnumerator ReadTheScreen()
        {
            yield return new WaitFrameEnd();
        }
    }

    [Fact]
    public void A_calm_screen_is_drawn_less_often_without_a_graphics_card_until_the_player_acts()
    {
        // With this shader each tick would draw, so that only the calm rate can hold frames back.
        Thing("page", "Lit/Water", 5);
        _camera.Flat = true;
        Quality.InSoftware = true;
        GameLoop.CalmSeconds = 1 / 15f;
        // Two seconds without input, so that the screen counts as calm.
        Tick(20);
        // One picture in 1/15 second makes 15 of the 60 ticks draw.
        Assert.Equal(15, FramesInOneSecond());

        // A shot doesn't wait for the next picture.
        var drawn = _graphics.Frames;
        GameLoop.DrawNext();
        // No time passes in these ticks, so both pictures come from DrawNext alone.
        Tick(1, 0);
        GameLoop.DrawNext();
        Tick(1, 0);
        Assert.Equal(drawn + 2, _graphics.Frames);

        // Moving the pointer counts as an act of the player, even to the same kind of default
        // position, and brings back nearly the full rate.
        GameLoop.Input.Move(default);
        Assert.InRange(FramesInOneSecond(), 55, 60);

        Quality.InSoftware = false;
        Tick(20);
        Assert.Equal(60, FramesInOneSecond());

        int FramesInOneSecond()
        {
            var before = _graphics.Frames;
            Tick(60, 1 / 60f);
            return _graphics.Frames - before;
        }
    }

    [Fact]
    public void A_drawable_gets_its_own_material_when_it_is_asked_for()
    {
        var a = Thing("skin", "Lit/Texture", 5);
        var b = Thing("x", "Lit/Texture", 5);
        b.SharedMaterial = a.SharedMaterial;
        // Reading Material puts a copy in the place of the shared one, so the number is set on b's
        // copy and a's material stays as it was.
        b.Material!.SetNumber("_Alpha", 0.5f);
        b.Material.Shader = Shader.BuiltIn("MRVM/Player Custom Alpha")!;
        // The copy is named after the material, "skin", and not after the thing "x".
        Assert.Equal("skin (Instance)", b.Material.Name);
        Assert.True(!a.SharedMaterial!.Has("_Alpha") && b.Material.GetNumber("_Alpha") == 0.5f && b.Material == b.SharedMaterial);
        // An unknown shader is replaced by the fallback, with one message in the log.
        Assert.Equal(Shader.Fallback, new Material(Shader.BuiltIn("Nowhere")).Shader.Name);
        Assert.Single(Logs);
        Assert.NotNull(Shader.BuiltIn("Hidden/Unlit/Transparent Colored 1"));
    }

    [Fact]
    public void A_given_material_is_copied_too_and_none_is_copied_twice()
    {
        var shared = new Material("Lit/Texture") { Name = "gold" };
        var thing = Thing("skin", "Lit/Texture", 5);
        thing.SharedMaterials = [thing.SharedMaterial!, thing.SharedMaterial!];
        // Reading the list gives the second slot its own copy, which has to survive the changes to
        // the first slot below.
        var second = thing.Materials[1];
        thing.Material = shared;
        // This reads Material again, which copies "gold" first, so 3100 goes to the copy and the
        // shared one keeps 2000.
        thing.Material.Queue = 3100;
        Assert.Equal(("gold (Instance)", 2000), (thing.Material.Name, shared.Queue));
        thing.SharedMaterial = shared;
        // Only the first slot was replaced, so the second isn't copied again.
        Assert.Same(second, thing.Materials[1]);
    }

    [Fact]
    public void A_crowd_leaves_out_what_is_not_seen_and_splits_by_distance()
    {
        var mesh = new Mesh { Points = [new(-0.5f, 0, 0), new(0, 2, 0), new(0.5f, 0, 0)], Triangles = [0, 1, 2] };
        mesh.RecalcBounds();
        // Twelve vectors are 4 poses of 3 points: pose 0 for "idle" and poses 1 to 3 for "die".
        var model = new BakedModel(mesh, new Vector4[12], [new BakedClip("idle", 0, 1, true), new BakedClip("die", 1, 3, false)]);
        var crowd = new SceneObject("crowd").Add<Crowd>();
        (crowd.Model, crowd.SharedMaterial) = (model, new Material("Lit/Texture"));
        foreach (var z in new[] { -5, 5, 6, 100 })
        {
            crowd.Add(new CrowdUnit { Position = new Vector3(0, 0, z), Scale = 1, Speed = 1 });
        }
        Tick();
        // The unit at -5 is behind the camera and left out, those at 5 and 6 are near, and the one
        // at 100 is far.
        Assert.Equal((2, 1), (_graphics.Near, _graphics.Far));

        var single = new SceneObject("soldier").Add<BakedDrawable>();
        (single.Model, single.SharedMaterial) = (model, crowd.SharedMaterial);
        single.Transform.Position = new Vector3(0, 0, 5);
        // Play answers false for a clip that the model doesn't have.
        Assert.True(single.Play("die") && !single.Play("dance"));
        crowd.Enabled = false;
        Tick(9);
        // A single figure is also handed over as a crowd, of one near unit.
        Assert.Equal((1, 0), (_graphics.Near, _graphics.Far));
    }

    [Fact]
    public void A_clip_player_drives_a_baked_figure_and_fades_from_clip_to_clip()
    {
        var mesh = new Mesh { Points = [default], Triangles = [0, 0, 0] };
        // One point makes each vector a pose: 0 to 3 for "idle" and 4 to 13 for "attack".
        var model =
            new BakedModel(mesh, new Vector4[14], [new BakedClip("idle", 0, 4, true), new BakedClip("attack", 4, 10, false)])
            {
                PosesPerSecond = 10,
            };
        var template = new Template("soldier", root =>
        {
            var figure = new SceneObject("figure", root.Transform).Add<BakedDrawable>();
            (figure.Model, figure.SharedMaterial) = (model, new Material("Lit/Texture"));
            root.Add<ClipPlayer>().AutoPlay = true;
        });
        var player = template.Make().Get<ClipPlayer>()!;
        player.Transform.Position = new Vector3(0, 0, 5);
        Tick();
        // Ten poses at 10 a second make "attack" 1 second long.
        Assert.True(player.IsPlaying("idle") && player["attack"]!.Length == 1);
        // After 0.1 seconds "idle" is exactly at pose 1, so nothing of pose 2 is mixed in yet.
        Assert.Equal((1, 2, 0f), (_graphics.First.Pose0, _graphics.First.Pose1, MathF.Round(_graphics.First.Blend, 3)));
        player.CrossFade("attack", 0.4f);
        Tick();
        // During a fade the two poses come from the two clips: "idle" is at 2, "attack" at 4 + 1,
        // and 0.1 of 0.4 seconds gives a blend of 0.25.
        Assert.Equal((2, 5, 0.25f), (_graphics.First.Pose0, _graphics.First.Pose1, MathF.Round(_graphics.First.Blend, 3)));
        Tick(4);
        // The fade is over, and 0.5 seconds into "attack" is pose 4 + 5.
        Assert.Equal((9, 0f), (_graphics.First.Pose0, MathF.Round(_graphics.First.Blend, 3)));
        Tick(9);
        // 1.4 seconds are past the end, and a clip that doesn't loop stays at its last pose, 13.
        Assert.Equal((13, 1f), (_graphics.First.Pose0, player["attack"]!.NormalizedTime));
    }

    [Fact]
    public void Screen_and_targets_are_read_as_pictures()
    {
        // A part of 4 by 3 has 12 pixels, so 11 is the last.
        Assert.Equal(new Color32(1, 2, 3), Texture.FromScreen(new Rect(10, 10, 4, 3)).Pixels[11]);
        var target = new RenderTarget(8, 4);
        _camera.Target = target;
        _camera.DrawNow();
        // The aspect follows the target, 8 / 4, and not the window.
        Assert.Equal((8, 4, 2f), (target.Read().Width, target.Read().Height, _camera.Aspect));
    }

    [Fact]
    public void A_skinned_mesh_follows_its_bones()
    {
        var bone = new SceneObject("bone").Transform;
        var skin = new SceneObject("skin").Add<SkinnedDrawable>();
        skin.Mesh = new Mesh
        {
            Points = [default, Vector3.UnitY],
            Triangles = [0, 1, 0],
            Weights = [new BoneWeight(0), new BoneWeight(1)],
            BindPoses = [Matrix4x4.Identity, Matrix4x4.Identity],
        };
        skin.Bones = [skin.Transform, bone];
        bone.Position = new Vector3(3, 0, 0);
        skin.Transform.Position = new Vector3(1, 0, 0);
        // Baked points are in the skin's own space: the second follows its bone to (3, 1, 0), less
        // the skin's position of 1. The first follows the skin itself and stays at zero.
        Assert.Equal([default, new Vector3(2, 1, 0)], skin.Bake().Points);
    }

    [Fact]
    public void A_model_is_baked_with_all_its_parts_in_every_pose()
    {
        var mesh = new Mesh
        {
            Points = [default, Vector3.UnitY, Vector3.UnitX],
            Triangles = [0, 1, 2],
            Normals = [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
        };
        var template = new Template("soldier", root =>
        {
            Part(root, "body");
            Part(root, "spear");
            // A part that is switched off must not be baked, which the count of points below
            // shows.
            Part(root, "banner").SetActive(false);
        });
        var march = new PoseClip("march", 1)
        {
            Loop = true,
            Tracks = [new PoseTrack("spear", "position", [new PoseKey(0, default), new PoseKey(1, new Vector4(0, 0, 4, 0))])],
        };
        var model = ModelBaker.Bake(template, [march, new PoseClip("die", 0.5f)], 4);
        // Two visible parts of 3 points make 6. At 4 poses a second "march" has 4 poses and "die"
        // 2, together 6.
        Assert.Equal((6, 6, 4, 2), (model.Mesh.Points.Length, model.PoseCount, model.Clips[0].Poses, model.Clips[1].Poses));
        // Each pose takes 6 vectors, and the spear begins after the body's 3. It moves 4 in a
        // second, so the quarters give 0 to 3, and the loop's end at 4 isn't baked.
        Assert.Equal([0, 1, 2, 3], Enumerable.Range(0, 4).Select(pose => model.Poses[pose * 6 + 3].Z));
        // The baker leaves none of its figures in the scene, and the bounds cover all the poses,
        // not just the first.
        Assert.True(Scenes.All<MeshDrawable>().Length == 0 && model.Mesh.Bounds.Max.Z == 3);

        SceneObject Part(SceneObject root, string name)
        {
            var part = new SceneObject(name, root.Transform);
            part.Add<MeshDrawable>().Mesh = mesh;
            return part;
        }
    }

    [Fact]
    public void A_capture_is_written_with_the_frame()
    {
        var file = Path.Combine(Directory.CreateTempSubdirectory("capture").FullName, "screen.png");
        Capture.Screen(file);
        // Screen only asks for the picture, and the file is there once this frame has been drawn.
        Tick();
        var read = Texture.FromFile(File.ReadAllBytes(file));
        Assert.Equal((View.Width, View.Height, new Color32(1, 2, 3)), (read.Width, read.Height, read.Pixels[^1]));
    }

    [Fact]
    public void Particles_live_on_after_the_emitter_stops()
    {
        var fire = new SceneObject("fire").Add<Emitter>();
        fire.SharedMaterial = new Material("Particles/Additive") { Name = "fire" };
        fire.Transform.Position = new Vector3(0, 0, 5);
        Tick(5);
        Assert.True(fire.Count is > 5 and < 15 && _graphics.Drawn.Contains("fire"));
        fire.Stop();
        Assert.True(fire.IsAlive);
        // Two more seconds outlast the particles that were left when the emitter stopped.
        Tick(20);
        Assert.False(fire.IsAlive);
        fire.Owner.SetActive(false);
        fire.Owner.SetActive(true);
        // Switching the owner off and on undoes the stop.
        Assert.True(fire.Emitting);
    }

    [Fact]
    public void A_burst_comes_where_and_as_large_as_its_effect_was_placed_after_the_making()
    {
        var effect = new SceneObject("hit");
        effect.SetActive(false);
        var sparks = effect.Add<Emitter>();
        (sparks.Rate, sparks.Burst, sparks.Speed) = (0, 20, new Vector2(300));
        effect.SetActive(true);
        (effect.Transform.Position, effect.Transform.LocalScale) = (new Vector3(40, 0, 0), new Vector3(0.01f));
        Tick(4);
        Assert.Equal(20, sparks.Count);
        // The scale makes the speed 300 * 0.01 = 3 a second, and 0.9 up is 0.3 seconds of it, one
        // tick less than the four.
        Assert.InRange(Vector3.Distance(new Vector3(40, 0.9f, 0), sparks.WorldBounds.Centre), 0, 0.2f);
    }

    /// <summary>
    /// Puts a small triangle straight ahead at the depth z and names its material like the thing,
    /// since the recorder keeps material names. The bounds have to be worked out after the points
    /// are set.
    /// </summary>
    private static MeshDrawable Thing(string name, string shader, float z)
    {
        var drawable = new SceneObject(name).Add<MeshDrawable>();
        drawable.Transform.Position = new Vector3(0, 0, z);
        drawable.Mesh = new Mesh { Points = [default, Vector3.UnitY, Vector3.UnitX], Triangles = [0, 1, 2] };
        drawable.Mesh.RecalcBounds();
        drawable.SharedMaterial = new Material(shader) { Name = name };
        return drawable;
    }
}
