using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Whom to see in which town, and for what. A tap sends the player there on foot.</summary>
public class UINav : UIScriptBase
{
    /// <summary>The script global that names who has just begun to offer something.</summary>
    private const string News = "NewNavNPCOpen";

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UIScrollArea m_kScroll;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UINavItem m_kItem;
    [Layout] public SceneObject m_kBtnFindPlayer;

    private readonly List<UINavItem> _rows = [];

    private static UIManager Screens => UIManager.Instance();

    public void OnTitleReturn() => Screens.CloseUI(FULLSCREENUI.UI_NAV);

    protected void OnFindPlayer() => Screens.ShowUI(FULLSCREENUI.UI_REMOTE_PLAYER, 0, 0);

    protected override void OnFirstFrame()
    {
        Screens.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan(UIComingWindow.TitleKey(FULLSCREENUI.UI_NAV)));
        m_kBtnFindPlayer.SetActive(Screens.Stands(FULLSCREENUI.UI_REMOTE_PLAYER));
        var towns = CSVNavNPC.Instance().m_kItems.Values.Select(row => CSVNPC.Instance().GetItem(row.iNPCID))
            .OfType<CSVNPC.Item>().GroupBy(npc => npc.iMapID)
            .ToDictionary(town => town.Key, town => town.Where(npc => UINavItem.OffersOf(npc).Any()).ToList());
        var tabs = towns.Keys.ToDictionary(map => map,
            map => Screens.GetTabData(ConstString.Lan($"Nav_Town{map}"), false, true, -1, null));
        var here = CityHelper.CurrentMap();
        Screens.AddAnchorLeftToPanel(m_kAnchor)?.SetLeftTabData(tabs, map => Show(towns[map]),
            towns.ContainsKey(here) ? here : towns.Keys.First());
    }

    private void Show(List<CSVNPC.Item> people)
    {
        var news = ScriptMgr.Instance().GlobalValue(News) as double?;
        UIRows.Fill(_rows, m_kItem, m_kGrid.Owner, people.Count, (row, i) =>
        {
            row.SetData(people[i], news == people[i].id);
            UIEventListener.Get(row.Owner).onClick = _ => GoTo(people[i]);
        });
        m_kGrid.Reposition();
        m_kScroll.ResetPosition();
    }

    private void GoTo(CSVNPC.Item person)
    {
        ScriptMgr.Instance().RegisterGlobalValue(News, 0);
        OnTitleReturn();
        CityHelper.WalkTo(person.id);
    }
}
