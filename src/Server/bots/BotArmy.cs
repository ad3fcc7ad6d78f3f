using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Gives a bot the army that a player of a wanted power might have gathered,
/// by the rules that hold for players.
/// </summary>
internal sealed class BotArmy
{
    private const int PowerPerCommander = 750;
    private const int FirstWithWeapons = 4000;
    private const int FirstWithFollowers = 50000;
    private const int FirstWithRunes = 90000;
    private const int PowerPerSoldierRank = 12000;
    private const int LevelsPerAdvance = 30;
    private const int StoneSteps = (CardStones.LastLevel * (CardStones.LastStar + 1)) - 1;

    private const int Tries = 8;
    private const double CloseEnough = 0.005;

    // The powers from which generals and weapons are of the next quality.
    private static readonly int[] _qualitiesFrom = [0, 400, 1500, 3000, 9000, 35000];

    private readonly World _world;
    private readonly Player _bot;
    private readonly Random _chance;
    private readonly List<(OneCard Card, OneMagicWeapon? Weapon)> _generals = [];
    private readonly int _lastLevel = CSVCardLevel.Instance().m_kItems.Keys.Max();
    private readonly int _lastEnhancement = CSVMagicWeaponEnhance.Instance().m_kItems.Keys.Max();
    private readonly int _lastStrengthening = CSVMagicWeaponStrengthen.Instance().m_kItems.Keys.Max();

    // An army has its own chance, so that nothing else in a new world depends on which generals there are.
    private BotArmy(World world, Player bot) =>
        (_world, _bot, _chance) = (world, bot, new Random(ServerClock.SeedOf(world, "army", bot.Id)));

    /// <summary>Its first plan also defends, in every battle type.</summary>
    public static void Arm(World world, Player bot, int power)
    {
        bot.Remove<SCDataCards>();
        bot.Remove<SCDataMagicWeapons>();
        bot.Remove<Troops>();
        bot.Remove<ReservedDataAsset>();
        bot.Remove<SCItemAssets>();
        var army = new BotArmy(world, bot);
        army.Recruit(power);
        army.GrowTo(power);
        Power.Record(bot);
    }

    /// <summary>
    /// The battle formation in which a bot fights, from the power at which players may; 0 for none. Each is met as often as the
    /// others, so that none is the best.
    /// </summary>
    public static int Formation(Player bot)
    {
        var formations = CSVBattleFormation.Instance().m_kItems.Keys;
        return Power.Of(bot) >= CSVSystemLimit.Instance().GetItem((int)ELimitIndex.LI_BattleFormation)?.zhanliLimit
            ? formations.ElementAt(bot.Id % formations.Count)
            : 0;
    }

    private void Recruit(int power)
    {
        var best = _qualitiesFrom.Count(from => power >= from);

        // The two forms of one general don't stand side by side. The strongest bots let their best ones lead. Each general has his
        // own place in the order, whoever else there is: a new one joins some armies and leaves the others as they are.
        var free = new Queue<CSVCard.Item>(CSVCard.Instance().m_kItems.Values
            .Where(card => card is { nOnlyAvatar: 0, nUncommon: 0 } && card.nQuality <= best && card.nQuality >= best - 1)
            .OrderByDescending(card => power >= FirstWithRunes ? card.nQuality : 0)
            .ThenBy(card => ServerClock.SeedOf(_world, $"army {_bot.Id}", card.id))
            .DistinctBy(card => card.arrTroopID[0]));
        var troops = Troops.Of(_bot).InUse.troops!;
        foreach (var troop in troops.Take(1 + (power / PowerPerCommander)))
        {
            var general = free.Dequeue();
            var fitting = CSVMagicWeapon.Instance().m_kItems.Values
                .Where(row => row.nQuality == best && general.arrWeaponType.Contains(row.nType)).ToArray();
            var weapon = power >= FirstWithWeapons && fitting.Length > 0
                ? Weapons.Put(_bot, _chance.One(fitting).id, _chance)
                : null;
            weapon?.bJueXing = power >= FirstWithFollowers;
            (troop.commandercardguid, troop.magicweaponguid) = (Enlist(general, weapon), weapon?.guid ?? 0);
        }

        foreach (var troop in troops.Where(_ => power >= FirstWithFollowers))
        {
            var commander = Cards.Find(_bot, troop.commandercardguid)!;
            commander.juexingActive = Awakening.IsPossible(commander);
            Troops.Of(_bot).InUse.jianghunCard = (uint)commander.guid;
            (troop.xianfengcardguid, troop.junshicardguid, troop.fujiangcardguid) = (Follower(), Follower(), Follower());
        }

        var rank = Math.Min(1 + (power / PowerPerSoldierRank), SoldierTechs.Ranks);
        Runes.Tech(_bot).soldires = Runes.Tech(_bot).soldires!
            .ConvertAll(untrained => power >= FirstWithWeapons ? SoldierTechs.Complete(rank) : untrained);

        if (power >= FirstWithRunes)
        {
            Troops.Of(_bot).InUse.rune = [.. CSVRune.Instance().m_kItems.Values.GroupBy(static row => row.nPos)
                .OrderBy(static place => place.Key).Select(place => Rune(place.MaxBy(static row => row.nQuality)!))];
        }

        int Follower() => free.TryDequeue(out var general) ? Enlist(general, null) : 0;
    }

    // As good as its kind gets.
    private int Rune(CSVRune.Item row)
    {
        var rune = Runes.Put(_bot, row.id, _chance);
        Runes.Values(rune, ITEM_ATTR_GROUP.EITEM_MAIN_ATTR).ForEach(main => main.value = RuneRules.Cap(main.key, row.nQuality));
        return rune.iGuid;
    }

    private int Enlist(CSVCard.Item general, OneMagicWeapon? weapon)
    {
        var card = Cards.Put(_bot, general.id);
        _generals.Add((card, weapon));
        return card.guid;
    }

    // Power rises with growth, and its root nearly in a straight line: a few guesses between two known points find it.
    private void GrowTo(int power)
    {
        var wanted = Math.Sqrt(power);
        var (low, high) = ((Growth: 0.0, Root: RootAt(0)), (Growth: 1.0, Root: RootAt(1)));
        for (var attempt = 0; attempt < Tries && high.Root > low.Root; attempt++)
        {
            var growth = double.Lerp(low.Growth, high.Growth, Math.Clamp((wanted - low.Root) / (high.Root - low.Root), 0, 1));
            var root = RootAt(growth);
            if (Math.Abs((root * root / power) - 1) < CloseEnough)
            {
                return;
            }

            (low, high) = root < wanted ? ((growth, root), high) : (low, (growth, root));
        }

        RootAt(wanted - low.Root < high.Root - wanted ? low.Growth : high.Growth);
    }

    // Everything grows a step at a time and one after the other, so that the power does too.
    private double RootAt(double growth)
    {
        foreach (var (place, (card, weapon)) in _generals.Index())
        {
            var lead = (double)place / _generals.Count;
            card.caredLevel = Math.Min(_lastLevel, 1 + (int)((growth * _lastLevel) + lead));
            card.cardAdvLevel = card.Quality() < ECardQuality.CQ_Diamond
                ? Math.Min(CardPrices.LastAdvance, card.caredLevel / LevelsPerAdvance)
                : 0;
            var stones = Enumerable.Range(0, CardStones.Types)
                .Select(type =>
                    CardStones.AreOpen(card) ? (int)((growth * growth * StoneSteps) + ((type + lead) / CardStones.Types)) : 0)
                .Select(steps => Math.DivRem(steps, CardStones.LastStar + 1)).ToList();
            card.arrStoneLevel = stones.ConvertAll(stone => CardStones.FirstLevel + stone.Quotient);
            card.arrStoneStar = stones.ConvertAll(stone => stone.Remainder);
            card.juexingExp =
                card.juexingActive ? CSVCardJuexingLevel.Instance().GetItem(Awakening.TopLevel(card))?.nNeedExp ?? 0 : 0;
            weapon?.enhanceLev = (int)((growth * growth * _lastEnhancement) + lead);
            weapon?.nStrengthenLevel = weapon.bJueXing ? (int)((growth * growth * _lastStrengthening) + lead) : 0;
        }

        return Math.Sqrt(Power.Army(_bot, Troops.Of(_bot).InUse).Total());
    }
}
