using velmorprotocol;

namespace Shared;

/// <summary>Turning a general into the next form, whose row names him as its parent.</summary>
public static class StarUp
{
    /// <summary>A card is this general, or his higher form.</summary>
    public static bool IsOf(int general, int cardId) =>
        cardId == general || CSVCard.Instance().GetItem(cardId)?.nParentID == general;

    /// <summary>The highest forms ask for an awakening, the others for level and advance.</summary>
    public static bool IsReady(OneCard parent, CSVCard.Item form) => form.nQuality == (int)ECardQuality.CQ_ShiningStar
        ? parent.juexingActive
        : parent.cardAdvLevel >= form.nParentLimStage && parent.caredLevel >= form.nParentLimLevel;

    /// <summary>Pieces in the third and fourth series, else a card; none for gold forms and where the row names none.</summary>
    public static Reward? Material(
        CSVCard.Item form) => ((ECardQuality)form.nQuality, (EDiamondSubQuality)form.nSubQuality) switch
        {
            (ECardQuality.CQ_Gold, _) => null,
            (ECardQuality.CQ_Diamond, EDiamondSubQuality.DSQ_Disanxi) =>
                new Reward(ERewardType.RG_REBEL_FATE_PIECE, form.id, form.nAdvResAmt),
            (_, EDiamondSubQuality.DSQ_ChaoFan) => new Reward(ERewardType.RG_TIANMIN_PIECE, form.id, form.nAdvResAmt),
            _ => form.nMaterialID == 0 ? null : new Reward(ERewardType.RT_Card, form.nMaterialID, 1),
        };

    /// <summary>The price, and where the new form begins. All diamond generals share one row.</summary>
    public static CSVCardAdvanceLevel.Item? Step(OneCard parent)
    {
        var quality = parent.Quality();
        return CSVCardAdvanceLevel.Instance().m_kItems.Values.FirstOrDefault(row => row.nQuality == (int)quality
            && (quality == ECardQuality.CQ_Diamond || (row.nCardLevel == parent.caredLevel
                && row.nStage == parent.cardAdvLevel)));
    }

    /// <summary>A diamond general keeps his level, which one row can't tell for all.</summary>
    public static int LevelAfter(OneCard parent, CSVCardAdvanceLevel.Item step) =>
        parent.Quality() == ECardQuality.CQ_Diamond ? parent.caredLevel : step.nFinalLevel;
}
