using Shared;
using velmorprotocol;
using static Client.DataTypeIndex;

namespace Client;

/// <summary>The server's replies. One that can't be read leaves null in its place.</summary>
public partial class SYSGuild
{
    private void ListenToReplies()
    {
        Listen<SCGuildList>(ProtocolType.SC_GUILD_LIST, OnRecGuildList);
        Listen<SCCreateGuild>(ProtocolType.SC_CREATE_GUILD, OnRecCreateGuildMsg);
        Hear(ProtocolType.SC_APPLY_GUILD, OnRecApplyChangeMsg);
        Listen<SCGuildBaseInfo>(ProtocolType.SC_GUILD_BASE_INFO, OnRecGuildBaseInof);
        Listen<SCReqGuildMemberList>(ProtocolType.SC_GUILD_MEMBER_LIST, OnRecGuildMember);
        Listen<SCDonateToGuild>(ProtocolType.SC_DONATE_TO_GUILD, OnRecContributeMsg);
        Hear(ProtocolType.SC_QUIT_GUILD, OnRecQuitGuild);
        Hear(ProtocolType.SC_MODIFY_GUILD_DESC, OnRecModifDesc);
        Hear(ProtocolType.SC_DISMISS_GUILD, OnRecDissolveMsg);
        Listen<SCGetGuildTech>(ProtocolType.SC_GET_GUILD_TECH, OnRecTechList);
        Listen<SCVisitGuildMember>(ProtocolType.SC_VISIT_GUILD_MEMBER, OnRecVisitMsg);
        Hear(ProtocolType.SC_VICE_MASTER_TITLE_CHANGE, OnRecPromoteMsg);
        Listen<SCGuildActivityInfo>(ProtocolType.SC_GUILD_ACTIVITY_INFO, OnRecGuildActivity);
        Listen<SCReqGuildApplicants>(ProtocolType.SC_GUILD_APPLICANTS, OnRecApplyList);
        Listen<SCReqGuildNews>(ProtocolType.SC_GUILD_NEWS, OnRecGuildNews);
        Listen<SCGuildMemberInfo>(ProtocolType.SC_GUILD_MEMBER_INFO, OnRecMemberInfo);
        Listen<SCModifyGuildNotice>(ProtocolType.SC_MODIFY_GUILD_NOTICE, OnRecGuildNotice);
        Listen<SCModifyGuildLabels>(ProtocolType.SC_MODIFY_GUILD_LABELS, OnRecGuildIcon);
        Listen<SCModifyGuildName>(ProtocolType.SC_MODIFY_GUILD_NAME, OnRecChangeGuildName);
        Listen<SCGetGuildMsgFlag>(ProtocolType.SC_GET_GUILD_MSG_FLAG, OnRecGuildInfoUpdate);
        Listen<SCGetGuildMsg>(ProtocolType.SC_GET_GUILD_MSG, OnRecGuildMsg);
        Listen<SCGetGuildMemberMsg>(ProtocolType.SC_GET_GUILD_MEMBER_MSG, OnRecMemberMsg);
    }

    /// <summary>For a reply whose body says nothing new.</summary>
    private static void Hear(ProtocolType id, Action hear) =>
        MessageDispatcher.Instance().RegeditMsgFunc((int)id, (_, _) => hear());

    private void OnRecGuildList(SCGuildList? part)
    {
        if (part is null)
        {
            return;
        }

        if (allGuildList is null)
        {
            ClearGuildList();
        }

        // Two requests in a row bring each guild twice.
        var guilds = part.guild_infos ?? [];
        allGuildList!.applied_guilds!.AddRange(part.applied_guilds ?? []);
        allGuildList.guild_infos!.RemoveAll(known => guilds.Exists(guild => guild.id == known.id));
        allGuildList.guild_infos.AddRange(guilds);
        Raise(DTI_GuildList);
    }

    private void OnRecCreateGuildMsg(SCCreateGuild? founded)
    {
        GuildCreate = founded;
        if (founded is not null)
        {
            strCreateGuildName = founded.guild_info?.name ?? "";
            Raise(DTI_GuildCreate);
        }
    }

    // It answers a withdrawal, too.
    private void OnRecApplyChangeMsg()
    {
        SYSInfoSystem.ToastKey("UI_Guild_DoApply");
        Raise(DTI_GuildApplyResult);
        ReqAllGuildList();
    }

    private void OnRecGuildBaseInof(SCGuildBaseInfo? guild)
    {
        // What was said in another guild belongs to those who stayed there.
        if (GuildBaseInfo?.guild_info is { id: not 0 and var before } && before != guild?.guild_info?.id)
        {
            SYSChat.Instance().ClearChatByChannel(EChatMsgType.CMT_Group, 0);
        }

        Keep(out GuildBaseInfo, guild, DTI_GuildInfo);
    }

    private void OnRecGuildMember(SCReqGuildMemberList? members) => Keep(out GuildMemberList, members, DTI_GuildMember);

    private void OnRecContributeMsg(SCDonateToGuild? donation)
    {
        Keep(out DonateGuild, donation, DTI_GuildDonation);
        if (_gift is { } gift)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("Guild_Thanks", gift.nDonationExp, gift.nDonationValue));
            _gift = null;
        }
    }

    private void OnRecQuitGuild()
    {
        Raise(DTI_GuildQuit);
        SYSInfoSystem.ToastKey("UI_Guild_Quit");
        LeaveGuildScene();
    }

    private void OnRecModifDesc() => SYSInfoSystem.ToastKey("UI_Guild_DescModifDone");

    private void OnRecDissolveMsg() => Raise(DTI_GuildDissolve);

    private void OnRecTechList(SCGetGuildTech? tech) => Keep(out GuildTech, tech, DTI_GuildTech);

    private void OnRecVisitMsg(SCVisitGuildMember? visit) => Keep(out GuildVisit, visit, DTI_GuildVisit);

    private void OnRecPromoteMsg()
    {
        SYSInfoSystem.ToastKey("UI_Guild_DoSuccess");
        Raise(DTI_GuildMemberChange);
    }

    private void OnRecGuildActivity(SCGuildActivityInfo? activity) => Keep(out GuildActivity, activity, DTI_GuildActivity);

    private void OnRecApplyList(SCReqGuildApplicants? applicants) => Keep(out GuildApplyList, applicants, DTI_GuildApplyList);

    private void OnRecMemberInfo(SCGuildMemberInfo? member) => Keep(out GuildMemberInfo, member, DTI_GuildMemberInfo);

    private void OnRecGuildNotice(SCModifyGuildNotice? notice)
    {
        GuildNotice = notice;
        if (notice is not null)
        {
            strNewNotice = notice.new_notice ?? "";
            Raise(DTI_GuildNotice);
            SYSInfoSystem.ToastKey("UI_Guild_NoticeModifDone");
        }
    }

    private void OnRecGuildIcon(SCModifyGuildLabels? flag)
    {
        if (flag?.new_labels is { } labels && GuildBaseInfo?.guild_info is { } guild)
        {
            guild.labels = [.. labels];
            Raise(DTI_GuildInfo);
        }
    }

    private void OnRecChangeGuildName(SCModifyGuildName? answer)
    {
        if (answer?.guild_name is { } name && GuildBaseInfo?.guild_info is { } guild)
        {
            guild.name = name;
            Raise(DTI_GuildInfo);
        }
    }

    private void OnRecGuildInfoUpdate(SCGetGuildMsgFlag? flags) => Keep(out GuildMsgUpdateFlag, flags, DTI_GuildMsgUpdateFlag);

    // The notice board's screens wait for the same counter as for the flags.
    private void OnRecGuildMsg(SCGetGuildMsg? message) => Keep(out GuildMsg, message, DTI_GuildMsgUpdateFlag);

    private void OnRecMemberMsg(SCGetGuildMemberMsg? messages) => Keep(out GuildMemberMsg, messages, DTI_GuildMemberMsg);

    private static void Keep<T>(out T? place, T? reply, DataTypeIndex slot) where T : class
    {
        place = reply;
        Raise(slot);
    }
}
