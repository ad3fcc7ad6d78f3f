using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// Two generals of one quality, and what would pass from the left one to the right one: growth and stones, or an awakening.
/// </summary>
public class UICardSmriti : Component
{
    [Layout] public UICardSlot m_kGiver;
    [Layout] public UICardSlot m_kReceiver;
    [Layout] public UIValueChange m_kGiverValues;
    [Layout] public UIValueChange m_kReceiverValues;
    [Layout] public UISmritiPrice m_kPrice;

    // The panel without these two passes an awakening.
    [Layout(Optional = true)] public UICheckBox? m_kTickGrowth;
    [Layout(Optional = true)] public UICheckBox? m_kTickStones;

    private bool _hasSent;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    private bool PassesAwakening => m_kTickGrowth == null;

    private bool PassesGrowth => m_kTickGrowth.OrNull() is { value: true };

    private bool PassesStones => m_kTickStones.OrNull() is { value: true };

    private ECardSmritiType Type => PassesAwakening ? ECardSmritiType.CST_JUEXING_CHANGE
        : !PassesStones ? ECardSmritiType.CST_NORMAL
        : PassesGrowth ? ECardSmritiType.CST_NORMAL_AND_STONES
        : ECardSmritiType.CST_STONES;

    public void OnPass()
    {
        if (m_kReceiver.Card is not { } receiver || m_kGiver.Card is not { } giver)
        {
            SYSInfoSystem.ToastKey(m_kReceiver.Card is null ? "CardSmriti_ReceiverFirst" : "CardSmriti_GiverNext");
        }
        else if (Growth(After(receiver, giver).Receiver).SequenceEqual(Growth(receiver)))
        {
            SYSInfoSystem.ToastKey("CardSmriti_NothingToPass");
        }
        else
        {
            m_kPrice.Ask("CardSmriti_Ask",
                () => _hasSent = Cards.SmritiCard(m_kReceiver.Guid, m_kGiver.Guid, Smriti.Level, Type));
        }
    }

    protected override void OnFirstFrame()
    {
        m_kReceiver.Tapped = PickReceiver;
        m_kGiver.Tapped = PickGiver;
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_SmritiCard), () =>
        {
            if (_hasSent)
            {
                _hasSent = false;
                Owner.SendUp(nameof(UISmriti.OnSmritiDone));
                Show(m_kReceiver.Guid, 0);
            }
        });
        this.Watch(() => (Cards.GetDirtyFlag(), SYSInfoSystem.Instance().GetAssetDirty(), PassesGrowth, PassesStones),
            () => Show(m_kReceiver.Guid, m_kGiver.Guid));
    }

    /// <summary>All that can pass, as numbers.</summary>
    private static int[] Growth(Card card) =>
        [card.GetLevel(), card.GetAdvancedLevel(), Cards.CurrentLight(card), card.GetJueXingActive() ? card.GetJueXingExp() : -1];

    private static int[]? Rows(int guid, Card? card) => card is null ? null
        : [.. Growth(card)[..^1], card.GetJueXingActive() ? card.GetJueXingLevel() : 0, CardValues.Of(guid, card).Power];

    private void PickReceiver()
    {
        var cards = CardChoices.Where((_, card) => !PassesAwakening
            || (Awakening.IsPossible(card.Record) && !card.GetJueXingActive()));
        UICardSelect.PickOne(cards.SortedBy(CardChoices.BestQualityFirst(), CardChoices.StrongestFirst()),
            ConstString.Lan("CardSmriti_PickReceiver"), guid => Show(guid, 0));
    }

    private void PickGiver()
    {
        if (m_kReceiver.Card is not { } receiver)
        {
            SYSInfoSystem.ToastKey("CardSmriti_ReceiverFirst");
            return;
        }

        var cards = CardChoices.Where((guid, card) =>
            guid != m_kReceiver.Guid && card.Quality() == receiver.Quality() && (!PassesAwakening || card.GetJueXingActive()));
        UICardSelect.PickOne(cards.SortedBy(CardChoices.StrongestFirst()), ConstString.Lan("CardSmriti_PickGiver"),
            guid => Show(m_kReceiver.Guid, guid));
    }

    private void Show(int receiverGuid, int giverGuid)
    {
        m_kReceiver.Show(receiverGuid);
        m_kGiver.Show(giverGuid);
        var (receiver, giver) = (m_kReceiver.Card, m_kGiver.Card);
        var after = receiver is null || giver is null ? default : After(receiver, giver);
        m_kReceiverValues.Show(Rows(receiverGuid, receiver), Rows(receiverGuid, after.Receiver));
        m_kGiverValues.Show(Rows(giverGuid, giver), Rows(giverGuid, after.Giver));

        var gems = 0;
        if (giver is not null)
        {
            SYSCardSystem.GetSmritiNeedDiamond(giver, Smriti.Level, out gems,
                PassesAwakening ? Type : ECardSmritiType.CST_NORMAL);
        }

        m_kPrice.Show(gems);
    }

    private (Card Receiver, Card Giver) After(Card receiver, Card giver)
    {
        var (gains, loses) = (receiver.Clone(), giver.Clone());
        if (PassesAwakening)
        {
            gains.SetJuexingInfo(true, giver.GetJueXingExp(), null);
            loses.SetJuexingInfo(false, 0, null);
        }

        if (PassesGrowth)
        {
            Smriti.PassGrowth(gains.Record, loses.Record);
        }

        if (PassesStones)
        {
            Smriti.PassStones(gains.Record, loses.Record);
        }

        return (gains, loses);
    }
}
