using Shared;
using velmorprotocol;

namespace Server;

/// <summary>One season of the country war, which is one cycle of its calendar.</summary>
internal sealed class WarState
{
    public Dictionary<int, CCCity> cities = [];

    /// <summary>Everybody who fights, bots too, by player id.</summary>
    public Dictionary<int, Soldier> soldiers = [];

    /// <summary>The four countries and the robbers.</summary>
    public Dictionary<int, Country> countries = [];

    public Dictionary<int, WarTeam> teams = [];
    public int lastTeam;
    public List<CCRaoxiInfo> raids = [];

    /// <summary>Cities that changed hands, oldest first.</summary>
    public List<CCPlaybackItem> changes = [];

    /// <summary>The humans whose game is in the war.</summary>
    public SortedSet<int> watchers = [];

    /// <summary>Those of them who look at the map, and at no siege or duel: they can be called to one.</summary>
    public SortedSet<int> present = [];

    /// <summary>Where guilds call their people to. These outlive a season.</summary>
    public List<WarFlag> flags = [];

    /// <summary>The country that is short of men this season.</summary>
    public int weak;

    /// <summary>Known when the war is over.</summary>
    public int winner;

    /// <summary>By city, what is missing of its wall and mended by its own people. What is built up waits in the city's record.</summary>
    public Dictionary<int, int> breaches = [];

    /// <summary>What voters read of a candidate, by player id. These outlive a season.</summary>
    public Dictionary<int, Career> careers = [];

    /// <summary>The row of CSVCupCountryEvent that runs, until when, and the cities that it names.</summary>
    public int focus;
    public long focusEnds;
    public List<int> focusCities = [];
}

/// <summary>Somebody in the war.</summary>
internal sealed class Soldier
{
    public const int Arms = 3;

    private const int Archers = 1;

    public int id;
    public int country;

    /// <summary>0 when his country has none left.</summary>
    public int city;

    public int troops;
    public int merit;

    /// <summary>The team he has joined; 0 for none.</summary>
    public int team;

    /// <summary>What he did to walls and attackers, and the reinforcements that his raids brought: the other rankings.</summary>
    public int attack;
    public int defence;
    public int raided;

    /// <summary>What only a human has.</summary>
    public Warlord? own;

    /// <summary>
    /// The arm of his soldiers: spears, archers or riders. A human storms a city with the crew of his engine, and on a wall his
    /// men shoot: his id must not decide what he can do.
    /// </summary>
    public int Arm(bool storms) => own is null ? id % Arms : !storms ? Archers : Math.Max(0, own.engine - 1);
}

/// <summary>What somebody did in the seasons before.</summary>
internal sealed class Career
{
    public int crowns;

    /// <summary>Of his reigns, those that ended by impeachment.</summary>
    public int falls;

    /// <summary>His merit in the last seasons, oldest first.</summary>
    public List<int> merits = [];
}

/// <summary>What the war keeps of a human besides his troops.</summary>
internal sealed class Warlord
{
    /// <summary>Iron, wood and grain.</summary>
    public List<int> resources = [0, 0, 0];

    /// <summary>Ladder, catapult and ram: 1 for each that he owns.</summary>
    public List<int> engines = [0, 0, 0];

    /// <summary>The engine that he takes along, counted from 1; 0 for none.</summary>
    public int engine;

    public int packs;
    public int votedFor;
    public int impeaches;
    public int impeachedAt;

    /// <summary>Orders of his king that he has followed, and the marked cities whose walls he has built up: one order each.</summary>
    public int orders;
    public SortedSet<int> fortified = [];

    /// <summary>Men whom allied robbers have from him, by the city of their camp.</summary>
    public Dictionary<int, int> lent = [];

    /// <summary>The robbers' camp that he has joined, and whether they have made him one of theirs.</summary>
    public int camp;
    public bool isRobber;
    public int booked;

    /// <summary>Refills of his troops that he has ordered, and the percentage below which they come.</summary>
    public int refills;
    public int refillBelow;

    public List<CCSelfBRecord> battles = [];

    /// <summary>The focus events in which he did something, and those that he was paid for.</summary>
    public SortedSet<int> events = [];
    public SortedSet<int> paidEvents = [];

    /// <summary>How much of his merit counts, since later seasons of a day bring less; 0 before his first.</summary>
    public double share;

    /// <summary>When he was last called to see his city defended, or else when he came.</summary>
    public long defended;

    public CCFinalRewardInfo? reward;
    public bool isPaid;
    public Raid? raid;
}

/// <summary>A human's raid: the offer, then the way there, then what happens.</summary>
internal sealed class Raid
{
    /// <summary>The row of CSVCupCountryZengyi that was offered.</summary>
    public int offer;

    public int city;
    public bool isStrong;

    /// <summary>The row of CSVCupCountryQuest that waits for an answer.</summary>
    public int quest;

    /// <summary>Who has come out for a duel; 0 for nobody.</summary>
    public int rival;
}

internal sealed class Country
{
    public int king;
    public int minister;
    public int commander;
    public string declaration = "";
    public List<int> attackTags = [];
    public List<int> defenceTags = [];

    /// <summary>The human who marked cities last. While he is in office, bots leave his marks alone.</summary>
    public int marker;

    /// <summary>Cities whose robbers are on our side.</summary>
    public List<int> allies = [];

    public List<Candidate> candidates = [];
    public List<CCDailyEvent> chronicle = [];

    /// <summary>Men for everybody, by city: what raids have gained for the next siege, of theirs or of ours.</summary>
    public Dictionary<int, int> attackBoosts = [];
    public Dictionary<int, int> defenceBoosts = [];

    public ECCOfficer OfficeOf(int soldier) => soldier == king ? ECCOfficer.E_CC_OFFICER_KING
        : soldier == minister ? ECCOfficer.E_CC_OFFICER_MINISTER
        : soldier == commander ? ECCOfficer.E_CC_OFFICER_COMMANDER
        : ECCOfficer.E_CC_OFFICER_NONE;
}

/// <summary>A guild's flag on a city.</summary>
internal sealed class WarFlag
{
    public int country;

    /// <summary>When they gather there; then it is taken down.</summary>
    public long time;

    public CCGuildFlag shown = new();
}

internal sealed class Candidate
{
    public int id;
    public int stake;
    public int prestige;
    public string declaration = "";
}

internal sealed class WarTeam
{
    public int id;
    public int country;
    public int from;
    public int target;
    public long leaves;
    public long arrives;
    public int leader;

    /// <summary>A row of CSVCupCountryTeamBuff; 0 for none.</summary>
    public int buff;

    /// <summary>Fewest troops of somebody who joins.</summary>
    public int least;

    /// <summary>The leader has chosen that himself. Otherwise bots come with fewer, too.</summary>
    public bool isChoosy;

    public List<int> members = [];

    /// <summary>Whom the leader didn't want. They don't come by themselves again.</summary>
    public List<int> sentAway = [];
}
