using velmorprotocol;

namespace Server;

/// <summary>One season of the guild war: bids, and rounds of pairs.</summary>
internal sealed class GuildSeason
{
    /// <summary>Those who take part. Once the bids are known, the highest comes first.</summary>
    public List<Contender> guilds = [];

    public List<GuildBid> bids = [];

    /// <summary>The pairs of each round that has begun.</summary>
    public List<List<GuildPair>> rounds = [];

    /// <summary>The maps of this round: only pairs with a human have one.</summary>
    public List<WarMap> maps = [];

    /// <summary>By player, how much of what he earns in this season counts.</summary>
    public Dictionary<int, double> shares = [];
}

internal sealed class Contender
{
    /// <summary>As it was when the round began.</summary>
    public GuildWarGuildSimpleInfo guild = new();

    public int bid;
    public int wins;
    public int score;
    public int against;

    public int Id => (int)guild.guild_id;
}

internal sealed class GuildBid
{
    public int guild;
    public string? name;
    public int count;
}

internal sealed class GuildPair
{
    public int red;
    public int blue;

    /// <summary>The guild that has won; 0 while they fight.</summary>
    public int winner;

    /// <summary>Those on the map have read who won.</summary>
    public bool isTold;

    public int redScore;
    public int blueScore;

    /// <summary>What everybody did on the pair's map, the best first.</summary>
    public List<GuildWarPlayerScore> players = [];

    public bool Has(int guild) => red == guild || blue == guild;

    /// <summary>The same with that guild on the red side, if it is one of the two.</summary>
    public GuildPair SeenBy(int guild) => guild != blue ? this
        : new() { red = blue, blue = red, winner = winner, redScore = blueScore, blueScore = redScore };
}
