using Shared;
using velmorprotocol;
using static Client.ECardLotteryType;

namespace Client;

/// <summary>Card draws: checks and sends the one that a screen has chosen, and tells the screens what was drawn.</summary>
public partial class SYSLotteryCard : Singleton<SYSLotteryCard>
{
    public const int m_MaxTypeCount = 7;
    public const int Max_FreeLottery_Count = 5;

    /// <summary>Of heaven's favour.</summary>
    internal const int PointsPerDraw = 100;

    private const int WeaponsOfLargeDraw = 10;
    internal const int CardsOfLargeDraw = 5;
    internal const float WaitEndsAfter = 5;

    private readonly List<CardStatus> m_ShowCards = [];

    // Left unturned, and another draw has followed.
    private readonly List<int> _passedOver = [];
    private readonly Dictionary<int, int> m_kCardCsvidToNguid = [];
    private readonly List<int> m_kAutoLockCards = [];
    private readonly int[] m_nLotTypeState = new int[m_MaxTypeCount];
    private CSReqMixerLottery? m_ReqMixer;
    private int m_nLotType = -1;
    private int m_nTimes = -1;
    private int m_nDirty = -1;

    /// <summary>Counts the draws that the server has refused. Whoever waits for one asks it, as <see cref="GetDirty"/>.</summary>
    public int Refusals { get; private set; }

    /// <summary>A card of a draw of several that the player hasn't seen yet.</summary>
    /// <param name="newCard">Despite its name: the general was in the album before this draw.</param>
    public record CardStatus(int cardId, int cardLevel, int cardAdv, bool newCard);

    public static bool m_CardIsAutoLock
    {
        get => ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.LotteryCardIsAutoLock, true);
        set => ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.LotteryCardIsAutoLock, value);
    }

    private (ProtocolType Id, MessageDispatcher.GameMsgFunc Handle)[] Messages =>
    [
        (ProtocolType.SC_LOTTERY_CARD, OnRecieve_SCLotteryCard), (ProtocolType.SC_ACQ_MIXER_LOTTERY, OnRecieve_SCLotteryCard),
        (ProtocolType.SC_SEND_SHEET_LOTTERY_INFO, OnRecieve_SCSheetInfo),
        (ProtocolType.SC_SHEET_LOTTERY, OnRecieve_SCSheetLotteryCard),
        (ProtocolType.SC_TREASURE_LOTTERY_RSP, OnRecTreasureLotteryData),
        (ProtocolType.SC_CARD_REBEL_FATE_INDICATED_SET, OnWishSet),
    ];

    private (EGameEvent Type, MessageDispatcher.GameEventFunc Handle)[] Events =>
    [
        (EGameEvent.GE_LOTTERY_PROMPT, OnLotteryUnfinish), (EGameEvent.GE_MIXER_LOTTERY_NOT_MATCH_CARD, OnCardNotMatch),
        (EGameEvent.GE_MIXER_LOTTERY_NOT_OPEN, OnEventNotOpen), (EGameEvent.GE_MIXER_LOTTERY_NOT_ENOUGH_RES, OnEventResNotEnough),
        (EGameEvent.GE_SHEET_LOTTERY_NOT_OPEN, OnEventNotOpen), (EGameEvent.GE_SHEET_LOTTERY_NOT_ENOUGH_RES, OnEventResNotEnough),
    ];

    public void Init()
    {
        var dispatcher = MessageDispatcher.Instance();
        MessageHelper.AddListener<int>(MessageName.MN_LotteryTypeChange, SetLotType);
        MessageHelper.AddListener<int>(MessageName.MN_LotteryTimesChange, SetLotTimes);
        dispatcher.m_SendLotteryRequest += SendLotRequest;
        Array.ForEach(Messages, message => dispatcher.RegeditMsgFunc((int)message.Id, message.Handle));
        Array.ForEach(Events, heard => dispatcher.RegeditEventFunc((int)heard.Type, heard.Handle));
    }

    public void Exit()
    {
        var dispatcher = MessageDispatcher.Instance();
        MessageHelper.RemoveListener<int>(MessageName.MN_LotteryTypeChange, SetLotType);
        MessageHelper.RemoveListener<int>(MessageName.MN_LotteryTimesChange, SetLotTimes);
        dispatcher.m_SendLotteryRequest -= SendLotRequest;
        Array.ForEach(Messages, message => dispatcher.UnRegeditMsgFunc((int)message.Id, message.Handle));
        Array.ForEach(Events, heard => dispatcher.UnRegeditEventFunc((int)heard.Type, heard.Handle));
    }

    /// <summary>Cards that were drawn but not looked at are announced once the player is back in the city.</summary>
    public void Update()
    {
        var windows = UIManager.Instance();
        if (m_ShowCards.Count + _passedOver.Count > 0 && windows.IsUIOpen(FULLSCREENUI.UI_MAIN, true)
            && !windows.IsUIOpen(FULLSCREENUI.UI_Dialog, true) && Game.Instance()?.IsLoadingScene() != true)
        {
            _passedOver.ForEach(Announce);
            _passedOver.Clear();
            m_ShowCards.ForEach(static card => Announce(card.cardId));
            ShowCardsComplete();
        }
    }

    public void SetLotType(int nType) => m_nLotType = nType;

    public void SetLotTimes(int times) => m_nTimes = times;

    public int GetLotType() => m_nLotType;

    public int GetLotTimes() => m_nTimes;

    public int GetDirty() => m_nDirty;

    public List<CardStatus> GetShowCards() => m_ShowCards;

    public int GetLotteryNguidByCsvid(int csvid) => m_kCardCsvidToNguid.GetValueOrDefault(csvid, SYSCardSystem.INVALID_GUID);

    public void SetLotMixerList(CSReqMixerLottery reqMixer) => m_ReqMixer = reqMixer;

    public void SetLotTypeExtraReward(int index, int type)
    {
        if (index is >= 0 and < m_MaxTypeCount)
        {
            m_nLotTypeState[index] = type;
        }
    }

    public int GetLotTypeExtraReward(int index) => m_nLotTypeState.ElementAtOrDefault(index);

    /// <summary>There is room for one general, or for five; otherwise the player is told.</summary>
    public bool CheckCard(bool isSingleLottery)
    {
        var fits = SYSCardSystem.Instance().GetAllCardGuid().Count + (isSingleLottery ? 1 : CardsOfLargeDraw)
            <= SYSCardSystem.MAX_CARD_COUNT;
        if (!fits)
        {
            UIManager.Instance().ShowMessageUI(ConstString.Lan("CardCopiesFull"), MessageBoxType.Normal);
        }

        return fits;
    }

    /// <summary>There is room for one weapon, or for ten; otherwise the player is told.</summary>
    public bool CheckWeapon(bool isSingleLottery)
    {
        var weapons = SYSMagicWeapon.Instance();
        var fits = weapons.GetMagicWeaponList().Count <= weapons.MAX_WEAPON_COUNT - (isSingleLottery ? 1 : WeaponsOfLargeDraw);
        if (!fits)
        {
            SYSInfoSystem.ToastKey("WeaponFull");
        }

        return fits;
    }

    /// <summary>Why the chosen draw can't be sent; none when it can.</summary>
    public string? CheckLotteryValue()
    {
        var (info, type) = (SYSInfoSystem.Instance(), (ECardLotteryType)m_nLotType);
        if (SYSCardSystem.Instance().GetAllCardGuid().Count > SYSCardSystem.MAX_CARD_COUNT - m_nTimes)
        {
            return ConstString.Lan("CardCopiesFull");
        }

        if (CSVLotteryType.Instance().GetItem(m_nLotType) is null && type is not (CLT_Mixer or CLT_Sheet))
        {
            return "CSV Error";
        }

        var price = CheckedPrice(type);
        return info.bBuyWithoutCheckOfClient || price.Count == 0 || info.GetResourceNum(price.Kind, 0) >= price.Count * m_nTimes
            ? null
            : type == CLT_Normal ? ConstString.Lan("FreeTimesOut")
            : ConstString.LanFormat("UI_ResourceNotEnough", info.GetResourceName(price.Kind, -1, 0, 0));
    }

    /// <summary>None when the request went out, else why not.</summary>
    public string? SendLotRequest()
    {
        if (CheckLotteryValue() is { } why)
        {
            return why;
        }

        switch ((ECardLotteryType)m_nLotType)
        {
            case CLT_Sheet:
                AskAtOnce(m_ReqSheet, ProtocolType.CS_REQ_SHEET_LOTTERY, ProtocolType.SC_SHEET_LOTTERY, CountRefusal);
                break;
            case CLT_Mixer:
                AskAtOnce(m_ReqMixer, ProtocolType.CS_REQ_MIXER_LOTTERY, ProtocolType.SC_ACQ_MIXER_LOTTERY, CountRefusal);
                break;
            default:
                var request = new CSLotteryCard
                {
                    prototype = (int)ProtocolType.CS_LOTTERY_CARD,
                    lotteryType = m_nLotType,
                    times = m_nTimes,
                };
                AskAtOnce(request, ProtocolType.CS_LOTTERY_CARD, ProtocolType.SC_LOTTERY_CARD, CountRefusal);
                break;
        }

        return null;
    }

    public void OnRecieve_SCLotteryCard(int iMsgType, Stream kStream) =>
        TakeCards(Wire.Read<SCLotteryCard>(kStream), static (first, others) =>
            MessageHelper.Broadcast<Card?, Card[]>(MessageName.MN_LotteryCardRsp, first, others));

    public void SetAutoLockCard(List<OneCard> cards)
    {
        foreach (var card in cards is [{ guid: 0 }, ..] ? cards.Skip(1) : cards.Take(1))
        {
            if (CSVCard.Instance().GetItem(card.cardID)?.nRare == 1 && !SYSCardSystem.IsResCard(card.cardID))
            {
                m_kAutoLockCards.Add(card.guid);
            }
        }
    }

    public void LockCardOnGet(int guid)
    {
        if (m_kAutoLockCards.Remove(guid))
        {
            SYSCardSystem.Instance().OnReqLockCard(guid);
        }
    }

    public void ShowCardsComplete()
    {
        m_ShowCards.Clear();
        Send(new CSLotteryComplete { text = "" }, ProtocolType.CS_LOTTERY_COMPLETE);
    }

    /// <summary>
    /// Five cards that the player left unseen before he logged out. After a lost connection they may still wait to be announced.
    /// </summary>
    public void OnLotteryUnfinish()
    {
        if (m_ShowCards.Count + _passedOver.Count == 0
            && PlayerData.Instance().GetGameEvent()?.intparam is { Count: CardsOfLargeDraw } cards)
        {
            cards.ForEach(Announce);
        }
    }

    public void OnEventNotOpen() => Refuse("out_of_buy_period");

    public void OnEventResNotEnough() => Refuse("UI_CupCountry_ZhuChengResourceNotEnough");

    public void OnCardNotMatch() => Refuse("UI_CardShop_CardNotMatch");

    private static void AskAtOnce(object? request, ProtocolType id, ProtocolType answer, Action? refused = null)
    {
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)answer, 0, WaitEndsAfter);
        Send(request, id, refused);
    }

    /// <summary>What one draw takes, for the draws whose price is known here.</summary>
    private static Reward CheckedPrice(ECardLotteryType type) => type switch
    {
        CLT_Normal => new(ERewardType.RT_LotCardCount, 0, 1),
        CLT_RMB => new(ERewardType.RT_SilverCoin, 0, 1),
        CLT_GOD => new(ERewardType.RT_GodValue, 0, PointsPerDraw),
        >= CLT_Wei and <= CLT_Qun => new(ERewardType.RT_GoldCoin, 0, 1),
        CLT_GodTicket => new(ERewardType.RT_GodTicket, 0, PointsPerDraw),
        _ => default,
    };

    private static Card CardOf(OneCard card) => new(card.cardID, card.caredLevel, card.cardAdvLevel, 0, 0, 0);

    private static void Announce(int card) =>
        SYSInfoSystem.Instance().AddNotice((int)ERewardType.RT_Card, 1, (int)ERewardSourceType.RST_Lottery_Card, card);

    /// <summary>No cards will come, so nobody has to wait for them.</summary>
    private void Refuse(string reason)
    {
        SYSMsgWaitSystem.Instance().DestroyOpenedBaffle();
        SYSInfoSystem.ToastKey(reason);
        CountRefusal();
    }

    private void CountRefusal() => Refusals++;

    /// <summary>A first card with a guid was won and the rest are for show; without one it is the other way round.</summary>
    private void TakeCards(SCLotteryCard? reply, Action<Card, Card[]> tell)
    {
        if (reply?.lieCard is not [var first, .. var others] cards)
        {
            return;
        }

        m_kCardCsvidToNguid.Clear();

        // Cards that are only for show have no guid, and the same general may be among those that were won.
        foreach (var card in cards.OrderBy(static card => card.guid == 0))
        {
            m_kCardCsvidToNguid.TryAdd(card.cardID, card.guid);
        }

        _passedOver.AddRange(m_ShowCards.Select(static card => card.cardId));
        m_ShowCards.Clear();
        if (first.guid == 0)
        {
            m_ShowCards.AddRange(others.Select(static card =>
                new CardStatus(card.cardID, card.caredLevel, card.cardAdvLevel,
                    SYSCardSystem.Instance().Collected(card.cardID))));
        }

        tell(CardOf(first), [.. others.Select(CardOf)]);
        m_nDirty++;
        if (m_CardIsAutoLock)
        {
            SetAutoLockCard(cards);
        }
    }
}
