using Shared;
using velmorprotocol;
using static Shared.ProtocolType;

namespace Client;

/// <summary>
/// What the screens ask of the server. Most of it keeps the player from pressing again until the reply is there.
/// </summary>
public partial class SYSGuild
{
    private const int Apply = 0;
    private const int Withdraw = 1;
    private const float AMoment = 0.1f;
    private const float ForAList = 5;

    public void ReqAllGuildList()
    {
        ClearGuildList();
        Request(null, CS_REQ_GUILD_LIST, SC_GUILD_LIST, ForAList);
    }

    /// <param name="nPayType">A row of CSVGuildCreateCost: 1 for souls, 2 for diamonds.</param>
    public void OnReqCreateGuild(string strName, int nPayType) =>
        Request(new CSReqCreateGuild { guild_name = strName, pay_id = (uint)nPayType }, CS_REQ_CREATE_GUILD, SC_CREATE_GUILD);

    public void ReqApplyGuildMsg(uint guild) => ChangeApplication(guild, Apply);

    public void ReqCancelApplyGuildMsg(uint guild) => ChangeApplication(guild, Withdraw);

    public void OnReqGuildBaseInfo() => Request(null, CS_REQ_GUILD_BASE_INIFO, SC_GUILD_BASE_INFO, ForAList);

    public void OnReqGuildMember() => Request(null, CS_REQ_GUILD_MEMBER_LIST, SC_GUILD_MEMBER_LIST);

    /// <param name="nType">A row of CSVGuildDonation.</param>
    public void OnReqContribute(int nType)
    {
        _gift = CSVGuildDonation.Instance().GetItem(nType);
        Request(new CSReqDonateToGuild { donate_id = (uint)nType }, CS_REQ_DONATE_TO_GUILD, SC_DONATE_TO_GUILD);
    }

    public void OnReqQuitGuild() => Request(null, CS_REQ_QUIT_GUILD, SC_QUIT_GUILD);

    public void OnReqModifDesc(string strText) =>
        Request(new CSReqModifyGuildDesc { new_desc = strText }, CS_REQ_MODIFY_GUILD_DESC, SC_MODIFY_GUILD_DESC);

    public void OnReqDissolveGuild() => Request(null, CS_REQ_DISMISS_GUILD, SC_DISMISS_GUILD);

    public void OnRatifyPlayer(uint playerId) =>
        Send(new CSReqPassGuildApplicant { applicant_uid = playerId }, CS_REQ_PASS_GUILD_APPLICANT);

    /// <summary>The new list of applicants answers.</summary>
    public void OnReqRefuseAll() => Request(null, CS_REQ_REFUSE_ALL_APPLICANT, SC_GUILD_APPLICANTS);

    public void OnReqTechList() => Request(null, CS_REQ_GET_GUILD_TECH, SC_GET_GUILD_TECH);

    public void OnReqVisit(int nId) =>
        Request(new CSReqVisitGuildMember { visiting_uid = (uint)nId }, CS_REQ_VISIT_GUILD_MEMBER, SC_VISIT_GUILD_MEMBER,
            endsAfter: 1, showsAfter: 0.5f);

    public void OnReqExile(int nId) => Send(new CSReqKickoffGuildMember { member_uid = (uint)nId }, CS_REQ_KICKOFF_GUILD_MEMBER);

    /// <param name="nType">An <see cref="EGuildChangeViceMasterTitleType"/>.</param>
    public void OnReqPromote(int nType, int nId) =>
        Request(new CSReqViceMasterTitleChange { op_type = (uint)nType, op_uid = (uint)nId }, CS_REQ_VICE_MASTER_TITLE_CHANGE,
            SC_VICE_MASTER_TITLE_CHANGE);

    public void OnReqGuildActivity() => Request(null, CS_REQ_GUILD_ACTIVITY_INFO, SC_GUILD_ACTIVITY_INFO);

    /// <summary>Puts orders into the cornucopia.</summary>
    public void OnReqUseOrder() => Send(null, CS_REQ_INVEST_JUNLING_JUBAOPEN);

    public void OnReqReward() => Send(null, CS_REQ_GAIN_REWARD_JUBAOPEN);

    public void OnReqApplyList() => Request(null, CS_REQ_GUILD_APPLICANTS, SC_GUILD_APPLICANTS);

    public void OnReqGuildNews() => Request(null, CS_REQ_GUILD_NEWS, SC_GUILD_NEWS, ForAList);

    /// <summary>This request has the id of its reply.</summary>
    public void OnReqMemberInfo() => Request(null, SC_GUILD_MEMBER_INFO, SC_GUILD_MEMBER_INFO, ForAList);

    public void OnReqModifiedNotice(string strText) =>
        Request(new CSReqModifyGuildNotice { new_notice = strText }, CS_REQ_MODIFY_GUILD_NOTICE, SC_MODIFY_GUILD_NOTICE,
            endsAfter: 1.5f);

    public void OnReqSetGuildIcon(uint nIconType, uint nBroderType) =>
        Send(new CSReqModifyGuildLabels { new_labels = [nIconType, nBroderType] }, CS_REQ_MODIFY_GUILD_LABELS);

    public void OnReqChangeGuildName(string strName) =>
        Request(new CSReqModifyGuildName { new_name = strName }, CS_REQ_MODIFY_GUILD_NAME, SC_MODIFY_GUILD_NAME, ForAList);

    public void OnReqGuildInfoUpdate() => Send(null, CS_REQ_GET_GUILD_MSG_FLAG);

    public void OnReqGetGuildMsg() => Send(null, CS_REQ_GET_GUILD_MSG);

    public void OnReqModifyGuildMsg(string msg) => Send(new CSReqModifyGuildMsg { new_msg = msg }, CS_REQ_MODIFY_GUILD_MSG);

    public void OnReqMemberMsg() => Send(null, CS_REQ_GET_GUILD_MEMBER_MSG);

    public void OnReqGetPersenalMsg() => OnReqMemberMsg();

    /// <summary>Returns the visit that a personal message tells of. The numbers are those of the message.</summary>
    public void OnReqVisitByMsg(uint nTime, uint nType, uint nId, uint nCharId) =>
        Send(new CSReqGuildVisitBack { op_time = nTime, op_type = nType, op_uid = nId, char_uid = nCharId },
            CS_REQ_GUILD_VISIT_BACK);

    private static void Request(
        object? record, ProtocolType id, ProtocolType answer, float endsAfter = 3, float showsAfter = AMoment)
    {
        Send(record, id);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)answer, showsAfter, endsAfter);
    }

    private void ChangeApplication(uint guild, int operation)
    {
        ClearGuildList();
        Request(new CSReqApplyGuild { guild_id = guild, op_type = (uint)operation }, CS_REQ_APPLY_GUILD, SC_APPLY_GUILD);
    }
}
