using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Files some arrivals in the form in which activity and level screens read them.</summary>
public partial class PlayerData
{
    public readonly Dictionary<int, GameEvent> m_kDataAnswer = [];
    public readonly Dictionary<int, GameEvents> m_kDataMainCityEvent = [];
    public readonly Dictionary<int, Card> m_kShopCardShow = [];
    public readonly Dictionary<int, int> m_kShopCardRecharge = [];
    public readonly Dictionary<int, int> m_kShopCardHasGot = [];
    public GameEvent m_kDataJiuyan = new();
    public Card? m_kShopRewardCard;
    public int m_iRepeatBattleCount;
    public int m_iRepeatBattleBuyNum;

    private const int ShopSlots = 5;

    public void OnRedPocketDataUpdate()
    {
        if (GetDataObject<GameEvent>(DataTypeIndex.DTI_Jiuyan) is { } banquet
            && Enum.IsDefined((ECSBanquetSubType)banquet.eventtype))
        {
            m_kDataJiuyan = banquet;
        }
    }

    public void OnAnswerDataUpdate()
    {
        if (GetDataObject<GameEvent>(DataTypeIndex.DTI_Answer) is { intparam: [var activity, ..] } answer)
        {
            m_kDataAnswer[activity] = answer;
        }
    }

    public void OnMainCityEventDataUpdate()
    {
        if (GetDataObject(DataTypeIndex.DTI_MainCityEvent) is GameEvents { int64param: [var activity, ..] } events)
        {
            m_kDataMainCityEvent[unchecked((int)activity)] = events;
        }
    }

    public void OnShopDataUpdate()
    {
        var shop = GetDataObject<SCRechargeReward>(DataTypeIndex.DTI_Shop)!;
        shop.cards ??= [];
        switch (shop.rspType)
        {
            case (int)EShopCardList.All:
                shop.cards.ForEach(AddOneShopCard);
                break;
            case (int)EShopCardList.Reward:
                if (shop.cards is [var card])
                {
                    m_kShopRewardCard = new Card(card.cardID, card.cardLevel, card.cardAdvLevel, 0, 0, 0);
                    AddOneShopCard(card);
                }

                break;
            default:
                DebugEx.LogError("unexist type.");
                break;
        }

        IncreaseDirtyFlag(DataTypeIndex.DTI_Shop);
    }

    public void AddOneShopCard(SCShopCardData card)
    {
        var slot = card.goodsid;
        if (slot is >= 0 and < ShopSlots)
        {
            m_kShopCardShow[slot] = new Card(card.cardID, card.cardLevel, card.cardAdvLevel, 0, 0, 0);
            m_kShopCardRecharge.Remove(slot);
            if (card.consumeCount >= 0)
            {
                m_kShopCardRecharge[slot] = card.consumeCount;
                m_kShopCardHasGot.Remove(slot);
                if (Enum.IsDefined((EShopCardStatus)card.cardStatus))
                {
                    m_kShopCardHasGot[slot] = card.cardStatus;
                    return;
                }
            }
        }

        DebugEx.LogError("error server data.");
    }

    public Card? GetShopShowCardByShopID(int iIndex) => Find(m_kShopCardShow, iIndex, "have not got shop card id ");

    public int GetRechargeNum(int iIndex) => Find(m_kShopCardRecharge, iIndex, "have not got shop recharge limit id ");

    public int GetShopCardStatus(int iIndex) => Find(m_kShopCardHasGot, iIndex, "have not got shop card status id ");

    public Card? GetFreeRewardCard() => m_kShopRewardCard;

    public void OnRepeatBattleCount()
    {
        if (GetGameEvent() is { eventtype: (int)EGameEvent.GE_RepeatBattle, intparam: [var count, var bought, ..] })
        {
            m_iRepeatBattleCount = count;
            m_iRepeatBattleBuyNum = bought;
            MessageHelper.Broadcast(MessageName.MN_UseGoods);
        }
    }

    private static T? Find<T>(Dictionary<int, T> slots, int index, string missing)
    {
        if (!slots.TryGetValue(index, out var found))
        {
            DebugEx.LogError(missing + index);
        }

        return found;
    }
}
