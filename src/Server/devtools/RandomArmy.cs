using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The command "army": a full bag of generals with random values for everything that makes them strong. It serves to compare the
/// power that the game calculates with the server's, and to see screens at their fullest.
/// </summary>
internal sealed class RandomArmy(Player player, Random random)
{
    private const int Generals = 500;
    private const int Trained = 200;

    public static void Register(Routes routes) => routes.Command("army SEED", (turn, words) =>
    {
        var player = turn.Player;
        new RandomArmy(player, new Random(words.Number(0))).Make();

        // The login brings some of it up to date. The record may fall here, so that it says what this army is worth.
        turn.World.Routes.Login.Run(turn, step => step is >= LoginStep.Assets and <= LoginStep.Troops);
        Reserved.Of(player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = 0;
        Power.Record(player);
        Reserved.Send(turn);
    });

    public void Make()
    {
        var rows = CSVCard.Instance().m_kItems.Values.Where(static row => row.nType == (int)ECardType.CT_Normal).ToArray();
        var cards = Cards.Of(player).cards!;
        while (cards.Count < Generals)
        {
            Cards.Put(player, random.One(rows).id);
        }

        cards.ForEach(Grow);
        player.Part<TrainingCardInfo>().kTrainingCardData =
            [.. cards.Where(static card => Training.Techniques(card.cardID).Count > 0).Take(Trained).Select(Train)];
        Runes.Tech(player).soldires!.ForEach(arm =>
            (arm.level, arm.itemsLevel) =
                (UpTo(SoldierTechs.Ranks, 1), Some(SoldierTechs.TechsOfARank, () => UpTo(SoldierTechs.LevelsOfATech))));
        School.Of(player).iLevel = (uint)Any(CSVSchoolUpgrade.Instance().m_kItems).nLevel;

        var lore = Any(CSVBattleArrayLevel.Instance().m_kItems).nNeedBattleGroove - Assets.Held(player, ERewardType.RG_NORMAL,
            ArmyShares.BattleArrayExperience);
        Assets.Add(player, ERewardType.RG_NORMAL, lore, ArmyShares.BattleArrayExperience);
        FillPlan(Troops.Of(player).InUse, [.. cards.OrderBy(_ => random.Next())]);
    }

    private void Grow(OneCard card)
    {
        card.caredLevel = Any(CSVCardLevel.Instance().m_kItems).id;
        card.cardAdvLevel = card.Quality() <= ECardQuality.CQ_Gold ? UpTo(CardPrices.LastAdvance) : 0;
        card.arrStoneLevel = Some(CardStones.Types, () => UpTo(CardStones.LastLevel, CardStones.FirstLevel));
        card.arrStoneStar = Some(CardStones.Types, () => UpTo(CardStones.LastStar));
        card.juexingExp = Awakening.IsPossible(card) ? Maybe(Any(CSVCardJuexingLevel.Instance().m_kItems).nNeedExp + 1) : 0;
        card.juexingActive = card.juexingExp > 0;
        Awakenings.FitTalents(card);
        card.schoolSkillId = Maybe(Any(CSVSchoolSkillItem.Instance().m_kItems).id);
        card.cardSkinId =
            Maybe(CSVCardSkin.Instance().m_kItems.Values.FirstOrDefault(skin => CardAbilities.Fits(skin, card))?.id ?? 0);
        foreach (var talent in RebelFate.Talents(card))
        {
            Fates.SetTalent(card, talent.nTalentID, UpTo(talent.nMaxSkillLv, 1));
        }

        if (Destiny.IsPossible(card))
        {
            card.mingmenLvl = UpTo(CSVMingMenStyle.Instance().GetItem(card.Style())!.arrMingMen.Count(static id => id != 0));
            card.mingweiExp = Destiny.Next(card) is { } next ? UpTo(Destiny.FullExperience(next)) : 0;
        }
    }

    private TrainingCardData Train(OneCard card) => new()
    {
        iGUID = card.guid,
        iIndex = Maybe(random.One([.. Training.Techniques(card.cardID)])),
        iBookID = Some(Training.Slots, () => Any(CSVTrainingBookInfo.Instance().m_kItems).id),
    };

    private void FillPlan(SCDataTroops plan, List<OneCard> cards)
    {
        // The rarer sources belong to the better generals, and cooperations are rare between strangers.
        var commanders = cards.Where(Awakening.IsPossible).DistinctBy(static card => card.Row()!.arrTroopID[0]).Take(Troops.Count)
            .ToList();
        cards.RemoveAll(commanders.Contains);
        foreach (var (troop, commander) in plan.troops!.Zip(commanders))
        {
            (troop.commandercardguid, troop.magicweaponguid) = (commander.guid, Maybe(Weapon(), 4));
            (troop.xianfengcardguid, troop.junshicardguid) = (Follower(commander, true), Follower(commander, false));
            (troop.fujiangcardguid, troop.shinvcardguid) = (Maybe(Follower(commander, false)), 0);
        }

        var sets = Some(2, () => Any(CSVRuneSet.Instance().m_kItems).id);
        plan.rune = [.. Enumerable.Range(1, Troops.Runes).Select(position => Maybe(Rune(random.One([.. sets]), position), 5))];

        var formations = CSVBattleFormation.Instance().m_kItems;
        player.Part<FormationLevels>().learned = [.. CSVBattleFormationLevel.Instance().m_kItems.Values
            .GroupBy(static row => row.nFormationID).Select(levels => new FormationLevels.Learned
            {
                id = levels.Key,
                level = random.One([.. levels]).nLevel,
                bound = Any(formations).id,
            })];
        (plan.battle_formation, plan.battle_formation_pos) =
            (Maybe(Any(formations).id, 3), [.. Enumerable.Range(1, Troops.Count).OrderBy(_ => random.Next())]);
        Placing.Tidy(player, plan);

        int Follower(OneCard commander, bool isPartner)
        {
            var follower = cards.Find(card => isPartner && Followers.Cooperation(commander, card) > 0) ?? cards[0];
            cards.Remove(follower);
            return follower.guid;
        }
    }

    private int Weapon()
    {
        var weapon = Weapons.Put(player, Any(CSVMagicWeapon.Instance().m_kItems).id, random);
        weapon.enhanceLev = Any(CSVMagicWeaponEnhance.Instance().m_kItems).id;
        weapon.formulaID = Maybe(Any(CSVMagicWeaponFormula.Instance().m_kItems).id);
        weapon.ultraExps = Some(WeaponAbilities.Slots, () => Any(CSVMagicWeaponLevel.Instance().m_kItems).nAttrExp);
        weapon.smeltAttrs =
            new() { values = [new() { key = Any(CSVMagicWeaponSmeltAttr.Instance().m_kItems).id, value = UpTo(100) }] };
        weapon.nStrengthenLevel = Maybe(Any(CSVMagicWeaponStrengthen.Instance().m_kItems).id, 2);
        weapon.bJueXing = weapon.nStrengthenLevel > 0;
        var kind = Any(CSVMagicWeaponSpirit.Instance().m_kItems);
        weapon.nSpiritID = Some(WeaponAbilities.Slots, () =>
        {
            var spirit = Spirits.Put(player, kind.id);
            (spirit.level, spirit.bindWeaponID) = (UpTo(kind.nNeedExp.Length, 1), Maybe(weapon.guid, 5));
            return spirit.bindWeaponID == 0 ? 0 : spirit.guid;
        });
        return weapon.guid;
    }

    private int Rune(int set, int position) =>
        Runes.Put(player,
            random.One([.. CSVRune.Instance().m_kItems.Values.Where(row => row.nSet == set && row.nPos == position)]).id,
            random).iGuid;

    private int UpTo(int last, int first = 0) => random.Next(first, last + 1);

    // The value, or 0 in one case out of odds + 1.
    private int Maybe(int value, int odds = 1) => UpTo(odds) == 0 ? 0 : value;

    private T Any<T>(Dictionary<int, T> rows) => rows.Values.ElementAt(random.Next(rows.Count));

    private static List<int> Some(int count, Func<int> one) => [.. Enumerable.Range(0, count).Select(_ => one())];
}
