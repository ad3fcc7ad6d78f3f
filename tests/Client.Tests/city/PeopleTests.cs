using System.Numerics;
using Engine;
using Server;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.city;

/// <summary>The others in the city, as the server tells of them.</summary>
public sealed class PeopleTests : CityTest
{
    private const int Bots = 30;

    [Fact]
    public void OtherPlayersWalkAmongPassersBy()
    {
        SYSRemotePlayerSystem others = SYSRemotePlayerSystem.Instance();
        using Host host = net.LocalLogin.StartServer(Errors, Bots);
        net.LocalLogin.Enter(Game, host, "demo", Within);
        Enter(ELevel.LVL_Town);
        Assert.True(
            Within(5, () =>
            {
                others.Update();
                return others.GetPlayersInfo().Values.Any(static p => !p.bRobot && p.position != default);
            }),
            "nobody is in view");

        // Real players take the places of passers-by.
        Tick(100);
        Assert.Equal(QualityManager.Instance().MaxActivePlayer, City.m_kCityPlayers.Count);
        (uint id, RemoteCityPlayer walker) = City.m_kCityPlayers.First(static w => !w.Value.m_bRobot);
        SYSRemotePlayerSystem.RemotePlayer told = others.GetOneRemotePlayerInfo(id)!;
        Assert.Equal(told.playername, walker.m_kUIName!.m_kName.text);

        // The next news sends everybody where the server saw him go.
        others.m_nDirtyFlag++;
        Game.GetConnector()!.Disconnect();
        Tick(200);
        Assert.InRange(CityHelper.GetHorizontalDistance(told.position, walker.Transform.Position), 0, 0.2f);
    }

    [Fact]
    public void NobodyOfTheTownFollowsToTheCampOfTheWorldBoss()
    {
        const int BotsAlsoInTheCamp = 40;
        SYSRemotePlayerSystem others = SYSRemotePlayerSystem.Instance();
        using Host host = net.LocalLogin.StartServer(Errors, BotsAlsoInTheCamp);
        net.LocalLogin.Enter(Game, host, "demo", Within);
        Enter(ELevel.LVL_Town);
        Assert.True(Within(5, () => InView().Count > 0), "nobody is in view");
        List<uint> town = InView();

        // Only the way there is looked at.
        Errors.Expect("[scene is loading]");
        Game.m_bLoadingScene = true;
        SYSGlobalBossSystem.Instance().ComeToTheTable();
        Assert.True(Within(5, () => InView().Count > 0), "nobody is in the camp");
        Assert.Empty(InView().Intersect(town));

        List<uint> InView()
        {
            others.Update();
            return [.. others.GetPlayersInfo().Values.Where(static p => !p.bRobot).Select(static p => p.playerid)];
        }
    }

    [Fact]
    public void PassersByHaveTwoNamesAndPlayersOne()
    {
        Assert.Matches("^[A-Z][a-z]+ [A-Z][a-z]+$", SYSNameSystem.Instance().FullName(4));
        Assert.Matches("^[A-Z][a-z]+$", SYSNameSystem.Instance().GetRandomName(4));
    }

    [Fact]
    public void NobodyIsLostOrLeftBehindWhileTheCrowdIsStillComing()
    {
        SYSRemotePlayerSystem others = SYSRemotePlayerSystem.Instance();
        others.ResetPlayerInfo();
        Enter(ELevel.LVL_Town);
        Dictionary<uint, SYSRemotePlayerSystem.RemotePlayer> inView = others.GetPlayersInfo();
        Change(() => inView[900] = new() { playerid = 900, bRobot = false });
        Change(static () => { });
        Tick(60);
        Assert.Equal(inView.Keys.Order(), City.m_kCityPlayers.Keys.Order());

        // The last of many who go comes back before his figure's turn, and one more goes meanwhile.
        Change(() => Assert.All<uint>([0, 1, 2, 3, 4, 5], id => inView.Remove(id)));
        Change(() => inView.Remove(900));
        Change(() => inView[5] = new() { playerid = 5 });
        Tick(60);
        Assert.Equal(inView.Keys.Order(), City.m_kCityPlayers.Keys.Order());

        void Change(Action change)
        {
            change();
            others.m_nDirtyFlag++;
            Tick(1, 0.02f);
        }
    }

    [Fact]
    public void AGateLeadsToTheNextMap()
    {
        Enter(ELevel.LVL_Town);
        SceneObject gate = new("Gate");
        gate.Transform.Position = new Vector3(6, 0, -6);
        BoxCollider way = gate.Add<BoxCollider>();
        (way.IsTrigger, way.Size) = (true, new Vector3(2, 3, 2));
        SceneObject banner = new("Banner");
        CP_AreaTrigger trigger = gate.Add<CP_AreaTrigger>();
        (trigger.m_kObjHide1, trigger.m_fCameraTargetYRot) = (banner, 45);
        Tick(5);
        Assert.True(banner.Active);

        Player.SetDestination(gate.Transform.Position, 0);
        Tick(60, 0.05f);
        Assert.False(banner.Active);
        Assert.Equal(45, Player.Owner.Get<CameraCtrl>()!.m_fTargetYRot);
    }

    [Fact]
    public void NameBarsAreLentOutAndFollow()
    {
        Errors.Expect("There should be item");
        Enter(ELevel.LVL_Town);
        UIPlayerNameBarMgr bars = UIPlayerNameBarMgr.Instance!;
        UIPlayerNameBarItem bar = bars.GetFreeNameBar()!;
        Transform owner = new SceneObject("Somebody").Transform;
        owner.Position = Player.Transform.Position + new Vector3(0, 0, 14);
        bar.SetName("Somebody", owner, -3, "");
        Tick(2);
        Assert.Equal(1, bar.m_iLevel);
        Assert.True(bar.m_kName.Owner.Active);
        Assert.Equal(0, bar.Transform.LocalPosition.X, 1f);

        owner.Position += new Vector3(0, 0, 60);
        Tick();
        Assert.False(bar.m_kName.Owner.Active);

        while (bars.m_kUIItems.Exists(static i => !i.m_bInUse))
        {
            bars.GetFreeNameBar()!.SetName("x", owner, 1, "");
        }

        Assert.Null(bars.GetFreeNameBar());
        bars.Release(bar);
        Assert.Same(bar, bars.GetFreeNameBar());
    }

    [Fact]
    public void OfTwoWhoStandOrWalkTogetherOneNameIsShown()
    {
        SYSRemotePlayerSystem.Release();
        Enter(ELevel.LVL_Town);
        Transform[] pair = [new SceneObject("One").Transform, new SceneObject("Other").Transform];
        UIPlayerNameBarItem[] bars = [.. pair.Select(who =>
        {
            who.Position = Player.Transform.Position + new Vector3(3, 0, 0);
            UIPlayerNameBarItem bar = UIPlayerNameBarMgr.Instance!.GetFreeNameBar()!;
            bar.SetName(who.Owner.Name, who, 1, "");
            return bar;
        })];
        for (int step = 0; step < 20; step++)
        {
            Tick(1, 0.05f);
            Array.ForEach(pair, static who => who.Position -= new Vector3(0, 0, 0.05f));
        }

        Assert.Single(bars, static bar => bar.Transform.LocalScale.X > 0.8f);
        Assert.Single(bars, static bar => bar.Transform.LocalScale.X == 0);
    }

    [Fact]
    public void ANameGivesWayToThePlayersOwn()
    {
        // Passers-by have names too.
        SYSRemotePlayerSystem.Release();
        Enter(ELevel.LVL_Town);
        UIPlayerNameBarItem bar = UIPlayerNameBarMgr.Instance!.GetFreeNameBar()!;
        Transform owner = new SceneObject("Somebody").Transform;
        owner.Position = Player.Transform.Position - new Vector3(0, 0, 0.2f);
        bar.SetName("Somebody", owner, 1, "");
        Tick(10, 0.05f);
        Assert.Equal(0, bar.Transform.LocalScale.X);
        Assert.True(Player.m_kNameItem!.Transform.LocalScale.X > 0.9f);

        owner.Position += new Vector3(3, 0, 0);
        Tick(10, 0.05f);
        Assert.True(bar.Transform.LocalScale.X > 0.9f);

        // Under a button it is pale, so that both can be read.
        SceneObject button = new("button", bar.Transform.Parent);
        button.Transform.LocalPosition = bar.Transform.LocalPosition;
        button.Add<UISprite>().SetSize(60, 60);
        button.Add<UICover>();
        Tick(10, 0.05f);
        Assert.Equal((true, 0.3f), (bar.m_kName.Owner.Active, bar.m_kName.Alpha));
        Scenes.Destroy(button);
        Tick(10, 0.05f);
        Assert.Equal(1, bar.m_kName.Alpha);
    }

    [Fact]
    public void SomebodyNearSpeaksOnceForTenSeconds()
    {
        Enter(ELevel.LVL_Town);
        TVG.ResourceMgr.SyncLoadResource("Prefab/UI_NpcTalkingBar_Prefab", true, false);
        UINpcTalkingBar bubbles = UINpcTalkingBar.Instance!;
        SceneObject speaker = new("Speaker");
        speaker.Transform.Position = Player.Transform.Position + new Vector3(0, 0, 5.1f);
        speaker.Add<UINpcTalkControl>().SetData(new UINpcTalkControl.NpcTalkData(7, false, "Beacons on the western ridge!", 3));
        Tick(3);
        Assert.Empty(bubbles.mTalkNpcList);

        speaker.Transform.Position -= new Vector3(0, 0, 1);
        Pass(90);
        Assert.Equal([7], bubbles.mTalkNpcList);

        speaker.Transform.Position += new Vector3(0, 0, 1);
        Pass(15);
        Assert.Empty(bubbles.mTalkNpcList);
        Assert.Single(bubbles.idleGoList);

        static void Pass(int tenths)
        {
            for (; tenths > 0; tenths--)
            {
                Tick();
                TimerManager.Update();
            }
        }
    }
}
