using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Guilds that were there before the first player, each with a little past.</summary>
internal static class BotGuilds
{
    /// <summary>The id of the demo player's guild; the first bots are left for it.</summary>
    public const int Demos = 1;

    private const int Size = 20;
    private const int Level = 3;
    private const int Donations = 8;
    private const int HoursBetweenNews = 5;

    public static void Start(Turn turn, List<Player> bots)
    {
        foreach (var (id, members) in Enumerable.Range(1, turn.World.Texts.All("guild").Length).Zip(bots.Chunk(Size)))
        {
            if (id != Demos && !Guilds.Exists(turn.World, id))
            {
                Found(turn, id, [.. members.OrderByDescending(Power.Of)]);
            }
        }
    }

    /// <summary>Makes a guild anew. The first of its members leads it, with the second's help.</summary>
    public static Guild Found(Turn turn, int id, List<Player> members)
    {
        var guild = Guilds.Open(turn.World, id);
        var texts = turn.World.Texts.All("guild")[id - 1].Split('|');
        (guild.name, guild.description, guild.notice, guild.level, guild.flag) = (texts[0], texts[1], texts[2], Level, [(uint)id, (uint)id]);
        guild.members = [.. members.Select((player, place) => new GuildMemberInfo
        {
            uid = (uint)player.Id,
            title = (uint)(place == 0 ? EGuildTitleType.GUILD_TITLE_MASTER : place == 1 ? EGuildTitleType.GUILD_TITLE_VICE_MASTER : EGuildTitleType.GUILD_TITLE_COMMON),
            total_contribution = (ulong)(10 * turn.Random.Next(50, 400)),
        })];
        guild.news = [.. News(turn, members)];
        foreach (var (age, entry) in guild.news.Index())
        {
            (entry.news_id, entry.op_time) = ((uint)(guild.news.Count - age), (uint)(turn.Now - ((age + 1) * HoursBetweenNews * 3600)));
        }

        return guild;
    }

    private static IEnumerable<GuildNewsInfo> News(Turn turn, List<Player> members)
    {
        foreach (var donor in members.TakeLast(Donations))
        {
            var gift = turn.Random.One([.. CSVGuildDonation.Instance().m_kItems.Values]);
            yield return new GuildNewsInfo
            {
                op_type = (uint)GuildNewsMsgType.GUILD_NEWS_MEMBER_DONATE,
                op_uid = (uint)donor.Id,
                op_name = donor.Face.playername,

                // A donation names no second player, and has the kind of its gift in that place.
                char_uid = (uint)gift.nDonationType,
                news_data = (uint)gift.nDonationCount,
                news_data1 = (uint)gift.nDonationValue,
            };
        }

        yield return new GuildNewsInfo { op_type = (uint)GuildNewsMsgType.GUILD_NEWS_GUILD_UPGRADE, news_data = Level };
        if (members is [_, var second, ..])
        {
            yield return new GuildNewsInfo { op_type = (uint)GuildNewsMsgType.GUILD_NEWS_BE_VICE_MASTER, char_uid = (uint)second.Id, char_name = second.Face.playername };
        }
    }
}
