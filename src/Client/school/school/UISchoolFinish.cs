using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Shared.ESchoolOp;

namespace Client;

/// <summary>
/// Before a lesson: which half of his skill a general keeps. After it: his old skill beside the one that he was taught.
/// </summary>
public class UISchoolFinish : Component
{
    private const string Chosen = "ButtonChoose_Tex";
    private const string NotChosen = "ButtonNot_Tex";
    private const int NoLock = -1;
    private const float ButtonY = -192;
    private const float ButtonScale = 0.9f;

    [Layout] public UILabel m_kLabTitle;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kObjStartBg;
    [Layout] public SceneObject m_kObjFinishBg;
    [Layout] public SceneObject m_kObjCur;
    [Layout] public UISchoolResult m_kCurResult;
    [Layout] public SceneObject m_kObjEmpty;
    [Layout] public UISchoolResult m_kRightResult;

    /// <summary>For the team's skill, then for his own.</summary>
    [Layout] public UISprite[] m_kSpriteSelects;
    [Layout] public SceneObject m_kObjCost;
    [Layout] public UILabel m_kLabCost;
    [Layout] public UIPicture m_kTexCost;
    [Layout] public UICommonButton m_kBtnAgain;
    [Layout] public UICommonButton m_kBtnFinish;
    [Layout] public UICommonButton m_kBtnRefuse;

    /// <summary>For the two lower qualities together, then one for each.</summary>
    [Layout] public SceneObject[] m_kListFx;

    private int _guid;
    private int m_nFieldIndex = -1;
    private int m_nLockIndex = NoLock;
    private bool m_bFinsh;

    /// <summary>Of the team's half of the general's own skill.</summary>
    private int m_nQuailtyTeam;

    private static SYSSchool School => SYSSchool.Instance();

    private static CSVSchoolConf.Item? m_kItemConf => CSVSchoolConf.Instance().GetItem(SchoolPrices.SettingsRow);

    private string Cost => m_nLockIndex == NoLock ? m_kItemConf?.sTrainCostRes ?? "" : m_kItemConf?.sTrainCostResKeep ?? "";

    /// <param name="nSkillID">Before a lesson the general's own skill, after it the one that is offered.</param>
    public void RefreshUI(int guid, int nSkillID, int nFieldIndex, Card? kCard, bool bFinish)
    {
        (_guid, m_nFieldIndex, m_bFinsh) = (guid, nFieldIndex, bFinish);
        m_kBtnClose.Transform.LocalPosition = new Vector3(bFinish ? 455 : 213, 208, 0);
        m_kObjCur.Transform.LocalPosition = new Vector3(bFinish ? -486 : -240, 0, 0);
        m_kObjCost.Transform.LocalPosition = new Vector3(bFinish ? -246 : 98, -158, 0);
        m_kObjStartBg.SetActive(!bFinish);
        m_kObjFinishBg.SetActive(bFinish);
        RefreshBtns();
        OnLockSkill(NoLock);

        var card = kCard ?? SYSCardSystem.Instance().FindOneCard(guid);
        m_kLabTitle.text = ConstString.LanFormat(bFinish ? "UI_School_Notice20" : "UI_School_Notice10",
            card?.CsvCard?.strName ?? "");
        ShowCurResult(guid, bFinish ? card?.GetSchoolSkill() ?? 0 : nSkillID, card);
        m_kRightResult.Owner.SetActive(bFinish);
        if (bFinish)
        {
            Show(m_kRightResult, guid, nSkillID, null);
        }

        RefreshFx(bFinish
            ? Math.Max(School.GetSchoolSkillQuailty(nSkillID, ESchoolSkillType.ESST_Team),
                School.GetSchoolSkillQuailty(nSkillID, ESchoolSkillType.ESST_Self))
            : 0);
    }

    public void CloseUI() => Owner.SetActive(false);

    protected override void OnCreated()
    {
        foreach (var (index, toggle) in m_kSpriteSelects.Index())
        {
            UIEventListener.Get(toggle.Owner).onClick = _ => OnLockSkill(index);
        }

        UIEventListener.Get(m_kBtnClose).onClick = _ => CloseUI();
    }

    private void RefreshBtns()
    {
        m_kBtnAgain.Owner.SetActive(m_bFinsh);
        if (m_bFinsh)
        {
            Set(m_kBtnAgain, EButtonBgType.EBBT_NormalRed, "UI_School_Notice15", OnReqTrainConfirm, -220);
            Set(m_kBtnFinish, EButtonBgType.EBBT_NormalGreen, "UI_School_Notice38",
                () => Decide("UI_School_Notice40", true), 220);
            Set(m_kBtnRefuse, EButtonBgType.EBBT_NormalGreen, "UI_School_Notice39", () => Decide("UI_School_Notice41", false), 0);
        }
        else
        {
            Set(m_kBtnRefuse, EButtonBgType.EBBT_NormalRed, "UI_MessageBox_Cancel", CloseUI, -120);
            Set(m_kBtnFinish, EButtonBgType.EBBT_NormalGreen, "UI_School_Notice38", OnReqTrainConfirm, 120);
        }

        static void Set(UICommonButton button, EButtonBgType face, string key, UICommonButton.OnClickButton tap, float x)
        {
            (button.Transform.LocalPosition, button.Transform.LocalScale) = (new Vector3(x, ButtonY, 0), new Vector3(ButtonScale));
            button.SetStaticData(face, tap, ConstString.Lan(key), "", "", false, false);
        }
    }

    /// <param name="index">The toggle that was tapped; -1 takes over what the general's field says.</param>
    private void OnLockSkill(int index)
    {
        m_nLockIndex = index == NoLock ? School.GetCardLockSkillIndex(_guid) - 1 : index == m_nLockIndex ? NoLock : index;
        foreach (var (place, toggle) in m_kSpriteSelects.Index())
        {
            toggle.Sprite = place == m_nLockIndex ? Chosen : NotChosen;
        }

        m_kObjCost.SetActive(Cost.Length > 0);
        if (Cost.Length > 0)
        {
            var price = SYSInfoSystem.Instance().FillResData(Cost);
            m_kLabCost.text = StringHelper.Times(price.nCount);
            RenderUtility.LoadUITextureColored(m_kTexCost, price.strIcon, true);
        }
    }

    private void ShowCurResult(int guid, int skill, Card? card)
    {
        m_nQuailtyTeam = School.GetSchoolSkillQuailty(skill, ESchoolSkillType.ESST_Team);
        m_kObjEmpty.SetActive(skill == 0);
        m_kCurResult.Owner.SetActive(skill != 0);
        if (skill != 0)
        {
            Show(m_kCurResult, guid, skill, card);
        }
    }

    private static void Show(UISchoolResult skill, int guid, int id, Card? card)
    {
        skill.RefreshCardDetail(guid, id, card);
        var own = School.GetPersonalSchoolSkill(CSVSchoolSkillItem.Instance().GetItem(id));
        if (SYSCardSystem.Instance().KnowsAlready(guid, own, taught: false))
        {
            skill.FadeOwnSkill("\n" + ConstString.Lan("School_AddsNothing"));
        }
    }

    private void RefreshFx(int quality)
    {
        foreach (var (place, effect) in m_kListFx.Index())
        {
            effect.SetActive(quality > 0 && place == Math.Max(0, quality - (int)ESchoolQuailty.ESQ_R));
        }
    }

    private void OnReqTrainConfirm()
    {
        if (Cost.Length == 0 || !SchoolSteps.CanPay(Cost))
        {
            return;
        }

        if (m_nLockIndex == NoLock)
        {
            DoTrainConfirm();
            return;
        }

        var warning = m_nQuailtyTeam > (int)ESchoolQuailty.ESQ_R ? $"{ConstString.Lan("UI_School_Notice35")}\n" : "";
        var kept = m_kCurResult.NameOf(m_nLockIndex == 1 ? ESchoolSkillType.ESST_Self : ESchoolSkillType.ESST_Team);
        UIManager.Instance().ShowConfirmAskUI(
            warning + ConstString.LanFormat("UI_School_Notice45", kept), DoTrainConfirm, null);
    }

    private void DoTrainConfirm()
    {
        if (m_bFinsh)
        {
            School.OnReqSchoolOp(ESO_Train_End, [m_nFieldIndex, 0]);
        }

        School.OnReqTrain(m_nFieldIndex, _guid, m_nLockIndex + 1);
        CloseUI();
    }

    private void Decide(string question, bool accepts) => UIManager.Instance().ShowConfirmAskUI(ConstString.Lan(question), () =>
    {
        School.OnReqSchoolOp(ESO_Train_End, [m_nFieldIndex, accepts ? 1 : 0]);
        CloseUI();
    }, null);
}
