/*
 * Builds the sample pieces for the gallery's pages. ShowPage empties m_kPage and then runs one of
 * the Fill methods, which gets its pieces from UIManager or from a prefab, gives them made-up data
 * or rows of the game's tables, and hands them to Put with a place and a scale. A piece that could
 * not be made is null and is passed over, so the rest of the page still appears. FillIcons and
 * FillDots belong to the page of FillButtons, and FillRewardWindow serves two pages.
 */
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What stands on the gallery's pages.</summary>
public partial class UIGallery
{
    /// <summary>
    /// The grid of buttons starts here and grows to the right and down. Icons, dots and portraits
    /// use Left too, but have fixed heights of their own.
    /// </summary>
    private const float Left = -330, Top = 180;

    /// <summary>
    /// One column for each button face and one row for each state. The rows end at 180 - 3 * 48 =
    /// 36, which leaves the space from -40 down to the icons, dots and portraits.
    /// </summary>
    private void FillButtons()
    {
        (string Name, EActivityrRewardState State, int Price)[] states =
            [("normal", EActivityrRewardState.EABT_Enable, 0), ("disabled", EActivityrRewardState.EABT_Disable, 0), ("done", EActivityrRewardState.EABT_Finish, 0), ("priced", EActivityrRewardState.EABT_NONE, 80)];
        // Counted by hand rather than taken from the value of the face, so gaps in the enum's
        // numbers would leave no gaps on the page.
        var column = 0;
        foreach (var face in Enum.GetValues<EButtonBgType>())
        {
            for (var i = 0; i < states.Length; i++)
            {
                var button = Manager.GetCommonButton(m_kPage);
                button?.SetStaticData(face, static () => { }, states[i].Name, states[i].Name, states[i].Name, false, false);
                button?.SetActivityRewardType(states[i].State);
                // Only the row with a price above 0 names a currency; the others pass RT_None.
                button?.SetButtonState(states[i].Price, states[i].Price > 0 ? ERewardType.RT_Money : ERewardType.RT_None, 0);
                // The third face in its second state stands at x = -330 + 45 + 2 * 132 = -21 and y
                // = 180 - 48 = 132. EBBT_GuanKa is drawn at a smaller scale than the other faces.
                Put(button?.Owner, Left + 45 + column * 132, Top - i * 48, face == EButtonBgType.EBBT_GuanKa ? 0.5f : 0.85f);
            }

            column++;
        }

        FillIcons();
        FillDots();
        for (var i = 0; i < 5; i++)
        {
            var icon = Manager.GetPlayerAvatarIcon(m_kPage);
            // The five portraits use cards 214, 216, 218, 220 and 222 with borders 1 to 5, so
            // those pictures have to exist.
            icon?.SetFakeAvatatIcon($"Character/Card/scard{214 + i * 2}", $"UI/Border/icon_cardborder{i + 1}_Tex", "");
            Put(icon?.Owner, Left + 30 + i * 100, -230, 0.8f);
        }
    }

    private void FillIcons()
    {
        // Each entry changes one thing on an icon that already has its data, and the first changes
        // nothing, for comparison. The index also chooses the goods, the count and the place in
        // the row, so a new entry lands at the right end.
        Action<UIResIcon>[] states =
        [
            static _ => { },
            static icon => icon.SetTip(1, ETipPosititon.ETC_Nomarl),
            static icon => icon.SetSelect(true, true),
            static icon => icon.SetEnable(false),
            static icon => icon.SetSpecialString("New"),
            static icon => icon.m_kObjDecompose!.SetActive(true),
            static icon => icon.ShowBorderFx(true),
            static icon => icon.SetNoBroderType(),
        ];
        for (var i = 0; i < states.Length; i++)
        {
            if (UIIcons.Make(m_kPage) is { } icon)
            {
                // The counts are 1, 400, 1600 and so on up to 19600 for the eighth icon, which
                // shows numbers of different lengths.
                icon.SetResData(Sample(i, i == 0 ? 1 : i * i * 400));
                states[i](icon);
                Put(icon.Owner, Left + 30 + i * 108, -40, 0.85f);
            }
        }
    }

    private void FillDots()
    {
        // The type of the argument picks the form: a number or a plain true. 9 and 10 stand next
        // to each other to compare one digit with two.
        Action<UIPrompt>[] forms =
        [
            static dot => dot.SetData(1), static dot => dot.SetData(9), static dot => dot.SetData(10), static dot => dot.SetData(true), static dot => dot.SetDataAsk(true), static dot => dot.SetDataSmall(true),
        ];
        for (var i = 0; i < forms.Length; i++)
        {
            // The dot is placed first and filled after. Put returns null for a prefab that did not
            // load, and then the form is skipped.
            var dot = Put(TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Prompt_Prefab", true, false), Left + 20 + i * 50, -130)?.Get<UIPrompt>();
            if (dot is not null)
            {
                forms[i](dot);
            }
        }
    }

    /// <summary>
    /// Put moves each dialog to the page and, where it has a screen root of its own, turns off its
    /// veil and removes its tap area. Otherwise one dialog would cover the others and take their
    /// taps.
    /// </summary>
    private void FillDialogs()
    {
        Put(Manager.ShowConfirmAskUI("Spend 50 diamonds to reset the level?"), -170, 100, 0.62f);
        Put(Manager.ShowConfirmAskUI("Your army is back from the pass.", "Good", null), 110, 100, 0.62f);
        Put(Manager.ShowInputUI(null, "Name your troop", "", null, static _ => { }, null, 1, 8, ERewardType.RT_Money, 100, static () => "Reed Riders", false), 400, 100, 0.62f);
        Put(Manager.ShowChooseRewardUI(Samples(4), static _ => { }), -110, -120, 0.62f);
        var goods = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_UseGoodsPanel_Prefab", true, false);
        // First needs at least one row in the resource table and throws on an empty one.
        goods?.Get<UIUseGoodsPanel>()?.SetData(CSVResources.Instance().m_kItems.Values.First(), "Sweep Order", 1);
        Put(goods, 300, -120, 0.62f);
    }

    private void FillTips()
    {
        Tip(-210, 90, static tip => tip.SetCommonTip(Sample(1, 5)));
        Tip(-210, -150, static tip => tip.SetCommonText(new TipTextData { eType = ETipType.ETT_Text, strTitle = "Power", strContent = "Highest power: 8240\nNext title at: 9000" }, false));
        Tip(100, -10, static tip => tip.SetItem((int)ERewardType.RT_CardSoul, 0), 0.75f);
        Tip(410, 110, static tip => tip.SetBuyGoodsTip(Sample(2), static () => { }, 0), 0.6f);
        Tip(410, -120, static tip => tip.SetBuyRewardsTip(new TipBuyRewardsData { strTitle = "Newcomer's Bag", kListData = Samples(3) }, static () => { }, true), 0.5f);
    }

    /// <summary>
    /// Shows a tip, puts it on the page, strips what would cover its neighbours, and only then lets
    /// the caller fill it. If no tip comes back, fill is not called.
    /// </summary>
    private void Tip(float x, float y, Action<UITip> fill, float scale = 0.85f)
    {
        if (Put(Manager.ShowTip(true, false), x, y, scale)?.Get<UITip>() is { } tip)
        {
            tip.m_kBtnClose!.SetActive(false);
            // A veil is known by its width alone: above 3000 it is hidden, at 3000 it stays. The
            // search runs before fill, so an area that the filling adds or widens is not caught.
            foreach (var veil in tip.Owner.GetAllBelow<UIFill>(true).Where(static fill => fill.width > 3000))
            {
                veil.Owner.SetActive(false);
            }

            fill(tip);
        }
    }

    private void FillRewards()
    {
        (EActivityrRewardState State, EGetRewardType Way, int Price, int Progress)[] rows =
        [
            (EActivityrRewardState.EABT_Enable, EGetRewardType.ERT_Single, 0, 0), (EActivityrRewardState.EABT_Disable, EGetRewardType.ERT_Circulation, 0, 6),
            (EActivityrRewardState.EABT_Finish, EGetRewardType.ERT_Single, 50, 10), (EActivityrRewardState.EABT_Enable, EGetRewardType.ERT_Choose, 0, 0),
        ];
        for (var i = 0; i < rows.Length; i++)
        {
            var row = Manager.GetCommonRewardItem(m_kPage);
            // The other fields follow from the short rows above. A price of 50 brings the currency
            // with it, a progress of 6 becomes 6 of 10, and a progress of 0 sets the needed value
            // to 0 as well. Only the ERT_Choose row allows a choice, of two rewards.
            row?.SetData(new ComRewardData
            {
                strTitle = "Win 10 battles",
                kListData = Samples(4),
                eState = rows[i].State,
                eCanChoose = rows[i].Way,
                nMaxChooseCount = rows[i].Way == EGetRewardType.ERT_Choose ? 2 : 0,
                ePriceType = rows[i].Price > 0 ? ERewardType.RT_Money : ERewardType.RT_None,
                nPriceNum = rows[i].Price,
                nNeedValue = rows[i].Progress > 0 ? 10 : 0,
                nMyValue = rows[i].Progress,
                kListIntParams = [1, 2, 3],
            }, ECommonRewardItemType.ECRIT_Small_3);
            Put(row?.Owner, -130, 130 - i * 116, 0.8f);
        }

        var box = Put(TVG.ResourceMgr.SyncLoadResource("Prefab/UI_REWARD_Box_Prefab", true, false), 330, 60, 0.5f);
        box?.Get<UIRewardBox>()?.SetData(Samples(5), "Rewards", false, false);
        if (Put(Manager.GetNormalSliderBoxUI(m_kPage)?.Owner, 130, -180)?.Get<UINormalSliderBox>() is { } bar)
        {
            var phases = CSVPhaseReward.Instance().m_kItems.Values;
            bar.SetSliderType(0, "ProgressBarBg02", "ProgressBarFg11", false);
            // Takes the ids of up to three phases, with the limit of the first; an empty table
            // makes First throw. The vector repeats the place given to Put, so change both
            // together.
            bar.SetData([.. phases.Take(3).Select(static phase => phase.id)], phases.First().nLimit, "0", new Vector3(130, -180, 0), 360, null);
        }
    }

    private void FillWindows()
    {
        // Each window hangs on a node of its own, so Put can move and shrink it without touching
        // the others.
        var frame = UITree.Add(m_kPage!, "frame");
        Manager.AddCommonWindow1ToPanel(frame, "Gifts", null, null, ECommonWindowSize.EWS_Big_Three)?.SetCommonData(
            [new() { nId = 0, strName = "Daily", strContent = "3 days left" }, new() { nId = 1, strName = "Weekly", bShowPrompt = true }, new() { nId = 2, strName = "Festival" }]);
        Put(frame, -130, 80, 0.5f);
        var small = UITree.Add(m_kPage!, "small");
        Manager.AddCommonWindow1ToPanel(small, "Ranks", null, null, ECommonWindowSize.EWS_Small_Two)?.SetCommonData([new() { nId = 0, strName = "Power" }, new() { nId = 1, strName = "Guild" }]);
        Put(small, 200, 80, 0.4f);
        var plain = UITree.Add(m_kPage!, "plain");
        Manager.AddCommonWindow2ToPanel(plain, "Mail", static () => { }, static () => { }, ECommonWindowSize.EWS_Big_Three);
        Put(plain, 430, 80, 0.4f);
        var help = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_HELP_Prefab", true, false);
        // The help opens on the type of the table's first row, which therefore has to exist.
        help?.Get<UIHelp>()?.SetParamData(CSVHelp.Instance().m_kItems.Values.First().nType, 0);
        Put(help, 100, -170, 0.4f);
    }

    /// <summary>
    /// Two pages share this method and differ only in the panel type, which all three tabs receive.
    /// </summary>
    private void FillRewardWindow(ComRewardPanelType type = ComRewardPanelType.ECRPT_StageReward)
    {
        var window = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Common_Reward_Prefab", true, false);
        Put(window, 100, -10, 0.8f);
        // Only the first tab has a banner text and only the second a prompt. Each tab lists five
        // rewards, from 5 to 25 battles, and row % 3 + 1 gives them the states 2, 3, 1, 2, 3, so
        // every one of the three values appears.
        window?.Get<UICommonReward>()?.SetData([.. Enumerable.Range(0, 3).Select(tab => new ComRewardPanelData
        {
            strBannerName = $"Gift {tab + 1}", strBannerContent = tab == 0 ? "3 days left" : "", bShowPormpt = tab == 1, ePanelType = type, strTitle = "Every victory counts", strTexBanner = "UI/Activity/DescAllT_Tex",
            kListStringParams = ["", "", "My score", "Our score"], kListIntParams = [1200, 98000], nConditionParam = 2000,
            kListReward = [.. Enumerable.Range(1, 5).Select(static row => new ComRewardData { strTitle = $"Win {row * 5} battles", kListData = Samples(3), eState = (EActivityrRewardState)(row % 3 + 1), eCanChoose = EGetRewardType.ERT_Single, kListIntParams = [1, 2] })],
        })], "Gifts", 0, 0, true, ECommonWindowSize.EWS_Big_Three);
    }

    private void FillNotices()
    {
        Put(Manager.ShowMessageUI("No orders left.", MessageBoxType.Normal), -150, 60, 0.9f);
        Put(Manager.ShowMessageUI("The realm has a new king!", MessageBoxType.Advanced), 250, 60, 0.9f);
        // Sample fills resIconData on each call, which is why the null check can be waived here.
        Put(Manager.ShowRewardUI(new RewardShowData { strContent = "Souls harvested", strRes = Sample(1).resIconData!.strIcon, count = 120 }), -150, 20, 0.9f);
        var small = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_MessageSmall_Prefab", true, false);
        small?.Get<UISmallMessage>()?.SetData("+120", 0, 0, 0);
        Put(small, 250, 40);
        var message = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_REWARD_MSG_Prefab", true, false);
        message?.Get<UIRewardMsg>()?.SetRewardText("Quest complete", "You got: Souls x120");
        Put(message, -150, -170, 0.9f);
        var wait = TVG.ResourceMgr.SyncLoadResource("ForceBuildIn/UI_BAFFLE_Prefab", true, false);
        Put(wait, 250, -170);
        // The wait screen's visible part is switched on by hand, after the piece has its place.
        wait?.Get<UIBaffle>()?.m_kObjShow!.SetActive(true);
        if (TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Zhanli_UP_Prefab", true, false) is { } power)
        {
            power.Get<UIZhanliUpgrade>()?.SetData(8000, 8240);
            Put(power, 250, -70, 0.8f);
        }
    }
}
