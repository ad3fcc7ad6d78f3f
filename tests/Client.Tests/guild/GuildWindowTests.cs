using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.guild;

public sealed class GuildWindowTests : MainScreenTest
{
    private const int Bots = 70;

    private static SYSGuild Guild => SYSGuild.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    [Fact]
    public void ALeaderSeesHisGuildAndWritesForIt()
    {
        var info = Open<UIGuildInfo>(FULLSCREENUI.UI_Guild_Info);
        Assert.Equal(
            ["Name: The Ferry Rope", "Level: 3", "Master: Demo", "Members: 20/26", "Donate before breakfast. The roof is next."],
            [info.m_kName.text, info.m_kLevel.text, info.m_kLeader.text, info.m_kMember.text, info.m_kNotice.text]);
        Assert.True(info.m_kBtnManager.Active && info.m_kBtnModNotice.Active && info.m_kQuit.Active);
        Assert.True(UIPromptManager.PromptOf(info.m_kBtnManager)!.Active);
        Assert.Contains("donated", info.m_kNews.text, StringComparison.Ordinal);

        Tap(nameof(info.m_kQuit));
        Settle();
        Assert.Contains(ConstString.Lan("UI_Guild_LeardLimit"), Texts());
        Tap(nameof(info.m_kBtnModNotice));
        Assert.Equal(info.m_kNotice.text, info.m_kBtnNotice.value);
        info.m_kBtnNotice.value = "[ff0000]";
        Tap(nameof(info.m_kNoticeConfirm));
        Assert.True(info.m_kPanelNotice.Active);
        Tap(nameof(info.m_kNoticeCancel));

        // The field has the focus at once, and Enter sends what is in it.
        Tap(nameof(info.m_kBtnModNotice));
        info.m_kBtnNotice.value = "";
        GameLoop.Input.Type("The roof holds.");
        GameLoop.Input.KeyDown(Key.Enter);
        GameLoop.Input.KeyUp(Key.Enter);
        Settle();
        Assert.Equal((false, "The roof holds."), (info.m_kPanelNotice.Active, info.m_kNotice.text));

        // Before the first notice he begins with an empty page.
        Receive(ProtocolType.SC_GUILD_BASE_INFO, new SCGuildBaseInfo { guild_info = new GuildDetailInfo { id = 1, level = 1 } });
        Tick(2);
        Tap(nameof(info.m_kBtnModNotice));
        Assert.Equal((ConstString.Lan("UI_Guild_DefaultNotice01"), ""), (info.m_kNotice.text, info.m_kBtnNotice.value));
    }

    [Fact]
    public void APlainMemberOnlyQuits()
    {
        var info = Open<UIGuildInfo>(FULLSCREENUI.UI_Guild_Info);
        Receive(ProtocolType.SC_GUILD_MEMBER_INFO, new SCGuildMemberInfo { member_self = new GuildMemberInfo { title = 0 } });
        Tick(2);
        Assert.Equal((false, false, false, true),
            (info.m_kBtnManager.Active, info.m_kBtnModNotice.Active, info.m_kBtnModifyIcon.Active, info.m_kQuit.Active));
        Assert.Equal(-70, info.m_kQuit.Transform.LocalPosition.X);

        // Made a vice master meanwhile, he has the leaders' button in that place.
        Receive(ProtocolType.SC_GUILD_MEMBER_INFO, new SCGuildMemberInfo { member_self = new GuildMemberInfo { title = 1 } });
        Tick(2);
        Assert.Equal((-70, 50), (info.m_kBtnManager.Transform.LocalPosition.X, info.m_kQuit.Transform.LocalPosition.X));
        Receive(ProtocolType.SC_GUILD_BASE_INFO, new SCGuildBaseInfo { guild_info = new GuildDetailInfo() });
        Tick(2);
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Guild_Info, false));
    }

    [Fact]
    public void ADonationRunsTheBarUp()
    {
        var panel = Open<UIGuildInfo>(FULLSCREENUI.UI_Guild_Info).m_kPanelContribute.Get<UIGuildContrible>()!;
        Tap(nameof(UIGuildInfo.m_kBtnContribute));
        Settle();
        Assert.Equal("Donate 50 Diamonds\nGuild exp +60, contribution +100", panel.m_kArrContribute[1].text);
        Assert.Equal(
            ("Current: Lv. 3", "Next: Lv. 4", "[fedc6f]Member limit: [-]28", "/5,779", "Experience: 2,311"),
            (panel.m_kLabCurLevel.text, panel.m_kLabNextLevel.text, panel.m_kNextMember.text, panel.m_kMaxExpNum.text,
                panel.m_kCurExpNum.text));

        // Over the end of a level, in ninety frames.
        Receive(ProtocolType.SC_DONATE_TO_GUILD, new SCDonateToGuild { guild_level = 4, guild_exp = 721 });
        Tick(45);
        Assert.Equal(("Current: Lv. 3", true), (panel.m_kLabCurLevel.text, panel.m_kExpSlider.value > 0.4f));
        Tick(50);
        Assert.Equal(("Current: Lv. 4", "Experience: 721"), (panel.m_kLabCurLevel.text, panel.m_kCurExpNum.text));
        Receive(ProtocolType.SC_GUILD_BASE_INFO,
            new SCGuildBaseInfo { guild_info = new GuildDetailInfo { id = 1, level = 15, exp = 40 } });
        Tick(2);
        Assert.Equal(("Max", 1, false, "Highest level"),
            (panel.m_kMaxExpNum.text, panel.m_kExpSlider.value, panel.m_kCurExpNum.Owner.Active, panel.m_kLabNextLevel.text));

        var money = Hub.GetMoney();
        UIFinger.Tap(panel.m_kArrBtnContribute[1]);
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal((money - 50, false), (Hub.GetMoney(), panel.Owner.Active));
        Tap(nameof(UIGuildInfo.m_kBtnContribute));
        Settle();
        UIFinger.Tap(panel.m_kArrBtnContribute[0]);
        Settle();
        Assert.Contains("You have already donated today.", Texts());
    }

    [Fact]
    public void TheBarRunsThoughTheServerTellsOfTheGuildAtOnce()
    {
        var panel = Open<UIGuildInfo>(FULLSCREENUI.UI_Guild_Info).m_kPanelContribute.Get<UIGuildContrible>()!;
        Tap(nameof(UIGuildInfo.m_kBtnContribute));
        Settle();
        UIFinger.Tap(panel.m_kArrBtnContribute[1]);
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal(2371u, Guild.OnGetGuildBaseInfo()!.guild_info!.exp);
        Tap(nameof(UIGuildInfo.m_kBtnContribute));
        Tick(20);
        Assert.InRange(panel.m_nCurExp, 2312, 2370);
        Tick(90);
        Assert.Equal("Experience: 2,371", panel.m_kCurExpNum.text);
    }

    [Fact]
    public void MembersAreVisitedAndPromoted()
    {
        var window = Open<UIGuildMember>(FULLSCREENUI.UI_Guild_Member);
        var rows = Scenes.All<UIGuildMemberItem>().Where(static row => row.Owner.ActiveInScene).ToList();
        Assert.Equal(["[FF3333]Master[-]", "[FFD633]Vice Master[-]", "Member"],
            rows.Take(3).Select(static row => row.m_kLabPost.text));
        Assert.Equal(UIGuildMember.fPos_X, window.m_kBtn.Select(static button => button.Transform.LocalPosition.X));
        Act(UIGuildMember.EButtonType.EBT_Visit);
        Assert.Contains("Choose a member first.", Texts());

        Choose(0);
        Act(UIGuildMember.EButtonType.EBT_Visit);
        Assert.Contains("You cannot visit yourself.", Texts());
        Choose(2);
        Assert.Equal([rows[2]], rows.Where(static row => row.m_kChecked.Active));
        var (orders, name) = (Hub.GetMilitaryOrder(), rows[2].m_kLabName.text);
        Act(UIGuildMember.EButtonType.EBT_Visit);
        Assert.Contains($"[FFDB00]Visit {name}?[-]", Texts());
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Tick(2);
        Assert.Equal((orders + 2, $"You visited {name} and received 2 orders."),
            (Hub.GetMilitaryOrder(), window.m_kLabVisitDesc.text));
        Assert.True(window.m_kPanelVisit.Active);
        Settle();
        Settle();
        Assert.False(window.m_kPanelVisit.Active);

        Choose(2);
        Act(UIGuildMember.EButtonType.EBT_Promote);
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal(["[FF3333]Master[-]", "[FFD633]Vice Master[-]", "[FFD633]Vice Master[-]"],
            rows.Take(3).Select(static row => row.m_kLabPost.text));
        Assert.Equal(0, window.m_nPlayerId);

        // A vice master sees two of the buttons, a member one.
        foreach (var (title, shown) in new[] { (1u, 2), (0u, 1) })
        {
            Guild.GetGuildMember()!.members!.Find(static member => member.name == "Demo")!.title = title;
            PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_GuildMember);
            Tick(2);
            Assert.Equal(shown, window.m_kBtn.Count(static button => button.Active));
        }

        void Choose(int row) => Tap($"{nameof(UIGuildMemberItem)}[{row}].{nameof(UIGuildMemberItem.m_kLabName)}");

        void Act(UIGuildMember.EButtonType button)
        {
            Assert.Null(UIFinger.Tap(window.m_kBtn[(int)button]));
            Settle();
        }
    }

    [Fact]
    public void VisitsAreReturnedFromTheBoard()
    {
        Play("demo", Bots);
        var now = (uint)UT_TimeSystem.Instance().GetServerTime();
        Manager.ShowUI(FULLSCREENUI.UI_GuildNotice, 0, 0);
        Settle();
        var window = Window<UIGuildNotice>(FULLSCREENUI.UI_GuildNotice);
        Assert.Equal(("Guild Messages", "Buckets stand under the leaks. Empty them when you pass.", true),
            (window.m_kLabTitle.text, window.m_kLabMsg.text, window.m_kBtnModifyMsg.Active));
        Tap(nameof(window.m_kBtnPersonalInfo));
        Settle();
        var first = window.m_kGuildMemberMsgList[0];
        Assert.Equal(("My Messages", 2, "Visit"), (window.m_kLabTitle.text,
            window.m_kGuildMemberMsgList.Count(static row => row.Owner.Active), first.m_kLabVisit.text));
        Assert.Matches(@"^\[FFCC33\]\d+/\d+ \d+:\d+\[-\] .+ visited you\.$", first.m_kLabConten.text);
        Assert.Null(UIFinger.Tap(first.m_kBtnConfirm));
        Settle();

        // What the player did stands first now, and the visit is marked as returned.
        Assert.Equal((false, "Visited"), (first.m_kBtnConfirm.Active, window.m_kGuildMemberMsgList[1].m_kLabVisit.text));
        Assert.InRange(first.m_kData!.op_time, now, now + 60);
        Receive(ProtocolType.SC_GET_GUILD_MEMBER_MSG,
            new SCGetGuildMemberMsg { msg_list = [.. Enumerable.Repeat(first.m_kData, 25)] });
        Tick(2);
        Assert.Equal(20, window.m_kGuildMemberMsgList.Count(static row => row.Owner.Active));
    }

    [Fact]
    public void TheBowlTellsHowManyAreStillWanted()
    {
        var window = Open<UIGuildActivity>(FULLSCREENUI.UI_Guild_Activity);
        Assert.Equal("Members joined: 6", window.m_kLabJoinNum.text);
        Assert.True(Scenes.All<UIGuildYellowBattleItem>().Single().m_kBtnJoin.Active);
        Tap($"{nameof(UIGuildActivity)}.{nameof(window.m_kBtnJoin)}");
        Settle();
        var bowl = window.m_kPanelCornucopia.Get<UIGuildActivityCornucopia>()!;
        (uint Investors, uint Extra, string Words, int Effect)[] states =
        [
            (0, 0, "No orders have been put in today. The first 5 members bring", -1),
            (7, 3, "7 members have put orders in. The extra share stands at 3; 3 more members would raise it.", 0),
            (10, 6, "10 more members would raise it.", 0),
            (11, 6, "The bowl runs over: 11", 1),
            (25, 10, "the extra share of 10 is the highest", 1),
        ];
        Assert.All(states, state =>
        {
            Receive(ProtocolType.SC_GUILD_ACTIVITY_INFO,
                new SCGuildActivityInfo { jubaopen_member_count = state.Investors, extra_rewards = state.Extra });
            Tick(2);
            Assert.Contains(state.Words, bowl.m_kDesc.text, StringComparison.Ordinal);
            Assert.Equal("", bowl.m_kNews.text);
            Assert.Equal([state.Effect == 0, state.Effect == 1], bowl.m_kFx.Select(static effect => effect!.Active));
        });

        var orders = Hub.GetMilitaryOrder();
        Tap($"{nameof(UIGuildActivityCornucopia)}.{nameof(bowl.m_kBtnUse)}");
        Settle();
        Assert.Equal((orders - 2, "Demo put orders in."), (Hub.GetMilitaryOrder(), bowl.m_kNews.text.Split('\n')[0]));
        Tap($"{nameof(UIGuildActivityCornucopia)}.{nameof(bowl.m_kBtnReward)}");
        Settle();
        Assert.Contains("You received 6 orders and 10 extra!", Texts());
    }

    [Fact]
    public void TheEmblemIsChosenFromSignsAndColours()
    {
        var window = Open<UIGuildSetFlag>(FULLSCREENUI.UI_SetGuildIcon);
        Assert.Equal((10, 8), (window.m_kIconList.Count, window.m_kColorList.Count));
        Tap($"{nameof(UIGuildSetFlagIcon)}[6].{nameof(UIGuildSetFlagIcon.m_kTexIcon)}");
        Tap($"{nameof(UIGuildSetFlagColor)}[3].{nameof(UIGuildSetFlagColor.m_kTexBg)}");
        Assert.Equal((7u, 4u), (window.m_nIconType, window.m_nBgType));
        Assert.Equal([7u], window.m_kIconList.Where(static row => row.m_kObjSelect.Active).Select(static row => row.GetIconId()));
        Tap(nameof(window.m_kBtnConfirm));
        Settle();
        Assert.Equal([7u, 4u], Guild.GetGuildIconLabels());
    }

    [Fact]
    public void TheTechsShowThisLevelAndTheNext()
    {
        var window = Open<UIGuildTech>(FULLSCREENUI.UI_Guild_Tech);
        Assert.Equal(["Harvest Lv. 3", "Guarding Lv. 3", "Refining Lv. 3", "Command Lv. 3"],
            window.m_kArrLabTechName.Select(static label => label.text));
        Assert.Equal("Now: estate output +6%", window.m_kArrLabCurTechDesc[0].text);
        Assert.Equal("Next: orders from the bowl +4", window.m_kArrLabNextTechDesc[3].text);
        Receive(ProtocolType.SC_GET_GUILD_TECH, new SCGetGuildTech { guild_tech_level = 15 });
        Tick(2);
        Assert.Equal("Highest level", window.m_kArrLabNextTechDesc[3].text);
    }

    [Fact]
    public void ApplicantsAreLetIn()
    {
        var info = Open<UIGuildInfo>(FULLSCREENUI.UI_Guild_Info);
        Assert.True(UIPromptManager.PromptOf(Screen.m_kBtnGuild)?.Active);
        Tap(nameof(info.m_kBtnManager));
        Settle();
        Tap(nameof(UIGuildManager.m_kBtnAudit));
        Settle();
        var panel = Scenes.All<UIGuildApply>().Single();
        var shown = panel.m_kList.Count(static row => row.Owner.Active);
        Assert.Equal((3, false), (shown, panel.m_kAutoAgreeRight.Active));
        DoubleClick($"{nameof(UIGuildApplyItem)}[0].{nameof(UIGuildApplyItem.m_kButton)}");
        Assert.Equal((2, "Members: 21/26"), (panel.m_kList.Count(static row => row.Owner.Active), info.m_kMember.text));

        // No row shows applicants without a power level, neither one that was hidden nor a new one.
        Receive(ProtocolType.SC_GUILD_APPLICANTS, new SCReqGuildApplicants
        {
            applicants = [.. Enumerable.Range(901, 4).Select(static id => new GuildApplicantInfo { uid = (uint)id, name = "Nobody" })],
        });
        Tick(2);
        Assert.Equal((4, 2, false),
            (panel.m_kList.Count, panel.m_kList.Count(static row => row.Owner.Active), Texts().Contains("Nobody")));
        Tap(nameof(panel.m_kBtnRefuseAll));
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal((false, false), (panel.Owner.Active, UIPromptManager.PromptOf(info.m_kBtnManager)!.Active));

        Tap(nameof(UIGuildManager.m_kBtnAudit));
        Settle();
        Tap(nameof(panel.m_kBtnAutoAgree));
        Settle();
        Assert.True(panel.m_kAutoAgreeRight.Active);
    }

    [Fact]
    public void WhoAppliesIsLetIn()
    {
        Play("early", Bots);
        Command("level 41");
        Manager.ShowUI(FULLSCREENUI.UI_Guild_List, 0, 0)!.Get<UIGuildList>()!.SetType(true);
        Settle();

        // The button then says "Cancel".
        var wanted = Scenes.All<UIGuildListItem>().First(static row => row.Owner.ActiveInScene).m_LabName.text;
        DoubleClick(nameof(UIGuildListItem.m_kApply));
        Tick(100, 0.1f);
        Assert.EndsWith($"]{Guild.GetMyGuildName()}", wanted, StringComparison.Ordinal);
    }

    [Fact]
    public void WhoHasNoGuildFoundsOne()
    {
        Play("early", Bots);
        Command("level 41");
        Command("give 5 0 1000");
        Manager.ShowUI(FULLSCREENUI.UI_Guild_List, 0, 0)!.Get<UIGuildList>()!.SetType(true);
        Settle();
        var list = Window<UIGuildList>(FULLSCREENUI.UI_Guild_List);
        var row = Scenes.All<UIGuildListItem>().First(static row => row.Owner.ActiveInScene);
        Assert.Equal(("[FFCC33]Rank: [-]1", "1/1", true), (row.m_LabRank.text, list.m_kPageNum.text, row.m_kApply.Active));

        // Twenty-one guilds take three pages, and those beyond the end stay empty.
        Receive(ProtocolType.SC_GUILD_LIST, new SCGuildList
        {
            guild_infos = [.. Enumerable.Range(100, 21 - Guild.GetGuildList()!.guild_infos!.Count)
                .Select(static id => new GuildDetailInfo { id = (uint)id, level = 1, mem_count = 22, name = $"G{id}" })],
        });
        Tap(nameof(list.m_kRightPage));
        Tap(nameof(list.m_kRightPage));
        Tap(nameof(list.m_kRightPage));
        Assert.Equal("3/3", list.m_kPageNum.text);
        row = Assert.Single(Scenes.All<UIGuildListItem>(), static row => row.Owner.ActiveInScene);
        Assert.Equal((UIGuildListItem.EState.ES_Full, "Full"), (row.nFlagApply, row.m_kApply.GetBelow<UILabel>()!.text));

        // A refused application brings the list back.
        Guild.ReqApplyGuildMsg(100);
        Settle();
        Assert.InRange(Guild.GetGuildList()!.guild_infos!.Count, 1, 20);

        Tap(nameof(list.m_kGoCreateGuild));
        Settle();
        Assert.True(list.m_kCreatePanel.Active);
        GameLoop.Input.Type("Oars");
        Settle();
        Tap(nameof(list.m_kCreateGuild));
        Settle();
        Assert.Contains(ConstString.Lan("CardSoulNotEnough"), Texts());
        Assert.Single(Scenes.All<UITip>()).CloseUI();
        Settle();
        Tap(nameof(list.m_kUseDiamond));
        Tap(nameof(list.m_kCreateGuild));
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal("Oars", Guild.GetMyGuildName());
        Tap(nameof(UIMessageBoxConfirm.m_cancelBtn));
        Settle();
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Guild_List, false));
    }

    [Fact]
    public void ANewMasterIsLedToHisApplicants()
    {
        Play("demo", Bots);
        Receive(ProtocolType.SC_DATA_GUIDE, new SCDataGuide { nGuideData = ~(1 << (int)GUIDE_TYPE.GT_GuildAgree) });
        Manager.ShowUI(FULLSCREENUI.UI_Guild_Info, 0, 0);
        Settle();
        var guide = Window<UIGuildInfo>(FULLSCREENUI.UI_Guild_Info).guide!;
        foreach (var button in new[] { guide.m_kFirstBtn, guide.m_kSecondBtn, guide.m_kThirdBtn })
        {
            Assert.Null(UIFinger.Tap(button));
            Settle();
        }

        Assert.True(guide == null && Scenes.All<UIGuildApply>().Single().Owner.ActiveInScene);
        Assert.True(PlayerData.Instance().IsGuideFinish(GUIDE_TYPE.GT_GuildAgree));
    }

    [Fact]
    public void TheGuideOfUnitSkillsWaitsForTheirScreen()
    {
        Play("early");
        Game.GetGuide().Show(GUIDE_TYPE.GT_GuildSpiritUnit, null);
        Tick(20);
        var guide = Scenes.All<UIGuildSpiritUnit>().Single();
        Assert.Null(UIFinger.Tap(guide.m_kFirstBtn));
        Settle();
        Assert.True(guide.m_kFirstBtn.Active);
        var skills = Manager.GetUnitSkillUI()!;
        foreach (var button in new[] { guide.m_kFirstBtn, guide.m_kSecondBtn, guide.m_kThirdBtn })
        {
            Assert.Null(UIFinger.Tap(button));
            Settle();
        }

        Assert.False(Game.GetGuide().m_bRunning || skills == null);
        Assert.True(PlayerData.Instance().IsGuideFinish(GUIDE_TYPE.GT_GuildSpiritUnit));
    }

    private T Open<T>(FULLSCREENUI window) where T : Component
    {
        Play("demo", Bots);
        Manager.ShowUI(window, 0, 0);
        Settle();
        return Window<T>(window);
    }
}
