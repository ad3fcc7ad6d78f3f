using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Who rules a country: the election, the offices, the orders of the king, and his end.</summary>
internal static class Officers
{
    private const int BotCandidates = 3;
    private const int Step = 100;
    private const int LongestSpeech = 40;
    private const int LongestDeclaration = 140;

    // Seconds after which the country follows a human who wants another king.
    private const int Wrath = 120;
    private const int BetweenTags = 5;

    private const int ListedCandidates = 100;
    private const int SeasonsOfMerit = 3;

    // A letter, by its row of CSVMail.
    private const int YouAreKing = 49;

    public static void Register(Routes routes)
    {
        CountryWar.On(routes, ProtocolType.CC_OFFICER_ELECT_KING, Stand, CountryWar.Election);
        CountryWar.On(routes, ProtocolType.CC_OFFICER_VOTE_CANDIDATE, Vote, CountryWar.Election);
        CountryWar.On(routes, ProtocolType.CC_OFFICER_IMPEACH_KING, Impeach);
        CountryWar.On(routes, ProtocolType.CC_OFFICER_APPOINT, Appoint);
        CountryWar.On(routes, ProtocolType.CC_OFFICER_TAG_CITY, Tag);
        CountryWar.On(routes, ProtocolType.CC_OFFICER_SET_DECLARE, Declare);
        routes.Command("crown", (turn, _) => Crown(Theatre.Of(turn)));
        CountryWar.On(routes, ProtocolType.CC_SYNC_FACTION_INFO, static (war, _) =>
        {
            CountryWar.Arrive(war);
            war.Reply(ProtocolType.CC_SYNC_FACTION_INFO, Show(war, war.Me.country));
        }, CountryWar.Always);
    }

    private static void Crown(Theatre war)
    {
        war.Country(war.Me.country).king = war.Me.id;
        war.Reply(ProtocolType.CC_SYNC_FACTION_INFO, Show(war, war.Me.country));
    }

    /// <summary>The three most powerful bots of each country stand for king.</summary>
    public static void Nominate(Theatre war)
    {
        var (rules, chance) = (CountryWar.Rules, war.Chance);
        foreach (var country in Enumerable.Range(1, CountryWarRules.LastCountry))
        {
            // Rivals don't say the same.
            var speeches = new Queue<string>(war.Turn.World.Texts.All("speech").OrderBy(_ => chance.Next()));
            var bots = war.State.soldiers.Values.Where(man => man.own is null && man.country == country)
                .OrderByDescending(man => Power.Of(war.PlayerOf(man)));
            foreach (var bot in bots.Take(BotCandidates))
            {
                // No bot stakes more than the middle of the range, so a human who does wins.
                var stake = chance.Next(rules.nElectMoneyMin / Step, (rules.nElectMoneyMin + rules.nElectMoneyMax) / 2 / Step) * Step;
                Add(war, bot, stake, speeches.TryDequeue(out var speech) ? speech : "");
            }
        }
    }

    /// <summary>Makes the candidate with the most prestige king, and gives the others their stakes back.</summary>
    public static void Elect(Theatre war)
    {
        foreach (var (id, country) in war.State.countries.Where(pair => pair.Key <= CountryWarRules.LastCountry))
        {
            var winner = country.candidates.MaxBy(candidate => candidate.prestige);
            country.king = winner?.id ?? 0;
            country.declaration = winner?.declaration ?? "";
            if (winner is not null)
            {
                Proclaim(war, id);
                CareerOf(war, winner.id).crowns++;
                if (war.State.soldiers[winner.id] is { own: not null } king)
                {
                    war.Spend(king, winner.stake);
                }
            }

            foreach (var loser in country.candidates.Where(candidate => candidate != winner))
            {
                Mails.Send(war.Turn.For(war.PlayerOf(war.State.soldiers[loser.id])), CountryWar.Rules.nReturnElectMoneyMail,
                    [new Reward(ERewardType.RT_Money, 0, loser.stake)]);
            }

            TellAll(war, id);
        }
    }

    /// <summary>
    /// What bots do in office: a king fills the others, he or his marshal marks cities unless a human does, and a chancellor
    /// looks for allies.
    /// </summary>
    public static void Rule(Theatre war, int id)
    {
        var country = war.Country(id);
        if (!war.CitiesOf(id).Any())
        {
            return;
        }

        var before = (country.minister, country.commander, string.Join(' ', country.attackTags.Concat(country.defenceTags)));
        if (IsBot(war, country.king))
        {
            Fill(war, id, country);
        }

        Unmark(war, id);
        var isLed = country.marker != 0 && (country.marker == country.king || country.marker == country.commander);
        if (!isLed && (IsBot(war, country.king) || IsBot(war, country.commander))
            && ((war.Now - war.WarStart) / 60 % BetweenTags == 0 || country.attackTags.Count == 0))
        {
            Mark(war, id, country);
        }

        if (IsBot(war, country.minister))
        {
            Camps.WinOver(war, id);
        }

        if (before != (country.minister, country.commander, string.Join(' ', country.attackTags.Concat(country.defenceTags))))
        {
            TellAll(war, id);
        }
    }

    /// <summary>A mark has done its work when the city has changed hands.</summary>
    public static void Unmark(Theatre war, int id)
    {
        var country = war.Country(id);
        if (country.attackTags.RemoveAll(city => war.City(city).faction == id)
            + country.defenceTags.RemoveAll(city => war.City(city).faction != id) > 0)
        {
            TellAll(war, id);
        }
    }

    private static bool IsBot(Theatre war, int person) => war.State.soldiers.GetValueOrDefault(person) is { own: null };

    private static void Fill(Theatre war, int id, Country country)
    {
        var people = war.State.soldiers.Values.Where(man => man.country == id && man.id != country.king)
            .OrderByDescending(man => man.merit).ToList();
        country.minister = country.minister != 0 ? country.minister : people.Find(man => man.own is null)?.id ?? 0;
        if (country.commander == 0 && people.Find(man => man is { own: not null, merit: > 0 }) is { } human)
        {
            country.commander = human.id;
            war.Note(id, Chronicle.Appointed, war.NameOf(human.id),
                CSVCupCountryOffice.Instance().GetItem((int)ECCOfficer.E_CC_OFFICER_COMMANDER)?.strOfficeTitle ?? "");
        }
    }

    private static void Mark(Theatre war, int id, Country country)
    {
        var borders = war.CitiesOf(id).SelectMany(war.Neighbours).Where(city => city.faction != id)
            .DistinctBy(city => city.csvID).ToList();
        country.attackTags = [.. borders.OrderByDescending(city => city.faction == war.State.weak)
            .ThenBy(city => city.chengfang).Take(1).Select(city => city.csvID)];
        country.defenceTags = [.. war.CitiesOf(id).Where(city => war.Neighbours(city).Any(next => next.faction != id))
            .OrderBy(city => city.chengfang).Take(1).Select(city => city.csvID)];
    }

    /// <summary>The country deposes its king, if the human who demanded that still wants it.</summary>
    public static void Depose(Theatre war, int human)
    {
        if (war.State.soldiers.GetValueOrDefault(human) is not { own: { } own } soldier || own.impeaches == 0
            || own.impeaches != war.Country(soldier.country).king)
        {
            return;
        }

        var country = war.Country(soldier.country);
        war.Note(soldier.country, Chronicle.Deposed, war.NameOf(country.king));
        CareerOf(war, country.king).falls++;
        country.declaration = "";
        country.king = war.State.soldiers.Values.Where(man => man.country == soldier.country && man.id != own.impeaches)
            .MaxBy(man => man.merit)?.id ?? 0;
        country.minister = country.minister == country.king ? 0 : country.minister;
        country.commander = country.commander == country.king ? 0 : country.commander;
        own.impeaches = 0;
        Proclaim(war, soldier.country);
        TellAll(war, soldier.country);
        war.SendOwn(soldier);
    }

    // A king who waits elsewhere would miss his reign, so he gets a letter.
    private static void Proclaim(Theatre war, int country)
    {
        var king = war.Country(country).king;
        war.Note(country, Chronicle.Crowned, war.NameOf(king));
        if (!war.State.watchers.Contains(king) && war.State.soldiers.TryGetValue(king, out var soldier))
        {
            Mails.Send(war.Turn.For(war.PlayerOf(soldier)), YouAreKing);
        }
    }

    /// <summary>Counts a fight where the officers wanted one; some numbers bring a letter.</summary>
    public static void Obeyed(Theatre war, Soldier soldier)
    {
        var orders = ++soldier.own!.orders;
        if (CSVCupCountryFollowKingWill.Instance().m_kItems.Values.FirstOrDefault(row => row.nFollowCount == orders) is { } tier
            && soldier.own.share >= 1)
        {
            Mails.Send(war.Turn.For(war.PlayerOf(soldier)), tier.nMailReward);
        }
    }

    /// <summary>The candidates for king, or for an office.</summary>
    public static IEnumerable<SCTopItem> Candidates(Theatre war, bool forKing)
    {
        var country = war.Me.country;
        return forKing
            ? war.Country(country).candidates.OrderByDescending(candidate => candidate.prestige).Take(ListedCandidates)
                .Select(candidate =>
                {
                    var row = WarRankings.RowOf(war, war.State.soldiers[candidate.id], candidate.prestige);
                    (row.param1, row.param2, row.desc) =
                        (Power.Of(war.Turn.World.Players.Find(candidate.id)!), candidate.stake, candidate.declaration);
                    row.sparam1 = Past(war, candidate.id);
                    return row;
                })
            : war.State.soldiers.Values.Where(man => man.country == country).OrderByDescending(man => man.own is not null)
                .ThenByDescending(man => man.merit).ThenByDescending(man => Power.Of(war.PlayerOf(man)))
                .Take(ListedCandidates).Select(man =>
                {
                    var row = WarRankings.RowOf(war, man, man.merit);
                    row.param1 = Power.Of(war.PlayerOf(man));
                    return row;
                });
    }

    /// <summary>Keeps what somebody did in a season for the next elections.</summary>
    public static void Remember(Theatre war, Soldier soldier)
    {
        if (soldier.merit > 0 || war.State.careers.ContainsKey(soldier.id))
        {
            var merits = CareerOf(war, soldier.id).merits;
            merits.Add(soldier.merit);
            merits.RemoveRange(0, Math.Max(0, merits.Count - SeasonsOfMerit));
        }
    }

    private static Career CareerOf(Theatre war, int person) =>
        war.State.careers.TryGetValue(person, out var career) ? career : war.State.careers[person] = new Career();

    // Times as king, the share of his reigns that the country let him end, and his merit on average.
    private static string Past(Theatre war, int person)
    {
        var career = war.State.careers.GetValueOrDefault(person) ?? new Career();
        var support = career.crowns == 0 ? 100 : Math.Max(0, 100 * (career.crowns - career.falls) / career.crowns);
        return $"{career.crowns}|{support}%|{(int)career.merits.DefaultIfEmpty().Average()}";
    }

    /// <summary>Tells a country's people who holds its offices and which cities are marked.</summary>
    public static void TellAll(Theatre war, int country) =>
        war.Tell(ProtocolType.CC_SYNC_FACTION_INFO, Show(war, country), man => man.country == country);

    private static CCFactionInfo Show(Theatre war, int id)
    {
        var country = war.Country(id);
        return new CCFactionInfo
        {
            faction = id,
            king = Holder(country.king),
            minister = Holder(country.minister),
            commander = Holder(country.commander),
            declare = country.declaration,
            tagAttackCitys = [.. country.attackTags],
            tagDefenceCitys = [.. country.defenceTags],
            allyCitys = [.. country.allies],
            impeachRate = war.State.soldiers.Values.Any(man => man.own?.impeaches > 0 && man.own.impeaches == country.king)
                ? (float)CountryWar.Rules.nImpeachRate / 2
                : 0,
        };

        CCPlayer? Holder(int person) => war.State.soldiers.GetValueOrDefault(person) is { } soldier ? war.Show(soldier) : null;
    }

    private static void Add(Theatre war, Soldier soldier, int stake, string speech)
    {
        var rules = CountryWar.Rules;
        war.Country(soldier.country).candidates.Add(new Candidate
        {
            id = soldier.id,
            stake = stake,
            declaration = speech,
            prestige = 1 + (Power.Of(war.PlayerOf(soldier)) / rules.nZhanli2Prestige) + (stake / rules.nElectMoney2Prestige)
                + BattleArrays.Prestige(war.PlayerOf(soldier)),
        });
    }

    private static string Speech(GameEvent request, int longest)
    {
        var text = string.Concat(request.Text(0).Where(static sign => sign == '\n' || !PlayerName.IsUnseen(sign))).Trim();
        Refusal.Unless(text.Length > 0 && text.Length <= longest && !CountryWarRules.HasForbiddenSign(text),
            "UI_Guild_Content_Err01");
        Refusal.Unless(!CSVSensitiveWord.Instance().Filter.Finds(text), "UI_Guild_Content_Err03");
        return text;
    }

    private static void Stand(Theatre war, GameEvent request)
    {
        var (me, rules, stake) = (war.Me, CountryWar.Rules, request.Number(0));
        Refusal.Unless(!war.Country(me.country).candidates.Exists(candidate => candidate.id == me.id), Refusal.AlreadyDone);
        Refusal.Unless(Power.Of(war.Turn.Player) >= rules.nElectZhanliMin, Refusal.NotEarned);
        Refusal.Unless(stake >= rules.nElectMoneyMin && stake <= rules.nElectMoneyMax, Refusal.Malformed);
        var speech = Speech(request, LongestSpeech);
        Assets.Stake(war.Turn, ERewardType.RT_Money, stake);
        Assets.Send(war.Turn);
        Add(war, me, stake, speech);
        war.Reply(ProtocolType.CC_OFFICER_ELECT_KING);
        war.SendOwn(me);
    }

    private static void Vote(Theatre war, GameEvent request)
    {
        var (me, id) = (war.Me, request.Number(0));
        Refusal.Unless(me.own!.votedFor == 0, Refusal.AlreadyDone);
        Refusal.Unless(id != me.id, "UI_CupCountry_Notice101");
        var candidate = war.Country(me.country).candidates.Find(candidate => candidate.id == id)
            ?? throw new Refusal(Refusal.NoSuchPlayer);
        me.own.votedFor = id;
        candidate.prestige += Math.Max(1, Power.Rank(war.Turn.Player)?.nVotePrestige ?? 0);
        war.Reply(ProtocolType.CC_OFFICER_VOTE_CANDIDATE);
        war.SendOwn(me);
    }

    private static void Impeach(Theatre war, GameEvent request)
    {
        var (me, rules, country) = (war.Me, CountryWar.Rules, war.Country(war.Me.country));
        var own = me.own!;
        Refusal.Unless(country.king != 0 && country.king != me.id, Refusal.NotAllowed);
        Refusal.Unless(war.Now >= war.WarStart + (rules.nImpeachTime * 60), Refusal.NotOpen);
        Refusal.Unless(own.impeachedAt == 0 || war.Now >= own.impeachedAt + (rules.nImpeachCD * 60), Refusal.NotOpen);
        Refusal.Unless(CSVCupCountryJunjieConf.Instance().RankOf(me.merit)?.id >= rules.nMinImpeachJunjie, Refusal.NotEarned);

        // The country supports nobody against a human who has done more for it.
        var king = war.State.soldiers[country.king];
        Refusal.Unless(own.impeaches == country.king || king.own is null || me.merit > king.merit, "War_KingStands");
        own.impeaches = own.impeaches == country.king ? 0 : country.king;
        own.impeachedAt = (int)war.Now;
        if (own.impeaches != 0)
        {
            war.Later(Wrath, "impeach", me.id);
        }

        war.Reply(ProtocolType.CC_OFFICER_IMPEACH_KING, own.impeaches != 0 ? 1 : 0);
        war.SendOwn(me);
        TellAll(war, me.country);
    }

    private static void Appoint(Theatre war, GameEvent request)
    {
        var (me, office, id) = (war.Me, (ECCOfficer)request.Number(0), request.Number(1));
        var country = war.Country(me.country);
        Refusal.Unless(country.king == me.id, Refusal.NotAllowed);
        Refusal.Unless(office is ECCOfficer.E_CC_OFFICER_MINISTER or ECCOfficer.E_CC_OFFICER_COMMANDER,
            Refusal.Malformed);
        if (id != 0)
        {
            Refusal.Unless(war.State.soldiers.GetValueOrDefault(id)?.country == me.country, Refusal.NoSuchPlayer);
            Refusal.Unless(id != country.king && id != country.minister && id != country.commander, Refusal.AlreadyDone);
            war.Note(me.country, Chronicle.Appointed, war.NameOf(id),
                CSVCupCountryOffice.Instance().GetItem((int)office)?.strOfficeTitle ?? "");
        }

        (country.minister, country.commander) = office == ECCOfficer.E_CC_OFFICER_MINISTER
            ? (id, country.commander)
            : (country.minister, id);
        war.Reply(ProtocolType.CC_OFFICER_APPOINT, id != 0 ? 1 : 0);
        TellAll(war, me.country);
    }

    private static void Tag(Theatre war, GameEvent request)
    {
        var (me, city, country) = (war.Me, war.City(request.Number(2)), war.Country(war.Me.country));
        Refusal.Unless(country.king == me.id || country.commander == me.id, Refusal.NotAllowed);
        var (sets, attacks) = (request.Number(0) == (int)ECCTagAction.Set, request.Number(1) == (int)ECCTagAim.Attack);
        var tags = attacks ? country.attackTags : country.defenceTags;
        tags.Remove(city.csvID);
        if (sets)
        {
            Refusal.Unless(attacks == (city.faction != me.country), Refusal.NotAllowed);
            Refusal.Unless(!attacks || war.Neighbours(city).Any(next => next.faction == me.country), Refusal.NotAllowed);
            Refusal.Unless(tags.Count < CountryWar.Rules.nOfficerTagCountMax, Refusal.AtHighest);
            tags.Add(city.csvID);
        }

        country.marker = me.id;

        TellAll(war, me.country);
    }

    private static void Declare(Theatre war, GameEvent request)
    {
        var (me, country) = (war.Me, war.Country(war.Me.country));
        Refusal.Unless(me.id == country.king || me.id == country.minister || me.id == country.commander, Refusal.NotAllowed);
        country.declaration = Speech(request, LongestDeclaration);
        war.Reply(ProtocolType.CC_OFFICER_SET_DECLARE);
        TellAll(war, me.country);
    }
}
