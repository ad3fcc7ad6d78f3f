using Shared;
using velmorprotocol;
using static Shared.EBattleType;

namespace Server.Tests.months;

/// <summary>A level as somebody finds it when he comes to it for the first time.</summary>
/// <param name="Power">Of the army that heeds the adviser.</param>
/// <param name="Heeded">The share of fights that it wins.</param>
/// <param name="Unheeded">The share that an equal army without the right arm wins; none where he has too few others.</param>
/// <param name="Lost">Fights that he lost before he won.</param>
internal sealed record FirstMeeting(CSVLevel.Item Level, int Power, double Heeded, double? Unheeded, int Lost);

// His first hours, in which he learns which arm beats which.
internal sealed partial class SteadyPlayer
{
    private const int FightsTried = 60;
    private const int ArmsInAll = 3;
    private const int AWall = 20;

    /// <summary>An arm counts for more against the one that it hunts, and for less against its hunter.</summary>
    private const double WorthOfAHunter = 1.5, WorthOfPrey = 0.75;

    private static readonly TimeSpan _rest = TimeSpan.FromMinutes(30);

    // Three in front, archers behind them.
    private static readonly (int Row, int Column)[] _front = [(6, 5), (6, 3), (6, 7), (6, 1), (6, 9)];
    private static readonly (int Row, int Column)[] _behind = [(4, 4), (4, 6), (4, 5), (4, 3), (4, 7)];

    /// <summary>Plays the first levels of the campaign, and tells how he met each of them.</summary>
    /// <param name="count">Of the levels.</param>
    /// <param name="takesGifts">He takes whatever is offered as soon as it is, and puts all of it into his generals.</param>
    public List<FirstMeeting> MeetTheCampaign(int count, bool takesGifts)
    {
        var met = new List<FirstMeeting>();
        Enter();
        _bedtime = DateTimeOffset.MaxValue;
        while (See(static turn => NextLevel(turn)) is { } level && level.nSectionID < count)
        {
            // The story itself sends him to the recruiter.
            Do(Draws, takesGifts ? 0 : 1);
            if (takesGifts)
            {
                TakeGifts();
            }

            met.Add(Meet(level));
        }

        _client!.Vanish(_host);
        return met;
    }

    private void TakeGifts()
    {
        Do(Letters);
        Do(GiftsOfSystems, 1);
        Do(Tasks);
        Do(FirstWeek);
        Do(Events, 3);
        Do(Chests);
        Do(Draws);
        Ask(new Wish("packages", ProtocolType.CS_GIFT_PACKAGE_QUERY, null, 1));
        Do(Packages);
        foreach (var adventure in See(static _ => CSVAdventure.Instance().m_kItems.Keys.ToList()))
        {
            Ask(new Wish("adventures", ProtocolType.CS_ADVENTURE_REQUEST, new CSAdventureRequest { nAdventureID = adventure }, 0));
        }

        Quiz();
        Do(SoulsForDiamonds);
    }

    /// <summary>He knows all the answers.</summary>
    private void Quiz()
    {
        while (See(static turn => Activities.Open(turn, EActivityType.EAT_Answer).FirstOrDefault()) is { } quiz
            && Ask(Wish.Of("quiz", ProtocolType.CS_ACTIVITY_EVENT, quiz.id, (int)EQuizOperation.Ask))
            && Numbers(ProtocolType.SC_ANSWER) is [.., > 0 and var question])
        {
            var answer = See(_ => CSVChoiceQuestList.Instance().GetItem(question)!.nRightAnswer);
            Ask(Wish.Of("quiz", ProtocolType.CS_ACTIVITY_EVENT, quiz.id, (int)EQuizOperation.Judge, answer));
        }
    }

    private IEnumerable<Wish> SoulsForDiamonds(Turn turn)
    {
        var used = Numbers(ProtocolType.SC_RSP_SHOP_BUY);
        return [.. CSVShop.Instance().m_kItems.Values.Where(static row => row.nType == (int)ERewardType.RT_CardSoul)
            .Where(row => !used.Contains(row.id) && Power.Of(turn.Player) >= row.nLimitPower && row.nPrice <= Money(turn)).Take(1)
            .Select(static row => Wish.Of("shop", ProtocolType.CS_REQ_SHOP_BUY, row.id, 0, 1))];
    }

    /// <summary>Tries both line-ups, and fights with the right one until he wins.</summary>
    private FirstMeeting Meet(CSVLevel.Item level)
    {
        Do(Techs);
        var (power, heeded) = See(turn => Try(turn, level, LineUp(turn, level, heeds: true)));
        var unheeded = See(turn => LineUp(turn, level, heeds: false) is var army && army.Count == OpenTroops(turn)
            ? Try(turn, level, army).Wins
            : (double?)null);
        for (var lost = 0; lost < AWall; lost++)
        {
            Send(level);
            if (Battle(level))
            {
                return new FirstMeeting(level, power, heeded, unheeded, lost);
            }

            WinAnOlderOne(level);
        }

        throw new InvalidOperationException($"{level.strSectionName} is a wall.");
    }

    /// <summary>Its spoils help.</summary>
    private void WinAnOlderOne(CSVLevel.Item level)
    {
        if (level.nSectionID > 0)
        {
            Battle(See(_ => Levels(EGuanQiaType.GQ_Normal).First(older => older.nSectionID == level.nSectionID - 1)));
        }
    }

    private bool Battle(CSVLevel.Item level)
    {
        while (!See(turn => HasOrders(turn, level)))
        {
            _client!.Vanish(_host);
            _host.Pass(_clock, _clock.Now + _rest);
            Enter();
        }

        var hasWon = Fight(Battle("campaign", EBT_PVE, level.id))!.bWin;
        Ask(new Wish("spoils card", ProtocolType.CS_LOTTERY_CARD,
            new CSLotteryCard { lotteryType = level.nCardLotteryType, times = 1 }));
        return hasWon;
    }

    /// <summary>Puts the right generals into the troops, where they belong, and trains them.</summary>
    private void Send(CSVLevel.Item level)
    {
        Do(turn => Lead(turn, LineUp(turn, level, heeds: true)), 1);
        Do(Levels);
        Do(Followers, 2);
        Do(Arms);
        Ask(new Wish("power", ProtocolType.CS_ZHANLI_CHANGE, null, 0));
        Ask(See(static turn => new Wish("formation", ProtocolType.CS_TROOPS_BUZHEN_INFO, new CSTroopsBuzhenInfo
        {
            positions = PlanOf(turn.Player, Leaders(turn)).troops!.ConvertAll(static troop =>
                new CSTroopsBuzhenInfo.vector2 { fx = troop.fx, fy = troop.fy, zhanfa = troop.zhanfa }),
        })));
    }

    private static IEnumerable<Wish> Lead(Turn turn, List<OneCard> army)
    {
        var (wanted, troops) = (army.ConvertAll(static card => card.guid), Plan(turn).troops!);
        return wanted.SequenceEqual(troops.Select(static troop => troop.commandercardguid).Where(static guid => guid != 0))
            ? []
            : [
                .. troops.Index().Where(static troop => troop.Item.commandercardguid != 0)
                    .Select(static troop => Appoint(troop.Index, ETroopRoles.TR_Chief, 0)),
                .. wanted.Select(static (guid, place) => Appoint(place, ETroopRoles.TR_Chief, guid)),
            ];
    }

    /// <summary>How such an army fares once his souls have trained it. He keeps both.</summary>
    private static (int Power, double Wins) Try(Turn turn, CSVLevel.Item level, List<OneCard> army)
    {
        var (troops, levels) = (Troops.Of(turn.Player), army.ConvertAll(static card => card.caredLevel));
        var usual = troops.InUse;
        Train(army, Has(turn, ELimitIndex.LI_CardUpgrade) ? Souls(turn) : 0, LevelCap(turn));
        troops.plans![troops.inUse] = PlanOf(turn.Player, army);
        var wins = Enumerable.Range(1, FightsTried).Count(seed =>
        {
            var battle = LevelFights.Set(turn, EBT_PVE, level);
            battle.randnum = seed;
            return Fights.Foresee(turn, battle);
        });
        var power = Power.Army(turn.Player, troops.InUse).Total();
        troops.plans[troops.inUse] = usual;
        army.Zip(levels).ToList().ForEach(static own => own.First.caredLevel = own.Second);
        return (power, wins / (double)FightsTried);
    }

    private static void Train(List<OneCard> army, int souls, int cap)
    {
        while (army.MinBy(static card => card.caredLevel) is { } next && next.caredLevel < cap
            && CardPrices.Levels(next.caredLevel, 1, (int)next.Quality()) is var price && price <= souls)
        {
            next.caredLevel++;
            souls -= price;
        }
    }

    private static int MainArm(CSVLevel.Item level) =>
        level.Warriors().Select(CSVLevelWarriors.Instance().GetItem).OfType<CSVLevelWarriors.Item>()
            .CountBy(static warrior => warrior.nType).MaxBy(static arm => arm.Value).Key;

    /// <summary>
    /// The best generals for this level, above all those whose arm beats most of its enemies; or, if he doesn't heed the adviser,
    /// the best of the other arms.
    /// </summary>
    private static List<OneCard> LineUp(Turn turn, CSVLevel.Item level, bool heeds)
    {
        var enemy = MainArm(level);
        return [.. Cards.Of(turn.Player).cards!.Where(card => card.Row()!.nUncommon == 0 && WorthOf(card.Row()!.nMiliType) > 0)
            .OrderByDescending(card => CardAbilities.Base(card).Power * WorthOf(card.Row()!.nMiliType))
            .DistinctBy(static card => card.Row()!.arrTroopID[0]).Take(OpenTroops(turn))];

        double WorthOf(int arm) => heeds ? WorthAgainst(enemy, arm) : WorthAgainst(enemy, arm) == WorthOfAHunter ? 0 : 1;
    }

    private static double WorthAgainst(int enemy, int arm) => ((arm - enemy + ArmsInAll) % ArmsInAll) switch
    {
        1 => WorthOfAHunter,
        2 => WorthOfPrey,
        _ => 1,
    };

    private static SCDataTroops PlanOf(Player player, List<OneCard> army)
    {
        const int Archers = 1;
        var (plan, cells) = (Troops.NewPlan(0), FormationField.Troops());
        foreach (var row in army.Zip(plan.troops!).GroupBy(static own => own.First.Row()!.nMiliType == Archers))
        {
            foreach (var ((card, troop), cell) in row.Zip(row.Key ? _behind : _front))
            {
                Serve(troop, card.guid);
                Placing.Move(troop, cells.CentreOf(cell.Row, cell.Column));
            }
        }

        Placing.Tidy(player, plan);
        return plan;

        // Whoever leads already keeps his followers and his weapon.
        void Serve(SCDataTroops.OneTroop troop, int commander)
        {
            if (Troops.Of(player).InUse.troops!.Find(own => own.commandercardguid == commander) is { } own)
            {
                TroopRoles.Followers.ToList().ForEach(role => troop.Appoint(role, own.CardIn(role)));
                troop.magicweaponguid = own.magicweaponguid;
            }

            troop.commandercardguid = commander;
        }
    }
}
