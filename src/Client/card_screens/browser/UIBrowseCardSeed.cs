/*
 * Fills one list row with either a small or a big card and handles its tap. RefreshData makes the
 * card once through MakeCard and afterwards only passes new row data to it. The mark component
 * beside the card carries the choosing, and OnTap either hands the tap to it or opens the card in
 * the browser.
 */
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A row of either list of the card browser; it makes its small or big card when it is first filled.</summary>
public class UIBrowseCardSeed : UIDragBaseItem
{
    private const float BigScale = 0.505f;

    [Layout] public UICardBrowse m_kBrowser;

    /// <summary>
    /// MakeCard sets one of _small and _big and leaves the other null; that is why RefreshData
    /// addresses both with ?. and only one reacts.
    /// </summary>
    private UISmallCard? _small;
    private UIPlayerCard? _big;
    private UISelectCard? _mark;

    public override void RefreshData()
    {
        var row = (CardBrowseData)Data!;
        _mark = _mark.OrNull() ?? MakeCard();
        _mark.Owner.Name = $"Card{row.index}";
        // For a general guidOrcsvid is a guid, for a material a table id, so the two need
        // different setters.
        if (row.cardType == ECardType.CT_Normal)
        {
            _small.OrNull()?.SetGuid(row.guidOrcsvid);
            _big.OrNull()?.SetCardGuid(row.guidOrcsvid, null, EBigCardDisplayType.DT_Small);
        }
        else
        {
            _small.OrNull()?.SetResCard(row.guidOrcsvid);
            _big.OrNull()?.SetResCard(row.guidOrcsvid, EBigCardDisplayType.DT_Small);
        }

        _small.OrNull()?.IsChoosing = row.isCheck;
        _mark.SetIndex(row.index);
        // Set on every refresh, because a reused row may have been in the other mode before.
        _mark.Enabled = row.isCheck;
        _mark.SetSelectActive(row.isCheck);
    }

    /// <summary>
    /// The place of the row decides: below the browser's m_kDragPanel it gets a small card,
    /// elsewhere a big one scaled to 0.505. The handlers are attached here, once for each card
    /// made.
    /// </summary>
    private UISelectCard MakeCard()
    {
        UISelectCard mark;

        // The list that the row stands in may be filling it after the player has switched to the other one.
        if (m_kBrowser.m_kDragPanel.Owner.GetAllBelow<UIBrowseCardSeed>(true).Contains(this))
        {
            _small = UICardFactory.SmallCardIn(Owner);
            var small = _small.Owner.Add<UISelectItemCard>();
            small.SetUISmallCard(_small);
            mark = small;
        }
        else
        {
            _big = UICardFactory.PlayerCardIn(Owner);
            _big.Transform.LocalScale = new Vector3(BigScale, BigScale, 1);
            var big = _big.Owner.Add<UISelectBigItemCard>();
            big.SetUIBigCard(_big);
            mark = big;
        }

        UIEventListener.Get(mark.Owner).onClick = OnTap;
        mark.Owner.GetOrAdd<SingleClick>();
        UIMotion.RaiseRow(Owner, 0);
        return mark;
    }

    private void OnTap(SceneObject go)
    {
        // Read at the moment of the tap, since the row may have been given other data since the
        // card was made.
        var row = (CardBrowseData)Data!;
        if (row.isCheck)
        {
            _mark!.OnCardClick(go);
        }
        else if (row.cardType == ECardType.CT_Normal)
        {
            m_kBrowser.OpenCard(row.index);
        }
    }
}
