using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The mixer: spare generals that fit its terms go in, and a draw comes out.</summary>
public class UICardShopMixerLottery : Component
{
    private const int NoticeMargins = 15;

    /// <summary>Where the slots stand, for one to six generals.</summary>
    private static readonly Vector2[][] _slotPlaces =
    [
        [new(230, 0)],
        [new(170, 0), new(290, 0)],
        [new(110, 55), new(230, 0), new(350, 55)],
        [new(110, 55), new(230, 130), new(350, 55), new(230, 0)],
        [new(110, 130), new(230, 100), new(350, 130), new(170, -25), new(290, -25)],
        [new(110, 130), new(230, 100), new(350, 130), new(110, 0), new(230, -30), new(350, 0)],
    ];

    [Layout] public SceneObject[] m_kCardSlotList = [];
    [Layout] public UILabel[] m_kCardSlotLevel = [];
    [Layout] public SceneObject[] m_kCardSlotLevelBg = [];
    [Layout] public UILabel m_kLabNotice;
    [Layout] public UILabel m_kLabOdds;
    [Layout] public UISprite m_kSprBg;
    [Layout] public UICommonButton m_kBtnAutoFill;

    public List<int> m_kSelectCardList = [];

    private readonly List<UIPortraitByGuid> m_kCardPortraitList = [];
    private int m_kActivityId;
    private CSVMixerLottery.Item? m_kMixerItem;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    private int m_kCardFilterCount => Math.Clamp(m_kMixerItem?.nCardNumCost ?? 0, 0, _slotPlaces.Length);

    public void RefreshUI()
    {
        m_kSelectCardList.RemoveAll(static guid => Cards.FindOneCard(guid) is null);
        foreach (var (place, slot) in m_kCardSlotList.Index())
        {
            slot.SetActive(place < m_kCardFilterCount);
            if (slot.Active)
            {
                ShowSlot(place);
            }
        }

        if (m_kSelectCardList.Count > 0 && m_kMixerItem is { } mixer)
        {
            m_kBtnAutoFill.Offer(ConstString.Lan("UI_CardShop_LotteryOnce"), mixer.Price, OnConfirm);
        }
        else
        {
            // Filling costs nothing, and a price of nothing lights the button again.
            m_kBtnAutoFill.Offer(ConstString.Lan("UT_GeneralSoul17"), new(ERewardType.RT_Money, 0, 0), OnAutoFill,
                ConstString.Lan("UI_CardShop_AutoFill"));
        }

        m_kLabOdds.text = DrawSteps.Odds(ECardLotteryType.CLT_Mixer);
        m_kLabNotice.text = string.Join('\n', [ConstString.Lan("UI_CardSheetShop_Tip06"), .. TermLines()]);
        m_kSprBg.height = m_kLabNotice.height + NoticeMargins * 2;
    }

    /// <summary>The weakest that fit.</summary>
    public void OnAutoFill()
    {
        if (m_kMixerItem is null)
        {
            SYSInfoSystem.ToastKey("out_of_buy_period");
        }
        else if (Candidates(m_kMixerItem).Run() is var fitting && fitting.Count < m_kCardFilterCount)
        {
            SYSInfoSystem.ToastKey("OfferingCardIsInSufficient");
        }
        else
        {
            OnCardSelectUIOK(fitting[..m_kCardFilterCount]);
        }
    }

    public void OnAddCard()
    {
        if (m_kMixerItem is not null && UIManager.Instance().ShowSelectCardUI().OrNull()?.Get<UICardSelect>() is { } picker)
        {
            picker.m_eventOnCardSelect += OnCardSelectUIOK;
            picker.m_eventOnCardSelectCancel += OnCardSelectUIOK;
            picker.SetParams(Candidates(m_kMixerItem), ESelectMode.SM_Multi, ESelectSortType.SST_None, m_kCardFilterCount,
                ConstString.Lan("AdvancedOfferingEnough"), m_kSelectCardList, false, true);
        }
    }

    public void OnCardSelectUIOK(List<int> kList)
    {
        m_kSelectCardList = [.. kList];
        RefreshUI();
    }

    public void OnConfirm()
    {
        if (m_kMixerItem is null || m_kSelectCardList.Count < m_kCardFilterCount)
        {
            SYSInfoSystem.ToastKey(m_kMixerItem is null ? "out_of_buy_period" : "OfferingCardIsInSufficient");
            return;
        }

        DrawSteps.Choose(ECardLotteryType.CLT_Mixer);
        var price = m_kMixerItem.Price;
        if (!SYSLotteryCard.Instance().CheckCard(true) || !DrawSteps.CanPay(price.Count, price.Kind))
        {
            return;
        }

        if (Cards.UsedUpWith(m_kSelectCardList) is { Length: > 0 } lost)
        {
            UIManager.Instance().AskBeforeLoss(UICost.Question(lost + ConstString.Lan("Draw_MixerAsk"), price), Draw);
        }
        else
        {
            Draw();
        }

        void Draw()
        {
            SYSLotteryCard.Instance().SetLotMixerList(
                new CSReqMixerLottery { activity_id = m_kActivityId, card_list = [.. m_kSelectCardList] });
            DrawSteps.DrawOne();
        }
    }

    protected override void OnSwitchedOn()
    {
        var activity = SYSActivitySystem.Instance().OpenRow(EActivityType.EAT_LotteryMixer);
        (m_kActivityId, m_kMixerItem) = (activity?.id ?? 0, CSVMixerLottery.Instance().GetItem(activity?.nParam1 ?? 0));
        m_kSelectCardList = [];

        // The slots and the button below this object wake after it.
        CallLater(nameof(RefreshUI), 0);
    }

    private static CardListGenerator Candidates(CSVMixerLottery.Item mixer)
    {
        var terms = MixerTerms.Of(mixer);
        return CardChoices
            .Where((_, card) => card.CsvCard is { } row && !Cards.IsSpecialCard(row.id)
                && terms.Admits(row, card.GetAdvancedLevel(), card.GetLevel()))
            .KeepSpare()
            .SortedBy(
                new CardQualityComparer(CardQualityComparer.QUALITY_SORT_TYPE.QST_SML_IN_FRONT),
                new CardRareComparer(CardRareComparer.RARE_SORT_TYPE.LST_SML_IN_FRONT),
                new CardAbilityComparer(ECardAbility.CA_Zhanli, CardAbilityComparer.ABILITY_SORT_TYPE.ZST_SML_IN_FRONT, 0),
                new CardIdComparer(CardIdComparer.ID_SORT_TYPE.IST_BIG_IN_FRONT));
    }

    private void ShowSlot(int place)
    {
        m_kCardSlotList[place].Transform.LocalPosition = new Vector3(_slotPlaces[m_kCardFilterCount - 1][place], 0);
        if (m_kCardPortraitList.Count <= place)
        {
            m_kCardPortraitList.Add(UICardFactory.OwnPortraitIn(m_kCardSlotList[place]));
        }

        var card = place < m_kSelectCardList.Count ? Cards.FindOneCard(m_kSelectCardList[place]) : null;
        m_kCardPortraitList[place].Owner.SetActive(card is not null);
        m_kCardSlotLevelBg[place].SetActive(card is not null);
        m_kCardSlotLevel[place].text = card is null ? "" : StringHelper.Level(card.GetLevel());
        if (card is not null)
        {
            m_kCardPortraitList[place].SetGuid(m_kSelectCardList[place]);
            m_kCardPortraitList[place].SetKilled(false);
        }
    }

    private IEnumerable<string> TermLines()
    {
        var terms = m_kMixerItem is null ? null : MixerTerms.Of(m_kMixerItem);
        (string Key, int? Term, Func<int, string> Name)[] lines =
        [
            ("Qualtiy", terms?.Quality, static term => Cards.GetCardQuailtyName((ECardQuality)term)),
            ("MilitaryType", terms?.Arms, static term => Cards.GetCardMiliName((EMiliType)term)),
            ("CardBrowse_Advanced", terms?.Advance, Cards.GetCardAdvLevelName),
            ("Country", terms?.Country, static term => Cards.GetCardCountryName((ENation)term)),
            ("UI_CardSheetShop_Tip08", terms?.Level, static term => StringHelper.Level(term) + ConstString.Lan("UI_CardSheetShop_Tip16")),
            ("UI_CardSheetShop_Tip09", terms?.Line, Cards.GetCardUnCommonName),
        ];
        return lines.Where(static line => line.Term is not null)
            .Select(static line =>
                ConstString.LanFormat("UI_CardSheetShop_Tip07", ConstString.Lan(line.Key), line.Name(line.Term!.Value)));
    }
}
