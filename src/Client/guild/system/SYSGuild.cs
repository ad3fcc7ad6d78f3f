using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// The player's guild as the server last told it, and the guilds there are to join. Each reply is kept as it came and
/// raises the counter of a slot of <see cref="PlayerData"/> that is reserved for it.
/// </summary>
public partial class SYSGuild : Singleton<SYSGuild>
{
    public const int NO_Guild_Flag = -2;
    public const int Contribute_nType = 1;
    public const int Guild_Name_LimitChar = 8;
    public const int Guild_Notice_LimitChar = 50;
    public const int Guild_News_LimitChar = 30;
    public const int Guild_Msg_LimitChar = 100;
    public const int Guild_ChangeName = 50;
    public const int Guild_ChangeName_Price = 50;
    public const int TopTeam_Declation_LimitChar = 20;

    /// <summary>The window that the guild's scene opens when the player arrives; its own window for none.</summary>
    public FULLSCREENUI m_eGuildUI = FULLSCREENUI.UI_Guild_Scene;

    public int Create_Need_CardSoul;
    public int Create_Need_Diamond;
    public SCCreateGuild? GuildCreate;

    /// <summary>Put together from the parts in which the server sends it.</summary>
    public SCGuildList? allGuildList;

    public SCModifyGuildNotice? GuildNotice;
    public SCDonateToGuild? DonateGuild;

    /// <summary>What the player is giving, until the server has answered.</summary>
    private CSVGuildDonation.Item? _gift;

    public SCReqGuildNews? GuildNews;
    public SCReqGuildApplicants? GuildApplyList;
    public SCGetGuildTech? GuildTech;
    public SCGuildActivityInfo? GuildActivity;
    public SCReqGuildMemberList? GuildMemberList;
    public SCVisitGuildMember? GuildVisit;
    public SCGuildMemberInfo? GuildMemberInfo;
    public SCGuildBaseInfo? GuildBaseInfo;
    public SCGetGuildMsgFlag? GuildMsgUpdateFlag;
    public SCGetGuildMsg? GuildMsg;
    public SCGetGuildMemberMsg? GuildMemberMsg;
    public string strNewNotice = "";
    public string strNewNews = "";
    public string strCreateGuildName = "";

    private const int BySouls = 1;
    private const int ByDiamonds = 2;

    public void Init()
    {
        ListenToEvents();
        ListenToReplies();
        Create_Need_CardSoul = CSVGuildCreateCost.Instance().GetItem(BySouls)?.nCostCount ?? 0;
        Create_Need_Diamond = CSVGuildCreateCost.Instance().GetItem(ByDiamonds)?.nCostCount ?? 0;
    }

    public SCGuildBaseInfo? OnGetGuildBaseInfo() => GuildBaseInfo;

    public SCGuildMemberInfo? GetMemberInfo() => GuildMemberInfo;

    public SCGuildList? GetGuildList() => allGuildList;

    public SCReqGuildMemberList? GetGuildMember() => GuildMemberList;

    public SCReqGuildApplicants? OnGetApplyList() => GuildApplyList;

    public SCGetGuildTech? GetTechList() => GuildTech;

    public SCGuildActivityInfo? GetGuildActivity() => GuildActivity;

    public SCVisitGuildMember? GetVisit() => GuildVisit;

    public SCDonateToGuild? GetDonateResult() => DonateGuild;

    public SCGetGuildMsg? GetGuildMsg() => GuildMsg;

    public SCGetGuildMemberMsg? GetMemberMsg() => GuildMemberMsg;

    public string OnGetNewNews() => strNewNews;

    public string OnGetNewNtoice() => strNewNotice;

    public string GetCreateGuildName() => strCreateGuildName;

    public int GetCreateGuildCardSoul() => Create_Need_CardSoul;

    public int GetCreateGuildDiamond() => Create_Need_Diamond;

    public int GetGuildNamePrice() => Guild_ChangeName_Price;

    public int GetChangeNamePrice() => Guild_ChangeName_Price;

    /// <summary>The contribution that the player can still spend.</summary>
    public int GetDonateNum() => unchecked((int)(GuildMemberInfo?.member_self?.cur_contribution ?? 0));

    /// <summary>There is something on the notice board that the player hasn't read.</summary>
    public bool GetGuildInfoUpdateFlag() => GuildMsgUpdateFlag is { guild_msg_flag: 1 } || HasNewVisits;

    public bool HasNewVisits => GuildMsgUpdateFlag is { member_msg_flag: 1 };

    public string GetPostName(int nType) => (EGuildTitleType)nType switch
    {
        EGuildTitleType.GUILD_TITLE_COMMON => ConstString.Lan("UI_GuildPostName03"),
        EGuildTitleType.GUILD_TITLE_VICE_MASTER => ConstString.Lan("UI_GuildPostName02"),
        EGuildTitleType.GUILD_TITLE_MASTER => ConstString.Lan("UI_GuildPostName01"),
        _ => "",
    };

    public string GetMyGuildName() =>
        GuildBaseInfo?.guild_info?.name is { Length: > 0 } name ? name : ConstString.Lan("UI_RankTitle07");

    public int GetMaxMemberCount(int nLevel) => CSVGuildLevel.Instance().GetItem(nLevel)?.nMemCount ?? 1;

    public void ClearGuildList() => allGuildList = new SCGuildList { guild_infos = [], applied_guilds = [] };

    /// <summary>The player's guild; null when he has none.</summary>
    internal GuildDetailInfo? Own => GuildBaseInfo?.guild_info is { id: not 0 } guild ? guild : null;

    /// <summary>The player's post; null before the server has told it.</summary>
    internal EGuildTitleType? Post => (EGuildTitleType?)GuildMemberInfo?.member_self?.title;

    /// <summary>Somebody waits for the player to let him in.</summary>
    internal bool HasApplicants => GuildApplyList?.applicants is [_, ..] && Own is not null
        && Post is EGuildTitleType.GUILD_TITLE_MASTER or EGuildTitleType.GUILD_TITLE_VICE_MASTER;

    private static int Raise(DataTypeIndex slot) => PlayerData.Instance().IncreaseDirtyFlag(slot);
}
