using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The cards that the player has, and all that he has ever had.</summary>
public partial class SYSCardSystem
{
    public Dictionary<int, Card> m_kCardMap = [];
    public byte[] m_kCollectArray = new byte[100];
    public byte[] m_kSkinAvatarCollectArray = new byte[100];
    public int m_nDirtySelf;

    public void Init() => MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_MYCARDS, OnRecieveCardData);

    public int GetDirtyFlag() => m_nDirtySelf;

    public Card? FindOneCard(int guid) => m_kCardMap.GetValueOrDefault(guid);

    public bool Collected(int nCsvId) => BitOperator.GetBitFlag(m_kCollectArray, CSVCard.Instance().GetItem(nCsvId)?.nIndex ?? 0);

    public byte[] GetSkinArr() => m_kSkinAvatarCollectArray;

    public bool IsSpecialCard(int nCSVId) => CSVCardSpecial.Instance().GetItem(nCSVId) is { nIconFlag: not 0 } row && row.id != row.nSrcCardID;

    public static Card? ParseOneCardFromProto(OneCard? kOneCard) => kOneCard is not { } card ? null
        : new Card(card.cardID, card.caredLevel, card.cardAdvLevel, card.cardSkinId, card.mingmenLvl, card.mingweiExp) { m_bLock = card.locked, m_nSchoolSkill = card.schoolSkillId };

    /// <summary>Parts that the message lacks stay as they are.</summary>
    public void OnRecieveCardData(int iMsgType, Stream kStream)
    {
        if (NetReciever.DeserializeResetPosition<SCDataCards>(kStream, true) is { } told)
        {
            m_kCardMap = told.cards?.ToDictionary(static card => card.guid, static card => ParseOneCardFromProto(card)!) ?? m_kCardMap;
            m_kCollectArray = told.arrCollectFlag ?? m_kCollectArray;
            m_kSkinAvatarCollectArray = told.arrSkinCollectFlag ?? m_kSkinAvatarCollectArray;
            m_nDirtySelf++;
        }
    }

    public List<int> GetAllAvatarCSVCardList() => [.. CSVCard.Instance().m_kItems.Values.Where(static row => row.nIndex != 0).Select(static row => row.id)];

    /// <summary>The best first. An empty filter lets all pass.</summary>
    public List<int> GetCardPhotoList(List<int> kSubQuality, List<int> kQuality, List<int> kMiliType, List<int> kGender, List<int> kCountry, List<int>? kCards)
    {
        static bool Passes(List<int> filter, int value) => filter.Count == 0 || filter.Contains(value);
        List<int> cards = (kCards ?? GetAllAvatarCSVCardList()).FindAll(id => CSVCard.Instance().GetItem(id) is { } row && (kCards is not null || row.nOnlyAvatar == 0)
            && Passes(kSubQuality, row.nSubQuality) && Passes(kQuality, row.nQuality) && Passes(kMiliType, row.nMiliType) && Passes(kGender, row.nGender) && Passes(kCountry, row.nCountry));
        SortListByQualityAndZhanli(cards);
        return cards;
    }

    public void SortListByQualityAndZhanli(List<int> kList) => kList.Sort(CompareQualityAndZhanliFunc);

    public int CompareQualityAndZhanliFunc(int m1, int m2) => CSVCard.Instance().GetItem(m1) is { } a && CSVCard.Instance().GetItem(m2) is { } b
        ? (b.nQuality, b.fForce + b.fIntelligence + b.fTroops).CompareTo((a.nQuality, a.fForce + a.fIntelligence + a.fTroops))
        : 0;

    public string GetCardIconOutline(int nQuality, int nSubQuality) => "UI/Border/" + (nQuality, nSubQuality) switch
    {
        (5, 3 or 4) => "icon_cardborder_niming_Tex",
        (6, _) => "icon_cardborder15_Tex",
        ( >= 1 and <= 5, _) => $"icon_cardborder{nQuality}_Tex",
        _ => "icon_cardEmpty_Tex",
    };
}
