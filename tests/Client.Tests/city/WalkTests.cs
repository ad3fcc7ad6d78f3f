using System.Numerics;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.city;

/// <summary>The player's figure: where it comes in, where taps lead it and whom it talks to.</summary>
public sealed class WalkTests : CityTest
{
    private const int Smith = 1004;

    [Fact]
    public void WalksToTheGroundTappedAndStandsStill()
    {
        Enter(ELevel.LVL_Town);
        Assert.Equal(new Vector3(-2.5f, 0, -6.86f), Player.Transform.Position);

        Vector3 goal = new(3, 0, 2);
        Touch(goal);
        Assert.True(Player.m_bMoving);
        Assert.True(Within(5, () => !Player.m_bMoving));
        var stopped = Player.Transform.Position;
        Tick(20, 0.02f);
        Assert.InRange(CityHelper.GetHorizontalDistance(stopped, goal), 0, 0.3f);
        Assert.Equal((false, stopped), (Player.m_bMoving, Player.Transform.Position));

        // A window in front keeps taps from the ground.
        Manager.ShowUI(FULLSCREENUI.UI_HELP, 1, 0);
        Touch(new Vector3(-3, 0, 8));
        Assert.False(Player.m_bMoving);
    }

    [Fact]
    public void GoesToAPersonAndTalks()
    {
        Enter(ELevel.LVL_Town);
        SceneObject smith = CityHelper.GetNpcGo(Smith)!;
        Assert.Equal(new Vector3(17.2f, 0, 8.9f), smith.Transform.Position);
        Player.SetDestination(new Vector3(15, 0, 0), 0);
        Tick(200, 0.02f);

        Touch(smith.Transform.Position + new Vector3(0, 1, 0));
        Assert.Equal(Smith, CityPlayer.m_nCurConvNpcId);
        Tick(150, 0.02f);
        Assert.Equal(-1, CityPlayer.m_nCurConvNpcId);
        Assert.InRange(CityHelper.GetHorizontalDistance(Player.Transform.Position, smith.Transform.Position), 0.6f,
            CityHelper.m_fValidNpcInteractDistance);
        Vector3 way = Vector3.Normalize(smith.Transform.Position - Player.Transform.Position);
        Assert.True(Vector3.Dot(way, Player.Transform.Forward) > 0.99f, "doesn't look at the smith");
    }

    [Fact]
    public void StandsWithinReachOfAPersonBesideAWall()
    {
        Enter(ELevel.LVL_Town);
        Vector3 smith = CityHelper.GetNpcGo(Smith)!.Transform.Position;
        (float left, float right, float far) = (smith.X - 2.2f, smith.X - 1, 40);
        WalkAgents.Map = new WalkMap([new(-far, -far), new(far, -far), new(far, far), new(-far, far)],
            [[new(left, -30), new(right, -30), new(right, 30), new(left, 30)]], 0.1f);

        for (int walk = 0; walk < 500; walk++)
        {
            CityHelper.GetRandomPositionAroundNpc(Smith, out Vector3 place);
            Assert.InRange(CityHelper.GetHorizontalDistance(place, smith), 0, CityHelper.m_fValidNpcInteractDistance);
        }
    }

    [Fact]
    public void WhoIsLedToAPersonCrossesTheCampaignSpot()
    {
        Enter(ELevel.LVL_Town);
        Player.SetDestination(CityPlayer.CampaignSpots[ELevel.LVL_Town], 0);
        Tick(300, 0.02f);
        CityHelper.WalkTo(Smith);
        Player.PositionTriger(SimpleTriger.eTrigerType.TT_TUITU);
        Assert.False(Player.m_bTuituOpen);

        Touch(new Vector3(3, 0, 2));
        Player.PositionTriger(SimpleTriger.eTrigerType.TT_TUITU);
        Assert.True(Player.m_bTuituOpen);
    }

    [Fact]
    public void GoesOnToAPersonInAnotherMap()
    {
        Enter(ELevel.LVL_Town);
        CSVNPC.Item captain = CSVNPC.Instance().m_kItems.Values.First(static row =>
            row is { iMapID: (int)ELevel.LVL_Jinzhou, iType: (int)ENPCTYPE.ENPC });
        MessageHelper.Broadcast(MessageName.MN_PlayerGoto, captain);
        Tick(300, 0.02f);
        Assert.InRange(
            CityHelper.GetHorizontalDistance(Player.Transform.Position, SYSAreaPathSystem.Instance().GetEnterPos(2, 3)), 0, 0.2f);

        GoTo(ELevel.LVL_Jinzhou);
        Tick(300, 0.02f);
        Assert.InRange(
            CityHelper.GetHorizontalDistance(Player.Transform.Position, CityHelper.GetNpcGo(captain.id)!.Transform.Position),
            0.6f, CityHelper.m_fValidNpcInteractDistance);
    }

    /// <summary>Otherwise he would be out again before he had seen the world boss.</summary>
    [Fact]
    public void StaysWhereAnActivityIsHeldWhateverHeWalkedToBefore()
    {
        Enter(ELevel.LVL_Town);
        CityHelper.WalkTo(Smith);
        Tick(300, 0.02f);

        GoTo(ELevel.LVL_GlobalBoss);
        Vector3 entry = Player.Transform.Position;
        Tick(100, 0.02f);
        Assert.Equal((entry, false, false),
            (Player.Transform.Position, Player.m_bMoving, GameGlobalData.Instance().GetFindPathState()));
    }

    [Theory]
    [InlineData(4, ELevel.LVL_Town, 24.6072f, 1.91f)]
    [InlineData(3, ELevel.LVL_Town, -11.4652f, -26.754f)]
    [InlineData(5, ELevel.LVL_Town, 13.75452f, 4.241956f)]
    [InlineData(2, ELevel.LVL_Junying, 11, 26.05f)]
    public void ComesInWhereTheLastMapLies(int last, ELevel map, float x, float z)
    {
        GameGlobalData.Instance().SetLastMapID(last);
        Enter(map);
        Assert.Equal(new Vector3(x, 0, z), Player.Transform.Position);
        Assert.Equal(map, SYSInfoSystem.Instance().GetLastScene());
    }

    [Fact]
    public void TheCameraFollowsAndTurns()
    {
        Enter(ELevel.LVL_Town);
        Vector3 away = Camera.Main!.Transform.Position - Player.Transform.Position;
        Assert.Equal(3.72f, away.Y, 0.01f);
        Assert.Equal(-8.5f, away.Z, 0.01f);

        MessageHelper.Broadcast(MessageName.MN_SetCameraYRot, 90f);
        MessageHelper.Broadcast(MessageName.MN_CameraMove, true);
        Tick(90, 0.02f);
        away = Camera.Main!.Transform.Position - Player.Transform.Position;
        Assert.Equal(-8.5f, away.X, 0.01f);
        Assert.Equal(2, away.Y, 0.05f);
        Assert.Equal(30, Camera.Main!.FieldOfView, 0.5f);
    }

    private void GoTo(ELevel map)
    {
        Scenes.DestroyNow(City.Owner);
        Scenes.DestroyNow(City.playerRoot);
        Scenes.DestroyNow(UIPlayerNameBarMgr.Instance!.Owner);
        Enter(map);
    }
}
