using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// A guild as it is kept. Whatever belongs to its players, such as names and power,
/// is read from them when it is shown.
/// </summary>
internal sealed class Guild
{
    public int id;
    public string? name;
    public string? description;
    public string? notice;

    /// <summary>What the leaders have written on the board in the guild's yard.</summary>
    public string? message;

    public int level;
    public int exp;

    /// <summary>What the guild can bid with in its wars.</summary>
    public long tickets;

    /// <summary>The flag: its sign and the colour of its border.</summary>
    public List<uint>? flag;

    /// <summary>Bit 0: whoever applies is accepted.</summary>
    public int recruiting;

    public List<GuildMemberInfo>? members;
    public List<int>? applicants;

    /// <summary>Newest first.</summary>
    public List<GuildNewsInfo>? news;

    /// <summary>When each of the vice masters was made one.</summary>
    public Dictionary<int, long>? appointed;

    /// <summary>When the last master handed the guild over.</summary>
    public long handedOver;

    public Bowl? bowl;

    /// <summary>The bowl of the day before, from which the shares are taken.</summary>
    public Bowl? fullBowl;

    public CSVGuildLevel.Item? LevelRow => CSVGuildLevel.Instance().GetItem(level);

    public bool IsFull => members!.Count >= (LevelRow?.nMemCount ?? 1);

    public GuildMemberInfo? Master => members!.Find(static member => member.Post == EGuildTitleType.GUILD_TITLE_MASTER);

    public GuildMemberInfo? Member(int player) => members!.Find(member => member.uid == player);
}

/// <summary>The cornucopia of one day.</summary>
internal sealed class Bowl
{
    public int day;

    /// <summary>Who has put something in, in their order.</summary>
    public List<int>? members;

    /// <summary>Who has taken his share.</summary>
    public List<int>? paid;
}

internal static class GuildPosts
{
    extension(GuildMemberInfo member)
    {
        public EGuildTitleType Post
        {
            get => (EGuildTitleType)member.title;
            set => member.title = (uint)value;
        }

        public bool IsOfficer => member.Post != EGuildTitleType.GUILD_TITLE_COMMON;
    }
}
