/*
 * Shows a filtered grid of generals in one of two modes, which the window's first parameter
 * selects. OnFirstFrame sets up title, hint, filter and columns and then calls List, which runs
 * again each time the filter is confirmed. List asks the mode's own system for the ids, turns them
 * into rows for UICardPhotoItem and updates the count.
 */
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The album: every general there is, or with <see cref="ECardPhotoType.CPT_LotteryCard"/> the pool of a draw.</summary>
public class UICardPhoto : UIScriptBase
{
    [Layout] public SceneObject m_kAnchor;
    [Layout] public UT_UIScrollView m_kList;
    [Layout] public SceneObject m_kItem;
    [Layout] public SceneObject m_kNoCards;
    [Layout] public UILabel m_kLabCount;
    [Layout] public SceneObject m_kBtnFilter;
    [Layout] public UICardFilter m_kFilter;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    /// <summary>
    /// Read from the window's parameter on each use; in this mode m_nParam2 is passed on to choose
    /// the pool.
    /// </summary>
    private bool IsPool => m_nParam1 == (int)ECardPhotoType.CPT_LotteryCard;

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CardPhoto);

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Blood,
            ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan(IsPool ? "CardPhoto_Pool" : "CardPhoto_Title"));
        UIManager.Instance().AddAnchorButtomToPanel(m_kAnchor, UIHelp.HelpItem.HI_None)
            ?.SetContent(ConstString.Lan(IsPool ? "CardPhoto_Hint" : "CardPhoto_Missing"));
        UIEventListener.Get(m_kBtnFilter).onClick = _ => m_kFilter.Open();
        m_kFilter.Confirmed += List;
        CardLook.FitColumns(m_kList);
        // The filter calls List only when it is confirmed, so the first fill has to be asked for
        // here.
        List();
    }

    private void List()
    {
        var (series, quality, arms) =
            (Chosen(ECardFilterRow.Series), Chosen(ECardFilterRow.Quality), Chosen(ECardFilterRow.Arms));
        var (gender, country) = (Chosen(ECardFilterRow.Gender), Chosen(ECardFilterRow.Country));
        var ids = IsPool
            ? SYSLotteryCard.Instance().GetLotteryCardPhotoList(m_nParam2, series, quality, arms, gender, country)
            : Cards.GetCardPhotoList(series, quality, arms, gender, country, null);
        // Rows keep the order and number of the ids; the tap handler below relies on that when it
        // looks up ids[index]. A pool row counts as collected, so it is never grey, and carries
        // its rate; an album row has an empty rate.
        var rows = ids.ConvertAll(id => IsPool
            ? new UICardPhotoItem.Photo(id, true, SYSLotteryCard.Instance().GetLotteryCardPhotoRatioByCardID(id))
            : new UICardPhotoItem.Photo(id, Cards.Collected(id), ""));
        CardLook.Fill(m_kList, m_kItem, rows, (_, index) => Cards.ShowCardTip(ids[index], false, false, false, 0));
        m_kNoCards.SetActive(ids.Count == 0);
        // The pool's number is that of the filtered ids, while the album's is asked for without
        // the filter's choices.
        m_kLabCount.text = IsPool
            ? ConstString.Lan("UI_CardBrowse_02") + ids.Count
            : ConstString.LanFormat("CardPhoto_Count", Cards.GetCardCollectCount());

        List<int> Chosen(ECardFilterRow row) => m_kFilter.Chosen(row);
    }
}
