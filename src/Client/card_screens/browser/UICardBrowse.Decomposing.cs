/*
 * Runs the decompose mode of the browser. PrepareDecomposing wires buttons and messages; the
 * selection itself lives in UISelectCard, whose messages move the counters here and make
 * OnSelectChange redraw the yield. OnDecConfirm builds the question from the counters, the plans
 * and the lost cards, and OnSendRequest sends the selection after a yes. The counters must be
 * reset together with the selection, or the next warning would name wrong numbers.
 */
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Choosing cards to decompose, what they give, and the question before it is done.</summary>
public partial class UICardBrowse
{
    private const int CardEvent = 7;
    /// <summary>
    /// The fixed local Y of both icons; only their X follows the text.
    /// </summary>
    private const int IconHeight = 255;
    private const float LongestWait = 5;

    [Layout] public SceneObject m_kPanelDecompose;
    [Layout] public UILabel m_kDecomposeDesc;
    [Layout] public UILabel m_kGetSoul;
    [Layout] public UILabel m_kGetBlood;
    [Layout] public UISprite m_kTexIconBlood;
    [Layout] public UISprite m_kTexIconSoul;
    [Layout] public SceneObject m_kDecConfirmBtn;
    [Layout] public SceneObject m_kDecCancelBtn;
    [Layout] public SceneObject m_kBtnSelectAll;
    [Layout] public SceneObject m_kBtnSelectCancel;

    /// <summary>
    /// These three counts serve only the wording of the warning. They move by one with each message
    /// and are not worked out from the selection.
    /// </summary>
    private int mGoldNum;
    private int mDiamondNum;
    private int nShineStartNum;

    public void AddSelectedGoldCardNum() => mGoldNum++;
    public void RemoveSelectedGoldCardNum() => mGoldNum--;
    public void AddSelectedDiamondCardNum() => mDiamondNum++;
    public void RemoveSelectedDiamondCardNum() => mDiamondNum--;
    public void AddSelectedShineStarCardNum() => nShineStartNum++;
    public void RemoveSelectedShineStarCardNum() => nShineStartNum--;
    /// <summary>
    /// Ignores cardId and moves the gold counter, just as its partner takes one off; the type
    /// variants do the same with the diamond counter.
    /// </summary>
    public void AddSelectedDecCardNameList(int cardId) => mGoldNum++;
    public void RemoveSelectedDecCardNameList(int cardId) => mGoldNum--;
    public void AddSelectedDecCardTypeList(int cardId) => mDiamondNum++;
    public void RemoveSelectedDecCardTypeList(int cardId) => mDiamondNum--;

    public void OnDecompose(SceneObject? go) => setBrowseState(EBrowseState.BS_Decompose);

    /// <summary>
    /// The selection is emptied before the mode changes, so the default mode doesn't begin with
    /// chosen cards.
    /// </summary>
    public void OnDecCancel(SceneObject? go)
    {
        ClearSelection();
        setBrowseState(EBrowseState.BS_Default);
    }

    /// <summary>
    /// Passes ids and places side by side, place n belonging to the n-th id. Places are needed
    /// because equal materials share an id.
    /// </summary>
    public void OnSelectAll(SceneObject? go) =>
        UISelectCard.OnSelectAll([.. m_CurCardList], [.. Enumerable.Range(0, m_CurCardList.Count)], mBigType);

    public void OnSelectCancel(SceneObject? go) => UISelectCard.OnSelectAll([], [], mBigType);

    public void OnDecConfirm(SceneObject? go)
    {
        if (UISelectCard.GetSelectedList().Count == 0)
        {
            SYSInfoSystem.ToastKey("PleaseSelectCardFirst");
            return;
        }

        var warning = Warning();
        // Only generals can stand in plans or be lost with something; for materials this part is
        // empty.
        var lost = mBigType == ECardType.CT_Normal
            ? PlansOf(UISelectCard.GetSelectedList()) + Cards.LostWith(UISelectCard.GetSelectedList())
            : "";
        var question = lost + ConstString.Lan("UI_Card_DecomposeCheck");
        if (warning.Length > 0)
        {
            // Each counted part may end with the separator, so the last one is cut off. TrimEnd
            // takes a set of characters, not a word: with ", " as separator, "2 gold, " becomes "2
            // gold". A separator made of letters could also cut into the text.
            question = ConstString.Lan("UI_Card_YouSelect") + warning.TrimEnd([.. ConstString.Lan("UI_Tip_And")])
                + ConstString.Lan("FullStop") + "\n" + question;
        }

        // With neither a warning nor a loss the plain question is enough; either of them leads to
        // AskBeforeLoss. The discard is there only because a conditional expression can't stand as
        // a statement.
        _ = warning.Length + lost.Length == 0
            ? UIManager.Instance().ShowConfirmAskUI(question, OnSendRequest, Keep)
            : UIManager.Instance().AskBeforeLoss(question, OnSendRequest, Keep);

        // Runs when the player declines: the counters and the choice are dropped, but the browser
        // stays in decompose mode.
        void Keep()
        {
            mGoldNum = mDiamondNum = nShineStartNum = 0;
            UISelectCard.CancelDecSelected();
        }
    }

    /// <summary>
    /// Redraws count, yield and buttons from the whole selection on each change, so nothing here
    /// has to be kept in step. Ids whose card is gone still count in the number but give nothing,
    /// as OfType drops the nulls.
    /// </summary>
    public void OnSelectChange()
    {
        var chosen = UISelectCard.GetSelectedList();
        var cards = chosen.Select(id => mBigType == ECardType.CT_Normal ? Cards.FindOneCard(id) : Cards.FindeOneResCard(id))
            .OfType<Card>().ToList();
        // Summed as long, so that many cards can't overflow an int.
        var souls = cards.Sum(static card => (long)Cards.DecomposeCardSoul(card));
        m_kDecomposeDesc.text = ConstString.LanFormat("DecomposeDescFormat", chosen.Count);
        // An id of 0 is treated like no guild: no bonus text, and the souls stay as summed.
        if (SYSGuild.Instance().OnGetGuildBaseInfo()?.guild_info is { id: not 0 } guild)
        {
            // Used for the label only, with 0 if the level has no row; the souls themselves go
            // through CardPrices.WithGuild with the same level.
            var percent = CSVGuildTech.Instance().GetItem((int)guild.level)?.nCardDecPercentCount ?? 0;
            m_kDecomposeDesc.text += $"[73ff72]({ConstString.Lan("UI_GuildTechName03")} +{percent}%)[-]";
            souls = CardPrices.WithGuild(souls, (int)guild.level);
        }

        m_kGetSoul.text = $"{souls:N0}";
        m_kGetBlood.text = $"{cards.Sum(Cards.DecomposeBlood):N0}";
        // The order matters: texts must be set first because their widths count, and the second
        // call starts from the place that the first one gave to m_kGetBlood.
        PutAfter(m_kDecomposeDesc, 30, m_kTexIconBlood, m_kGetBlood);
        PutAfter(m_kGetBlood, 20, m_kTexIconSoul, m_kGetSoul);
        // Select all shows while something is left to choose, cancel only when everything is
        // chosen. An empty card list hides both.
        m_kBtnSelectAll.SetActive(chosen.Count < m_CurCardList.Count);
        m_kBtnSelectCancel.SetActive(chosen.Count > 0 && chosen.Count == m_CurCardList.Count);
    }

    private static void PutAfter(UILabel before, int gap, UISprite icon, UILabel amount)
    {
        const int AmountGap = 20;
        var line = before.Transform.LocalPosition;
        // The width is in the label's own units, so its scale is applied. A label at X 100, 200
        // wide, at scale 0.5 and with a gap of 30 puts the icon at 230 and the amount at 250.
        var x = line.X + before.width * before.Transform.LocalScale.X + gap;
        icon.Transform.LocalPosition = icon.Transform.LocalPosition with { X = x, Y = IconHeight };
        amount.Transform.LocalPosition = line with { X = x + AmountGap };
    }

    /// <summary>
    /// Meant to run once, when the browser is set up: a second run would swap the two buttons below
    /// back again.
    /// </summary>
    private void PrepareDecomposing()
    {
        UIEventListener.Get(m_kDecomposeBtn).onClick = OnDecompose;
        UIEventListener.Get(m_kDecConfirmBtn).onClick = OnDecConfirm;
        UIEventListener.Get(m_kDecCancelBtn).onClick = OnDecCancel;
        UIEventListener.Get(m_kBtnSelectAll).onClick = OnSelectAll;
        UIEventListener.Get(m_kBtnSelectCancel).onClick = OnSelectCancel;
        // OnSelectChange reads the selection itself, while the six messages after it only move the
        // counters.
        this.Listen(MessageName.MN_CardSelectChange, OnSelectChange);
        this.Listen(MessageName.MN_AddSelectedGoldCardNum, AddSelectedGoldCardNum);
        this.Listen(MessageName.MN_RemoveSelectedGoldCardNum, RemoveSelectedGoldCardNum);
        this.Listen(MessageName.MN_AddSelectedDiamondCardNum, AddSelectedDiamondCardNum);
        this.Listen(MessageName.MN_RemoveSelectedDiamondCardNum, RemoveSelectedDiamondCardNum);
        this.Listen(MessageName.MN_AddSelectedShineStarCardNum, AddSelectedShineStarCardNum);
        this.Listen(MessageName.MN_RemoveSelectedShineStarCardNum, RemoveSelectedShineStarCardNum);
        if (CSVUtility.IsKakao())
        {
            // Both positions are read before either is written, so the swap needs no helper
            // variable.
            var (confirm, cancel) = (m_kDecConfirmBtn.Transform, m_kDecCancelBtn.Transform);
            (confirm.LocalPosition, cancel.LocalPosition) = (cancel.LocalPosition, confirm.LocalPosition);
        }
    }

    /// <summary>A line with the plans that would lose somebody; empty for none.</summary>
    private static string PlansOf(List<int> guids)
    {
        var army = SYSBuduiSystem.Instance();
        // A plan counts as soon as one of its troops uses one of the cards in any state but
        // CUS_Free. Plans without troops give null, which the comparison with true turns into no.
        // Sorting by key keeps the names in a fixed order.
        var plans = army.GetPlanTroops().Where(plan => plan.Value.troops?.Exists(troop =>
                guids.Exists(guid => SYSCardSystem.GetState(troop, guid) != ECardUsingState.CUS_Free)) == true)
            .Select(static plan => plan.Key).Order().Select(plan => army.GetTroopPlanName(plan, EBattleType.EBT_None)).ToList();
        return plans.Count == 0 ? ""
            : ConstString.LanFormat("Card_OfPlans", string.Join(ConstString.Lan("UI_Tip_And"), plans)) + "\n";
    }

    /// <summary>Names the precious and the special cards among the chosen ones.</summary>
    private string Warning()
    {
        // For materials the number chosen is the whole warning, so it is never empty here and
        // AskBeforeLoss always follows.
        if (mBigType == ECardType.CT_Res)
        {
            return ConstString.LanFormat("Card_SelectMaterials", UISelectCard.GetSelectedList().Count);
        }

        // Japanese gets no separator between the counted parts; the list of special cards below
        // uses it in every language.
        var comma = CardLook.Language == ELanguage.ja ? "" : ConstString.Lan("UI_Tip_And");
        var special = string.Concat(UISelectCard.GetSpecialTip().Where(static card => card.Value > 0)
            .Select(static card => ConstString.LanFormat("Card_Decompose_Tip02", Cards.GetCardNameByCSVId(card.Key)) + ConstString.Lan("UI_Tip_And")));
        // Order of the parts: gold, diamond, shining, special. Parts with a count of 0 vanish
        // together with their separator, so no selection of interest leaves an empty text.
        return Counted("UI_Card_SelectGold", mGoldNum, comma) + Counted("UI_Card_SelectDiamond", mDiamondNum, comma)
            + Counted("UI_ShineCard_Select", nShineStartNum, "")
            + (special.Length > 0 ? ConstString.LanFormat("Card_Decompose_Tip01", special) : "");

        static string Counted(string key, int count, string after) => count > 0 ? ConstString.LanFormat(key, count) + after : "";
    }

    private void OnSendRequest()
    {
        SYSMsgWaitSystem.Instance().DisableScreenWaitForGameEvent(CardEvent, 0, LongestWait, 0, (int)ECardOperation.CO_Delete);
        // The list is copied before it is handed over, because ClearSelection empties the
        // selection right afterwards.
        Cards.Decompose([.. UISelectCard.GetSelectedList()], mBigType);
        AudioPlayer.Play(AUDIO_TYPE.AT_CARD, "Audio/CardAudio/CardDecompose", false, 1, "");
        ClearSelection();

        // After a refusal no card changes, and the ticks would stay on cards that are no longer chosen.
        refBrowseUI();
    }

    /// <summary>
    /// Clears selection and counters together, after sending and on leaving the mode; a declined
    /// question goes through CancelDecSelected instead.
    /// </summary>
    private void ClearSelection()
    {
        UISelectCard.ClearSelected();
        mGoldNum = mDiamondNum = nShineStartNum = 0;
    }
}
