using System.Text;
using Shared;
using velmorprotocol;
using static Shared.GuildNewsMsgType;

namespace Client;

/// <summary>The guild's news as one coloured text.</summary>
public partial class SYSGuild
{
    private void OnRecGuildNews(SCReqGuildNews? reply)
    {
        GuildNews = reply;
        if (reply?.news is not [_, ..] entries)
        {
            return;
        }

        // News of wars and of the master goes to the top, each over the one before.
        var text = new StringBuilder();
        foreach (var entry in entries)
        {
            var line = OnFromatNews(entry) + "\n";
            _ = Enum.IsDefined((EGuildNewsType)entry.op_type) ? text.Append(line) : text.Insert(0, line);
        }

        strNewNews = text.ToString();
        Raise(DataTypeIndex.DTI_GuildNews);
    }

    /// <summary>One line, or nothing for news that this game can't tell.</summary>
    public string OnFromatNews(GuildNewsInfo? kInfo) => kInfo is null ? "" : (GuildNewsMsgType)kInfo.op_type switch
    {
        GUILD_NEWS_MEMBER_DONATE => Dated(kInfo, "UI_Guild_News_Donation", $"[DB6200]{kInfo.op_name}[-]", kInfo.news_data,
            SYSInfoSystem.Instance().GetResourceName((ERewardType)kInfo.char_uid, -1, 0, 0), kInfo.news_data1),
        GUILD_NEWS_GUILD_UPGRADE => CSVGuildLevel.Instance().GetItem((int)kInfo.news_data) is { } level
            ? Dated(kInfo, "UI_Guild_News_Format02", kInfo.news_data, level.nMemCount, level.nTechLevel)
            : "",
        GUILD_NEWS_RANK_IMPROVE => Dated(kInfo, "UI_Guild_News_Format03", kInfo.news_data),
        GUILD_NEWS_BE_VICE_MASTER => Dated(kInfo, "UI_Guild_News_Format04", kInfo.char_name),
        GUILD_NEWS_GUILD_WAR_STATE => WarNews(kInfo),
        GUILD_NEWS_ENTRY_DONATE => Dated(kInfo, "UI_GuildWar_NewsInfo07", kInfo.news_data, kInfo.news_data1),
        GUILD_NEWS_ENTRY_JUBAOPEN => Dated(kInfo, "UI_GuildWar_NewsInfo08", kInfo.news_data, kInfo.news_data1),
        GUILD_NEWS_GUILD_WAR_ENTRY_RETURN => Dated(kInfo, "UI_GuildWar_NewsInfo09", kInfo.news_data, kInfo.news_data1),
        GUILD_NEWS_MASTER_AUTO_TRANS => Dated(kInfo, "UI_GuildNews01", kInfo.op_name, kInfo.char_name),
        _ => "",
    };

    private static string Dated(GuildNewsInfo entry, string key, params object?[] words) =>
        $"[FFCC33][{UT_TimeSystem.FormatTime(entry.op_time, UT_TimeSystem.Day)}][-] {ConstString.LanFormat(key, words)}";

    private static string WarNews(GuildNewsInfo entry)
    {
        var hasOther = entry.char_uid != 0;
        switch ((guild_war_stage)entry.news_data1)
        {
            case guild_war_stage.STAGE_BID:
                return ConstString.Lan("UI_GuildWar_NewsInfo01");
            case guild_war_stage.STAGE_ROUND_DEPLOY when hasOther:
                SYSGuildBattleSystem.Instance().GetTextInfo(EGWTextType.EGWTT_Round, UT_TimeSystem.ServerTimeToDate(),
                    (int)entry.news_data, out string round);
                return ConstString.LanFormat("UI_GuildWar_NewsInfo02", round);
            case guild_war_stage.STAGE_ROUND_DEPLOY:
                return ConstString.Lan("UI_GuildWar_NewsInfo03");
            case guild_war_stage.STAGE_ROUND_BATTLE:
                return ConstString.Lan(hasOther ? "UI_GuildWar_NewsInfo05" : "UI_GuildWar_NewsInfo04");
            case guild_war_stage.STAGE_IDLE:
                return ConstString.Lan("UI_GuildWar_NewsInfo06");
            default:
                return "";
        }
    }
}
