using Shared;
using velmorprotocol;
using Xunit;
using static Shared.EGameEvent;
using static Shared.GuildError;
using static Shared.ProtocolType;

namespace Server.Tests.guild;

public sealed class GuildLifeTests : IDisposable
{
    private const int OpenGuild = 2;
    private const int GuardedGuild = 3;

    private readonly TurnedClock _clock = new();
    private readonly Host _host;
    private readonly GameClient _early;

    public GuildLifeTests()
    {
        _host = TestHost.Start(options => options with { Clock = _clock });
        _early = Enter("early");
        _host.As(_early, static turn => Limits.OpenAll(turn.Player));
    }

    public void Dispose()
    {
        _early.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void AFoundedGuildIsFoundByOthers()
    {
        _early.Send(CS_REQ_CREATE_GUILD, new CSReqCreateGuild { guild_name = "Oars", pay_id = 2 });
        Assert.Equal("MoneyNotEnough", _early.Refusal());
        _host.As(_early, static turn => Assets.Add(turn.Player, ERewardType.RT_Money, 1000));
        _early.Send(CS_REQ_CREATE_GUILD, new CSReqCreateGuild { guild_name = "Oars[", pay_id = 2 });
        Assert.Equal("UI_Guild_Msg_InvalidName", _early.Refusal());
        _early.Send(CS_REQ_CREATE_GUILD, new CSReqCreateGuild { guild_name = "slow geese", pay_id = 2 });
        Assert.Equal(CREATE_GUILD_EXIST_NAME, Result(_early, GE_APPLY_JOIN_GUILD));

        _early.Send(CS_REQ_CREATE_GUILD, new CSReqCreateGuild { guild_name = "Oars", pay_id = 2 });
        var founded = _early.Wait<SCCreateGuild>(SC_CREATE_GUILD).guild_info!;
        Assert.Equal(("Oars", 1u, 1u, (uint)_early.PlayerId),
            (founded.name, founded.level, founded.mem_count, founded.master_uid));
        _host.As(_early, static turn => Assert.InRange(Assets.Held(turn.Player, ERewardType.RT_Money), 700, 999));
        _early.Send(CS_REQ_CREATE_GUILD, new CSReqCreateGuild { guild_name = "Rudders", pay_id = 2 });
        Assert.Equal(ALREADY_HAS_GUILD, Result(_early, GE_APPLY_JOIN_GUILD));

        // Bots apply to join, and still do after a stop.
        Pass(20);
        Assert.Equal(2, Applicants().Count);
        _early.Send(CS_REQ_PASS_GUILD_APPLICANT, new CSReqPassGuildApplicant { applicant_uid = Applicants()[0].uid });
        Assert.Equal(APPLICANT_PASSED_SUCCESS, Result(_early, GE_PASS_GUILD_APPLICANT));
        _early.Send(CS_REQ_REFUSE_ALL_APPLICANT);
        Assert.Equal(REFUSE_ALL_APPLICANTS_SUCCESS, Result(_early, GE_GUILD_REFUSE_ALL_APPLICANTS));
        _early.Send(CS_REQ_GUILD_CONFIG, 1);
        Assert.Equal([1], _early.Wait<GameEvent>(SC_GUILD_CONFIG).intparam);
        Pass(50);
        Pass(5);
        Assert.InRange(Own(_early).mem_count, 3u, 4u);
        Assert.Empty(Applicants());
    }

    [Fact]
    public void AnOpenedDoorLetsInThoseWhoWaitAndKeepsPlacesForPlayers()
    {
        const int Kept = 3;
        _host.As(_early, static turn => Assets.Add(turn.Player, ERewardType.RT_Money, 1000));
        _early.Send(CS_REQ_CREATE_GUILD, new CSReqCreateGuild { guild_name = "Oars", pay_id = 2 });
        _early.Wait(SC_CREATE_GUILD);
        Pass(20);
        Assert.Equal(2, Applicants().Count);
        _early.Send(CS_REQ_GUILD_CONFIG, 1);
        _early.Wait(SC_GUILD_CONFIG);
        Pass(2);
        _early.CatchUp();
        Assert.Empty(_early.Last<SCReqGuildApplicants>(SC_GUILD_APPLICANTS).applicants ?? []);
        Assert.Equal((3u, 0), (Own(_early).mem_count, Applicants().Count));

        // Gifts make the guild larger now and then.
        List<int> free = [];
        for (var wait = 0; wait < 40; wait++)
        {
            Pass(100);
            _host.As(_early, turn => free.Add(Guilds.Own(turn).LevelRow!.nMemCount - Guilds.Own(turn).members!.Count));
        }

        Assert.Equal(Kept, free.Min());
    }

    [Fact]
    public void WhoLeavesGetsWhatHeHasInTheBowl()
    {
        Join(OpenGuild);
        _early.Send(CS_REQ_INVEST_JUNLING_JUBAOPEN);
        Assert.Equal(INVEST_JUBAOPEN_SUCCESS, Result(_early, GE_GUILD_INVEST_JUBAOPEN));
        _early.Send(CS_REQ_QUIT_GUILD);
        _early.Wait(SC_QUIT_GUILD);
        _host.As(_early, static turn => Assert.Single(Mails.Of(turn.Player), static mail => mail.iFormIndex == 33));
    }

    [Fact]
    public void WhoAppliesToAllGuildsJoinsOne()
    {
        _early.Send(CS_REQ_GUILD_LIST);
        var guilds = _early.Wait<SCGuildList>(SC_GUILD_LIST).guild_infos!;
        Assert.Equal(Enumerable.Range(1, 8), guilds.Select(static guild => (int)guild.ranking));
        foreach (var guild in guilds)
        {
            _early.Send(CS_REQ_APPLY_GUILD, new CSReqApplyGuild { guild_id = guild.id });
            _early.Wait(SC_APPLY_GUILD);
        }

        _early.Send(CS_REQ_APPLY_GUILD, new CSReqApplyGuild { guild_id = OpenGuild });
        Assert.Equal(APPLIED_GUILD_ALREADY, Result(_early, GE_APPLY_JOIN_GUILD));
        _early.Send(CS_REQ_APPLY_GUILD, new CSReqApplyGuild { guild_id = 99 });
        Assert.Equal(APPLIED_GUILD_NOT_EXIST, Result(_early, GE_APPLY_JOIN_GUILD));
        Pass(20);
        Assert.Equal(APPLIED_PASSED_SUCCESS, Result(_early, GE_PASS_GUILD_APPLICANT));

        Everywhere(world =>
        {
            var own = Assert.Single(Guilds.All(world), guild => guild.Member(_early.PlayerId) is not null);
            Assert.DoesNotContain(Guilds.All(world), guild => guild.applicants?.Contains(_early.PlayerId) == true);
            Assert.Equal(own.id, Guilds.Of(world, world.Players.Find(_early.PlayerId)!)?.id);
        });

        _early.Send(CS_REQ_QUIT_GUILD);
        _early.Wait(SC_QUIT_GUILD);
        Assert.Equal(0u, Own(_early).id);
        _early.Send(CS_REQ_APPLY_GUILD, new CSReqApplyGuild { guild_id = OpenGuild });
        Assert.Equal(APPLY_NOT_PASS_MIN_JOIN_TIME, Result(_early, GE_APPLY_JOIN_GUILD));
    }

    [Fact]
    public void OfficersSeeWhoNoLongerWaits()
    {
        using var demo = Enter("demo");
        Apply(1);
        Assert.True(IsSeen());
        Apply(1, withdraws: 1);
        Assert.False(IsSeen());

        Apply(1);
        Assert.True(IsSeen());
        Join(OpenGuild);
        Assert.False(IsSeen());

        void Apply(uint guild, uint withdraws = 0)
        {
            _early.Send(CS_REQ_APPLY_GUILD, new CSReqApplyGuild { guild_id = guild, op_type = withdraws });
            _early.Wait(SC_APPLY_GUILD);
        }

        bool IsSeen()
        {
            demo.CatchUp();
            return demo.Last<SCReqGuildApplicants>(SC_GUILD_APPLICANTS).applicants?
                .Exists(one => one.uid == _early.PlayerId) == true;
        }
    }

    [Fact]
    public void APlainMemberLeadsNothing()
    {
        Join(GuardedGuild);
        (ProtocolType Id, object? Request)[] acts =
        [
            (CS_REQ_MODIFY_GUILD_NOTICE, new CSReqModifyGuildNotice { new_notice = "Mine" }),
            (CS_REQ_MODIFY_GUILD_DESC, new CSReqModifyGuildDesc { new_desc = "Mine" }),
            (CS_REQ_MODIFY_GUILD_MSG, new CSReqModifyGuildMsg { new_msg = "Mine" }),
            (CS_REQ_MODIFY_GUILD_LABELS, new CSReqModifyGuildLabels { new_labels = [1, 1] }),
            (CS_REQ_MODIFY_GUILD_NAME, new CSReqModifyGuildName { new_name = "Mine" }),
            (CS_REQ_PASS_GUILD_APPLICANT, new CSReqPassGuildApplicant { applicant_uid = 30 }),
            (CS_REQ_REFUSE_ALL_APPLICANT, null),
            (CS_REQ_GUILD_CONFIG, new GameEvent { intparam = [1] }),
            (CS_REQ_DISMISS_GUILD, null),
        ];
        Assert.All(acts, act =>
        {
            _early.Send(act.Id, act.Request);
            Assert.Equal(Refusal.NotAllowed, _early.Refusal());
        });

        var master = Own(_early).master_uid;
        _early.Send(CS_REQ_KICKOFF_GUILD_MEMBER, new CSReqKickoffGuildMember { member_uid = master });
        Assert.Equal(KICK_PLAYER_NOT_ALLOWED, Result(_early, GE_KICK_GUILD_MEMBER));
        _early.Send(CS_REQ_VICE_MASTER_TITLE_CHANGE, new CSReqViceMasterTitleChange { op_uid = master, op_type = 1 });
        Assert.Equal(OP_VICE_MASTER_NOT_ALLOWED, Result(_early, GE_CHANGE_GUILD_VICE_MEMBER_TITLE));
    }

    [Fact]
    public void PostsChangeHandsAndAGuildKeepsAMaster()
    {
        using var demo = Enter("demo");
        demo.Send(CS_REQ_GUILD_MEMBER_LIST);
        var members = demo.Wait<SCReqGuildMemberList>(SC_GUILD_MEMBER_LIST).members!;
        Assert.Equal([2, 1, 0], members.Take(3).Select(static member => (int)member.title));
        var (vice, third, fourth) = (members[1].uid, members[2].uid, members[3].uid);
        (uint Member, int Change, GuildError? Fault)[] changes =
        [
            (vice, 0, CAN_NOT_UP_AS_NOT_COMM),
            (third, 1, CAN_NOT_DOWN_AS_NOT_VICE),
            (9999, 1, PLAYER_NOT_SELF_GUILD),
            (third, 0, null),
            (third, 1, DOWN_TODAY_VICE_MASTER),
            (fourth, 0, GUILD_ALREADY_MAX_VICE_COUNT),
            (vice, 1, null),
            (vice, 0, null),
        ];
        Assert.All(changes, change =>
        {
            demo.Send(CS_REQ_VICE_MASTER_TITLE_CHANGE,
                new CSReqViceMasterTitleChange { op_uid = change.Member, op_type = (uint)change.Change });
            if (change.Fault is { } fault)
            {
                Assert.Equal(fault, Result(demo, GE_CHANGE_GUILD_VICE_MEMBER_TITLE));
            }
            else
            {
                Assert.Equal(change.Change == 0 ? 1u : 0,
                    demo.Wait<SCViceMasterTitleChange>(SC_VICE_MASTER_TITLE_CHANGE).new_title);
            }
        });

        demo.Send(CS_REQ_QUIT_GUILD);
        Assert.Equal("UI_Guild_LeardLimit", demo.Refusal());
        demo.Send(CS_REQ_VICE_MASTER_TITLE_CHANGE, new CSReqViceMasterTitleChange { op_uid = fourth, op_type = 2 });
        Assert.Equal("Guild_OnlyToVice", demo.Refusal());
        demo.Send(CS_REQ_VICE_MASTER_TITLE_CHANGE, new CSReqViceMasterTitleChange { op_uid = third, op_type = 2 });
        demo.Wait(SC_VICE_MASTER_TITLE_CHANGE);
        Assert.Equal(third, Own(demo).master_uid);
        demo.Send(CS_REQ_KICKOFF_GUILD_MEMBER, new CSReqKickoffGuildMember { member_uid = fourth });
        var expelled = demo.Wait(GE_KICK_GUILD_MEMBER);
        Assert.Equal([(int)KICK_PLAYER_SUCCESS], expelled.intparam);
        Assert.Equal([members[3].name!], expelled.strparam);
        Assert.Equal(19u, Own(demo).mem_count);

        // A master who is no more leaves the guild to the next, also across a stop.
        _host.As(demo, turn => Guilds.Remove(turn, Guilds.Own(turn), (int)third));
        _host.Restart();
        Everywhere(world => Assert.Contains(Guilds.All(world).First().Master!.uid, new[] { vice, (uint)demo.PlayerId }));
    }

    [Fact]
    public void WhoeverBecomesMasterIsTold()
    {
        using var demo = Enter("demo");
        Join(1, accepts: demo);
        var early = (uint)_early.PlayerId;
        demo.Send(CS_REQ_VICE_MASTER_TITLE_CHANGE, new CSReqViceMasterTitleChange { op_uid = early, op_type = 0 });
        demo.Wait(SC_VICE_MASTER_TITLE_CHANGE);
        demo.Send(CS_REQ_VICE_MASTER_TITLE_CHANGE, new CSReqViceMasterTitleChange { op_uid = early, op_type = 2 });
        demo.Wait(SC_VICE_MASTER_TITLE_CHANGE);
        _host.As(_early, ReadsOfIt);

        // He may be looking at the list, which he has not asked for again.
        _early.CatchUp();
        var first = _early.Last<SCReqGuildMemberList>(SC_GUILD_MEMBER_LIST).members![0];
        Assert.Equal((early, 2u), (first.uid, first.title));

        // When a master is gone, the next one takes over without being asked: the vice master who has given most.
        _host.As(demo, static turn => Guilds.Own(turn).Member(turn.Player.Id)!.total_contribution = int.MaxValue);
        _host.As(_early, static turn => Guilds.Remove(turn, Guilds.Own(turn), turn.Player.Id));
        _host.As(demo, ReadsOfIt);

        static void ReadsOfIt(Turn turn)
        {
            var guild = Guilds.Own(turn);
            Assert.Equal((uint)turn.Player.Id, guild.Master!.uid);
            Assert.Single(Mails.Of(turn.Player), static mail => mail.iFormIndex == GuildLetters.HandedOver);
            Assert.Equal((9u, turn.Player.Face.playername), (guild.news![0].op_type, guild.news[0].char_name));
        }
    }

    [Fact]
    public void WhoLosesHisPostIsTold()
    {
        using var demo = Enter("demo");
        Join(1, accepts: demo);
        Appoint(0);
        _host.As(demo, static turn => Guilds.Own(turn).appointed!.Clear());
        Appoint(1);
        _host.As(_early, static turn =>
            Assert.Single(Mails.Of(turn.Player), static mail => mail.iFormIndex == GuildLetters.Relieved));

        void Appoint(uint change)
        {
            demo.Send(CS_REQ_VICE_MASTER_TITLE_CHANGE,
                new CSReqViceMasterTitleChange { op_uid = (uint)_early.PlayerId, op_type = change });
            demo.Wait(SC_VICE_MASTER_TITLE_CHANGE);
        }
    }

    [Fact]
    public void AGuildEndsForAllItsMembers()
    {
        using var demo = Enter("demo");
        Join(1, accepts: demo);
        demo.Send(CS_REQ_GET_GUILD_MSG);
        demo.Send(CS_REQ_DISMISS_GUILD);
        demo.Wait(SC_DISMISS_GUILD);
        Assert.Equal("UI_Guild_DissolveSuccess", demo.Refusal());
        Assert.Equal(PLAYER_KICKED_SUCCESS, Result(_early, GE_KICK_GUILD_MEMBER));
        Assert.Equal("UI_Guild_DissolveSuccess", _early.Refusal());
        Assert.Equal((0u, 0u), (Own(_early).id, Own(demo).id));
        Everywhere(static world => Assert.Equal(7, Guilds.All(world).Count()));

        // He had read its board. That of his next guild is empty, and has no news.
        demo.Send(CS_REQ_CREATE_GUILD, new CSReqCreateGuild { guild_name = "Oars", pay_id = 2 });
        demo.Wait(SC_CREATE_GUILD);
        demo.Send(CS_REQ_GET_GUILD_MSG_FLAG);
        demo.CatchUp();
        Assert.Equal(0u, demo.Last<SCGetGuildMsgFlag>(SC_GET_GUILD_MSG_FLAG).guild_msg_flag);
    }

    [Fact]
    public void ADonationADayMakesTheGuildGrow()
    {
        using var demo = Enter("demo");
        _host.As(demo, static turn => Guilds.Own(turn).exp = Guilds.Own(turn).LevelRow!.nExp - 100);
        var (before, contribution) = (Own(demo), Contribution(demo));
        demo.Send(CS_REQ_DONATE_TO_GUILD, new CSReqDonateToGuild { donate_id = 3 });
        var donation = demo.Wait<SCDonateToGuild>(SC_DONATE_TO_GUILD);
        Assert.Equal((before.level + 1, 160u, before.level + 1),
            (donation.guild_level, donation.guild_exp, donation.guild_tech_level));
        Assert.Equal((contribution + 450, 260ul), (Contribution(demo), donation.guild_money - before.money));
        demo.Send(CS_REQ_GUILD_NEWS);
        Assert.Equal([1, 0], demo.Wait<SCReqGuildNews>(SC_GUILD_NEWS).news!.Take(2).Select(static entry => (int)entry.op_type));

        demo.Send(CS_REQ_DONATE_TO_GUILD, new CSReqDonateToGuild { donate_id = 1 });
        Assert.Equal(DONATE_ALREADY_TODAY, Result(demo, GE_DONATE_TO_GUILD));
        Assert.Equal(0u, Member(demo).last_donate_time);
        Pass(ServerClock.SecondsADay);
        Assert.NotEqual(0u, Member(demo).last_donate_time);
    }

    [Fact]
    public void TheBowlIsSharedOutOnTheNextDay()
    {
        using var demo = Enter("demo");
        var orders = Orders(demo);
        demo.Send(CS_REQ_GUILD_HUANGJIN_RANKING);
        var battle = demo.Wait<SCGuildHuangjinRankingInfo>(SC_GUILD_HUANGJIN_RANKING).self_guild_info!;
        demo.Send(CS_REQ_INVEST_JUNLING_JUBAOPEN);
        var activities = demo.Wait<SCGuildActivityInfo>(SC_GUILD_ACTIVITY_INFO);
        Assert.Equal((7u, battle.huangjin_member_count), (activities.jubaopen_member_count, activities.huangjin_member_count));
        Assert.Equal(INVEST_JUBAOPEN_SUCCESS, Result(demo, GE_GUILD_INVEST_JUBAOPEN));
        demo.Send(CS_REQ_INVEST_JUNLING_JUBAOPEN);
        Assert.Equal(INVEST_JUBAOPEN_ALREADY, Result(demo, GE_GUILD_INVEST_JUBAOPEN));
        Assert.Equal(orders - 2, Orders(demo));

        // Yesterday's twenty members filled it to the highest mark.
        demo.Send(CS_REQ_GAIN_REWARD_JUBAOPEN);
        Assert.Equal([(int)JUBAOPEN_REWARD_SUCCESS, 6, 10], demo.Wait(GE_GUILD_REWARD_JUBAOPEN).intparam);
        demo.Send(CS_REQ_GAIN_REWARD_JUBAOPEN);
        Assert.Equal(JUBAOPEN_REWARD_ALREADY, Result(demo, GE_GUILD_REWARD_JUBAOPEN));
        Assert.Equal(orders + 14, Orders(demo));

        // The new day's bowl is shown to those who look at it, and what nobody fetches on that day
        // comes by letter on the one after.
        Pass(ServerClock.SecondsADay);
        Assert.Empty(demo.Wait<SCGuildActivityInfo>(SC_GUILD_ACTIVITY_INFO).jubaopen_news ?? []);
        Pass(ServerClock.SecondsADay);
        demo.Send(CS_REQ_GUILD_ACTIVITY_INFO);
        Assert.DoesNotContain("Demo", demo.Wait<SCGuildActivityInfo>(SC_GUILD_ACTIVITY_INFO).jubaopen_news ?? []);
        _host.As(demo, static turn =>
            Assert.Contains(Mails.Of(turn.Player), static mail => mail is { iFormIndex: 33, attachments: [{ iCount: 16 }] }));
        demo.Send(CS_REQ_GAIN_REWARD_JUBAOPEN);
        Assert.Equal("Guild_BowlNothing", demo.Refusal());
    }

    [Fact]
    public void VisitsAreReturned()
    {
        using var demo = Enter("demo");
        Join(1, accepts: demo);
        var orders = Orders(_early);
        _early.Send(CS_REQ_VISIT_GUILD_MEMBER, new CSReqVisitGuildMember { visiting_uid = (uint)demo.PlayerId });
        Assert.Equal((2u, "Demo"), _early.Wait<SCVisitGuildMember>(SC_VISIT_GUILD_MEMBER) is var visit
            ? (visit.obtained_junling, visit.visited_name)
            : default);
        Assert.Equal(orders + 2, Orders(_early));
        Assert.Equal(["Early"], demo.Wait(GE_VISIT_GUILD_MEMBER).strparam);
        Assert.Equal(1u, demo.Wait<SCGetGuildMsgFlag>(SC_GET_GUILD_MSG_FLAG).member_msg_flag);

        demo.Send(CS_REQ_GET_GUILD_MEMBER_MSG);
        var message = demo.Wait<SCGetGuildMemberMsg>(SC_GET_GUILD_MEMBER_MSG).msg_list![0];
        Assert.Equal(("Early", "Demo"), (message.op_name, message.char_name));
        var answer = new CSReqGuildVisitBack
        {
            op_time = message.op_time,
            op_type = message.op_type,
            op_uid = message.op_uid,
            char_uid = message.char_uid,
        };
        demo.Send(CS_REQ_GUILD_VISIT_BACK, answer);
        Assert.Equal("Demo", demo.Wait<SCGetGuildMemberMsg>(SC_GET_GUILD_MEMBER_MSG).msg_list![0].op_name);
        demo.Send(CS_REQ_GUILD_VISIT_BACK, answer);
        Assert.Equal(Refusal.AlreadyDone, demo.Refusal());

        // Three a day, and only to members of one's own guild.
        _early.Send(CS_REQ_VISIT_GUILD_MEMBER, new CSReqVisitGuildMember { visiting_uid = 99999 });
        Assert.Equal(VISITING_PLAYER_NOT_SELF_GUILD, Result(_early, GE_VISIT_GUILD_MEMBER, VISITED_PLAYER_NOTIFIED));
        for (var i = 0; i < 2; i++)
        {
            _early.Send(CS_REQ_VISIT_GUILD_MEMBER, new CSReqVisitGuildMember { visiting_uid = (uint)demo.PlayerId });
            _early.Wait(SC_VISIT_GUILD_MEMBER);
        }

        _early.Send(CS_REQ_VISIT_GUILD_MEMBER, new CSReqVisitGuildMember { visiting_uid = (uint)demo.PlayerId });
        Assert.Equal(VISITING_PLAYER_MAX, Result(_early, GE_VISIT_GUILD_MEMBER, VISITED_PLAYER_NOTIFIED));
    }

    [Fact]
    public void WhatAPlayerEarnedInAGuildOutlastsIt()
    {
        using var demo = Enter("demo");
        _host.As(_early, static turn => Assets.Add(turn.Player, ERewardType.RT_Money, 1000));
        Join(1, accepts: demo);
        var spendable = Contribution(_early);
        _early.Send(CS_REQ_DONATE_TO_GUILD, new CSReqDonateToGuild { donate_id = 2 });
        _early.Wait(SC_DONATE_TO_GUILD);
        demo.Send(CS_REQ_KICKOFF_GUILD_MEMBER, new CSReqKickoffGuildMember { member_uid = (uint)_early.PlayerId });
        demo.Wait(GE_KICK_GUILD_MEMBER);
        Assert.Equal((0u, spendable + 100),
            Member(_early) is var outside ? (outside.guild_id, outside.cur_contribution) : default);

        _early.Send(CS_REQ_APPLY_GUILD, new CSReqApplyGuild { guild_id = 1 });
        _early.Wait(SC_APPLY_GUILD);
        demo.Send(CS_REQ_GUILD_APPLICANTS);
        demo.CatchUp();
        var applicants = demo.Last<SCReqGuildApplicants>(SC_GUILD_APPLICANTS).applicants!;
        Assert.Equal(100u, Assert.Single(applicants, applicant => applicant.uid == _early.PlayerId).total_contribution);

        // His own guild ends with him, and its bowl is shared out.
        _early.Send(CS_REQ_CREATE_GUILD, new CSReqCreateGuild { guild_name = "Oars", pay_id = 2 });
        _early.Wait(SC_CREATE_GUILD);
        _early.Send(CS_REQ_INVEST_JUNLING_JUBAOPEN);
        Assert.Equal(INVEST_JUBAOPEN_SUCCESS, Result(_early, GE_GUILD_INVEST_JUBAOPEN));
        _early.Send(CS_REQ_QUIT_GUILD);
        _early.Wait(SC_QUIT_GUILD);
        _host.As(_early, static turn => Assert.Contains(Mails.Of(turn.Player), static mail => mail.iFormIndex == 33));
    }

    /// <summary>The game puts each of these over the one before.</summary>
    [Fact]
    public void NewsOfMastersComeLastWithTheNewestAtTheEnd()
    {
        using var demo = Enter("demo");
        _host.As(demo, static turn => Array.ForEach(["Wen", "Ru"], name =>
            Guilds.Report(turn, Guilds.Own(turn), GuildNewsMsgType.GUILD_NEWS_MASTER_AUTO_TRANS,
                new GuildNewsInfo { char_name = name })));
        demo.Send(CS_REQ_GUILD_NEWS);
        Assert.Equal(["Wen", "Ru"],
            demo.Wait<SCReqGuildNews>(SC_GUILD_NEWS).news!.TakeLast(2).Select(static entry => entry.char_name));
    }

    [Fact]
    public void TheBoardSaysWhatItsLeadersWrite()
    {
        using var demo = Enter("demo");
        demo.Send(CS_REQ_MODIFY_GUILD_NOTICE, new CSReqModifyGuildNotice { new_notice = "Bring oars, not excuses." });
        demo.Wait(SC_MODIFY_GUILD_NOTICE);
        demo.Send(CS_REQ_MODIFY_GUILD_MSG, new CSReqModifyGuildMsg { new_msg = new string('a', 101) });
        Assert.Equal(Refusal.Malformed, demo.Refusal());
        demo.Send(CS_REQ_MODIFY_GUILD_MSG, new CSReqModifyGuildMsg { new_msg = "The roof holds." });
        Assert.Equal("The roof holds.", demo.Wait<SCGetGuildMsg>(SC_GET_GUILD_MSG).guild_msg);

        // What nobody sees is left out, and so are most of the breaks that would push the text out of its field.
        demo.Send(CS_REQ_MODIFY_GUILD_MSG,
            new CSReqModifyGuildMsg { new_msg = $"Don't\u202E be late,\nok?\u200B{new string('\n', 40)}a 小\n" });
        var written = demo.Wait<SCGetGuildMsg>(SC_GET_GUILD_MSG).guild_msg!;
        Assert.Equal(("Don't be late,\nok?", "a 小", 7),
            (written[..18], written[^3..], written.Count(static letter => letter == '\n')));
        demo.Send(CS_REQ_MODIFY_GUILD_LABELS, new CSReqModifyGuildLabels { new_labels = [11, 1] });
        Assert.Equal(Refusal.Malformed, demo.Refusal());
        demo.Send(CS_REQ_MODIFY_GUILD_LABELS, new CSReqModifyGuildLabels { new_labels = [7, 4] });
        demo.Wait(SC_MODIFY_GUILD_LABELS);
        demo.Send(CS_REQ_MODIFY_GUILD_NAME, new CSReqModifyGuildName { new_name = "Oars" });
        demo.Wait(SC_MODIFY_GUILD_NAME);
        var guild = Own(demo);
        Assert.Equal(("Oars", "Bring oars, not excuses."), (guild.name, guild.notice));
        Assert.Equal([7u, 4u], guild.labels);

        // Worlds of earlier builds hold such texts, too; in a list the description has one line.
        _host.As(demo, static turn => Guilds.Own(turn).description = "We\u202E hold on\n\n\nso do you");
        _host.Restart();
        Everywhere(static world => Assert.Contains(Guilds.All(world), static guild => guild.description == "We hold on so do you"));
    }

    private static GuildError Result(GameClient client, EGameEvent type, GuildError? aside = null)
    {
        while (true)
        {
            if ((GuildError)client.Wait(type).intparam![0] is var result && result != aside)
            {
                return result;
            }
        }
    }

    private static GuildDetailInfo Own(GameClient client)
    {
        client.Send(CS_REQ_GUILD_BASE_INIFO);
        client.CatchUp();
        return client.Last<SCGuildBaseInfo>(SC_GUILD_BASE_INFO).guild_info!;
    }

    private static GuildMemberInfo Member(GameClient client)
    {
        client.Send(SC_GUILD_MEMBER_INFO);
        client.CatchUp();
        return client.Last<SCGuildMemberInfo>(SC_GUILD_MEMBER_INFO).member_self!;
    }

    private static ulong Contribution(GameClient client) => Member(client).cur_contribution;

    private GameClient Enter(string user) => GameClient.Enter(_host, user);

    private int Orders(GameClient client)
    {
        var orders = 0;
        _host.As(client, turn => orders = Assets.Held(turn.Player, ERewardType.RT_Junling));
        return orders;
    }

    private void Join(int guild, GameClient? accepts = null)
    {
        _early.Send(CS_REQ_APPLY_GUILD, new CSReqApplyGuild { guild_id = (uint)guild });
        _early.Wait(SC_APPLY_GUILD);
        accepts?.Send(CS_REQ_PASS_GUILD_APPLICANT, new CSReqPassGuildApplicant { applicant_uid = (uint)_early.PlayerId });
        accepts?.Wait(GE_PASS_GUILD_APPLICANT);
        Pass(20);
        Assert.Equal((uint)guild, Own(_early).id);
    }

    private List<GuildApplicantInfo> Applicants()
    {
        _early.CatchUp();
        _early.Send(CS_REQ_GUILD_APPLICANTS);
        return _early.Wait<SCReqGuildApplicants>(SC_GUILD_APPLICANTS).applicants ?? [];
    }

    private void Pass(int seconds)
    {
        _clock.Now += TimeSpan.FromSeconds(seconds);
        for (var i = 0; i < 3; i++)
        {
            _host.World.Ask(static _ => { });
        }
    }

    private void Everywhere(Action<World> look) => _host.World.Ask(turn => look(turn.World));
}
