using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.guild;

public sealed class GuildTests
{
    [Fact]
    public void TheDemoPlayerLeadsAGuildThatOthersCannotLookInto()
    {
        using var host = TestHost.Start();
        using var demo = GameClient.Enter(host, "demo");
        var guild = demo.Last<SCGuildBaseInfo>(ProtocolType.SC_GUILD_BASE_INFO).guild_info!;
        Assert.Equal((20u, (uint)demo.PlayerId), (guild.mem_count, guild.master_uid));
        Assert.Equal((uint)EGuildTitleType.GUILD_TITLE_MASTER,
            demo.Last<SCGuildMemberInfo>(ProtocolType.SC_GUILD_MEMBER_INFO).member_self!.title);

        demo.Send(ProtocolType.CS_REQ_GUILD_MEMBER_LIST);
        var members = demo.Wait<SCReqGuildMemberList>(ProtocolType.SC_GUILD_MEMBER_LIST).members!;
        Assert.Equal(guild.total_fighting, members.Sum(member => member.fighting));
        demo.Send(ProtocolType.CS_REQ_GUILD_APPLICANTS);
        Assert.Equal(3, demo.Wait<SCReqGuildApplicants>(ProtocolType.SC_GUILD_APPLICANTS).applicants!
            .Select(applicant => applicant.uid).Except(members.Select(member => member.uid)).Count());
        demo.Send(ProtocolType.CS_REQ_GUILD_NEWS);
        Assert.NotEmpty(demo.Wait<SCReqGuildNews>(ProtocolType.SC_GUILD_NEWS).news!);

        using var early = GameClient.Enter(host, "early");
        Assert.Equal(0u, early.Last<SCGuildBaseInfo>(ProtocolType.SC_GUILD_BASE_INFO).guild_info!.id);
        early.Send(ProtocolType.CS_REQ_GUILD_MEMBER_LIST);
        early.Wait(EGameEvent.GE_PopMessageBox);
        early.Send(ProtocolType.CS_REQ_REMOTEPLAYER_DETAILEDINFO, demo.PlayerId);
        Assert.Equal(guild.name, early.Wait<SCRemotePlayerDetailedInfo>(ProtocolType.SC_REMOTEPLAYER_DETAILEDINFO).guildName);
    }
}
