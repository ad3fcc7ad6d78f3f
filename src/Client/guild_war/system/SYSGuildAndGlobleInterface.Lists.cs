using System.Globalization;
using Engine;
using Shared;

namespace Client;

/// <summary>One line of what a war title does.</summary>
public sealed record GuildWarTitleLiteModel(string iconName, string desc);

/// <summary>Lists made for the screens.</summary>
public partial class SYSGuildAndGlobleInterface
{
    /// <summary>The guilds that take part in the guild war, the strongest first.</summary>
    public List<SYSRankingSystem.TopListItem> GetTopListDataForGuildWar()
    {
        static string Text(uint number) => number.ToString(CultureInfo.InvariantCulture);
        var guilds = (SYSGuildBattleSystem.Instance().GuildWarJoinList?.server_guilds ?? [])
            .SelectMany(static server => server.guilds ?? [])
            .OrderByDescending(static guild => guild.total_fighting);
        return [.. guilds.Select(static (guild, place) => new SYSRankingSystem.TopListItem
        {
            eType = ERankType.ERT_GuildWarList,
            rank = place + 1,
            guildName = guild.guild_name ?? "",
            maxZhanli = (int)guild.total_fighting,
            serverId = (int)guild.server_id,
            param1 = Text(guild.mem_count),
            param2 = Text(guild.level),
            param3 = guild.master_name ?? "",
        })];
    }

    /// <summary>Many who fight come from servers that the player's own list doesn't have.</summary>
    public static string ServerNameOf(uint server) =>
        SYSServerSystem.Instance().GetServerNameByID((int)server) is { Length: > 0 } name
            ? name
            : SYSInfoSystem.Instance().GetAllRegionServerName((int)server);

    public List<GuildWarTitleLiteModel> GetGuildTitleContent(CSVGuildWarTitle.Item? item)
    {
        static string[] Parts(string? text) => text?.Split('|', StringSplitOptions.RemoveEmptyEntries) ?? [];
        var (icons, lines) = (Parts(item?.strTitleIcon), Parts(item?.strBuffDesc));
        if (icons.Length > lines.Length)
        {
            EngineLog.Error($"头衔配置错误：{item?.id}图标数量:{icons.Length}  描述数量:{lines.Length}");
        }

        return [.. icons.Zip(lines, static (icon, line) => new GuildWarTitleLiteModel(icon, line))];
    }
}
