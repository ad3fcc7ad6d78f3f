using Shared;

namespace Client;

/// <summary>All generals that the player has ever had, and the lists of the album.</summary>
public partial class SYSCardSystem
{
    private const int BitsOfAByte = 8;

    public bool Collected(int nCsvId) => BitOperator.GetBitFlag(m_kCollectArray, Row(nCsvId)?.nIndex ?? 0);

    /// <summary>Without the pictures that are only avatars, which the album doesn't list either.</summary>
    public int CollectCount()
    {
        var onlyAvatars = Rows.Where(static row => row is { nIndex: not 0, nOnlyAvatar: not 0 }).Select(static row => row.nIndex);
        return Enumerable.Range(0, m_kCollectArray.Length * BitsOfAByte).Except(onlyAvatars)
            .Count(index => BitOperator.GetBitFlag(m_kCollectArray, index));
    }

    public float GetCardCollectPercent() => (float)CollectCount() / Math.Max(1, Rows.Count);

    public string GetCardCollectCount() => $"{CollectCount()}/{GetAllPhotoCSVCardList().Count}";

    public int GetCardnIndexByCSVId(int nId) => Row(nId)?.nIndex ?? -1;

    public byte[] GetSkinArr() => m_kSkinAvatarCollectArray;

    public List<int> GetAllPhotoCSVCardList() => IdsWhere(static row => row is { nIndex: not 0, nOnlyAvatar: 0 });

    public List<int> GetAllAvatarCSVCardList() => IdsWhere(static row => row.nIndex != 0);

    /// <summary>
    /// The album's cards, or the given ones, that pass the filters; the best first.
    /// An empty filter lets all pass.
    /// </summary>
    public List<int> GetCardPhotoList(List<int>? kDiamondSubQualityFilter, List<int>? kQualityFilter,
        List<int>? kMilitypeFilter, List<int>? kGenderFilter,
        List<int>? kCountryFilter, List<int>? kSpecialCardList)
    {
        List<int> cards = [.. kSpecialCardList ?? GetAllPhotoCSVCardList()];
        FilterList(ECardFilterType.ECFT_DiamondSubQuailty, kDiamondSubQualityFilter, cards);
        FilterList(ECardFilterType.ECFT_Quailty, kQualityFilter, cards);
        FilterList(ECardFilterType.ECFT_MiliType, kMilitypeFilter, cards);
        FilterList(ECardFilterType.ECFT_Gender, kGenderFilter, cards);
        FilterList(ECardFilterType.ECFT_Country, kCountryFilter, cards);
        SortListByQualityAndZhanli(cards);
        return cards;
    }

    public void FilterList(ECardFilterType eType, List<int>? kFilterParams, List<int> kList)
    {
        if (kFilterParams is { Count: > 0 })
        {
            kList.RemoveAll(id =>
                Row(id) is not { } row || ValueOf(row) is not (>= 0 and var value) || !kFilterParams.Contains(value));
        }

        int ValueOf(CSVCard.Item row) => eType switch
        {
            ECardFilterType.ECFT_DiamondSubQuailty => row.nSubQuality,
            ECardFilterType.ECFT_Quailty => row.nQuality,
            ECardFilterType.ECFT_MiliType => row.nMiliType,
            ECardFilterType.ECFT_Gender => row.nGender,
            ECardFilterType.ECFT_Country => row.nCountry,
            _ => -1,
        };
    }

    public void SortListByQualityAndZhanli(List<int> kList) => kList.Sort(CompareQualityAndZhanliFunc);

    public int CompareQualityAndZhanliFunc(int m1, int m2) => Row(m1) is not { } one || Row(m2) is not { } other ? 0
        : one.nQuality != other.nQuality ? other.nQuality - one.nQuality
        : other.fForce + other.fIntelligence + other.fTroops - (one.fForce + one.fIntelligence + one.fTroops);
}
