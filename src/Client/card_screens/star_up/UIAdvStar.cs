using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Stars a general up to the form whose table id is the first parameter.</summary>
public class UIAdvStar : UIScriptBase
{
    private const float WaitShowsAfter = 0.1f;
    private const float WaitEndsAfter = 5;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UICardSlot m_kParentSlot;
    [Layout] public UILabel m_kLabParent;
    [Layout] public SceneObject m_kFormRoot;
    [Layout] public UILabel m_kLabForm;
    [Layout] public UICondition[] m_kNeeds;
    [Layout] public UIAdvStarNotice m_kNotice;

    private CSVCard.Item _form = null!;
    private UIRemoteCard _formCard = null!;

    /// <summary>The general who has been sent to be starred up, as he was.</summary>
    private (int Guid, CardValues Before)? _sent;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_AdvStar);

    public void OnStarUp()
    {
        var parent = m_kParentSlot.Card;
        var material = StarUp.Material(_form);
        if (parent is null)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("CardStar_NeedsParent", Cards.GetCardNameByCSVId(_form.nParentID)));
        }
        else if (material is { } missing && UICost.Held(missing) < missing.Count)
        {
            // Shows first where the missing thing is found: it can be gathered while the general still grows.
            m_kNotice.SetNotic(missing);
        }
        else if (!StarUp.IsReady(parent.Record, _form) || StarUp.Step(parent.Record) is not { } step)
        {
            SYSInfoSystem.ToastKey("CardStar_NotReady");
        }
        else if (UICost.CanPay(Price(step)))
        {
            var question =
                ConstString.LanFormat("CardStar_Ask", parent.Name(), _form.strName, StarUp.LevelAfter(parent.Record, step));
            UIManager.Instance().ShowConfirmAskUI(
                UICost.Question(question, material is { } stones ? [stones, .. Price(step)] : Price(step)), Send, null);
        }
    }

    /// <summary>The player's generals who could take the form, the strongest first.</summary>
    internal static CardListGenerator Parents(CSVCard.Item form) =>
        CardChoices.Where((_, card) => card.GetCsvId() == form.nParentID).SortedBy(CardChoices.StrongestFirst());

    internal static List<UICondition.Need> Needs(CSVCard.Item form, Card? parent)
    {
        List<UICondition.Need> needs = [];
        if (form.nQuality == CardLook.ShiningStar)
        {
            needs.Add(new("UI/Main/tianming", ConstString.Lan("CardStar_Awakened"), "", parent?.GetJueXingActive() == true));
        }
        else
        {
            var level = parent?.GetLevel() ?? 0;
            needs.Add(new("UI/Main/ShengJi", ConstString.Lan("Card_LevelWord"), $"{level}/{form.nParentLimLevel}",
                level >= Math.Max(1, form.nParentLimLevel)));
            if (CSVCardAdvanced.Instance().GetItem(form.nParentLimStage) is { } advance)
            {
                var own = parent?.GetAdvancedLevel() ?? 0;
                needs.Add(new("UI/Main/JinJie", ConstString.Lan("BuduiUI_Advcanced"),
                    $"{Cards.GetCardAdvLevelName(own)}/{Cards.GetCardAdvLevelName(advance.id)}", own >= advance.id));
            }
        }

        if (StarUp.Material(form) is { } material)
        {
            needs.Add(UICondition.Need.Of(material));
        }

        if (StarUp.Step(AtTheLeast(form, parent).Record) is { } step)
        {
            needs.AddRange(Price(step).Where(static price => price.Count > 0).Select(UICondition.Need.Of));
        }

        return needs;
    }

    protected override void OnFirstFrame()
    {
        if (CSVCard.Instance().GetItem(m_nParam1) is not { nParentID: not 0 } form)
        {
            OnTitleReturn();
            return;
        }

        _form = form;
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Jade, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan("CardStar_Title"));
        UIManager.Instance().AddAnchorButtomToPanel(m_kAnchor, UIHelp.HelpItem.HI_AdvanceStarSelect)
            ?.SetContent(ConstString.Lan("CardStar_Keeps"));
        _formCard = UICardFactory.RemoteCardIn(m_kFormRoot);
        _formCard.View.SetClickEvent(_ => Cards.ShowCardTip(form.id, false, false, false, 0));
        m_kLabParent.text = Cards.GetCardNameByCSVId(form.nParentID);
        m_kParentSlot.Tapped = () => UICardSelect.PickOne(Parents(form), ConstString.Lan("CardStar_Pick"), Show);
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_AdvStarSuccess), Reveal);
        this.Watch(static () => (Cards.GetDirtyFlag(), SYSInfoSystem.Instance().GetAssetDirty()), () =>
            Show(m_kParentSlot.Card?.GetCsvId() == form.nParentID ? m_kParentSlot.Guid : Parents(form).Run().FirstOrDefault()));
    }

    private static Reward[] Price(CSVCardAdvanceLevel.Item step) =>
        [new(ERewardType.RT_Jade, 0, step.nJade), new(ERewardType.RT_CardSoul, 0, step.nCardSoul)];

    /// <summary>
    /// The parent as he will be once he meets the conditions, so that a price and a result can be told before that.
    /// The highest forms ask for no level.
    /// </summary>
    private static Card AtTheLeast(CSVCard.Item form, Card? parent) => new(form.nParentID,
        form.nQuality == CardLook.ShiningStar && parent is not null ? parent.GetLevel()
            : Math.Max(form.nParentLimLevel, parent?.GetLevel() ?? 1),
        Math.Max(form.nParentLimStage, parent?.GetAdvancedLevel() ?? 0), 0, 0, 0);

    private void Show(int guid)
    {
        m_kParentSlot.Show(guid);
        var parent = m_kParentSlot.Card;
        UICondition.Fill(m_kNeeds, Needs(_form, parent));

        var least = AtTheLeast(_form, parent).Record;
        var step = StarUp.Step(least);
        var after = parent?.Clone() ?? new Card();
        after.SetCsvId(_form.id);
        after.SetLevel(step is null ? 1 : StarUp.LevelAfter(least, step));
        after.SetAdvancedLevel(step?.nFinalAdvLevel ?? 0);
        after.SetSkinId(0);
        var values = CardValues.Of(guid, after);
        after.SetWuli(values.Force);
        after.SetZhili(values.Intelligence);
        after.SetBingli(values.Troops);
        _formCard.SetReomoteCard(after, Cards.FindOneWeapon(guid), null, EBigCardDisplayType.DT_Big);
        m_kLabForm.text = ConstString.LanFormat("CardStar_Begins", after.GetLevel());
    }

    private void Send()
    {
        _sent = (m_kParentSlot.Guid, CardValues.Of(m_kParentSlot.Guid));
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.CS_CARD_ADVSTAR_REQUEST, WaitShowsAfter,
            WaitEndsAfter);
        Cards.AdvStar(m_kParentSlot.Guid, Cards.GetCardByCSVID(_form.nMaterialID), _form.id);
    }

    private void Reveal()
    {
        if (_sent is var (guid, before))
        {
            UICardReveal.Open("CardStar_Done", guid, before)?.OfferFlaunt();
            _sent = null;
        }
    }
}
