using System.Numerics;
using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.guild;

public sealed class GuildYardTests : MainScreenTest
{
    [Fact]
    public void TheYardLeadsToAllScreens()
    {
        EnterYard(FULLSCREENUI.UI_Guild_Activity);
        Assert.Equal((FULLSCREENUI.UI_Guild_Activity, FULLSCREENUI.UI_Guild_Scene),
            (Manager.GetStackTopUIType(), SYSGuild.Instance().m_eGuildUI));
        Tap(nameof(UIGuildActivity.m_kBtnClose));
        Settle();
        (string Button, FULLSCREENUI Window, string Close)[] ways =
        [
            (nameof(UIGuildScene.m_kBtnInfo), FULLSCREENUI.UI_Guild_Info, nameof(UIGuildInfo.m_kCloseBase)),
            (nameof(UIGuildScene.m_kBtnMember), FULLSCREENUI.UI_Guild_Member, nameof(UIGuildMember.m_kClose)),
            (nameof(UIGuildScene.m_kBtnTech), FULLSCREENUI.UI_Guild_Tech, nameof(UIGuildTech.m_kBtnClose)),
            (nameof(UIGuildScene.m_kBtnNotice), FULLSCREENUI.UI_GuildNotice, nameof(UIGuildNotice.m_kBtnClose)),
            (nameof(UIGuildScene.m_kBtnShop), FULLSCREENUI.UI_CONVERSATION, "farewell"),
        ];
        Assert.All(ways, way =>
        {
            Tap(way.Button);
            Settle();
            Assert.Equal(way.Window, Manager.GetStackTopUIType());
            Tap(way.Close);
            Settle();
        });

        Tap(nameof(UIGuildScene.m_kBtnQuit));
        Settle();
        Game.m_bLoadingScene = true;
        Errors.Expect("[scene is loading]   LVL_Town");
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
    }

    [Fact]
    public void TheBoardGlowsWhileThereIsSomethingNew()
    {
        var glow = EnterYard();
        Assert.All([(1u, 0u, true), (0u, 0u, false), (0u, 1u, true)], flags =>
        {
            Receive(ProtocolType.SC_GET_GUILD_MSG_FLAG,
                new SCGetGuildMsgFlag { guild_msg_flag = flags.Item1, member_msg_flag = flags.Item2 });
            Tick(2);
            Assert.Equal(flags.Item3, glow.Active);
        });
    }

    [Fact]
    public void AHouseOpensOnlyWhileNothingCoversIt()
    {
        EnterYard();
        var house = new SceneObject("GuildMember");
        house.Transform.Position = Camera.Main!.ScreenRay(new Vector3(568, 400, 0)).At(5);
        house.Add<BoxCollider>().Size = new Vector3(1);
        house.Add<GuildSceneManager>();
        Touch(house.Transform.Position);
        Assert.Equal(FULLSCREENUI.UI_Guild_Member, Manager.GetStackTopUIType());
        house.Get<GuildSceneManager>()!.OnClick();
        Manager.CloseUI(FULLSCREENUI.UI_Guild_Member);
        Assert.Equal(FULLSCREENUI.UI_Guild_Scene, Manager.GetStackTopUIType());
    }

    [Fact]
    public void AStrollerWalksHisRound()
    {
        var walker = new SceneObject("Walker");
        walker.SetActive(false);
        var steps = walker.Add<GuildNpcAI>();
        (steps.fSpeed, steps.nStartTime, steps.nStepMax) = (1, 5, 4);
        (steps.nStepOneDistance, steps.nStepTwoDistance, steps.nStepThreeDistance, steps.fLeftSpeed) = (2, 3, 4, -90);
        walker.SetActive(true);
        List<Vector3> places = [];
        for (var frame = 0; frame < 10; frame++)
        {
            Tick();
            places.Add(Vector3.Round(walker.Transform.Position));
        }

        // He waits for five frames, turns left at the second step, and is back where he began at the fourth.
        Assert.All(places.Take(5), static place => Assert.Equal(default, place));
        Assert.Equal([new(0, 0, 1), new(0, 0, 2), new(-1, 0, 2), default, new(0, 0, 1)], places.Skip(5));
    }

    /// <summary>Gives the light of the notice board.</summary>
    private SceneObject EnterYard(FULLSCREENUI wanted = FULLSCREENUI.UI_Guild_Scene)
    {
        Play("demo");
        Manager.ClearUI();
        SYSInfoSystem.Instance().SetLastScene(ELevel.LVL_Town);
        SYSGuild.Instance().m_eGuildUI = wanted;
        var glow = new SceneObject("Fx_NoticeBoard_01");
        Manager.ShowUI(FULLSCREENUI.UI_Guild_Scene, 0, 0);
        Settle();
        return glow;
    }
}
