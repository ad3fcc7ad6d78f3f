/*
 * Turns what the player wants done with a general into requests to the server, and works out
 * beforehand what it would cost, bring or lose. Requests leave through Ask, which also names the
 * message type of the answer, or through Send; sending changes no card here. The answers arrive in
 * the On... handlers: some only raise a dirty flag in PlayerData, while the lock answer writes the
 * card itself. Prices asked by guid pass through PriceFor, with the sums done by CardPrices and
 * CardStones. Smriti previews are worked out on clones of the stored generals.
 */
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What the player can do with a general, and what it costs. The server decides; changes come as card events.</summary>
public partial class SYSCardSystem
{
    /// <summary>
    /// The answer comes back under the id of the request, so the same type is given twice.
    /// </summary>
    public void UpgradeCard(int guid, int nLevelNum) => Ask(
        new CSCardUpgrade { prototype = (int)ProtocolType.CS_CARD_UPGRADE, cardguid = guid, levelnum = nLevelNum },
        ProtocolType.CS_CARD_UPGRADE, ProtocolType.CS_CARD_UPGRADE);

    /// <summary>
    /// The sacrifices are copied into the request, so the caller may clear or reuse its selection
    /// list afterwards.
    /// </summary>
    public void AdvancedCard(int guid, List<int> kSacrifice) => Ask(
        new CSCardAdvanced
        {
            prototype = (int)ProtocolType.CS_CARD_ADVANCED,
            advcardguid = guid,
            sacrificeCardList = [.. kSacrifice],
        },
        ProtocolType.CS_CARD_ADVANCED, ProtocolType.CS_CARD_ADVANCED);

    /// <param name="kList">Guids of generals, or the table id of a counted card for each one to go.</param>
    public void Decompose(List<int> kList, ECardType eType) => Send(
        new CSCardDecompose
        {
            prototype = (int)ProtocolType.CS_CARD_DECOMPOSE,
            cardguid = eType == ECardType.CT_Normal ? [.. kList] : [],
            rescard = eType == ECardType.CT_Normal ? []
                : [.. kList.CountBy(static id => id).Select(static pile => new ValuePair { key = pile.Key, value = pile.Value })],
        },
        ProtocolType.CS_CARD_DECOMPOSE);

    /// <summary>The request always names the higher smriti level.</summary>
    public bool SmritiCard(int nInCardGuid, int nOutCardGuid, int nSmritiLevel, ECardSmritiType eType)
    {
        // Which guids must be set depends on the type: a stone return needs only the receiver, an
        // awakening change is let through unchecked, and anything else needs both. With
        // nInCardGuid 5 and nOutCardGuid INVALID_GUID, a stone return goes out, but a type handled
        // by the last arm doesn't.
        var lacksACard = eType switch
        {
            ECardSmritiType.CST_STONE_RETURN => nInCardGuid == INVALID_GUID,
            ECardSmritiType.CST_JUEXING_CHANGE => false,
            _ => nInCardGuid == INVALID_GUID || nOutCardGuid == INVALID_GUID,
        };
        if (!lacksACard)
        {
            Ask(
                new CSCardSmritiRequest
                {
                    nOutCardGuid = nOutCardGuid,
                    nInCardGuid = nInCardGuid,
                    nSmritiLevel = Smriti.Level,
                    nSmritiType = (int)eType,
                },
                ProtocolType.CS_CARD_SMRITI_REQUEST, ProtocolType.CS_CARD_SMRITI_REQUEST);
        }

        // True means that the request went out, not that the server agreed; on false nothing was
        // sent.
        return !lacksACard;
    }

    public bool AdvStar(int nParentGuid, int nExtraGuid, int nTargetCsvId)
    {
        // Nothing is checked before sending, so the caller has to pick a fitting pair and target.
        // The outcome shows later, through the flag that OnAdvStarSuccess raises.
        Send(
            new CSCardAdvStarRequest
            {
                nparentCardGuid = nParentGuid,
                nextraCardGuid = nExtraGuid,
                targetCardCsvId = nTargetCsvId,
            },
            ProtocolType.CS_CARD_ADVSTAR_REQUEST);
        return true;
    }

    /// <param name="nCardIndex">The table id of the material to be made.</param>
    public bool Compound(int nCardIndex)
    {
        // Passes through the event system with the table id as its number, not through Send or Ask
        // like the requests above.
        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_CARD_COMPOUND_REQUEST, nCardIndex);
        return true;
    }

    /// <summary>
    /// Here the answer has an id of its own, SC_CARD_LOCK, unlike upgrade, advance and smriti.
    /// </summary>
    public void OnReqLockCard(int guid) =>
        Ask(Wire.Numbers(guid), ProtocolType.CS_CARD_LOCK, ProtocolType.SC_CARD_LOCK);

    public void OnReqSetShowCard(int guid) => Send(Wire.Numbers(guid), ProtocolType.CS_PLAYER_SET_SHOW_CARD);

    /// <summary>
    /// The numbers are read by position: the guid first, then the stone type.
    /// </summary>
    public void SendStoneUpgrade(int guid, int nStoneType) =>
        Send(new GameEvent { eventtype = (int)ProtocolType.CS_CARDSTONE_UPGRADE, intparam = [guid, nStoneType] },
            ProtocolType.CS_CARDSTONE_UPGRADE);

    // These two answers only end the wait: the change itself comes as a card event.
    public void OnUpgradeSuccess(int iMsgType, Stream kStream)
    {
    }

    /// <summary>The card itself brings its new level.</summary>
    public void OnAdvanceSuccess(int iMsgType, Stream kStream)
    {
    }

    /// <summary>
    /// The stream isn't read; raising the flag is all that tells the rest of the client about the
    /// success.
    /// </summary>
    public void OnAdvStarSuccess(int iMsgType, Stream kStream) =>
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_AdvStarSuccess);

    public void OnStoneUpgrade(int iMsgType, Stream kStream) =>
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_StoneUpgradeSuccess);

    public void OnRecSmritiCard(int iMsgType, Stream kStream) =>
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_SmritiCard);

    public void OnRecLockCard(int iMsgType, Stream kStream)
    {
        // The pattern needs at least two numbers, guid and state, and ignores further ones. An
        // unreadable message, a shorter list or an unknown guid ends here without a notice.
        if (Wire.Read<GameEvent>(kStream)?.intparam is [var guid, var state, ..] && FindOneCard(guid) is { } card)
        {
            // Only 1 locks; any other state unlocks. The lock is set before the broadcast and the
            // notice, because both read it back from the card.
            card.SetLock(state == 1);
            MessageHelper.Broadcast(MessageName.MN_Refresh_Card, guid, card.GetLock());
            var notice = card.GetLock() ? "UI_MagicWeapoon06" : "UI_MagicWeapoon07";
            SYSInfoSystem.Instance().AddUIMessageNotice(ConstString.Lan(notice, true), MessageBoxType.Normal);
        }
    }

    /// <summary>
    /// Priced as for gold whatever the general's own quality is, so the caller chooses between this
    /// and FiveStarUpgradeNeedSoul. nLevelNum is a number of levels to add, not the level to reach.
    /// </summary>
    public int UpgradeNeedSoul(int guid, int nLevelNum) =>
        PriceFor(guid, card => CardPrices.Levels(card.caredLevel, nLevelNum, (int)ECardQuality.CQ_Gold));

    /// <summary>
    /// The same sum at the diamond rate.
    /// </summary>
    public int FiveStarUpgradeNeedSoul(int guid, int nLevelNum) =>
        PriceFor(guid, card => CardPrices.Levels(card.caredLevel, nLevelNum, (int)ECardQuality.CQ_Diamond));

    public int UpgradeNeedBlood(int guid, int nLevelNum) =>
        PriceFor(guid, card => CardPrices.LevelsInBlood(card.caredLevel, nLevelNum));

    /// <summary>
    /// The price is that of the next step: a general at advance 1 is priced for advance 2.
    /// </summary>
    public int AdvancedNeedSoul(int guid) =>
        PriceFor(guid, static card => CardPrices.Advance(card.cardAdvLevel + 1, card.Quality()));

    public int DecomposeCardSoul(Card? kCard) => kCard is null ? 0 : CardPrices.Decompose(kCard.Record);

    public int DecomposeBlood(Card? kCard) => kCard is null ? 0 : CardPrices.DecomposeBlood(kCard.Record);

    /// <summary>Of the latest assets: a held button asks more often than the system is updated.</summary>
    public int GetStoneCount(int nType) =>
        (PlayerData.Instance().GetDataObject<SCDataMyAssets>(DataTypeIndex.DTI_Base_Assets)?.nStone as IReadOnlyList<int>
            ?? arrOriStoneCount).At(nType);

    /// <summary>
    /// The range is checked before Kind is asked, so a type below 0 or from CardStones.Types
    /// upwards gives 0.
    /// </summary>
    public int GetStoneRewardType(int nType) => nType is >= 0 and < CardStones.Types ? (int)CardStones.Kind(nType) : 0;

    public int GetStoneLevel(int guid, int nType) => FindOneCard(guid)?.GetStoneLevel(nType) ?? 0;

    public int GetStoneStar(int guid, int nType) => FindOneCard(guid)?.GetStoneStar(nType) ?? 0;

    /// <summary>
    /// The table row holds a stone's three abilities at that level, and Of picks the one asked for;
    /// without a row it is 0.
    /// </summary>
    public int GetStoneAbilityOneLevel(int nStoneType, ECardAbility eAbility, int nStoneLevel) =>
        GetStoneCSV(nStoneType, nStoneLevel) is { } row ? new Abilities(row.nWuli, row.nZhili, row.nBingli).Of(eAbility) : 0;

    /// <summary>
    /// The result is true for any input, so only count carries information.
    /// </summary>
    public bool GetStoneCountByStoneLevel(int nStoneType, int nStoneLevel, int nStoneStar, out int count)
    {
        count = CardStones.Spent(nStoneType, nStoneLevel, nStoneStar);
        return true;
    }

    public int CurrentLight(Card? kCard) => kCard is null ? 0 : CardStones.Light(kCard.Record);

    /// <summary>
    /// No card counts as light 0 and still gets the level belonging to 0, whereas NextLightLimit
    /// answers 0 without asking CardStones.
    /// </summary>
    public int LightLevel(Card? kCard) => CardStones.LightLevel(CurrentLight(kCard));

    public int NextLightLimit(Card? kCard) => kCard is null ? 0 : CardStones.NextLight(CurrentLight(kCard));

    public int GetStoneCostCardSoul(int guid) => PriceFor(guid, CardStones.SoulsSpent);

    /// <summary>A line for the question before generals go, if something that was spent on them doesn't come back.</summary>
    public string LostWith(IReadOnlyCollection<int> guids)
    {
        // Guids without a stored general drop out here, so they add no line to the text.
        var cards = guids.Select(FindOneCard).OfType<Card>().Select(static card => card.Record).ToList();
        string?[] growth =
        [
            cards.Exists(static card => card.juexingActive) ? "UI_CardOpreation_Title07" : null,
            cards.Exists(static card => card.schoolSkillId != 0) ? "Card_AcademySkill" : null,
            cards.Exists(static card => card.mingmenLvl + card.mingweiExp > 0) ? "UI_CardOpreation_Destiny" : null,
            cards.Exists(static card => card.rebelFateTalent?.values is { Count: > 0 }) ? "UI_Rebel_Fate_01" : null,
        ];
        // Kinds of growth that no card has are null and fall away. The names keep the order of the
        // array, and each appears once however many cards share it.
        var names = growth.OfType<string>().Select(static key => ConstString.Lan(key));
        var lost = string.Join(ConstString.Lan("UI_Tip_And"), names);
        // Each part ends with its own line break, so the parts can be put together freely, and the
        // whole is empty when there is nothing to tell. The souls are summed over the guids as
        // given: one listed twice counts twice.
        return (guids.Sum(GetStoneCostCardSoul) is > 0 and var souls
                ? ConstString.LanFormat("Card_StonesReturn", $"{souls:N0}") + "\n" : "")
            + (lost.Length > 0 ? ConstString.LanFormat("Card_GrowthLost", lost) + "\n" : "");
    }

    /// <summary>The same where generals are used up: those with more levels than a card brings lose them, too.</summary>
    public string UsedUpWith(IReadOnlyCollection<int> guids)
    {
        // The highest level in any lottery row is taken as what a card can bring with it.
        var brought = CSVLotteryGroupNew.Instance().m_kItems.Values.Max(static row => row.nLevel);
        // A card above that level counts with all its levels from 1, not only those above the
        // limit. If cards bring 10, one at level 30 is priced for 29 levels, and one at level 10
        // adds nothing.
        var levels = guids.Select(FindOneCard).OfType<Card>().Where(card => card.GetLevel() > brought)
            .Sum(static card => CardPrices.Levels(1, card.GetLevel() - 1, (int)card.Quality()));
        return LostWith(guids) + (levels > 0 ? ConstString.LanFormat("Card_LevelsLost", $"{levels:N0}") + "\n" : "");
    }

    public static int GetStoneResetCost(int nLight) => CardStones.ResetPrice(nLight);

    /// <summary>
    /// False means that there is no price for this case, and nDiamond is then 0. A 0 together with
    /// true is a real price, so check the result first.
    /// </summary>
    public static bool GetSmritiNeedDiamond(Card kCard, int nSmritiLevel, out int nDiamond, ECardSmritiType eType)
    {
        var price = Smriti.Price(kCard.Record, nSmritiLevel, eType);
        nDiamond = price ?? 0;
        return price is not null;
    }

    public void GetSmritiReelDiamond(int nTotalDiamond, out int nSmriti, out int nDiamond, bool bNeedDiscount)
    {
        // The discount is a factor, and 1 leaves the price whole. Split then divides the price
        // between the reels that the player holds and diamonds.
        var discount = bNeedDiscount ? SYSActivitySystem.Instance().GetSmiritiDiscount() : 1;
        (nSmriti, nDiamond) = Smriti.Split(nTotalDiamond, discount, SYSInfoSystem.Instance().GetSmritiReel());
    }

    /// <summary>The receiver as he would be after growth and stones have passed.</summary>
    public static bool GetSmritiCard(int nInCardGuid, int nOutCardGuid, out Card kFinalCard)
    {
        var after = AfterSmriti(nInCardGuid, nOutCardGuid);
        // Both generals must exist and be of the same quality. Otherwise the caller gets false and
        // an empty card, not null.
        var fits = after is var (receiver, giver) && receiver.Quality() == giver.Quality();
        kFinalCard = fits ? after!.Value.Receiver : new Card();
        return fits;
    }

    /// <summary>The giver likewise.</summary>
    public static bool GetAssCard(int nInCardGuid, int nOutCardGuid, out Card kFinalCard)
    {
        // Quality isn't compared here, so this can succeed for a pair that GetSmritiCard turns
        // down.
        var after = AfterSmriti(nInCardGuid, nOutCardGuid);
        kFinalCard = after?.Giver ?? new Card();
        return after is not null;
    }

    /// <summary>
    /// Gives null when either general is missing.
    /// </summary>
    private static (Card Receiver, Card Giver)? AfterSmriti(int receiverGuid, int giverGuid)
    {
        // Cloned because the two Pass calls below work on the records they are given, and a
        // preview must not touch the stored generals.
        if (Instance().FindOneCard(receiverGuid)?.Clone() is not { } receiver
            || Instance().FindOneCard(giverGuid)?.Clone() is not { } giver)
        {
            return null;
        }

        Smriti.PassGrowth(receiver.Record, giver.Record);
        Smriti.PassStones(receiver.Record, giver.Record);
        return (receiver, giver);
    }

    /// <summary>
    /// An unknown guid costs 0, so a price of 0 doesn't show that the general exists.
    /// </summary>
    private int PriceFor(int guid, Func<OneCard, int> price) => FindOneCard(guid) is { } card ? price(card.Record) : 0;
}
