using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.ESchoolOp;

namespace Client;

/// <summary>A field of the school: locked, free, or with a general who learns there.</summary>
public class UISchoolItem : Component
{
    private const int FirstCommander = 1;

    [Layout] public UISchool m_kPanelMain;
    [Layout] public SceneObject m_kObjLocked;
    [Layout] public SceneObject m_kObjFree;
    [Layout] public SceneObject m_kObjUsing;
    [Layout] public SceneObject m_kObjFinish;
    [Layout] public SceneObject m_kBtnAddCard;
    [Layout] public SceneObject m_kPortraitRoot;
    [Layout] public UILabel m_kLabFreeNotice;
    [Layout] public UILabel m_kLabCost;
    [Layout] public SceneObject m_kCostRoot;
    [Layout] public UILabel m_kLabState;
    [Layout] public UILabel m_kLabTime;
    [Layout] public UICommonButton m_kBtnUnlock;
    [Layout] public UICommonButton m_kBtnFinishNow;
    [Layout] public UICommonButton m_kBtnCancel;
    [Layout] public UICommonButton m_kBtnFinishConfirm;

    private int m_nIndex;
    private SchoolFieldInfo? m_kData;
    private UIPortraitByGuid? _portrait;
    private UIResIcon? _costIcon;

    /// <summary>The finish button was tapped, and the server's time isn't here yet.</summary>
    private bool m_bDoFinishTrain;

    private static SYSSchool School => SYSSchool.Instance();

    private static CSVSchoolConf.Item? m_kItemConf => CSVSchoolConf.Instance().GetItem(SchoolPrices.SettingsRow);

    private bool IsBusy => m_kData is { iCardId: not 0, iTrainEndTime: > 0 };

    private long SecondsLeft => m_kData!.iTrainEndTime - (long)UT_TimeSystem.Instance().GetServerTime();

    /// <summary>Nobody is there.</summary>
    public bool CheckSchoolState() => m_kData is null or { iCardId: 0 };

    public int GetIndex() => m_nIndex;

    public void SetData(SchoolFieldInfo? kData, int nIndex)
    {
        (m_kData, m_nIndex) = (kData, nIndex);
        Owner.SetActive(true);
        if (m_kItemConf is { } settings)
        {
            RefreshUI(settings);
        }
        else
        {
            SYSInfoSystem.Instance().ShowDebugInfo("school config csv error!");
        }
    }

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnAddCard).onClick = _ => AddCard();
        Set(m_kBtnUnlock, "UI_Weapon_Smelt_Unlock", Unlock);
        Set(m_kBtnFinishNow, "UI_School_Notice01",
            () => SchoolSteps.AskForHaste(m_kData!.iTrainEndTime, () => School.OnReqSchoolOp(ESO_TrainEndAtOnce, [m_nIndex])));
        Set(m_kBtnCancel, "UI_School_Notice06", () => UIManager.Instance().AskBeforeLoss(
            ConstString.Lan("UI_School_Notice12"), () => School.OnReqSchoolOp(ESO_CancelTrain, [m_nIndex])));
        Set(m_kBtnFinishConfirm, "UI_School_Notice26", Finish);
        UIPromptManager.BindPromptForButton(m_kBtnFinishConfirm.Owner, true, false);
        this.Listen(MessageName.MN_SETSERVERTIME, ShowResult);
        this.WhenChanged(() => IsBusy ? SchoolPrices.MinutesToPay(SecondsLeft) : 0, ShowHastePrice);

        static void Set(UICommonButton button, string key, UICommonButton.OnClickButton tap) =>
            button.SetStaticData(EButtonBgType.EBBT_NormalYellow, tap, ConstString.Lan(key), "", "", false, true);
    }

    protected override void OnEveryFrame()
    {
        var isOver = IsBusy && SecondsLeft < 1;
        if (m_kObjUsing.Active)
        {
            m_kObjFinish.SetActive(isOver);
            m_kBtnFinishConfirm.SetFxShow(isOver);
            m_kBtnFinishNow.Owner.SetActive(!isOver);
            m_kBtnCancel.Owner.SetActive(!isOver);
        }

        (m_kLabState.text, m_kLabTime.text) = !IsBusy ? ("", "")
            : isOver ? (ConstString.Lan("UI_School_State3"), "")
            : (ConstString.Lan("UI_School_Notice19") + (SYSServerSystem.Instance().BeConnectLan ? $"{m_kData!.iCardId}" : ""),
                UT_TimeSystem.GetFormatTime((ulong)SecondsLeft));
    }

    /// <summary>The price falls as time passes.</summary>
    private void ShowHastePrice()
    {
        if (IsBusy && SecondsLeft >= 1)
        {
            m_kBtnFinishNow.SetButtonState(School.GetFinishAtOnceCost(m_kData!.iTrainEndTime));
        }
    }

    private void RefreshUI(CSVSchoolConf.Item settings)
    {
        m_kObjLocked.SetActive(m_kData is null);
        m_kObjFree.SetActive(m_kData is not null && !IsBusy);
        m_kObjUsing.SetActive(IsBusy);
        m_kBtnAddCard.SetActive(!IsBusy);
        m_kPortraitRoot.SetActive(IsBusy);
        if (m_kData is null)
        {
            m_kBtnUnlock.SetButtonState(settings.nUnlockDiamond, ERewardType.RT_Money, 0);
        }
        else if (IsBusy)
        {
            (_portrait = _portrait.OrNull() ?? UICardFactory.OwnPortraitIn(m_kPortraitRoot)).SetGuid(m_kData.iCardId);
            if (SYSCardSystem.Instance().FindOneCard(m_kData.iCardId) is null)
            {
                SYSInfoSystem.Instance().ShowDebugInfo($"card is not exist,guid = {m_kData.iCardId}");
            }

            ShowHastePrice();
        }
        else
        {
            var price = SYSInfoSystem.Instance().FillResData(settings.sTrainCostRes);
            (m_kLabFreeNotice.text, m_kLabCost.text) = (ConstString.Lan("UI_School_State1"), $"{price.nCount:N0}");
            if (_costIcon == null)
            {
                _costIcon = SYSInfoSystem.Instance().GetResIcon()!;
                UIManager.Instance().AddChild(m_kCostRoot, _costIcon.Owner);
            }

            _costIcon.SetResData(SYSInfoSystem.Instance().SetNewResData(price.eType, price.kParam.FirstOrDefault(), 0, 0));
            _costIcon.SetTip(2, ETipPosititon.ETC_Nomarl);
        }
    }

    private void Unlock()
    {
        if (m_kItemConf is not { } settings)
        {
            return;
        }

        if (PlayerData.Instance().GetReservedInt32Value((int)EReservedData32Type.RDT32_Zhanli_Max) < settings.nUnlockZhanliLimit)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_CupCountry_Notice75", settings.nUnlockZhanliLimit));
        }
        else if ($"{(int)ERewardType.RT_Money}|-1|{settings.nUnlockDiamond}" is var price && SchoolSteps.CanPay(price))
        {
            UIManager.Instance().ShowConfirmAskUI(
                ConstString.LanFormat("UI_School_Notice09", SYSInfoSystem.Instance().GetResourceNumDesc(price)),
                () => School.OnReqSchoolOp(ESO_Unlock, [m_nIndex]), null);
        }
    }

    private void AddCard()
    {
        if (m_kItemConf is not { } settings)
        {
            return;
        }

        // A locked field shows the same plus, and says what is to be done first.
        if (m_kData is null)
        {
            Unlock();
            return;
        }

        if (SYSInfoSystem.Instance().CheckResource(settings.sTrainCostRes) is { Length: > 0 } shortage)
        {
            var price = SYSInfoSystem.Instance().FillResData(settings.sTrainCostRes);
            SchoolSteps.ShowSource(settings.sTrainCostRes);
            SYSInfoSystem.Toast(
                $"{shortage}\n{ConstString.LanFormat("UI_School_Notice25", price.nCount, SchoolSteps.Name(price))}");
            return;
        }

        if (UIManager.Instance().ShowSelectCardUI()?.Get<UICardSelect>() is { } picker)
        {
            picker.m_eventOnCardSelect += guids => guids.Take(1).ToList().ForEach(StartTraining);
            m_kPanelMain.ReSetTitle();
            picker.SetCommonderId(new UICardSelect.UICardData { eType = ECardAbility.CA_School, commonderid = FirstCommander });
            picker.SetParams(Pupils(), ESelectMode.SM_Single, ESelectSortType.SST_None, false, null, false);
        }
    }

    private CardListGenerator Pupils()
    {
        var (quality, common, placed) = (new CardQualityFilter(CardQualityFilter.FILTER_TYPE.FT_KEEP),
            new CardCommonFilter(CardCommonFilter.COMMON_FILTER_TYPE.CFT_KEEP), new CardGuidFilter());
        SchoolPrices.Pupils.ToList().ForEach(quality.AddQuality);
        common.AddCommon(0);
        m_kPanelMain.GetSelectedGuid().ForEach(placed.AddGuid);
        var generator = new CardListGenerator();
        Array.ForEach<ICardFilter>([quality, common, placed], generator.AddFilterToController);
        return generator.SortedBy(CardChoices.StrongestFirst());
    }

    private void StartTraining(int guid)
    {
        if (SchoolSteps.CanPay(m_kItemConf!.sTrainCostRes) && SYSCardSystem.Instance().FindOneCard(guid) is { } card)
        {
            if (card.GetSchoolSkill() != 0)
            {
                MessageHelper.Broadcast(MessageName.MN_RecSchoolFinish, guid, card.GetSchoolSkill(), m_nIndex, false);
            }
            else
            {
                UIManager.Instance().ShowConfirmAskUI(
                    UICost.Question(ConstString.LanFormat("UI_School_Notice10", card.CsvCard!.strName),
                        Reward.TryParse(m_kItemConf.sTrainCostRes, out var price) ? [price] : []),
                    () => School.OnReqTrain(m_nIndex, guid, 0), null);
            }
        }
    }

    /// <summary>The clock here may be ahead, so the result waits for the server's time.</summary>
    private void Finish()
    {
        m_bDoFinishTrain = true;
        Wire.Send(null, ProtocolType.CS_TIME_SYNC);
    }

    private void ShowResult()
    {
        if (!m_bDoFinishTrain || !IsBusy)
        {
            return;
        }

        m_bDoFinishTrain = false;
        if (SecondsLeft < 1)
        {
            MessageHelper.Broadcast(MessageName.MN_RecSchoolFinish, m_kData!.iCardId, (int)m_kData.iSkillId, m_nIndex, true);
        }
        else
        {
            SetData(m_kData, m_nIndex);
        }
    }
}
