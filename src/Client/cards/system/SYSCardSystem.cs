using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The player's generals: the store, and how the server's messages change it.</summary>
public partial class SYSCardSystem : Singleton<SYSCardSystem>
{
    public const int INVALID_GUID = 0;
    public const int MAX_CARD_COUNT = 500;
    public const int STONE_LEVEL_LIMIT = CardStones.CardLevelNeeded;

    private const int FirstCollectBytes = 100;
    private const int TipPauseSeconds = 1;

    /// <summary>In the order in which the generals came, which lists keep among equals.</summary>
    public OrderedDictionary<int, Card> m_kCardMap = [];

    /// <summary>The cards that are only counted, by table id.</summary>
    public Dictionary<int, int> m_kResourceCard = [];
    public byte[] m_kCollectArray = new byte[FirstCollectBytes];
    public byte[] m_kSkinAvatarCollectArray = new byte[FirstCollectBytes];
    public int m_nDirtySelf;
    public bool m_bIsShowCard = true;
    public int m_nShowType = 1;
    public int m_nShowCardDirtyFlag;

    private static EBrowseCardType mBrowseCardType;

    private readonly int[] arrOriStoneCount = new int[CardStones.Types];
    private int m_nMyAssetDirtyflag;
    private ulong m_nCDTime;

    public static EBrowseCardType MBrowseCardType
    {
        get => mBrowseCardType;
        set
        {
            ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.BrowseBigCard, value == EBrowseCardType.BCT_Big);
            mBrowseCardType = value;
        }
    }

    public void Init()
    {
        var isBig = ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.BrowseBigCard, true);
        mBrowseCardType = isBig ? EBrowseCardType.BCT_Big : EBrowseCardType.BCT_Small;
        var messages = MessageDispatcher.Instance();
        messages.RegeditEventFunc((int)EGameEvent.GE_Card, OnRecieveCardEvent);
        foreach (var id in new[] { EBroadcastType.EB_GetGoldCard, EBroadcastType.EB_CardAdvanced, EBroadcastType.EB_CardAdvStar })
        {
            SYSBroadcastSystem.Instance().RegisterParseFunc((int)id, CardBroadcastParse);
        }

        InitLists();
        messages.RegeditMsgFunc((int)ProtocolType.CS_CARD_ADVSTAR_REQUEST, OnAdvStarSuccess);
        messages.RegeditMsgFunc((int)ProtocolType.CS_CARD_UPGRADE, OnUpgradeSuccess);
        messages.RegeditMsgFunc((int)ProtocolType.CS_CARD_ADVANCED, OnAdvanceSuccess);
        messages.RegeditMsgFunc((int)ProtocolType.CS_CARDSTONE_UPGRADE, OnStoneUpgrade);
        messages.RegeditMsgFunc((int)ProtocolType.CS_CARD_SMRITI_REQUEST, OnRecSmritiCard);
        messages.RegeditMsgFunc((int)ProtocolType.SC_CARD_LOCK, OnRecLockCard);
        messages.RegeditMsgFunc((int)ProtocolType.SC_MYCARDS, OnRecieveCardData);
        Wire.Listen<GameEvent>(ProtocolType.SC_PLAYER_SET_SHOW_CARD,
            static shown => PlayerData.Instance().SetShowCardID(shown.intparam.At(0)));
    }

    public void Update()
    {
        if (TakeStoneCounts())
        {
            MessageHelper.Broadcast(MessageName.MN_BaseAsset_Update);
        }

        if (m_nCDTime != 0 && UT_TimeSystem.Instance().GetServerTimeSpan(m_nCDTime) > TipPauseSeconds)
        {
            m_nCDTime = 0;
        }
    }

    public int GetDirtyFlag() => m_nDirtySelf;

    public void SetIsShowCard(bool flag, int nType)
    {
        (m_bIsShowCard, m_nShowType) = (flag, nType);
        m_nShowCardDirtyFlag++;
    }

    /// <summary>What the message carries replaces the old data as a whole; what it lacks stays.</summary>
    public void OnRecieveCardData(int iMsgType, Stream kStream)
    {
        if (Wire.Read<SCDataCards>(kStream) is not { } told)
        {
            return;
        }

        Take(ref m_kCardMap,
            told.cards is null ? null : new(told.cards.Select(static card => KeyValuePair.Create(card.guid, Stored(card)))));
        Take(ref m_kResourceCard, told.res?.ToDictionary(static pile => pile.key, static pile => pile.value));
        Take(ref m_kCollectArray, told.arrCollectFlag);
        Take(ref m_kSkinAvatarCollectArray, told.arrSkinCollectFlag);

        // The server's lists end at their last bit; what is collected later needs room behind it.
        Array.Resize(ref m_kCollectArray, Math.Max(m_kCollectArray.Length, FirstCollectBytes));
        Array.Resize(ref m_kSkinAvatarCollectArray, Math.Max(m_kSkinAvatarCollectArray.Length, FirstCollectBytes));
    }

    public void OnRecUpdateOneCard(OneCard kOneCard)
    {
        m_kCardMap[kOneCard.guid] = Stored(kOneCard);
        m_nDirtySelf++;
    }

    /// <summary>A general of another player, or of another message; he isn't stored.</summary>
    public static Card? ParseOneCardFromProto(OneCard? kOneCard)
    {
        if (kOneCard is not { } told)
        {
            return null;
        }

        var card = told is { arrStoneLevel: not null, arrStoneStar: not null }
            ? WithStones(told)
            : new Card(told.cardID, told.caredLevel, told.cardAdvLevel, told.cardSkinId, told.mingmenLvl, told.mingweiExp);
        return Completed(card, told, told.juexingTalent is not null);
    }

    public void OnRecieveCardEvent()
    {
        if (PlayerData.Instance().GetGameEvent()
            is not { eventtype: (int)EGameEvent.GE_Card, intparam: [var code, .. var numbers] })
        {
            return;
        }

        var operation = (ECardOperation)code;
        if (operation == ECardOperation.CO_Collect)
        {
            numbers.FindAll(ValidCsvId).ForEach(id => BitOperator.SetBitFlag(m_kCollectArray, GetCardnIndexByCSVId(id), true));
        }
        else if (operation == ECardOperation.CO_SkinCol)
        {
            numbers.ForEach(index => BitOperator.SetBitFlag(m_kSkinAvatarCollectArray, index, true));
        }
        else if (numbers is not [var guid, var id, var level, var advance, var index, var value, ..]
            || !Apply(new SyncInfo(operation, guid, id, level, advance, index, value)))
        {
            return;
        }

        m_nDirtySelf++;
    }

    public static bool CardBroadcastParse(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput)
    {
        strOutput = "";
        var kind = (EBroadcastType)nBroadcastID;
        if (kind is < EBroadcastType.EB_GetGoldCard or > EBroadcastType.EB_CardAdvStar)
        {
            return false;
        }

        if (strParam is not [var player] || intParam.Count != (kind == EBroadcastType.EB_CardAdvanced ? 2 : 1))
        {
            DebugEx.LogError("card broadcast param count error");
            return false;
        }

        strOutput = Row(intParam[0]) is not { } row ? "" : kind switch
        {
            EBroadcastType.EB_GetGoldCard =>
                ConstString.LanFormat(Instance().IsSpecialCard(row.id) ? "SpecialBroadcastFormat" : "GoldBroadcastFormat",
                    player, row.strName),
            EBroadcastType.EB_CardAdvStar => ConstString.LanFormat("UI_ShineStar_Broadcast", player, row.strName),
            _ when UTF8String.ms_arrFilterQuality.ElementAtOrDefault(row.nQuality - 1) is { } quality
                && UTF8String.ms_strAdvLevel.ElementAtOrDefault(intParam[1] - 1) is { } advance =>
                ConstString.LanFormat("AdvanceCardBroadcastFormat", player, quality, row.strName, advance),
            _ => "",
        };
        return strOutput.Length > 0;
    }

    private static CSVCard.Item? Row(int id) => CSVCard.Instance().GetItem(id);

    private static Card Stored(OneCard told) => Completed(WithStones(told), told, true);

    private static Card WithStones(OneCard told) => new(
        told.cardID, told.caredLevel, told.cardAdvLevel, told.arrStoneLevel, told.arrStoneStar,
            told.locked, told.cardSkinId, told.mingmenLvl, told.mingweiExp);

    private static Card Completed(Card card, OneCard told, bool withAwakening)
    {
        if (withAwakening)
        {
            card.SetJuexingInfo(told.juexingActive, told.juexingExp, told.juexingTalent);
        }

        card.SetSchoolInfo(told.schoolSkillId);
        card.SetRebelFateTalent(told.rebelFateTalent);
        return card;
    }

    private void Take<T>(ref T kept, T? told) where T : class
    {
        if (told is not null)
        {
            kept = told;
            m_nDirtySelf++;
        }
    }

    private bool TakeStoneCounts()
    {
        var changes = PlayerData.Changes(DataTypeIndex.DTI_Base_Assets);
        if (changes == m_nMyAssetDirtyflag
            || PlayerData.Instance().GetDataObject<SCDataMyAssets>(DataTypeIndex.DTI_Base_Assets)?.nStone is not { } stones)
        {
            return false;
        }

        stones.CopyTo(0, arrOriStoneCount, 0, Math.Min(stones.Count, arrOriStoneCount.Length));
        m_nMyAssetDirtyflag = changes;
        return true;
    }

    // False where the change doesn't fit what is stored.
    private bool Apply(SyncInfo change)
    {
        switch (change.eOperation)
        {
            case ECardOperation.CO_Add:
                return Add(change);
            case ECardOperation.CO_Delete:
                return Delete(change);
            case ECardOperation.CO_Upgrade:
                return Change(change, "upgrade", card => Grow(card, change, DataTypeIndex.DTI_UpgradeSuccess));
            case ECardOperation.CO_Advanced:
                return Change(change, "upgrade", card => Grow(card, change, DataTypeIndex.DTI_AdvanceSuccess));
            case ECardOperation.CO_StoneLevel:
                return Change(change, "upgrade", card => card.SetStoneLevel(change.nIndex, change.nValue));
            case ECardOperation.CO_StoneStar:
                return Change(change, "upgrade", card => card.SetStoneStar(change.nIndex, change.nValue));
            case ECardOperation.CO_AdvStar:
                MessageHelper.Broadcast(MessageName.MN_AdvanceStarSucess);
                return Change(change, "advstar", card =>
                {
                    Grow(card, change, null);
                    card.SetSkinId(0);
                });
            case ECardOperation.CO_Compound:
                MessageHelper.Broadcast(MessageName.MN_CompoundSucess);
                return true;
            default:
                return true;
        }
    }

    private bool Add(SyncInfo change)
    {
        if (change.nGuid == INVALID_GUID)
        {
            m_kResourceCard[change.nCsvId] = m_kResourceCard.GetValueOrDefault(change.nCsvId) + 1;
            return true;
        }

        if (!m_kCardMap.TryAdd(change.nGuid, new Card(change.nCsvId, change.nLevel, change.nAdvLevel, 0, 0, 0)))
        {
            DebugEx.LogWarning($"card is in player's data, can not add, guid: {change.nGuid}");
            return false;
        }

        SYSLotteryCard.Instance().LockCardOnGet(change.nGuid);
        return true;
    }

    private bool Delete(SyncInfo change)
    {
        if (change.nGuid != INVALID_GUID)
        {
            return Change(change, "delete", _ => m_kCardMap.Remove(change.nGuid));
        }

        if (!m_kResourceCard.TryGetValue(change.nCsvId, out var count))
        {
            return false;
        }

        m_kResourceCard[change.nCsvId] = count - change.nValue;
        return true;
    }

    private bool Change(SyncInfo change, string deed, Action<Card> apply)
    {
        if (FindOneCard(change.nGuid) is not { } card)
        {
            DebugEx.LogWarning($"card is not in player's data, can not {deed}, guid: {change.nGuid}");
            return false;
        }

        apply(card);
        return true;
    }

    private static void Grow(Card card, SyncInfo change, DataTypeIndex? counter)
    {
        card.SetCsvId(change.nCsvId);
        card.SetLevel(change.nLevel);
        card.SetAdvancedLevel(change.nAdvLevel);
        if (counter is { } raised)
        {
            PlayerData.Instance().IncreaseDirtyFlag(raised);
        }
    }
}
