using velmorprotocol;

namespace Server;

/// <summary>A guild as it is kept. Whatever belongs to its players, such as names and power, is read from them when it is shown.</summary>
internal sealed class Guild
{
    public int id;
    public string? name;
    public string? description;
    public string? notice;
    public int level;

    /// <summary>The flag: its sign and the colour of its border.</summary>
    public List<uint>? flag;

    public List<GuildMemberInfo>? members;
    public List<int>? applicants;

    /// <summary>Newest first.</summary>
    public List<GuildNewsInfo>? news;
}
