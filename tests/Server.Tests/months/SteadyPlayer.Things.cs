using Shared;
using velmorprotocol;

namespace Server.Tests.months;

// What his generals carry and learn: weapons, runes, books, lessons, war equipment, formations.
internal sealed partial class SteadyPlayer
{
    private const int WeaponsKept = 20;
    private const int RunesKept = 60;
    private const double FairChance = 0.5;

    // One step may cost at most his souls divided by this.
    private const int LargestPart = 5;

    private static IEnumerable<Wish> Arms(Turn turn)
    {
        if (!Has(turn, ELimitIndex.LI_Weapon))
        {
            return [];
        }

        var (troops, own) = (Plan(turn).troops!, new PlayerHoldings(turn.Player, Plan(turn)));
        List<OneMagicWeapon> free = [.. Weapons.Of(turn.Player).weapons!];
        foreach (var (index, troop) in troops.Index())
        {
            var bears = Cards.Find(turn.Player, troop.commandercardguid)?.Row()?.arrWeaponType;
            if (free.Where(weapon => WeaponStages.Suits(bears, weapon.csvID)).MaxBy(Worth) is not { } best)
            {
                continue;
            }

            if (best.guid != troop.magicweaponguid)
            {
                // Another may still carry it.
                var bearer = troops.FindIndex(other => other.magicweaponguid == best.guid);
                var taken = bearer >= 0
                    ? [Wish.Of("weapons", ProtocolType.CS_TROOPS_MWEAPON_EUIP, bearer, 0)]
                    : Array.Empty<Wish>();
                return [.. taken, Wish.Of("weapons", ProtocolType.CS_TROOPS_MWEAPON_EUIP, index, best.guid)];
            }

            free.Remove(best);
        }

        var carried = troops.Select(troop => own.Weapon(troop.magicweaponguid)?.Record).OfType<OneMagicWeapon>();
        if (carried.Select(weapon => Improve(turn, weapon)).FirstOrDefault(static wish => wish is not null) is { } better)
        {
            return [better];
        }

        var worn = Troops.Of(turn.Player).plans!.SelectMany(static plan => plan.troops!)
            .Select(static troop => troop.magicweaponguid).ToHashSet();
        var spare = free.Where(weapon => !weapon.locked && !worn.Contains(weapon.guid)).OrderByDescending(Worth)
            .Skip(WeaponsKept).ToList();
        return spare.Count <= WeaponsKept ? []
            : [Wish.Of("taking weapons apart", ProtocolType.CS_MWEAPON_DECOMPOSE,
                [.. spare.Select(static weapon => weapon.guid)])];

        int Worth(OneMagicWeapon weapon) =>
            own.Weapon(weapon.guid) is var (record, spirits) ? WeaponAbilities.InHand(record, spirits, 0).Power : 0;
    }

    private static Wish? Improve(Turn turn, OneMagicWeapon weapon)
    {
        if (Has(turn, ELimitIndex.LI_WeaponUpgrade) && CSVMagicWeaponEnhance.Instance().GetItem(weapon.enhanceLev + 1) is { } next
            && next.id <= WeaponPrices.Settings.nEnhancemaxLev && next.fRate >= FairChance
            && CanPay(turn, WeaponPrices.Enhancing(next, false)))
        {
            return Wish.Of("enhancing weapons", ProtocolType.CS_MWEAPON_ENHANCE, weapon.guid, 0);
        }

        foreach (var slot in Enumerable.Range(0, WeaponAbilities.Slots))
        {
            if (WeaponPassives.Progress(weapon, slot) is { IsFull: false } passive && CanPay(turn, WeaponPrices.Fusing(passive)))
            {
                return Wish.Of("fusing weapons", ProtocolType.CS_MWEAPON_UPGRADE, weapon.guid, slot);
            }
        }

        // One stone after the other, until every line is at its best.
        var lines = weapon.smeltAttrs?.values ?? [];
        if (lines.Count == 0 && WeaponStages.CanSmelt(weapon) && CanPay(turn, [WeaponPrices.Unlocking]))
        {
            return Wish.Of("smelting weapons", ProtocolType.CS_MWEAPON_RESET_SMELT, weapon.guid);
        }

        if (lines.FindIndex(static line => line.value < CSVMagicWeaponSmeltAttr.Instance().GetItem(line.key)!.nQdtgMin) is >= 0
            and var worst && CanPay(turn, [WeaponPrices.Smelting]))
        {
            return Wish.Of("smelting weapons", ProtocolType.CS_MWEAPON_SMELT, weapon.guid, worst);
        }

        return NextName(turn) is var (named, name) && named == weapon && CanPay(turn, WeaponPrices.Recasting(name), 1)
            ? Wish.Of("recasting weapons", ProtocolType.CS_MWEAPON_RECAST, weapon.guid, name.id)
            : Tune(turn, weapon);
    }

    /// <summary>The next name for a weapon that somebody carries, once he is far enough for it to be worth its souls.</summary>
    private static (OneMagicWeapon Weapon, CSVMagicWeaponFormula.Item Formula)? NextName(Turn turn)
    {
        const int PowerForNames = 40_000;
        var carried = Plan(turn).troops!.ConvertAll(static troop => troop.magicweaponguid);
        return Power.Of(turn.Player) < PowerForNames ? null
            : (from weapon in Weapons.Of(turn.Player).weapons!
               where carried.Contains(weapon.guid)
               from formula in WeaponStages.Recasts(weapon) ?? []
               where Held(turn, ERewardType.RT_WeaponItem, formula.nMaterialType) >= formula.nMaterialValue
               orderby formula.nCostSoul
               select ((OneMagicWeapon, CSVMagicWeaponFormula.Item)?)(weapon, formula)).FirstOrDefault();
    }

    /// <summary>A weapon with a name awakes, and then forging and resonance take turns.</summary>
    private static Wish? Tune(Turn turn, OneMagicWeapon weapon)
    {
        if (!weapon.bJueXing)
        {
            return WeaponStages.CanAwaken(weapon) && CanPay(turn, WeaponPrices.Awakening, 1)
                ? Wish.Of("awakening weapons", ProtocolType.CS_MWEAPON_JUEXING, weapon.guid)
                : null;
        }

        var partner = WeaponStages.CanResonate(weapon) && WeaponStages.NextResonance(weapon) is { } next
            ? WeaponStages.Partners(weapon).FirstOrDefault(partner => CanPay(turn, WeaponPrices.Resonating(next, partner), 2))
            : 0;
        return partner != 0 ? Wish.Of("resonance", ProtocolType.CS_MWEAPON_RESONANCE, weapon.guid, partner)
            : WeaponStages.NextForging(weapon) is { } forging && weapon.nStrengthenLevel < WeaponStages.ForgingAllowed(weapon)
                && CanPay(turn, WeaponPrices.Forging(forging))
                    ? Wish.Of("forging weapons", ProtocolType.CS_MWEAPON_STRENGTHEN, weapon.guid)
            : null;
    }

    private static bool CanPay(Turn turn, List<Reward> prices, int part = LargestPart) =>
        prices.TrueForAll(price => price.Kind == ERewardType.RT_CardSoul
            ? price.Count <= Souls(turn) / part
            : Held(turn, price.Kind, price.Parameter) >= price.Count);

    private static IEnumerable<Wish> Tallies(Turn turn)
    {
        if (!Has(turn, ELimitIndex.LI_Rune_System))
        {
            return [];
        }

        var runes = Runes.All(turn.Player);
        foreach (var place in runes.GroupBy(static rune => Runes.Row(rune).nPos))
        {
            var best = place.MaxBy(static rune => (Runes.Row(rune).nQuality * 10) + Runes.Level(rune).value)!;
            if (Plan(turn).rune![place.Key - 1] != best.iGuid)
            {
                return [Wish.Of("runes", ProtocolType.CS_PLAN_RUNE_CONFIG, best.iGuid)];
            }

            if (Improve(turn, best) is { } better)
            {
                return [better];
            }
        }

        var spare = runes.Where(rune => !rune.bLocked && !Runes.IsWorn(turn.Player, rune.iGuid))
            .OrderByDescending(static rune => Runes.Row(rune).nQuality).Skip(RunesKept)
            .Select(static rune => rune.iGuid).ToArray();
        return spare.Length == 0 ? [] : [Work("taking runes apart", ITEM_OP_TTYPE.EITEM_DELETE, spare)];
    }

    private static Wish? Improve(Turn turn, Item rune)
    {
        var (quality, level, second) =
            (Runes.Row(rune).nQuality, Runes.Level(rune).value, Runes.Values(rune, ITEM_ATTR_GROUP.EITEM_SECOND_ATTR));
        var (before, after) = (RunePrices.UpTo(level, quality), RunePrices.UpTo(level + 1, quality));
        var canRise = level < RunePrices.LastLevel && after.Souls - before.Souls <= Souls(turn) / LargestPart
            && Held(turn, ERewardType.RG_NORMAL, RuneGoods.Dust) >= after.Stones - before.Stones;
        var hasRoom = second.Exists(pair => Math.Abs(pair.value) < Math.Abs(RuneRules.Cap(pair.key, quality)));
        return canRise ? Work("rune upgrades", ITEM_OP_TTYPE.EITEM_UPGRADE, rune.iGuid)
            : second.Count < RuneRules.SecondAttributes && Holds(RuneGoods.Ink, RuneRules.Settings.strEnchantCost)
                ? Work("enchanting runes", ITEM_OP_TTYPE.EITEM_ENCHANT, rune.iGuid)
            : hasRoom && Holds(RuneGoods.Wax, RuneRules.Settings.strRefineCost) ? Work("refining runes",
                ITEM_OP_TTYPE.EITEM_REFINE, rune.iGuid)
            : null;

        bool Holds(int material, string prices) =>
            Held(turn, ERewardType.RG_NORMAL, material) >= RunePrices.OfQuality(prices, quality);
    }

    private static Wish Work(string what, ITEM_OP_TTYPE operation, params int[] runes) =>
        new(what, ProtocolType.CS_RUNE_OP_REQ, new GameEvent { eventtype = (int)operation, intparam = [.. runes] });

    private static IEnumerable<Wish> TrainingBooks(Turn turn)
    {
        if (!Has(turn, ELimitIndex.LI_Training))
        {
            return [];
        }

        var bag = School.Books(turn.Player).kTrainingBookInfo!.Where(static pile => pile.iCount > 0)
            .Select(static pile => (Book: CSVTrainingBookInfo.Instance().GetItem(pile.iBookID)!, pile.iCount))
            .OrderByDescending(static pile => pile.Book.nLevel).ToList();
        foreach (var card in Leaders(turn))
        {
            var training = turn.Player.Look<TrainingCardInfo>().kTrainingCardData?.Find(entry => entry.iGUID == card.guid);
            foreach (var (slot, type) in Training.SlotTypes(card.cardID).Index()
                .Where(slot => card.caredLevel >= Training.SlotLevel(slot.Index, turn.World.Settings.Number)))
            {
                var held = CSVTrainingBookInfo.Instance().GetItem(training?.iBookID.At(slot) ?? 0)?.nLevel ?? 0;
                var colours = CellNumbers.All(CSVTrainingBookGridType.Instance().GetItem(type)!.strLimitType);
                if (bag.Find(pile => colours.Contains(pile.Book.nColor)) is { Book: { } best } && best.nLevel > held)
                {
                    return [Wish.Of("books", ProtocolType.CS_TRANING_BOOK_USE, card.guid, slot, best.id)];
                }
            }

            if (training is { iIndex: 0 }
                && Training.Techniques(card.cardID).Find(technique => Training.Level(technique, training) > 0) is > 0
                    and var learned)
            {
                return [Wish.Of("books", ProtocolType.CS_TRANING_TECH_USE, card.guid, learned)];
            }
        }

        // Several of a book make the next of its kind.
        var bound = from pile in bag
                    from next in CSVTrainingBookInfo.Instance().m_kItems.Values
                    where next.nNeedCount > 0 && next.nNeedCount <= pile.iCount && Training.Material(next) == pile.Book
                    select Wish.Of("binding books", ProtocolType.CS_TRANING_BOOK_LEVEL_UP, next.id);
        return [.. bound.Take(1)];
    }

    private static IEnumerable<Wish> Lessons(Turn turn)
    {
        const int BestLesson = 2 * (int)ESchoolQuailty.ESQ_SSR;
        if (!Has(turn, ELimitIndex.LI_School))
        {
            return [];
        }

        var (school, settings) = (School.Of(turn.Player), CSVSchoolConf.Instance().GetItem(SchoolPrices.SettingsRow)!);
        if (school.kFields!.Find(static field => field.iCardId != 0) is { } busy)
        {
            // A lesson that didn't help is forgotten, and what is left of it is drunk away as soon as there is tea enough.
            var isBetter = Worth((int)busy.iSkillId) > Worth(Cards.Find(turn.Player, busy.iCardId)?.schoolSkillId ?? 0);
            if (busy.iTrainEndTime <= turn.Now)
            {
                return [Op(ESchoolOp.ESO_Train_End, busy.iFieldId, isBetter ? 1 : 0)];
            }

            if (CanHurry(busy.iTrainEndTime))
            {
                return [Op(ESchoolOp.ESO_TrainEndAtOnce, busy.iFieldId)];
            }
        }

        if (school.kFields.Find(static field => field.iCardId == 0) is { } empty
            && CanPay(turn, Rewards.Read(settings.sTrainCostRes)) && Leaders(turn)
                .Where(card => SchoolPrices.CanLearn(card) && !School.Uses(turn.Player, card.guid))
                .MinBy(static card => Worth(card.schoolSkillId)) is { } pupil && Worth(pupil.schoolSkillId) < BestLesson)
        {
            return [Op(ESchoolOp.ESO_Train, empty.iFieldId, pupil.guid, 0)];
        }

        var next = CSVSchoolUpgrade.Instance().m_kItems.Values.FirstOrDefault(row => row.nLevel == school.iLevel + 1);
        return school.iUpgradeEndTime != 0 ? school.iUpgradeEndTime <= turn.Now ? [Op(ESchoolOp.ESO_Upgrade_End)] : []
            : next is not null && CanPay(turn, Rewards.Read(next.strResCost)) ? [Op(ESchoolOp.ESO_Upgrade)]
            : [];

        static int Worth(int lesson) =>
            CSVSchoolSkillItem.Instance().GetItem(lesson) is { } row ? row.nQuality + row.nQualitySelf : 0;

        bool CanHurry(uint end) => CanPay(turn, [.. Rewards.Read(settings.sBaseRes).Select(price =>
            price with { Count = price.Count * SchoolPrices.MinutesToPay(end - turn.Now) })]);

        static Wish Op(ESchoolOp operation, params int[] numbers) =>
            new("academy", ProtocolType.CS_SCHOOL, new GameEvent { eventtype = (int)operation, intparam = [.. numbers] });
    }

    private static IEnumerable<Wish> Machines(Turn turn)
    {
        const int TopLevel = 3, AttributesForAStar = 2;
        if (!Has(turn, ELimitIndex.LI_Equipment))
        {
            return [];
        }

        var (owned, held) = (turn.Player.Look<EquipmentAsset>().AssetData ?? [], Holdings.Of(turn.Player));
        foreach (var piece in owned)
        {
            var row = Row(piece)!;
            var attributes = row.Attributes.Index().Where(static attribute => attribute.Item.Type > 0)
                .Select(static attribute => attribute.Index).ToList();
            var raised = attributes.Where(place =>
                piece.AttributeLevel![place] < TopLevel && CanMake(row.PricesOf(place)[piece.AttributeLevel[place]]));
            if (raised.Select(static place => (int?)place).FirstOrDefault() is { } attribute)
            {
                return [Wish.Of("war factory", ProtocolType.CS_Equipment_Attribute_Level_Up, row.id, attribute)];
            }

            if (attributes.TrueForAll(place => place >= AttributesForAStar || piece.AttributeLevel![place] >= TopLevel)
                && CSVEquipment.Instance().GetItem(row.nNextId) is { } star && CanMake(star.strOpenCondition))
            {
                return [Wish.Of("war factory", ProtocolType.CS_Equipment_Level_Up, star.id)];
            }
        }

        var first = CSVEquipment.Instance().m_kItems.Values.FirstOrDefault(row => row is { nStar: 0, Family: { } family }
            && !owned.Exists(piece => IsOf(piece, row)) && Power.Of(turn.Player) >= family.nLimitZhanli && Follows(family)
            && CanMake(row.strOpenCondition));
        return first is null ? [] : [Wish.Of("war factory", ProtocolType.CS_Equipment_Level_Up, first.id)];

        static CSVEquipment.Item? Row(EquipmentAssetData piece) => CSVEquipment.Instance().GetItem(piece.EquipmentTypeID);

        static bool IsOf(EquipmentAssetData piece, CSVEquipment.Item row) => Row(piece)?.nBaseTypeID == row.nBaseTypeID;

        // Some want another piece first, at a star.
        bool Follows(CSVEquipmentLevelInfo.Item family) => !int.TryParse(family.nLimitID, out var before)
            || CSVEquipment.Instance().GetItem(before) is not { } needed
            || owned.Exists(piece => IsOf(piece, needed) && piece.EquipmentTypeID >= before);

        bool CanMake(string price) =>
            EquipmentPrices.Read(price)
                .TrueForAll(cost => held.GetValueOrDefault(((int)cost.Kind, cost.Parameter)) >= cost.Count);
    }

    private static IEnumerable<Wish> Formation(Turn turn)
    {
        var lore = Held(turn, ERewardType.RG_NORMAL, ArmyShares.BattleArrayExperience);
        var price = CSVBattleArrayLevel.Instance().GetItem(CSVBattleArrayLevel.Instance().LevelOf(lore))?.nCostZhangongQuan;
        if (Has(turn, ELimitIndex.LI_BattleArray) && Held(turn, ERewardType.RT_Zhangong) >= price)
        {
            return [new Wish("battle array", ProtocolType.CS_BATTLEARRAY_ENHANCE)];
        }

        if (!Has(turn, ELimitIndex.LI_BattleFormation))
        {
            return [];
        }

        var learned = turn.Player.Look<FormationLevels>().learned ?? [];
        var steps = from row in CSVBattleFormation.Instance().m_kItems.Values
                    let next = CSVBattleFormationLevel.Instance().Find(row.id,
                        (learned.Find(formation => formation.id == row.id)?.level ?? 0) + 1)
                    where next is not null && CanPay(turn, [.. next.Prices.Where(static price => price.Count > 0)], 2)
                    select Wish.Of("formations", ProtocolType.CS_BATTLE_FORMATION_LEVEL_UP, row.id);
        var known = Plan(turn).battle_formation != 0 ? null
            : learned.Find(static formation => CSVBattleFormation.Instance().GetItem(formation.id) is { nRank: <= 0 });
        return known is null ? [.. steps.Take(1)]
            : [Wish.Of("formations", ProtocolType.CS_SET_BATTLE_FORMATION, Plan(turn).planindex, known.id, 1, 2, 3, 4, 5)];
    }
}
