using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The war as a turn finds it: what is where, and who hears of it.</summary>
internal sealed class Theatre(Turn turn, Cycle<WarState> cycle)
{
    /// <summary>Defenders who wait behind those on the field.</summary>
    public const int Reserves = 3;

    /// <summary>How many times fewer men the people of the weak country have.</summary>
    public const int Weakness = 2;

    private const int LongestChronicle = 40;

    // A letter.
    private const int MoneyBack = 50;

    public Turn Turn => turn;

    /// <summary>Countries that have lost their last city, and to whom. It is told after the city.</summary>
    public List<(int Country, int By)> Fallen { get; } = [];

    public WarState State => cycle.state;

    public long Now => turn.Now;

    public int Phase => CountryWar.Mode.CalendarOf(turn.World).At(Now).Phase;

    /// <summary>When the war began, or will.</summary>
    public long WarStart => CountryWar.Mode.CalendarOf(turn.World).StartOf(cycle.number!.Value)
        + ((CountryWar.Rules.nPreDuration + CountryWar.Rules.nVoteDuration) * 60);

    /// <summary>Whoever gives the order.</summary>
    public Soldier Me => State.soldiers.GetValueOrDefault(turn.Player.Id) ?? throw new Refusal("UI_CupCountry_NotOpen");

    public Random Chance => cycle.Chance();

    public static Theatre Of(Turn turn) => new(turn, CountryWar.Mode.Act(turn));

    public void Later(long seconds, string name, params int[] numbers) => cycle.Later(turn, seconds, name, numbers);

    /// <summary>How much of what a human earns in this war counts. It is fixed with his first merit.</summary>
    public double TakeShare(Soldier soldier)
    {
        var own = soldier.own!;
        return own.share = own.share > 0 ? own.share : CountryWar.Mode.ShareOf(turn, PlayerOf(soldier), cycle);
    }

    /// <summary>Diamonds that were staked won't come back.</summary>
    public void Spend(Soldier soldier, int diamonds) =>
        turn.For(PlayerOf(soldier)).Did(DeedKind.Paid, (int)ERewardType.RT_Money, diamonds);

    /// <summary>Gives back diamonds that were paid for something that won't come, by letter if the player is away.</summary>
    public void PayBack(Soldier soldier, int diamonds)
    {
        var (payer, back) = (turn.For(PlayerOf(soldier)), new Reward(ERewardType.RT_Money, 0, diamonds));
        if (payer.Player.Session is null)
        {
            Mails.Send(payer, MoneyBack, [back]);
        }
        else
        {
            Rewards.Grant(payer, [back], ERewardSourceType.RST_CupCountry);
        }
    }

    public CCCity City(int id) => State.cities.GetValueOrDefault(id) ?? throw new Refusal(Refusal.Malformed);

    public Country Country(int id) => State.countries[id];

    public WarTeam? TeamOf(Soldier soldier) => State.teams.GetValueOrDefault(soldier.team);

    public Player PlayerOf(Soldier soldier) => turn.World.Players.Find(soldier.id)!;

    public string NameOf(int soldier) => turn.World.Players.Find(soldier)?.Face.playername ?? "";

    public int MostTroops(Soldier soldier)
    {
        var player = PlayerOf(soldier);
        var (level, rank) = BattleArrays.Standing(player);
        var most = CountryWarRules.MostTroops(Power.Of(player), level, rank);
        return soldier.own is null && soldier.country == State.weak ? most / Weakness : most;
    }

    /// <summary>
    /// Takes somebody away from the map; not while missed time is made up for, when he would see nothing of what he is called to.
    /// </summary>
    public bool Call(Soldier soldier) => !CountryWar.IsLate(turn) && State.present.Remove(soldier.id);

    public IEnumerable<CCCity> CitiesOf(int country) => State.cities.Values.Where(city => city.faction == country);

    public IEnumerable<CCCity> Neighbours(CCCity city) => Roads.From(city.csvID).Select(id => State.cities[id]);

    /// <summary>Those who hold a city now; whoever has set out doesn't.</summary>
    public IEnumerable<Soldier> Garrison(CCCity city) => State.soldiers.Values.Where(soldier =>
        soldier.city == city.csvID && soldier.country == city.faction && (TeamOf(soldier) is not { } team || team.leaves > Now));

    /// <summary>Those who fight for a city when it is attacked: the humans, and the strongest of the others.</summary>
    public IEnumerable<Soldier> Defenders(CCCity city) => Garrison(city).Where(man => man.troops > 0)
        .OrderByDescending(man => man.own is not null).ThenByDescending(man => man.troops)
        .Take(CountryWar.Rules.nTeamCap + Reserves);

    /// <summary>Small countries are left alone at night.</summary>
    public bool IsProtected(int country) => country <= CountryWarRules.LastCountry
        && CountryWarRules.NightWatch.Of(CountryWar.Rules).Includes(Now, ServerClock.Zone(turn.World))
        && CitiesOf(country).Count() <= CountryWar.Rules.nNightProtectGate;

    public CCCity Show(CCCity city)
    {
        var garrison = Garrison(city).ToList();
        (city.playerCnt, city.totalZhanli) = (garrison.Count, garrison.Sum(soldier => soldier.troops));
        return city;
    }

    public CCPlayer Show(Soldier soldier)
    {
        var player = PlayerOf(soldier);
        var (level, rank) = BattleArrays.Standing(player);
        var own = soldier.own;
        return new CCPlayer
        {
            playerID = soldier.id,
            strName = player.Face.playername,
            faction = soldier.country,
            zhanli = Power.Of(player),
            zhangong = soldier.merit,
            bingli = soldier.troops,
            city = soldier.city,
            resource = own?.resources,
            qixies = own?.engines,
            equipQixie = own is null ? soldier.id % CountryWarRules.Engines
                : own.engine == 0 ? CountryWarRules.Engines
                : own.engine - 1,
            buyResCnt = own?.packs ?? 0,
            ba_level = level,
            ba_rank = rank,
            voteTarget = own?.votedFor ?? 0,
            impeachTarget = own?.impeaches ?? 0,
            impeachDate = own?.impeachedAt ?? 0,
            joinShanzeiCity = own?.camp ?? 0,
            isJoinedShanzei = own?.isRobber ?? false,
            shanzeiJoinBookFaction = own is { booked: > 0 } ? own.booked : -1,
            prestige = State.countries.GetValueOrDefault(soldier.country)?.candidates.Find(one => one.id == soldier.id)?.prestige
                ?? 0,
            followKingWillCount = own?.orders ?? 0,
            serverID = Bots.HomeServer(turn.World, player),
            avatarID = player.Face.avatarmodel,
            avatarInfo = player.Face.avatarInfo,
        };
    }

    public CCMoveTeam Show(WarTeam team) => new()
    {
        teamId = team.id,
        faction = team.country,
        goTime = (uint)team.leaves,
        reachTime = (uint)team.arrives,
        fromCity = team.from,
        tarCity = team.target,
        players = [.. team.members.Select(id => Show(State.soldiers[id]))],
        creatorID = team.leader,
        creatorName = NameOf(team.leader),
        buffID = team.buff,
        joinBingliMin = team.least,
    };

    /// <summary>Tells everybody who looks at the map, or those of them who are meant.</summary>
    public void Tell(ProtocolType about, object record, Func<Soldier, bool>? whom = null)
    {
        foreach (var id in State.watchers)
        {
            if (State.soldiers.TryGetValue(id, out var soldier) && whom?.Invoke(soldier) != false)
            {
                turn.For(PlayerOf(soldier)).Send(CountryWar.AnswerTo(about), record);
            }
        }
    }

    public void Tell(ProtocolType about, params int[] numbers) => Tell(about, new GameEvent { intparam = [.. numbers] });

    public void TellOf(CCCity city) => Tell(ProtocolType.CC_SYNC_CITY, Show(city));

    public void TellOfFallen()
    {
        Fallen.ForEach(fall => Tell(ProtocolType.CC_FACTION_OUT, fall.Country, fall.By, 0));
        Fallen.Clear();
    }

    /// <summary>Answers whoever gives the order.</summary>
    public void Reply(ProtocolType request, object? record) => turn.Send(CountryWar.AnswerTo(request), record);

    public void Reply(ProtocolType request, params int[] numbers) => turn.Send(CountryWar.AnswerTo(request), numbers);

    /// <summary>Sends a human what the war has of him.</summary>
    public void SendOwn(Soldier soldier, ECCResourceSource source = ECCResourceSource.None)
    {
        if (soldier.own is not null)
        {
            var record = Show(soldier);
            record.resourceSource = (int)source;
            turn.For(PlayerOf(soldier)).Send(CountryWar.AnswerTo(ProtocolType.CC_SYNC_PLAYER), record);
        }
    }

    /// <summary>Writes a line of a country's chronicle, from a row of CSVCupCountryEventFaction.</summary>
    public void Note(int country, int entry, params string[] words)
    {
        var chronicle = Country(country).chronicle;
        chronicle.Add(new CCDailyEvent { date = (uint)Now, eventType = entry, stringParams = [.. words] });
        chronicle.RemoveRange(0, Math.Max(0, chronicle.Count - LongestChronicle));
    }
}
