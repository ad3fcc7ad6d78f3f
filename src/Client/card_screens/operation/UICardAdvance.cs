using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The page on which generals of his quality are given up so that a general advances.</summary>
public class UICardAdvance : Component, ICardPage
{
    public const int MAXSHOW_CARD_COUNT = 6;
    public const int UP_NEED_COUNT = CardPrices.EqualsNeeded;
    public const int ADVLEVEL_CARDLEVEL = CardPrices.LevelsPerAdvance;

    private const string Gain = "[fedc6f]";
    private const float EffectBeforeRequest = 1.5f;
    private const float EffectAfterRequest = 1;
    private const int EffectDepth = 120;

    [Layout] public UILabel m_kCurName;
    [Layout] public UILabel m_kCurWuli;
    [Layout] public UILabel m_kCurZhili;
    [Layout] public UILabel m_kCurBingli;
    [Layout] public UILabel m_kCurSkill;
    [Layout] public SceneObject m_kAdvanceObj;
    [Layout] public UILabel m_kNextName;
    [Layout] public UILabel m_kNextWuli;
    [Layout] public UILabel m_kNextZhili;
    [Layout] public UILabel m_kNextBingli;
    [Layout] public UILabel m_kNextSkill;
    [Layout] public UILabel[] m_kLabGains;
    [Layout] public SceneObject m_kBtnSkillList;
    [Layout] public SceneObject m_kOffering;
    [Layout] public SceneObject m_kHighest;
    [Layout] public SceneObject m_kSeats;
    [Layout] public UISlider m_kWeightBar;
    [Layout] public UILabel m_kLabRule;
    [Layout] public SceneObject m_kLabStarUp;
    [Layout] public UILabel m_kNeedCardSoul;
    [Layout] public SceneObject m_kConfirm;
    [Layout] public UILabel m_kLabConfirm;
    [Layout] public SceneObject m_kAddBtn;
    [Layout] public SceneObject[] m_kAddCardBtn;
    [Layout] public SceneObject m_kAutoSelectBtn;
    [Layout] public SceneObject m_kSelectConfirmBtn;
    [Layout] public UIAdvanceCardSelect m_kSelectPanel;

    private readonly List<UIPortraitByGuid> m_kCardPortraitList = [];
    private int _guid;
    private List<int> m_kSelectCardList = [];
    private int m_kSelectCardWeight;
    private SceneObject? m_FXObj;

    /// <summary>What the player has confirmed and isn't sent yet: he may turn to another card while the effect plays.</summary>
    private (int Guid, List<int> Offered)? _confirmed;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    private Card? m_kCard => Cards.FindOneCard(_guid);

    private int m_kCurCardNeedWeight => m_kCard is { } card ? Needed(card) : 0;

    /// <summary>He hasn't reached his last advance, and enough generals of his quality are spare for the next.</summary>
    public static bool IsPossible(int guid) => Cards.FindOneCard(guid) is { } card
        && card.Quality() <= CardLook.Gold && card.GetAdvancedLevel() < CardPrices.LastAdvance
        && card.GetLevel() >= ADVLEVEL_CARDLEVEL * card.GetAdvancedLevel()
        && Offerable(guid, card).Sum(static spare => Cards.FindOneCard(spare)!.GetWeightByAdvLevel()) >= Needed(card);

    public void SetCardData(int nGuid)
    {
        var card = Cards.FindOneCard(nGuid);
        var fault = card is null ? "Error Guid"
            : card.CsvCard is null ? "Error CSVID"
            : SkillAt(card, card.GetAdvancedLevel()) is null ? "error skill id"
            : null;
        if (fault is not null)
        {
            SYSInfoSystem.Toast(fault);
            return;
        }

        _guid = nGuid;
        if (card!.Quality() == CardLook.Diamond
            || Enumerable.Range(0, CardPrices.LastAdvance + 1).All(advance => SkillAt(card, advance) is not null))
        {
            HideSelectView();
            Owner.SetActive(true);
            ForgetChoice();
        }
    }

    public void OnAddCard(SceneObject? go)
    {
        ShowSelectView(true);
        m_kSelectPanel.SetData(Offerable(_guid, m_kCard!), m_kSelectCardList, m_kCurCardNeedWeight, m_kSelectCardWeight);
    }

    public void OnSelectConfirm(SceneObject? go)
    {
        HideSelectView();
        (m_kSelectCardList, m_kSelectCardWeight) = (m_kSelectPanel.GetSelectCards(), m_kSelectPanel.GetSelectWeight());
        RefreshUI();
    }

    public void HideSelectView() => ShowSelectView(false);

    public void OnShowSkillTips(SceneObject? go) => CardLook.ShowTip(this, SYSInfoSystem.Instance().GetCardSkillDesc(m_kCard));

    public void OnConfirm(SceneObject? go)
    {
        if (m_FXObj.OrNull() is { Active: true } || m_kCard is not { } card)
        {
            return;
        }

        if (m_kSelectCardList.Count == 0)
        {
            OnAddCard(go);
        }
        else if (UICost.Suffices(new Reward(ERewardType.RT_CardSoul, 0, Price(card)), ConstString.Lan("CardSoulNotEnough")))
        {
            AskToOffer(card);
        }
    }

    public void DoAdvance()
    {
        if (_confirmed is var (guid, offered))
        {
            _confirmed = null;
            Cards.AdvancedCard(guid, offered);
        }

        // After a refusal nothing else would end it, and the button would stay dead.
        CallLater(nameof(EndEffect), EffectAfterRequest);
    }

    public void EndEffect() => m_FXObj.OrNull()?.SetActive(false);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kConfirm).onClick = OnConfirm;
        UIEventListener.Get(m_kBtnSkillList).onClick = OnShowSkillTips;
        UIEventListener.Get(m_kAutoSelectBtn).onClick = _ => m_kSelectPanel.AutoSelect();
        UIEventListener.Get(m_kSelectConfirmBtn).onClick = OnSelectConfirm;
        Array.ForEach([m_kAddBtn, .. m_kAddCardBtn], button => UIEventListener.Get(button).onClick = OnAddCard);
        m_kSelectPanel.m_kCloseAction = HideSelectView;
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_AdvanceSuccess), () =>
        {
            EndEffect();
            ForgetChoice();
        });
    }

    /// <summary>A player who closes the page before the effect has ended has confirmed all the same.</summary>
    protected override void OnSwitchedOff()
    {
        if (_confirmed is not null)
        {
            CancelCalls(nameof(DoAdvance));
            DoAdvance();
        }
    }

    private static int Needed(Card card) => UP_NEED_COUNT * card.GetWeightByAdvLevel();

    private static List<int> Offerable(int guid, Card own) => CardChoices.Where((other, card) =>
        other != guid && card.Quality() == own.Quality() && card.GetAdvancedLevel() <= own.GetAdvancedLevel()
            && card.GetUncommon() == 0).KeepSpare().Run();

    private static Card AtAdvance(Card card, int advance)
    {
        var copy = card.Clone();
        copy.SetAdvancedLevel(advance);
        return copy;
    }

    private static string? SkillAt(Card card, int advance) =>
        SYSBattleSystem.Instance().GetCSVSkill(AtAdvance(card, advance).SkillId(), SkillType.NormalSkill)?.strName;

    private void AskToOffer(Card card)
    {
        if (m_kSelectCardWeight < m_kCurCardNeedWeight)
        {
            SYSInfoSystem.ToastKey("OfferingCardIsInSufficient");
        }
        else if (card.GetLevel() < ADVLEVEL_CARDLEVEL * card.GetAdvancedLevel())
        {
            SYSInfoSystem.Toast(UTF8String.GetAdvancedErrorDesc(card.GetAdvancedLevel() + 1));
        }
        else
        {
            var (windows, lost) = (UIManager.Instance(), Cards.UsedUpWith(m_kSelectCardList));
            var question = UICost.Question(lost + ConstString.Lan("UI_Card_AdvanceConfirm"),
                new Reward(ERewardType.RT_CardSoul, 0, Price(card)));
            _ = card.Quality() >= CardLook.Gold || lost.Length > 0
                ? windows.AskBeforeLoss(question, AdvanceDelay)
                : windows.ShowConfirmAskUI(question, AdvanceDelay, null);
        }
    }

    private int Price(Card card) =>
        CardPrices.Advance(card.Record,
            [.. m_kSelectCardList.Select(Cards.FindOneCard).OfType<Card>().Select(static offered => offered.Record)]);

    private void ShowSelectView(bool isOpen)
    {
        m_kSelectPanel.Owner.SetActive(isOpen);
        m_kAutoSelectBtn.SetActive(isOpen);
        m_kSelectConfirmBtn.SetActive(isOpen);
        m_kConfirm.SetActive(!isOpen);
    }

    private void ForgetChoice()
    {
        (m_kSelectCardList, m_kSelectCardWeight) = ([], 0);
        RefreshUI();
    }

    private void RefreshUI()
    {
        if (m_kCard is not { } card)
        {
            return;
        }

        var (advance, now) = (card.GetAdvancedLevel(), CardValues.Of(_guid, card));
        m_kCurName.text = card.Name();
        m_kCurWuli.text = $"{ConstString.Lan("BuduiUI_WuliColon")}    {now.Force:N0}";
        m_kCurZhili.text = $"{ConstString.Lan("BuduiUI_ZhiliColon")}    {now.Intelligence:N0}";
        m_kCurBingli.text = $"{ConstString.Lan("BuduiUI_BingliColon")}    {now.Troops:N0}";
        m_kCurSkill.text = SkillAt(card, advance) ?? "";

        var canAdvance = advance < CardPrices.LastAdvance && card.Quality() != CardLook.Diamond;
        m_kAdvanceObj.SetActive(canAdvance);
        m_kOffering.SetActive(canAdvance);
        m_kHighest.SetActive(!canAdvance);
        if (canAdvance)
        {
            var after = AtAdvance(card, advance + 1);
            var next = CardValues.Of(_guid, after);
            m_kNextName.text = Gain + after.Name();
            (m_kNextWuli.text, m_kNextZhili.text, m_kNextBingli.text) =
                ($"{Gain}{next.Force:N0}", $"{Gain}{next.Intelligence:N0}", $"{Gain}{next.Troops:N0}");
            m_kNextSkill.text = $"{ConstString.Lan("BuduiUI_SkillColon")}{Gain}{SkillAt(card, advance + 1)}[-]";
            foreach (var (ability, label) in m_kLabGains.Index())
            {
                label.text = $"+{next[ability] - now[ability]:N0}";
            }

            ShowOffering(card);
        }
    }

    private void ShowOffering(Card card)
    {
        var (hasChoice, level) = (m_kSelectCardList.Count > 0, ADVLEVEL_CARDLEVEL * card.GetAdvancedLevel());
        m_kNeedCardSoul.text = card.GetAdvancedLevel() > 0 && !hasChoice
            ? "?"
            : CardLook.Wanted($"{Price(card):N0}", SYSInfoSystem.Instance().GetCardSoul() >= Price(card));
        m_kWeightBar.value = (float)m_kSelectCardWeight / m_kCurCardNeedWeight;
        var levelRule = CardLook.Wanted(ConstString.LanFormat("CardAdvance_Level", level), card.GetLevel() >= level);
        m_kLabRule.text = ConstString.LanFormat("CardAdvance_Weight", m_kSelectCardWeight, m_kCurCardNeedWeight)
            + (level > 0 ? $"    {levelRule}" : "");
        m_kLabStarUp.SetActive(Cards.GetAdvanceCardByParentId(card.GetCsvId()).Select(CSVCard.Instance().GetItem)
            .Any(form => form?.nParentLimStage <= card.GetAdvancedLevel()));
        m_kLabConfirm.text = ConstString.Lan(hasChoice ? "BuduiUI_Advcanced" : "UI_Weapon_Add");
        m_kAddBtn.SetActive(!hasChoice);
        m_kSeats.SetActive(hasChoice);

        CardChoices.Sorter(CardChoices.StrongestFirst(), new CardIdComparer(CardIdComparer.ID_SORT_TYPE.IST_BIG_IN_FRONT))
            .Sort(m_kSelectCardList, EFilterType.CFT_Normal);
        if (m_kCardPortraitList.Count == 0)
        {
            m_kCardPortraitList.AddRange(m_kAddCardBtn.Select(UICardFactory.OwnPortraitIn));
        }

        for (var i = 0; i < MAXSHOW_CARD_COUNT; i++)
        {
            m_kAddCardBtn[i].SetActive(i < m_kSelectCardList.Count);
            m_kCardPortraitList[i].SetGuid(m_kSelectCardList.ElementAtOrDefault(i));
        }
    }

    private void AdvanceDelay()
    {
        _confirmed = (_guid, m_kSelectCardList);
        m_FXObj = m_FXObj.OrNull()
            ?? UIEffects.Add(Owner, "Fx/UI/Operation/UI_card_UP_Layer_FX", EffectDepth) ?? UITree.Add(Owner, "Effect");
        m_FXObj.Transform.LocalPosition = new Vector3(30, -15, 0);
        CardLook.Replay(m_FXObj);
        CardLook.Play("Audio/CardAudio/CardAdvanced");

        // The end of the last advance's effect isn't this one's.
        CancelCalls(nameof(EndEffect));
        CallLater(nameof(DoAdvance), EffectBeforeRequest);
    }
}
