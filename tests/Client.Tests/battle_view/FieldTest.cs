using System.Numerics;
using Client.Tests.ui;
using Engine;
using Shared;
using Workshop;
using Record = velmorprotocol.WarriorDesc;

namespace Client.Tests.battle_view;

/// <summary>
/// A battlefield with the game's own templates, whose figures have their clips and no bodies. The battle's flow rests:
/// the test tells the warriors what happens.
/// </summary>
public abstract class FieldTest : WindowTest
{
    protected const int Red = 1, Blue = 10001, Card = 102;
    protected const float Step = 1 / 30f;

    private static readonly Lazy<Dictionary<string, FigureMotion[]>> _motions = new(ModelMaker.Motions);
    private static readonly Lazy<ILookup<string, Workshop.Asset>> _templates = new(() =>
        new EffectMaker().Assets().Concat(new ModelMaker().Assets())
            .Where(asset => Path.GetExtension(asset.Path) is ".effect" or ".model")
            .ToLookup(asset => Path.ChangeExtension(asset.Path, null), StringComparer.OrdinalIgnoreCase));

    protected FieldTest()
    {
        CheckoutContent.Extend(static (path, kind) => CheckoutContent.Offers(path) ? StandIn(path, kind) : null);
        Chance.Seed = 1;
        Eye = new SceneObject("Main Camera") { Tag = "MainCamera" }.Add<Camera>();
        Eye.Transform.Position = new Vector3(-25, 24, -25);
        Eye.Transform.LookAt(default);
    }

    protected Camera Eye { get; }

    protected Battlefield Field { get; private set; } = null!;

    protected static Record Troop(EMiliType arm, float x, float z = 0, int skill = 1001) => new()
    {
        csvid = Card,
        nMiliType = (int)arm,
        nZhanfa = 1,
        nTroops = 1200,
        nForce = 100,
        nIntelligence = 100,
        nLevel = 1,
        nSkillID = skill,
        fStartPosX = x,
        fStartPosY = z,
        passiveskills = [],
    };

    protected static Warrior At(int gid) => Battlefield.Find(gid)!;

    protected static IEnumerable<Unit> UnitsOf(int gid) =>
        Enumerable.Range(0, At(gid).GetUnitCount()).Select(i => At(gid).GetUnitAt(i)!);

    /// <summary>The clip that is to be seen.</summary>
    protected static string Shown(Unit unit) => unit.GetSceneObject().GetBelow<BakedDrawable>(true)!.Clip;

    protected static void Round(int number) => MessageHelper.Broadcast(MessageName.MN_BattleFrameChanged, number);

    /// <summary>Spearmen against spearmen, unless others are given.</summary>
    protected void Open(
        Record[]? red = null, Record[]? blue = null, EBattleType type = EBattleType.EBT_PVE, Record[]? neutral = null)
    {
        static velmorprotocol.BattleTroop Side(Record[] troops) =>
            new() { warriors = [.. troops], tech = new() { fQiangToQi = 1, fQiToGong = 1, fGongToQiang = 1 } };
        var battle = new velmorprotocol.BattleData
        {
            type = (int)type,
            attack = Side(red ?? [Troop(EMiliType.MT_QiangBing, -4)]),
            defence = Side(blue ?? [Troop(EMiliType.MT_QiangBing, 4)]),
            npc = neutral is null ? null : Side(neutral),
        };
        SYSBattleSystem.Instance().Fight(battle, false, false);
        Field = new SceneObject("Battlefield").Add<Battlefield>();
        Tick(1, 0);
        Field.Enabled = false;
        Xunit.Assert.True(Within(5, () => Field.IsInitialized));
        Run(.2f);
    }

    protected void Run(float seconds, Action? eachFrame = null)
    {
        for (var frames = MathF.Round(seconds / Step); frames > 0; frames--)
        {
            Field.GetWarriors()?.UpdateFSM(Step);
            Field.BattleEffectCtlr?.Update();
            Tick(1, Step);
            eachFrame?.Invoke();
        }
    }

    private static Engine.Asset? StandIn(string path, Type kind) =>
        kind == typeof(Template) ? _templates.Value[path].Select(asset =>
            AssetCodec.Read(AssetKind.Template, asset.Make(), AssetPack.FindOpen)).FirstOrDefault()
        : kind == typeof(BakedModel) ? Figure(_motions.Value[path])
        : kind == typeof(Material) ? new Material(FadeBlackCtrl.FadingShader) { Name = path }
        : kind == typeof(Texture) ? new Texture(4, 1) { Name = path }
        : kind == typeof(Mesh) ? new Mesh { Name = path }
        : kind == typeof(PoseClip) ? AssetCodec.Read(AssetKind.PoseClip,
            new ClipMaker().Assets().First(clip => clip.Path == path + ".clip").Make(), AssetPack.FindOpen)
        : null;

    private static BakedModel Figure(FigureMotion[] motions)
    {
        BakedClip[] clips = [.. motions.Select(motion => new BakedClip(motion.Name, 0,
            Math.Max(1, (int)MathF.Round(motion.Seconds * FigureBaker.PosesPerSecond)), motion.Loop))];
        var poses = Enumerable.Repeat<Vector4[]>([Vector4.Zero, Vector4.UnitZ, Vector4.UnitY], clips.Max(clip => clip.Poses))
            .SelectMany(pose => pose);
        return new BakedModel(new Mesh { Points = new Vector3[3], Triangles = [0, 1, 2] }, [.. poses], clips)
        {
            PosesPerSecond = FigureBaker.PosesPerSecond,
        };
    }
}
