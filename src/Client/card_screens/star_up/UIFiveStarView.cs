using Engine;
using Shared;

namespace Client;

/// <summary>All forms that generals can star up to, series by series, each beside the general it comes from.</summary>
public class UIFiveStarView : UIScriptBase
{
    [Layout] public SceneObject m_kAnchor;
    [Layout] public UT_UIScrollView m_kList;
    [Layout] public SceneObject m_kItem;

    private List<(string Key, List<int> Forms)> _series = [];
    private int _tab = -1;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_FiveStarView);

    protected override void OnFirstFrame()
    {
        var manager = UIManager.Instance();
        manager.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Jade, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan("CardStar_Title"));
        manager.AddAnchorButtomToPanel(m_kAnchor, UIHelp.HelpItem.HI_AdvanceStarView)
            ?.SetContent(ConstString.Lan("CardStar_Hint"));
        CardLook.FitColumns(m_kList);

        _series =
        [
            ("FilterQualityGold", Cards.GetAdvStarCardListByQuality(ECardQuality.CQ_Gold)),
            ("FilterDiamondSubQualityJueXin", Cards.GetAdvStarDiamondCardListBySubType(EDiamondSubQuality.DSQ_JueXing)),
            ("FilterDiamondSubQualityDuotian", Cards.GetAdvStarDiamondCardListBySubType(EDiamondSubQuality.DSQ_DuoTian)),
            ("FilterDiamondSubQualityDisanxi", Cards.GetAdvStarDiamondCardListBySubType(EDiamondSubQuality.DSQ_Disanxi)),
            ("FilterSubQualitChaoFan", Cards.GetAdvStarDiamondCardListBySubType(EDiamondSubQuality.DSQ_ChaoFan)),
        ];
        _series.RemoveAll(static series => series.Forms.Count == 0);
        var advised = SYSRedPoint.Instance().GetCardAdvId();
        var first = Math.Max(0, _series.FindIndex(series => series.Forms.Contains(advised)));
        var names = _series.ConvertAll(static series => ConstString.Lan(series.Key));
        manager.AddAnchorLeftToPanel(m_kAnchor)?.SetLeftTabDataForLua(names, tab =>
        {
            _tab = tab;
            List();
        }, first, "");
        this.Watch(Cards.GetDirtyFlag, List);
    }

    private void List()
    {
        var advised = SYSRedPoint.Instance().GetCardAdvId();
        var forms = (_series.ElementAtOrDefault(_tab).Forms ?? []).Select(CSVCard.Instance().GetItem).OfType<CSVCard.Item>()
            .OrderByDescending(form => form.id == advised)
            .ThenByDescending(static form => UIAdvStar.Parents(form).Run().Count > 0).ToList();
        CardLook.Fill(m_kList, m_kItem, forms,
            (_, index) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_AdvStar, forms[index].id, 0));
    }
}
