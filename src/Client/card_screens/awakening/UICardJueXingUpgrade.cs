/*
 * Collects spare cards for an awakened one and sends them to be fed. OnSlot and OnAuto both end in
 * Choose, which stores the list in _feed and calls Show to draw the bars, texts and portraits.
 * OnFeed checks the list, asks before a loss and sends the request; the gains come back later as a
 * message. WhyFull guards all three buttons, and Show must have stored the guid before any of them
 * is used.
 */
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Feeding spare generals to an awakened one.</summary>
public class UICardJueXingUpgrade : Component
{
    [Layout] public UICardEntry m_kSkill;
    [Layout] public UILabel m_kLabAwakeLevel;
    [Layout] public UILabel m_kLabBonus;
    [Layout] public UISlider m_kExpBar;
    [Layout] public UISlider m_kAheadBar;
    [Layout] public UILabel m_kLabExp;
    [Layout] public UILabel m_kLabHint;
    [Layout] public SceneObject[] m_kSlots;

    private readonly List<UIPortraitByGuid> _portraits = [];
    /// <summary>
    /// Guids of the chosen cards, in slot order. Choose keeps the list that it is given and doesn't
    /// copy it, so the removal in Show changes that same list.
    /// </summary>
    private List<int> _feed = [];
    private int _guid;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    private static SYSJueXing Awaker => SYSJueXing.Instance();

    private Card Card => Cards.FindOneCard(_guid)!;

    /// <summary>Why feeding would be wasted; none while it isn't.</summary>
    private string? WhyFull =>
        Card.GetJueXingLevel() >= Awakening.LevelByQuality((ECardQuality)Card.Quality()) ? ConstString.Lan("CardAwake_AtTop")
        : Card.GetJueXingLevel() >= Awaker.GetJueXingMaxLv(Card)
            ? ConstString.LanFormat("CardAwake_NeedsLight", NextLevel?.needLight, Cards.CurrentLight(Card))
        : null;

    /// <summary>
    /// Null when the table has no row for the next level; Show then works with a need of 0 and
    /// draws a full bar.
    /// </summary>
    private CSVCardJuexingLevel.Item? NextLevel => CSVCardJuexingLevel.Instance().GetItem(Card.GetJueXingLevel() + 1);

    public void Show(int guid, Card card)
    {
        // Runs before _guid is overwritten, as it compares the two: another card empties the
        // choice, while a refresh of the same card only drops those that no longer exist, such as
        // the ones just eaten.
        _feed.RemoveAll(fed => guid != _guid || Cards.FindOneCard(fed) is null);
        _guid = guid;
        ShowSkill(m_kSkill, card);
        var (level, bonus) = (card.GetJueXingLevel(), Awaker.GetCardTalentItem(card, 0));
        m_kLabAwakeLevel.text =
            ConstString.LanFormat("CardAwake_Level", level, Awakening.LevelByQuality((ECardQuality)card.Quality()));
        m_kLabBonus.text = ConstString.LanFormat("CardAwake_Bonus", bonus?.addWu, bonus?.addZhi, bonus?.addBing,
            bonus?.addRetinue);

        // The table's exp is a running total, so the start of this level is taken off. With a
        // start of 100, a next level at 300 and 150 held, has is 50 and needs is 200.
        var start = CSVCardJuexingLevel.Instance().GetItem(level)?.nNeedExp ?? 0;
        var (has, needs, ahead) =
            (card.GetJueXingExp() - start, (NextLevel?.nNeedExp ?? start) - start, Awaker.GetExpOfCard(_feed));
        m_kExpBar.value = needs > 0 ? (float)has / needs : 1;
        // Shows held and chosen exp together, cut at a full bar. With 50 held, 100 ahead and 200
        // needed it stands at 0.75, and the bar above at 0.25.
        m_kAheadBar.value = needs > 0 ? Math.Min(1, (float)(has + ahead) / needs) : 1;
        m_kLabExp.text = needs <= 0 ? "" : ahead > 0 ? $"{has:N0} [fff08a]+{ahead:N0}[-]/{needs:N0}" : $"{has:N0}/{needs:N0}";
        m_kLabHint.text = WhyFull is { } full ? CardLook.Wanted(full, false) : ConstString.Lan("CardAwake_FeedHint");

        // The portraits are made on the first Show and reused afterwards.
        if (_portraits.Count == 0)
        {
            _portraits.AddRange(m_kSlots.Select(UICardFactory.OwnPortraitIn));
        }

        foreach (var (place, portrait) in _portraits.Index())
        {
            portrait.SetGuid(_feed.ElementAtOrDefault(place));
            // Comes after SetGuid, which switches the object by whether it finds a card; here the
            // number of chosen cards decides, and slots past it stay hidden.
            portrait.Owner.SetActive(place < _feed.Count);
        }
    }

    public void OnSlot()
    {
        // The test for a full card comes first, so no picker opens when feeding would be wasted.
        if (IsFull() || UIManager.Instance().ShowSelectCardUI()?.Get<UICardSelect>() is not { } picker)
        {
            return;
        }

        var order = new CardSorter();
        order.AddDecomposeSorter();
        // The card that is being fed can't be among its own food.
        var spare = CardChoices.Where((guid, _) => guid != _guid).KeepSpare();
        spare.SetSorter(order);
        picker.SetParams(spare, ESelectMode.SM_Multi, ESelectSortType.SST_None,
            Awakening.MostFedAtOnce, ConstString.Lan("CardAwake_FiveAtMost"), _feed, false, false);
        // The choice arrives by this event; until then _feed and the display stay unchanged.
        picker.m_eventOnCardSelect += Choose;
    }

    public void OnAuto()
    {
        if (IsFull())
        {
            return;
        }

        // The result is stored even when it is empty, so it replaces an earlier choice by hand;
        // the toast then tells why the slots are bare.
        Choose(Awaker.GetAutoSelectCard(_guid));
        if (_feed.Count == 0)
        {
            SYSInfoSystem.ToastKey("CardAwake_NoSpare");
        }
    }

    public void OnFeed()
    {
        if (IsFull())
        {
            return;
        }

        // An empty text means that UsedUpWith has nothing to report. Together with no gold card or
        // better in the list, that lets the feeding start without a question.
        var lost = Cards.UsedUpWith(_feed);
        if (_feed.Count == 0)
        {
            // An empty choice ends here and never reaches the request.
            SYSInfoSystem.ToastKey("PleaseSelectCardFirst");
        }
        else if (_feed.Exists(static guid => Cards.FindOneCard(guid)?.Quality() >= CardLook.Gold))
        {
            UIManager.Instance().AskBeforeLoss(lost + ConstString.Lan("CardAwake_AskPrecious"), Feed, null);
        }
        else if (lost.Length > 0)
        {
            UIManager.Instance().AskBeforeLoss(lost + ConstString.Lan("CardAwake_Ask"), Feed, null);
        }
        else
        {
            Feed();
        }
    }

    /// <summary>
    /// Shared with the unlock panel, so it takes everything from its arguments and touches no state
    /// of this tab. Without a skill in the table the entry is hidden.
    /// </summary>
    internal static void ShowSkill(UICardEntry entry, Card card)
    {
        var skill = CSVPassiveSkill.Instance().GetItem(Awaker.OnGetJueXingSkillId(card));
        entry.Owner.SetActive(skill is not null);
        if (skill is not null)
        {
            // Has to run first: the text below is read back from the label that it fills, and the
            // picture is set after it. For ES_XiongShi that text is replaced; a buff of 0.15 is
            // shown as 15.
            entry.ShowPassive(skill, card);
            entry.m_kMedal.SetPicture(Awaker.GetCardJueXingSkillTex(card));

            // The battle has begun by then: more soldiers come as a shield.
            var text = (EPassiveSkill)skill.nType == EPassiveSkill.ES_XiongShi
                ? ConstString.LanFormat("CardAwake_Reserves", $"{skill.fTroopBuffs * 100:0.#}")
                : entry.m_kEntryText.text;
            entry.m_kEntryText.text = text + "\n" + ConstString.Lan("CardAwake_When");
        }
    }

    protected override void OnCreated() => this.Listen<List<int>>(MessageName.MN_JueXing_EatCard, TellGains);

    /// <param name="gains">For each card its exp, and whether that was a lucky double.</param>
    private static void TellGains(List<int> gains)
    {
        // The list is flat, two numbers for each card: [120, 0, 240, 1] gives two cards, a sum of
        // 360 and one lucky double.
        var cards = gains.Chunk(2).ToList();
        var lucky = cards.Count(static gain => gain is [_, not 0]);
        SYSInfoSystem.Toast(
            ConstString.LanFormat(lucky > 0 ? "CardAwake_FedLucky" : "CardAwake_Fed", cards.Sum(static gain => gain[0]), lucky));
        CardLook.Play(ResourcePaths.AudioPath.UI_UPGRADE);
    }

    /// <summary>
    /// Not a silent test: it also toasts the reason, so call it once for each tap.
    /// </summary>
    private bool IsFull()
    {
        if (WhyFull is { } reason)
        {
            SYSInfoSystem.Toast(reason);
        }

        return WhyFull is not null;
    }

    private void Choose(List<int> feed)
    {
        _feed = feed;
        Show(_guid, Card);
    }

    private void Feed() => Awaker.OnReqUpgradeCard(_guid, _feed);
}
