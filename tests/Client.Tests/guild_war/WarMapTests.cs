using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.player_state;

namespace Client.Tests.guild_war;

public sealed class WarMapTests : WarTest
{
    private const float Check = .3f;

    private readonly Camera _camera;
    private readonly Material _red = new("Lit/Texture") { Name = "side_red" };
    private readonly Material _blue = new("Lit/Texture") { Name = "side_blue" };

    public WarMapTests() => _camera = new SceneObject("Main Camera") { Tag = "MainCamera" }.Add<Camera>();

    [Fact]
    public void BuildingsWearTheirOwnersColourAndBurnWhileTheyAreTaken()
    {
        Open(buildings: [Held(6, Red, Now), Held(7, Blue, Now)]);
        var level = Enter();
        Assert.Equal([_red, _blue],
            level.m_tGuilds[5..7].Select(static building => building.Get<MeshDrawable>()!.SharedMaterial));

        var taken = Held(7, Blue, Now);
        (taken.building_state, taken.conquere_info) =
            ((uint)building_state.BUILDING_CONQUERING, new() { total_length = 100, left_length = 60, speed = 1 });
        Receive(ProtocolType.SC_NOTIFY_BUILDING_STATE, new SCNotifyBuildingState { state_info = [taken] });
        Tick(2, Check);
        Assert.Equal("Mid", Burning(7));
        Assert.Equal("", Burning(6));

        Receive(ProtocolType.SC_NOTIFY_BUILDING_STATE, new SCNotifyBuildingState { state_info = [Held(7, Red, Now)] });
        Tick(2, Check);
        Assert.Equal((_red, ""), (level.m_tGuilds[6].Get<MeshDrawable>()!.SharedMaterial, Burning(7)));

        string Burning(int id) => level.m_kFirePos[id - 1] is { Active: true } fire
            ? string.Join(' ', Enumerable.Range(0, 3).Select(fire.Transform.Child).Where(static size => size.Owner.Active)
                .Select(static size => size.Owner.Name))
            : "";
    }

    [Fact]
    public void ArrowsShowWhereThePlayerCanBePut()
    {
        // A gate camp holds six.
        var full = Held(6, Red, Now);
        full.player_count_a = 6;
        Open(buildings: [full, Held(3, Red, Now)], states: [State(Me, Red, STATE_IDLE, 3, 3)]);
        Map.SetStageFlag((uint)EGuildWarState.ES_Deploy, EBattleSytem.EVT_None);
        var level = Enter();
        Tick(2, Check);
        Assert.Equal([1, 2, 4, 5], Enumerable.Range(1, 12).Where(id => level.m_kArrorws[id - 1].Active));
        Map.SetStageFlag((uint)EGuildWarState.ES_Battle, EBattleSytem.EVT_None);
        Tick(2, Check);
        Assert.DoesNotContain(level.m_kArrorws, static arrow => arrow.Active);
    }

    [Fact]
    public void AWarriorMarchesFightsAndGoesHome()
    {
        Open(buildings: [Held(6, Red, Now), Held(7, Blue, Now)], states: [State(Foe, Blue, STATE_IDLE, 7, 6)]);
        var level = Enter();
        var rider = level.m_kWarriorList[(int)Foe].m_SceneObject;
        var start = rider.Transform.Position.Z;
        Tick(1, .3f);
        Assert.InRange(rider.Transform.Position.Z - start, 1.7f, 1.9f);
        Assert.True(rider.Active);
        Assert.InRange(rider.Transform.Forward.Z, .99f, 1.01f);

        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_PLAYER_STATE,
            new SCNotifyGuildWarPlayerState { player_state = [State(Foe, Blue, STATE_CONQUERING, 6, 6)] });
        Tick(100, .3f);
        Assert.Equal(Map.GetWarriorData((int)Foe)!.m_v3FightPosition, rider.Transform.Position);

        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_PLAYER_STATE,
            new SCNotifyGuildWarPlayerState { player_state = [State(Foe, Blue, STATE_IDLE, 7, 7)] });
        Tick();
        Assert.Equal((false, 0), (rider.Active, level.m_kWarriorList.Count));
    }

    [Theory]
    [InlineData(STATE_FIGHTING, true)]
    [InlineData(STATE_RESTING, false)]
    public void AFightThatBeganWhileTheMapWasLoadingIsShown(player_state state, bool isShown)
    {
        Errors.Expect("http request fail");
        Receive(ProtocolType.SC_NOTIFY_PLAYER_BATTLE,
            new SCNotifyPlayerBattle { player_id = Me, target_name = "Rower", battle_id = "1" });
        Open(buildings: [Held(6, Red, Now)], states: [State(Me, Red, state, 6, 6)]);
        var screen = Enter().cpUI!;
        Tick(10, .3f);
        Assert.Equal(isShown, screen.m_kTargetName.text.Contains("Rower", StringComparison.Ordinal));
    }

    [Fact]
    public void TheCameraSlidesOverTheOwnHalfAndVisitsABuilding()
    {
        Open(buildings: [Held(6, Red, Now)]);
        var level = Enter();
        _camera.Transform.Position = new(0, 62, 300);
        level.OnDrag(new Vector2(0, 40));
        Assert.Equal(310, _camera.Transform.Position.Z);
        level.OnDrag(new Vector2(0, 4000));
        Assert.Equal(350, _camera.Transform.Position.Z);

        (Map.m_iCityID, Map.m_eCurrentView) = (6, EViewType.EVT_Detail);
        Tick(40, .05f);
        Assert.Equal((EViewType.EVT_Detail, new Vector3(6, 17, 0)), (level.m_eCurrentView, _camera.Transform.Position));
        level.OnDrag(new Vector2(0, 40));

        // Only the push itself is blurred.
        var blur = level.m_motionBlur = _camera.Owner.Add<MotionBlur>();
        blur.Enabled = false;
        Map.m_eCurrentView = EViewType.EVT_Normal;
        Tick(1, .05f);
        Assert.True(blur.Enabled);
        Tick(40, .05f);
        Assert.Equal((EViewType.EVT_Normal, new Vector3(0, 62, 350), false),
            (level.m_eCurrentView, _camera.Transform.Position, Map.GetMoveFlag()));
        Assert.False(blur.Enabled);
        Scenes.DestroyNow(level.Owner);
        Tick();
        Assert.True(blur == null);
    }

    [Fact]
    public void WhereNoBlurCanBeDrawnThereIsNone()
    {
        Open(buildings: [Held(6, Red, Now)]);
        var level = Enter();
        Errors.Expect("Motion blur shader unsupported");
        level._AddMotionBlur();
        Tick();
        Assert.True(level.m_motionBlur == null && _camera.Owner.Get<MotionBlur>() == null);
    }

    /// <summary>Opens the map and waits until it takes taps.</summary>
    private GuildBattleLevel Enter()
    {
        SceneObject[] All(string name, Action<SceneObject>? fill = null) => [.. Enumerable.Range(1, 12).Select(id =>
        {
            var thing = new SceneObject($"{name}_{id}");
            thing.Transform.Position = new(id, 17, 0);
            fill?.Invoke(thing);
            return thing;
        })];
        Transform View(float z) => new SceneObject("View") { Transform = { Position = new(0, 0, z) } }.Transform;
        var root = new SceneObject("Level");
        root.SetActive(false);
        var level = root.Add<GuildBattleLevel>();
        level.m_tGuilds = All("city_building", thing => thing.Add<MeshDrawable>().SharedMaterial = _blue);
        level.m_tChangableMat = [new() { m_redMat = _red, m_blueMat = _blue }];
        (level.m_kArrorws, level.m_kSelectPos, level.m_kChangePos) = (All("Arrow"), All("Select"), All("Change"));
        level.m_kFirePos = All("Fire", static fire =>
            Array.ForEach(["Small", "Mid", "Big"], size => new SceneObject(size).Transform.SetParent(fire.Transform)));
        level.m_kPos = [.. All("View").Select(static view => view.Transform)];
        (level.m_tNormalView, level.m_tSeparator) = (View(0), View(190));
        (level.m_tBlueViewBegin, level.m_tBlueViewEnd, level.m_tRedViewBegin, level.m_tRedViewEnd) =
            (View(4), View(181), View(350), View(157));
        root.SetActive(true);
        Tick(6, Check);
        Assert.True(level.m_bInit);
        return level;
    }
}
