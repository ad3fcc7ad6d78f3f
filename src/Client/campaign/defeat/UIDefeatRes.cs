using Engine;
using Shared;
using Widgets;
using static Client.EResItemType;

namespace Client;

/// <summary>Where generals, souls and tech points come from, a page for each.</summary>
public class UIDefeatRes : Component
{
    [Layout] public UISprite m_kBg;
    [Layout] public UISprite m_kBtnCard;
    [Layout] public UISprite m_kBtnCardCoul;
    [Layout] public UISprite m_kBtnTech;
    [Layout] public UIDefeatResItem[] m_kResItem = [];

    public EResPageType m_ePageType;

    private static readonly (EResItemType Source, ELimitIndex? Needs)[][] _pages =
    [
        [(RIT_LevelByWarrior, null), (RIT_Lottery, ELimitIndex.LI_CardLottery), (RIT_Challenge, ELimitIndex.LI_BossBattle)],
        [(RIT_LevelByCardSoul, null), (RIT_Decompose, ELimitIndex.LI_CardDecompose), (RIT_ResProduce, ELimitIndex.LI_Manor)],
        [(RIT_Mall, null), (RIT_Hero, ELimitIndex.LI_Hero)],
        [],
    ];

    private UISprite[] Tabs => [m_kBtnCard, m_kBtnCardCoul, m_kBtnTech];

    public void Init()
    {
        foreach (var (page, tab) in Tabs.Index())
        {
            tab.Owner.SetActive(SYSDefeatGuideSystem.Instance().IsPageOpen((EResPageType)page));
            UIEventListener.Get(tab.Owner).onClick = _ => SetPageType((EResPageType)page);
        }

        SetPageType(m_ePageType);
    }

    public void SetPageType(EResPageType ePage)
    {
        m_ePageType = ePage;
        m_kBg.Sprite = $"lose_bg3_{Math.Min((int)ePage + 1, Tabs.Length)}";
        foreach (var (page, tab) in Tabs.Index())
        {
            tab.Alpha = page == (int)ePage ? 1 : 0.55f;
        }

        var sources = _pages[(int)ePage];
        foreach (var (place, entry) in m_kResItem.Index())
        {
            var isOffered = place < sources.Length && (sources[place].Needs is not { } system || system.IsOpen());
            entry.SetType(isOffered ? sources[place].Source : RIT_None);
        }
    }
}
