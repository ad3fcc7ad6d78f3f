using Engine;
using Shared;
using Widgets;
using static Shared.ESchoolOp;

namespace Client;

/// <summary>The school: its teacher, who gets better with it, and the fields where generals learn.</summary>
public class UISchool : UIScriptBase
{
    private const int TitleBackground = 8;
    private const int TipDepth = 8;
    private const int HelpDepth = 9;

    [Layout] public SceneObject m_kAnchor;

    /// <summary>One for each field, the locked ones too.</summary>
    [Layout] public UISchoolItem[] m_kListItem;
    [Layout] public UIPicture m_kTexTeacher;
    [Layout] public UILabel m_kLabLevelTime;
    [Layout] public UILabel m_kLabTeacherName;
    [Layout] public UICommonButton m_kBtnUpgrade;
    [Layout] public UISchoolFinish m_kPanelFinish;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnView;
    [Layout] public SceneObject m_kBtnInfo;
    [Layout] public UISchoolView m_kPanelView;
    [Layout] public SceneObject m_kPanelUpgrade;
    [Layout] public UILabel m_kLabUpgradeTitle;
    [Layout] public UILabel m_kLabUpgradeDesc;
    [Layout] public SceneObject m_kBtnUpgradeConfirm;
    [Layout] public SceneObject m_kFxUpgrade;

    private UITitle? _title;

    /// <summary>The end of the running upgrade was reported; the answer may take a while.</summary>
    private bool m_bTeacherUpgradeFinish;

    private static SYSSchool School => SYSSchool.Instance();

    private static CSVSchoolUpgrade.Item? m_kItemUpgrade => School.GetSchoolUpgradeItem(false);

    public void RefreshUI()
    {
        RefreshTeacher();
        foreach (var (index, field) in m_kListItem.Index())
        {
            field.SetData(School.GetSchoolFiledDic().GetValueOrDefault(index), index);
        }
    }

    /// <param name="finished">The general has learned the skill; otherwise it is his own, before a new lesson.</param>
    public void AddFinishTrainData(int guid, int skill, int field, bool finished)
    {
        m_kPanelFinish.Owner.SetActive(true);
        m_kPanelFinish.RefreshUI(guid, skill, field, null, finished);
    }

    /// <summary>The generals in the fields.</summary>
    public List<int> GetSelectedGuid() =>
        [.. School.GetSchoolFiledDic().Values.Select(static field => field.iCardId).Where(static guid => guid != 0).Distinct()];

    public void ReSetTitle()
    {
        if (_title != null)
        {
            CardLook.Replay(_title.Owner);
        }
    }

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_School);

    protected override void OnCreated()
    {
        this.Listen(MessageName.MN_RecSchoolInfo, RefreshUI);
        this.Listen<int, int, int, bool>(MessageName.MN_RecSchoolFinish, AddFinishTrainData);
        UIEventListener.Get(m_kBtnInfo).onClick = _ => ShowInfo();
        UIEventListener.Get(m_kBtnHelp).onClick = _ => ShowHelp();
        UIEventListener.Get(m_kBtnView).onClick = _ => m_kPanelView.Owner.SetActive(true);
        UIEventListener.Get(m_kBtnUpgradeConfirm).onClick = _ => m_kPanelUpgrade.SetActive(false);
    }

    protected override void OnFirstFrame()
    {
        _title = UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false);
        _title.OrNull()?.SetTitleType(ERewardType.RG_NORMAL, ERewardType.RG_NORMAL, ERewardType.RG_NORMAL, TitleBackground,
            false, false, (int)ENormalRewardType.RNT_SCHOOL_TRAIN, (int)ENormalRewardType.RNT_SCHOOL_UPGRADE,
            (int)ENormalRewardType.RNT_SCHOOL_SPEED, false);
        _title.OrNull()?.SetTitleName("UI/_Word/icon_Title_School_Tex");
        RefreshUI();

        // The price of ending the wait falls with the time.
        this.WhenChanged(static () => School.GetSchoolInfo().iUpgradeEndTime is not 0 and var end
            ? SchoolPrices.MinutesToPay(end - (long)UT_TimeSystem.Instance().GetServerTime()) : 0, RefreshTeacher);
        ScriptMgr.Instance().CallLuaFunction("system_red_point", "set_point_active_state", ERedPoint.School, false);
    }

    protected override void OnEveryFrame()
    {
        var info = School.GetSchoolInfo();
        var left = info.iUpgradeEndTime - (long)UT_TimeSystem.Instance().GetServerTime();
        if (info.iUpgradeEndTime < 1)
        {
            m_kLabLevelTime.text = "";
        }
        else if (left > 0)
        {
            m_kLabLevelTime.text = ConstString.LanFormat("UI_School_Notice02", UT_TimeSystem.GetFormatTime((ulong)left));
        }
        else if (!m_bTeacherUpgradeFinish)
        {
            m_bTeacherUpgradeFinish = true;
            School.OnReqSchoolOp(ESO_Upgrade_End, null);
            m_kLabLevelTime.text = ConstString.LanFormat("UI_CupCountry_Notice78",
                SYSBuduiSystem.Instance().GetAllTroopSchoolSkillZhanli());
            OnShowUpgradeUI();
        }
    }

    private void RefreshTeacher()
    {
        var info = School.GetSchoolInfo();
        if (info.iUpgradeEndTime != 0)
        {
            SetUpgradeButton("UI_School_Notice01", UpgradeAtOnce);
            m_kBtnUpgrade.SetButtonState(School.GetFinishAtOnceCost(info.iUpgradeEndTime));
        }
        else if (School.GetSchoolLevel() < School.GetMaxSchoolLevel())
        {
            SetUpgradeButton("UI_RES_PRODUCE_Upgrade", Upgrade);
            m_kBtnUpgrade.SetActivityRewardType(EActivityrRewardState.EABT_Enable);
            m_kBtnUpgrade.SetButtonState(School.GetSchoolUpgradeItem(true)?.strResCost ?? "");
        }
        else
        {
            SetUpgradeButton("UI_RES_PRODUCE_Upgrade", Upgrade);
            m_kBtnUpgrade.SetButtonState(0, ERewardType.RT_None, 0);
            m_kBtnUpgrade.SetActivityRewardType(EActivityrRewardState.EABT_Disable);
            m_kBtnUpgrade.HidePrice();
        }

        m_kLabTeacherName.text = ConstString.LanFormat("UI_School_Notice18", School.GetSchoolLevel());
        if (m_kItemUpgrade is { } row)
        {
            RenderUtility.LoadUITextureColored(m_kTexTeacher, row.strTex, true);
        }
    }

    private void SetUpgradeButton(string key, UICommonButton.OnClickButton tap) =>
        m_kBtnUpgrade.SetStaticData(EButtonBgType.EBBT_NormalYellow, tap, ConstString.Lan(key), "",
            ConstString.Lan("UI_School_Notice34"), false, true);

    private void Upgrade()
    {
        if (School.GetSchoolLevel() >= School.GetMaxSchoolLevel())
        {
            SYSInfoSystem.ToastKey("UI_School_Notice08");
        }
        else if (School.GetSchoolUpgradeItem(true) is { } next && SchoolSteps.CanPay(next.strResCost))
        {
            var time = ConstString.LanFormat("UI_ResProduceNotice02", UT_TimeSystem.GetFormatTime((ulong)next.strUpgradeTime));
            var question = ConstString.LanFormat("UI_School_Notice07", SYSInfoSystem.Instance().GetResourceNumDesc(next.strResCost));
            UIManager.Instance().ShowConfirmAskUI($"{question}\n{next.strDesc}\n{time}", () =>
            {
                School.OnReqSchoolOp(ESO_Upgrade, null);
                m_bTeacherUpgradeFinish = false;
            }, null);
        }
    }

    private void UpgradeAtOnce() => SchoolSteps.AskForHaste(School.GetSchoolInfo().iUpgradeEndTime, () =>
    {
        School.OnReqSchoolOp(ESO_UpgradeEndAtOnce, null);
        OnShowUpgradeUI();
    });

    private void OnShowUpgradeUI()
    {
        m_kPanelUpgrade.SetActive(true);
        CardLook.Replay(m_kFxUpgrade);
        var level = School.GetSchoolLevel() + 1;
        if (CSVSchoolUpgrade.Instance().GetItem(level) is { } row)
        {
            (m_kLabUpgradeDesc.text, m_kLabUpgradeTitle.text) = (row.strDesc, ConstString.LanFormat("UI_School_Notice42", level));
        }
    }

    private void ShowInfo()
    {
        var tip = UIManager.Instance().ShowTip(false, false);
        UIManager.Instance().SetDepth(tip, TipDepth);
        tip?.Get<UITip>()?.SetCommonText(
            SYSInfoSystem.Instance().GetNormalTextData(ConstString.Lan("UI_School_Notice05"), m_kItemUpgrade?.strDesc ?? ""),
            false);
    }

    private static void ShowHelp() => UIManager.Instance().SetDepth(
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, (int)UIHelp.HelpItem.HI_School, 0, null, null), HelpDepth);
}
