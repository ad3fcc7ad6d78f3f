/*
 * Writes assets with AssetPackWriter to a temporary file and reads them back through AssetPack.
 * Some supplies one asset of several kinds and Write turns them into bytes, which the tests store
 * whole, reordered, damaged or cut short. Besides the contents, the tests cover how names are
 * looked up, how long loaded assets live, and what closing a pack does to them.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Engine.Tests.Objects;
using Xunit;

namespace Engine.Tests.Assets;

public sealed class PackTests : EngineTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("pack").FullName;

    private string PackFile => Path.Combine(_folder, "test.uab");

    private static Texture Picture() =>
        new(2, 2, [Color32.White, new Color32(255, 0, 0), new Color32(0, 255, 0, 128), Color32.Clear]) { Name = "Login_Tex" };

    /// <summary>
    /// Makes new objects at each call, so two packs written from it share nothing but equal
    /// contents.
    /// </summary>
    private static (string Name, Asset Asset)[] Some()
    {
        var mesh = new Mesh
        {
            Name = "Box",
            Points = [default, Vector3.UnitY, Vector3.UnitX],
            Triangles = [0, 1, 2],
            Uv = [default, Vector2.UnitY, Vector2.UnitX],
            Weights = [new(0), new(0), new(1)],
            Colours = [Color.Red, Color.Green, Color.Blue],
        };
        var material = new Material("Lit/Texture") { Name = "Stone", Queue = 2100, MainTexture = Picture(), Keywords = ["SNOW"] };
        material.SetNumber("_Alpha", 0.25f);
        return
        [
            ("UI/Bg/Login_Tex.png", Picture()),
            ("Prefab/Row.prefab", new Template(CopyTests.RowNode())),
            ("Art/Stone.mat", material),
            ("Art/Box.mesh", mesh),
            ("Art/Soldier.baked", new BakedModel(mesh, new Vector4[6], [new BakedClip("idle", 0, 2, true)]) { Name = "Soldier" }),
            ("Anim/Go.anim", new PoseClip("go", 1.5f)
            {
                Loop = true,
                Tracks = [new PoseTrack("a/b", "scale", [new PoseKey(0, Vector4.One)], KeyStyle.Ease)],
                Marks = [new ClipMark(0.5f, "Hit")],
            }),
            ("Audio/Click.ogg", new SoundClip(new byte[] { 1, 2, 3 }, 0.7f) { Name = "Click" }),
            ("Text/Rules.txt", new TextAsset("规则"u8.ToArray())),
        ];
    }

    private static byte[] Write(IEnumerable<(string Name, Asset Asset)> assets)
    {
        var writer = new AssetPackWriter();
        foreach (var (name, asset) in assets)
        {
            writer.Add(name, asset);
        }
        return writer.ToBytes();
    }

    [Fact]
    public void What_is_written_reads_back()
    {
        // The row's own component type has to be known by name before its template can be made
        // from the pack.
        ComponentTypes.Add(ComponentType.Of(typeof(CopyTests.Row)));
        File.WriteAllBytes(PackFile, Write(Some()));
        var pack = AssetPack.Open(PackFile)!;
        // Names are kept in lower case and sorted: Anim/Go.anim was added sixth and stands first.
        Assert.Equal("anim/go.anim", pack.Names[0]);
        // A name is found by its full path or its last part, without regard to case and without
        // the extension, but not by a piece of the path.
        Assert.True(pack.Contains("ui/bg/LOGIN_tex") && pack.Contains("login_tex") && !pack.Contains("bg/login_tex"));

        var texture = pack.Load<Texture>("UI/Bg/Login_Tex")!;
        Assert.Equal((2, 2, new Color32(0, 255, 0, 128)), (texture.Width, texture.Height, texture.Pixels[2]));
        // The point (0.9, 0.9) falls on pixel 1, the right one of the first row, so the first row
        // is the top one.
        Assert.Equal(Color.Red, texture.Sample(0.9f, 0.9f));
        // A second load gives the same object, and a name asked for as the wrong type gives null.
        Assert.True(pack.Load<Texture>("login_tex") == texture && pack.Load<Mesh>("login_tex") == null);

        var material = pack.Load<Material>("Stone")!;
        Assert.Equal(("Lit/Texture", 2100, 0.25f, "SNOW"),
            (material.Shader.Name, material.Queue, material.GetNumber("_Alpha"), material.Keywords[0]));
        // The material was given a picture of its own from Picture, yet it comes back with the one
        // loaded above: the shared name Login_Tex joins them.
        Assert.True(material.MainTexture == texture);

        var row = pack.Load<Template>("Prefab/Row")!.Make();
        // The reference inside the row has to point to the clone's own child, not to the
        // template's.
        Assert.True(row.Name == "row(Clone)" && row.Get<CopyTests.Row>()!.Injections[0].Target == row.Transform.Child(0).Owner);
        Assert.Equal((1.5f, true, "Hit", "a/b"),
            pack.Load<PoseClip>("go") is var clip ? (clip!.Length, clip.Loop, clip.Marks[0].Text, clip.Tracks[0].Path) : default);
        Assert.Equal(("Soldier", 2, "idle"),
            pack.Load<BakedModel>("soldier") is var model ? (model!.Name, model.PoseCount, model.Clips[0].Name) : default);
        Assert.Equal(("规则", 0.7f, 1), (pack.Load<TextAsset>("rules")!.Text, pack.Load<SoundClip>("click")!.Length,
            pack.Load<Mesh>("box")!.Weights[2].Bone0));
        // Single also shows that the mesh inside the baked model doesn't count as an entry of its
        // own.
        Assert.Equal(Color.Blue, pack.LoadAll<Mesh>().Single().Colours[2]);

        var again = AssetPack.Open(PackFile)!;
        // Closing with false leaves loaded assets usable, and the second pack on the same file
        // loads its own copies.
        pack.Close(false);
        Assert.True(texture != null && again.Load<Texture>("login_tex") != texture);
        var ended = again.Load<Texture>("login_tex");
        again.Close(true);
        // The variable still holds its object, so it is the asset's own == that counts a destroyed
        // one as null. Assert.Null would not use it.
        Assert.True(ended == null && again.Load<Mesh>("box") == null);
    }

    [Fact]
    public void What_nobody_has_asked_for_in_a_while_stays_only_with_those_who_use_it()
    {
        File.WriteAllBytes(PackFile, Write(Some()));
        var pack = AssetPack.Open(PackFile)!;
        var used = pack.Load<Mesh>("box");
        var forgotten = LoadAndForget();
        GC.Collect();
        // Nobody but the pack can be holding the texture now, so the pack itself keeps a fresh
        // load alive for a while.
        Assert.True(Lives(forgotten));

        // 1200 frames of 0.2 seconds are 240 seconds of game time.
        Tick(1200, 0.2f);
        GC.Collect();
        Assert.False(Lives(forgotten));
        // The mesh is still held here, so the pack has to find that same object instead of loading
        // a second one. The texture is gone and is loaded anew.
        Assert.Same(used, pack.Load<Mesh>("box"));
        Assert.NotNull(pack.Load<Texture>("login_tex"));
        pack.Close(true);

        // Out of line, like Lives, so that no strong reference is left on the test's stack to
        // spoil the collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference<Asset> LoadAndForget() => new(pack.Load<Texture>("login_tex")!);

        [MethodImpl(MethodImplOptions.NoInlining)]
        static bool Lives(WeakReference<Asset> asset) => asset.TryGetTarget(out _);
    }

    [Fact]
    public void A_template_first_made_after_its_pack_closed_finds_its_assets_elsewhere()
    {
        var node = new TemplateNode("box");
        // An AssetName is only a name, which is looked up when the template is made. By then the
        // first pack is closed and the mesh has to come from the second.
        node.Add(nameof(MeshDrawable)).Set(nameof(MeshDrawable.Mesh), new AssetName("Art/Box"));
        File.WriteAllBytes(PackFile, Write([.. Some(), ("Prefab/Crate.prefab", new Template(node))]));
        var pack = AssetPack.Open(PackFile)!;
        var template = pack.Load<Template>("Prefab/Crate")!;
        pack.Close(false);
        var again = AssetPack.Open(PackFile)!;
        Assert.Same(again.Load<Mesh>("Art/Box"), template.Make().Get<MeshDrawable>()!.Mesh);
        again.Close(true);
        Assert.Empty(Logs);
    }

    [Fact]
    public void The_same_assets_give_the_same_bytes_in_any_order() => Assert.Equal(Write(Some()), Write(Some().Reverse()));

    [Fact]
    public void A_damaged_pack_answers_nothing_and_says_so()
    {
        var bytes = Write(Some());
        // Entries are sorted by name, so the last one is ui/bg/login_tex, whichever was added
        // last.
        bytes[^3] ^= 1; // in the last entry
        File.WriteAllBytes(PackFile, bytes);
        var pack = AssetPack.Open(PackFile)!;
        // The pack still opens: the damage shows only when that entry is loaded, and the others
        // stay readable.
        Assert.True(pack.Load<Texture>("login_tex") == null && pack.Load<SoundClip>("click") != null && Logs.Count == 1);
        pack.Close(true);
        File.WriteAllBytes(PackFile, bytes[..200]);
        Assert.Null(AssetPack.Open(PackFile));
        File.WriteAllText(PackFile, "something else altogether");
        Assert.Null(AssetPack.Open(PackFile));
        Assert.Null(AssetPack.Open(PackFile + "x"));
        // The three failed openings add only two messages to the one about the damaged entry.
        Assert.Equal(3, Logs.Count);
    }
}
