using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Which tabs a card has, which of them are open, and their pages.</summary>
public partial class UICardOperation
{
    private static readonly Dictionary<EBtnType, TabRule> _tabs = new()
    {
        [EBtnType.EBT_Detail] = new("CardOperation_Detail", null, static _ => true, static ui => ui.ShowCardDetail()),
        [EBtnType.EBT_Upgrade] =
            new("CardOperation_Upgrade", ELimitIndex.LI_CardUpgrade, static _ => true,
                static ui => ui.ShowCardUpgrade(), ERedPoint.CardLevel, SYSRedPoint.CanLevelUp),
        [EBtnType.EBT_Advance] = new("BuduiUI_Advcanced", ELimitIndex.LI_Advance,
            static card => card.Quality() <= CardLook.Gold, static ui => ui.ShowCardAdvance()),
        [EBtnType.EBT_Stone] =
            new("UI_CardOpreation_Title04", ELimitIndex.LI_Stone, static _ => true,
                static ui => ui.ShowCardStone(), ERedPoint.CardGrowth, SYSRedPoint.CanRaiseStone),
        [EBtnType.EBT_Warrior] = new("UI_CardOpreation_Title05", ELimitIndex.LI_Training,
            static card => CSVTrainingWarriorInfo.Instance().GetItem(card.GetCsvId()) is not null,
            static ui => ui.ShowCardTraining(), ERedPoint.CardGrowth, SYSRedPoint.CanTakeBook),
        [EBtnType.EBT_JueXing] = new("UI_CardOpreation_Title07", ELimitIndex.LI_JueXing,
            static card => Awakening.IsPossible(card.Record), static ui => ui.ShowCardJueXing()),
        [EBtnType.EBT_RebelFate] = new("UI_Rebel_Fate_01", ELimitIndex.LI_RebelFate,
            static card => RebelFate.Talents(card.Record).Count > 0, static ui => ui.ShowRebelFate()),
        [EBtnType.EBT_Destiny] =
            new("UI_CardOpreation_Destiny", null, static card => Destiny.IsPossible(card.Record), static ui => ui.ShowDestiny()),
    };

    private readonly Dictionary<EBtnType, Component?> _pages = [];
    private UIAnchorLeft? _tabBar;
    private List<EBtnType> _offered = [];

    public enum EBtnType
    {
        EBT_Detail = 0,
        EBT_Upgrade = 1,
        EBT_Advance = 2,
        EBT_Stone = 3,
        EBT_Warrior = 4,
        EBT_JueXing = 5,
        EBT_RebelFate = 6,
        EBT_Destiny = 7,
    }

    public EBtnType Tab => (EBtnType)m_nParam1;

    /// <summary>Offers the tabs that the card can ever use, and shows the page of the current one.</summary>
    public void InitBtnTypeItems()
    {
        var card = Cards.FindOneCard(Guid)!;
        List<EBtnType> offered = [.. _tabs.Keys.Where(tab => _tabs[tab].Fits(card))];
        var first = offered.Contains(Tab) ? Tab : EBtnType.EBT_Detail;
        if (offered.SequenceEqual(_offered))
        {
            // Rebuilding the bar would let it slide in again with every card.
            _tabBar!.ShowBtnTypeFormIndex(offered.IndexOf(first));
            return;
        }

        _offered = offered;
        var bar = offered.ToDictionary(static tab => (int)tab,
            static tab => UIManager.Instance().GetTabData("", false, true, (int)tab, null));
        _tabBar!.SetLeftTabData(bar, SelectTab, (int)first);
    }

    private void SelectTab(int index)
    {
        if (WhyClosed((EBtnType)index) is { } reason)
        {
            SYSInfoSystem.Toast(reason);
            _tabBar!.ShowBtnTypeFormIndex(index != m_nParam1 ? Math.Max(0, _offered.IndexOf(Tab)) : 0);
            return;
        }

        var isNew = index != m_nParam1 || !_pages.ContainsKey(Tab);
        m_nParam1 = index;
        if (!_pages.TryGetValue(Tab, out var shown))
        {
            _pages[Tab] = shown = LoadPage();
        }

        foreach (var (tab, page) in _pages)
        {
            page?.Owner.SetActive(tab == Tab);
        }

        var needsAllRoom = Tab == EBtnType.EBT_Warrior && shown != null;
        m_kStage.SetActive(!needsAllRoom);
        m_kPageFrame.SetActive(!needsAllRoom);
        Cards.SetIsShowCard(!needsAllRoom, index);
        FillPage();
        MarkTabs();
        if (isNew && shown != null)
        {
            UIMotion.TurnPage(shown.Owner);
        }
    }

    private Component? LoadPage()
    {
        var page = _tabs[Tab].Load(UIManager.Instance());
        UIManager.Instance().AddChild(m_kMiddle, page?.Owner);

        // The group that fades when the page turns. The panel that a page has on its own goes once it has a parent.
        page?.Owner.GetOrAdd<UIGroup>();
        if (page is UICardWarriorsOpreation)
        {
            page.Transform.LocalPosition = new Vector3(-293, 0, 0);
        }

        return page;
    }

    private void FillPage()
    {
        switch (_pages.GetValueOrDefault(Tab))
        {
            case UICardDetail detail:
                detail.SetCardData(Cards.FindOneCard(Guid), Guid, null, true);
                break;
            case ICardPage page:
                page.SetCardData(Guid);
                break;
            case UICardWarriorsOpreation training:
                training.SetData(Guid);
                break;
            case UIScript script:
                script.CallMethod("set_data", Guid);
                break;
        }
    }

    private string? WhyClosed(EBtnType tab) =>
        _tabs[tab].Limit is { } limit && !limit.IsOpen()
            ? SYSInfoSystem.Instance().GetSystemOpenDesc((int)limit)
        : tab == EBtnType.EBT_Stone && !CardStones.AreOpen(Cards.FindOneCard(Guid)!.Record)
            ? ConstString.Lan("UI_CARD_STONELIMIT")
        : null;

    /// <summary>A closed tab is dim but can be tapped, so that it can say why.</summary>
    private void MarkTabs()
    {
        foreach (var item in _tabBar!.Owner.GetAllBelow<UIAnchorLeftItem>())
        {
            var tab = (EBtnType)item.GetKey();
            var (rule, isOpen) = (_tabs[tab], WhyClosed(tab) is null);
            item.Owner.Name = $"{tab}";
            item.Rename(isOpen ? ConstString.Lan(rule.Key) : $"[8a7c68]{ConstString.Lan(rule.Key)}[-]");
            item.m_kRedPoint!.SetActive(_showsRedDots && isOpen && rule.RedDot is not null
                && ScriptMgr.Instance().CallScript("GetRedPointData", rule.RedDot) is [true, ..]
                && rule.Wants?.Invoke(Guid, Cards.FindOneCard(Guid)!) != false);
        }
    }

    /// <param name="Limit">The system that must be open.</param>
    /// <param name="Fits">Whether a card can ever use the tab.</param>
    /// <param name="Wants">Whether the red dot, which is worked out for all commanders together, is for this one.</param>
    private sealed record TabRule(string Key, ELimitIndex? Limit, Func<Card, bool> Fits, Func<UIManager, Component?> Load,
        ERedPoint? RedDot = null, Func<int, Card, bool>? Wants = null);
}
