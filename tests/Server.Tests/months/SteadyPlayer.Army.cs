using Shared;
using velmorprotocol;

namespace Server.Tests.months;

// Who leads his troops, who follows, and how they grow.
internal sealed partial class SteadyPlayer
{
    private const int LevelsAtOnce = 5;
    private const int CardsKept = 90;
    private const int FollowersLookedAt = 40;
    private const double WorthAChange = 1.12;

    // The arm that beat him in the first chapter, where nobody has grown much yet: the adviser then tells him whom to send.
    private int? _lesson;

    private void Spend()
    {
        Do(Commanders, 4);
        Do(Advances);
        Do(StarUps);
        Do(WakeUp, 5);
        Do(Feeding);
        Do(GuardianStones);
        Do(Techs);
        Do(Levels);
        Do(Followers, 2);
        Do(Arms);
        Do(Tallies);
        Do(TrainingBooks);
        Do(Lessons, 4);
        Do(Machines);
        Do(Formation, 5);
        Do(SkillOrders, 1);
        Do(Spares, 3);
        if (See(static turn => Power.Army(turn.Player, Plan(turn)).Total() > Power.Of(turn.Player)))
        {
            Ask(new Wish("power", ProtocolType.CS_ZHANLI_CHANGE, null, 0));
        }
    }

    private static int Held(Turn turn, ERewardType kind, int parameter = 0) => Assets.Held(turn.Player, kind, parameter);

    private static int Souls(Turn turn) => Held(turn, ERewardType.RT_CardSoul);

    private static bool Has(Turn turn, ELimitIndex system) => Limits.Has(turn.Player, system);

    private static SCDataTroops Plan(Turn turn) => Troops.Of(turn.Player).InUse;

    private static List<OneCard> Leaders(Turn turn) => [.. Cards.Commanders(turn.Player)];

    private static int LevelCap(Turn turn) => Limits.Of(turn.Player).IntFlag![(int)ELimitIntIndex.LII_CardUpgrade];

    private static int OpenTroops(Turn turn) => Limits.Of(turn.Player).IntFlag![(int)ELimitIntIndex.LII_TroopCount];

    private static bool SamePerson(OneCard one, OneCard other) =>
        one.cardID == other.cardID || one.Row()!.arrTroopID.Intersect(other.Row()!.arrTroopID).Any(static id => id > 0);

    private static Wish Appoint(int troop, ETroopRoles role, int guid) => new("troops", ProtocolType.CS_TROOPS_ROLE_CHANGED,
        new CSTroopsRoleChanged { troopindex = troop, roletype = (int)role, newroleindex = guid }, 2);

    /// <summary>The best generals lead. A newcomer is judged by what he would be at nearly the level of the others.</summary>
    private IEnumerable<Wish> Commanders(Turn turn)
    {
        var (troops, leading, chosen) = (Plan(turn).troops!, Leaders(turn), new List<OneCard>());
        var usual = leading.Count == 0 ? 1 : (int)leading.Average(static card => card.caredLevel) * 9 / 10;
        foreach (var card in Cards.Of(turn.Player).cards!.Where(static card => card.Row()!.nUncommon == 0)
            .OrderByDescending(Worth))
        {
            if (chosen.Count < OpenTroops(turn) && !chosen.Exists(other => SamePerson(card, other)))
            {
                chosen.Add(card);
            }
        }

        // A general who leaves makes room first, and one who follows somebody is called back.
        List<Wish> changes =
        [
            .. from troop in troops.Index()
               from role in TroopRoles.All.OrderDescending()
               let guid = troop.Item.CardIn(role)
               where guid != 0 && chosen.Exists(card => card.guid == guid) != (role == ETroopRoles.TR_Chief)
               select Appoint(troop.Index, role, 0),
        ];
        if (changes.Count > 0)
        {
            return changes;
        }

        var places = troops.Index().Take(OpenTroops(turn)).Where(static troop => troop.Item.commandercardguid == 0);
        return [.. places.Zip(chosen.Except(leading),
            static (troop, card) => Appoint(troop.Index, ETroopRoles.TR_Chief, card.guid))];

        double Worth(OneCard card)
        {
            var grown = new OneCard
            {
                cardID = card.cardID,
                cardAdvLevel = card.cardAdvLevel,
                caredLevel = Math.Max(usual, card.caredLevel),
            };
            return CardAbilities.Base(grown).Power * (leading.Contains(card) ? WorthAChange : 1)
                * (_lesson is { } enemy ? WorthAgainst(enemy, card.Row()!.nMiliType) : 1);
        }
    }

    private static IEnumerable<Wish> Followers(Turn turn)
    {
        var (troops, army, leading) = (Plan(turn).troops!, Power.Army(turn.Player, Plan(turn)), Leaders(turn));
        List<OneCard> free = [.. Cards.Of(turn.Player).cards!.Where(card => card.Row()!.nUncommon == 0 && !leading.Contains(card))
            .OrderByDescending(card => army.AsFollower(card.guid).Power).Take(FollowersLookedAt)];
        var (clear, appoint) = (new List<(int Troop, ETroopRoles Role)>(), new List<(int Troop, ETroopRoles Role, int Guid)>());
        foreach (var (index, troop) in troops.Index())
        {
            if (Cards.Find(turn.Player, troop.commandercardguid) is not { } commander)
            {
                continue;
            }

            var team = new List<OneCard> { commander };
            foreach (var (place, role) in TroopRoles.Followers.Index())
            {
                var fitting = free.Where(card =>
                    !team.Exists(other => SamePerson(card, other)) && Gives(commander, card, place) > 0);
                if (TroopRoles.IsOpen(role, (int)commander.Quality(), commander.caredLevel)
                    && fitting.MaxBy(card => Gives(commander, card, place)) is { } best)
                {
                    team.Add(best);
                    free.Remove(best);
                    if (troop.CardIn(role) != best.guid)
                    {
                        clear.Add((index, role));
                        appoint.Add((index, role, best.guid));
                    }
                }
            }
        }

        // Whoever still serves elsewhere leaves that place before he takes the new one.
        clear.AddRange(from troop in troops.Index()
                       from role in TroopRoles.Followers
                       where appoint.Exists(change => change.Guid == troop.Item.CardIn(role))
                       select (troop.Index, role));
        return
        [
            .. clear.Distinct().Where(place => troops[place.Troop].CardIn(place.Role) != 0)
                .Select(static place => Appoint(place.Troop, place.Role, 0)),
            .. appoint.Select(static change => Appoint(change.Troop, change.Role, change.Guid)),
        ];

        // The first three give one ability each, the attendant morale.
        double Gives(OneCard commander, OneCard card, int place) => place < 3
            ? (army.AsFollower(card.guid) + army.Cooperation(commander.guid, card.guid))[place]
            : Shared.Followers.Morale(card.Row(), card.cardAdvLevel);
    }

    /// <summary>The formation screen advises everybody to take its order and to lend an awakened general's soul.</summary>
    private static IEnumerable<Wish> SkillOrders(Turn turn)
    {
        var (plan, army) = (Plan(turn), Power.Army(turn.Player, Plan(turn)));
        var order = SkillOrder.Recommended(plan.troops!.ConvertAll(troop =>
            Cards.Find(turn.Player, troop.commandercardguid) is { } card ? army.Power(card.guid, card, ArmyPower.Alone) : 0));
        var soul = Leaders(turn).Where(static card => card.juexingActive).MaxBy(static card => card.juexingExp)?.guid ?? 0;
        return !Has(turn, ELimitIndex.LI_Troop)
            || (soul == plan.jianghunCard && order.SequenceEqual(plan.troops.Select(static troop => troop.SkillPriority)))
                ? []
                : [new Wish("skill order", ProtocolType.CS_SKILL_CONFIG,
                    new GameEvent { intparam = order, uintparam = [(uint)soul] })];
    }

    private static IEnumerable<Wish> Levels(Turn turn)
    {
        var next = Leaders(turn).Where(card => card.caredLevel < LevelCap(turn)).MinBy(static card => card.caredLevel);
        if (next is null || !Has(turn, ELimitIndex.LI_CardUpgrade))
        {
            return [];
        }

        var most = Math.Min(LevelsAtOnce, LevelCap(turn) - next.caredLevel);
        var more = Enumerable.Range(1, most)
            .LastOrDefault(levels => CardPrices.Levels(next.caredLevel, levels, (int)next.Quality()) <= Souls(turn) - Saved(turn)
                && (next.Quality() < ECardQuality.CQ_Diamond
                    || CardPrices.LevelsInBlood(next.caredLevel, levels) <= Held(turn, ERewardType.RT_Blood)));
        return more == 0
            ? []
            : [new Wish("levels", ProtocolType.CS_CARD_UPGRADE, new CSCardUpgrade { cardguid = next.guid, levelnum = more }, 2)];
    }

    /// <summary>What he puts by for a star-up, an awakening or a weapon's name that only wants souls.</summary>
    private static int Saved(Turn turn) => Leaders(turn).Select(card => Form(turn, card)?.Step.nCardSoul
        ?? (MayWake(turn, card) && HasMaterial(turn, Awakening.Material(card.Row()!)) ? Awakening.Price!.Value.Count : 0))
        .Append(NextName(turn)?.Formula.nCostSoul ?? 0).Max();

    // Troops give their generals back.
    private static bool IsAway(Turn turn, int guid) => turn.World.Routes.CardKeepers.Exists(keeper =>
        keeper.Reason != Refusal.AtWork && keeper.Has(turn.Player, guid));

    private static IEnumerable<Wish> Advances(Turn turn)
    {
        var leading = Leaders(turn);
        foreach (var card in Has(turn, ELimitIndex.LI_Advance) ? leading.Where(MayAdvance) : [])
        {
            var needed = CardPrices.EqualsNeeded * CardPrices.Weight(card.cardAdvLevel);
            var alike = Cards.Of(turn.Player).cards!.Where(other =>
                !leading.Contains(other) && !other.locked && !IsAway(turn, other.guid)
                    && other.Quality() == card.Quality() && other is { cardAdvLevel: 0 } && other.Row()!.nUncommon == 0)
                .OrderBy(static other => other.caredLevel).Take(needed).ToList();
            if (alike.Count < needed || CardPrices.Advance(card, alike) > Souls(turn))
            {
                continue;
            }

            // Followers are given up too, once they have left their places.
            var guids = alike.ConvertAll(static other => other.guid);
            var serving = from troop in Plan(turn).troops!.Index()
                          from role in TroopRoles.Followers
                          where guids.Contains(troop.Item.CardIn(role))
                          select Appoint(troop.Index, role, 0);
            var advance = new CSCardAdvanced { advcardguid = card.guid, sacrificeCardList = guids };
            return [.. serving, new Wish("advances", ProtocolType.CS_CARD_ADVANCED, advance, 10)];
        }

        return [];
    }

    private static bool MayAdvance(OneCard card) => card.Quality() <= ECardQuality.CQ_Gold
        && card.cardAdvLevel < CardPrices.LastAdvance && card.caredLevel >= card.cardAdvLevel * CardPrices.LevelsPerAdvance;

    /// <summary>The form that a general can take now but for the souls.</summary>
    private static (CSVCard.Item Form, CSVCardAdvanceLevel.Item Step)? Form(Turn turn, OneCard card)
    {
        var form = CSVCard.Instance().m_kItems.Values.FirstOrDefault(row =>
            row.nParentID == card.cardID && StarUp.IsReady(card, row));
        return Has(turn, ELimitIndex.LI_AdvStar) && form is not null && StarUp.Step(card) is { } step
            && Held(turn, ERewardType.RT_Jade) >= step.nJade && HasMaterial(turn, StarUp.Material(form)) ? (form, step) : null;
    }

    private static bool HasMaterial(Turn turn, Reward? material) =>
        material is not var (kind, id, count) || (kind != ERewardType.RT_Card
            ? Held(turn, kind, id) >= count
            : Cards.Of(turn.Player).res?.Find(pile => pile.key == id)?.value >= count
                || Cards.Of(turn.Player).cards!.Exists(card => card.cardID == id && CardsAtWork.Why(turn, card.guid) is null));

    private static IEnumerable<Wish> StarUps(Turn turn) =>
    [
        .. Oaths(turn).Where(oath => HasTokens(turn, oath)).Take(1)
            .Select(static oath => Wish.Of("trial materials", ProtocolType.CS_CARD_COMPOUND_REQUEST, oath)),
        .. from card in Leaders(turn)
           let ready = Form(turn, card)
           where ready?.Step.nCardSoul <= Souls(turn)
           let request = new CSCardAdvStarRequest { nparentCardGuid = card.guid, targetCardCsvId = ready.Value.Form.id }
           select new Wish("star-ups", ProtocolType.CS_CARD_ADVSTAR_REQUEST, request, 10),
    ];

    /// <summary>The oaths that alone keep a leader from his next form.</summary>
    private static IEnumerable<int> Oaths(Turn turn) =>
        from card in Has(turn, ELimitIndex.LI_AdvStar) ? Leaders(turn) : []
        from form in CSVCard.Instance().m_kItems.Values
        where form.nParentID == card.cardID && StarUp.IsReady(card, form) && StarUp.Step(card) is not null
        let material = StarUp.Material(form)
        where material?.Kind == ERewardType.RT_Card && !HasMaterial(turn, material)
        select material.Value.Parameter;

    private static IEnumerable<Wish> GuardianStones(Turn turn)
    {
        // Only where they give more for the souls than the next level would.
        var next = Leaders(turn).Where(card => card.caredLevel < LevelCap(turn)).MinBy(static card => card.caredLevel);
        var dear = next is null ? int.MaxValue
            : CardPrices.Levels(next.caredLevel, 1, (int)next.Quality()) * 2 / CardAbilities.PerLevel(next.Style())!.Value.Power;
        var steps = from card in Has(turn, ELimitIndex.LI_Stone) ? Leaders(turn).Where(CardStones.AreOpen) : []
                    from type in Enumerable.Range(0, CardStones.Types)
                    let step = CSVStone.Instance().Find(type, card.StoneLevel(type))
                    where step is not null && CardStones.Next(step.nLevel, card.StoneStar(type)) is not null
                        && Held(turn, CardStones.Kind(type)) >= step.nUseStone
                        && Souls(turn) - Saved(turn) >= step.nNeedCardSoul
                        && step.nNeedCardSoul / Math.Max(1, step.nWuli + step.nZhili + step.nBingli) <= dear
                    orderby step.nNeedCardSoul
                    select Wish.Of("guardian stones", ProtocolType.CS_CARDSTONE_UPGRADE, card.guid, type);
        return [.. steps.Take(1)];
    }

    private static IEnumerable<Wish> WakeUp(Turn turn)
    {
        foreach (var card in Leaders(turn).Where(card => MayWake(turn, card)))
        {
            var material = Awakening.Material(card.Row()!);
            if (HasMaterial(turn, material) && Awakening.Price is { } price && Held(turn, price.Kind) >= price.Count)
            {
                return [Wish.Of("awakening", ProtocolType.CS_CARD_JUEXING_ACTIVE, card.guid)];
            }

            if (material is { Kind: ERewardType.RT_Card } and var (_, made, _) && !HasMaterial(turn, material)
                && HasTokens(turn, made))
            {
                return [Wish.Of("trial materials", ProtocolType.CS_CARD_COMPOUND_REQUEST, made)];
            }
        }

        return [];
    }

    private static bool MayWake(Turn turn, OneCard card) =>
        Has(turn, ELimitIndex.LI_JueXing) && Awakening.IsPossible(card) && !card.juexingActive;

    /// <summary>Good generals who neither lead nor follow strengthen those who are awake.</summary>
    private static IEnumerable<Wish> Feeding(Turn turn)
    {
        var hungry = Leaders(turn).Where(static card => card.juexingActive
                && card.juexingExp < (CSVCardJuexingLevel.Instance().GetItem(Awakening.TopLevel(card))?.nNeedExp ?? 0))
            .MinBy(static card => card.juexingExp);
        int[] spare =
        [
            .. Cards.Of(turn.Player).cards!
                .Where(card => card.Quality() is ECardQuality.CQ_Silver or ECardQuality.CQ_Gold && card.Row()!.nUncommon == 0
                    && !card.locked && CardsAtWork.Why(turn, card.guid) is null)
                .OrderByDescending(static card => (card.Quality(), card.caredLevel)).Skip(FollowersLookedAt)
                .Select(static card => card.guid).Take(Awakening.MostFedAtOnce),
        ];
        return hungry is null || spare.Length < Awakening.MostFedAtOnce ? []
            : [Wish.Of("feeding", ProtocolType.CS_CARD_JUEXING_EATE_CARD, [hungry.guid, .. spare])];
    }

    private static bool HasTokens(Turn turn, int material)
    {
        if (CSVChallengeCost.Instance().GetItem(material) is not { } cost)
        {
            return false;
        }

        int[] needed =
            [cost.nNeedItemNumYong, cost.nNeedItemNumZhi, cost.nNeedItemNumLi, cost.nNeedItemNumTi, cost.nNeedItemNumXin];
        var first = CSVCard.Instance().GetItem(material)!.nSubQuality == (int)EDiamondSubQuality.DSQ_DuoTian ? needed.Length : 0;
        return needed.Index().All(kind => ChallengeTokens.Of(turn.Player, first + kind.Index).iValue >= kind.Item);
    }

    private static IEnumerable<Wish> Techs(Turn turn) =>
        [.. TechPrices(turn).Where(step => step.Price <= Held(turn, ERewardType.RT_TechPower))
            .OrderBy(static step => step.Weight).Take(1).Select(static step => new Wish("soldier tech", ProtocolType.CS_SOLDIRETECH_UPGRADE,
                new CSSoldireTechUpgrade { militype = step.Arm, itemindex = step.Index }, 2))];

    /// <summary>What the arms of his leaders can still learn; the more leaders an arm has, the lighter its price.</summary>
    private static IEnumerable<(int Arm, int Index, int Price, int Weight)> TechPrices(Turn turn)
    {
        var arms = Leaders(turn).CountBy(static card => card.Row()!.nMiliType).ToDictionary();
        return from arm in Has(turn, ELimitIndex.LI_Tech) ? Runes.Tech(turn.Player).soldires!.Index() : []
               where arms.ContainsKey(arm.Index)
               from index in Enumerable.Range(-1, SoldierTechs.TechsOfARank + 1)
               let price = index >= 0 ? SoldierTechs.NextLevel(arm.Index, arm.Item, index)?.nStar
                   : SoldierTechs.HasAllTechs(arm.Item) ? SoldierTechs.Soldier(arm.Index, arm.Item.level + 1)?.nNeedStar
                   : null
               where price is not null
               select (arm.Index, index, price.Value, price.Value / arms[arm.Index]);
    }

    /// <summary>Generals for whom he has no use become souls; equals of his own are kept for their advance.</summary>
    private static IEnumerable<Wish> Spares(Turn turn)
    {
        var advancing = Leaders(turn)
            .Where(static card => card.Quality() <= ECardQuality.CQ_Gold && card.cardAdvLevel < CardPrices.LastAdvance)
            .Select(static card => card.Quality()).ToHashSet();
        List<int> spare =
        [
            .. Cards.Of(turn.Player).cards!
                .Where(card => card.Quality() <= ECardQuality.CQ_Gold && card.Row()!.nUncommon == 0 && !card.locked
                    && CardsAtWork.Why(turn, card.guid) is null)
                .OrderByDescending(card => (advancing.Contains(card.Quality()), card.Quality(), card.caredLevel)).Skip(CardsKept)
                .Select(static card => card.guid),
        ];
        return spare.Count == 0 || !Has(turn, ELimitIndex.LI_CardDecompose) ? []
            : [new Wish("sending generals home", ProtocolType.CS_CARD_DECOMPOSE, new CSCardDecompose { cardguid = spare }, 10)];
    }
}
