using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Sends a raid: a plain one, or a stronger one for iron and wood.</summary>
public class UICupCountryHarassing : Component
{
    private const int Whole = 100;
    private const int TenThousandths = 10000;
    private const float Faded = 0.5f;

    private static readonly Color _grey = new(0.7f, 0.7f, 0.7f);

    // The plain one first, then the stronger one.
    [Layout] public List<SceneObject> m_kBtnChangeTypeList = [];
    [Layout] public List<SceneObject> m_kBtnAttackList = [];
    [Layout] public List<UIPicture> m_kTexBgList = [];
    [Layout] public List<SceneObject> m_kBroder = [];

    [Layout] public UILabel m_kLabCost01;
    [Layout] public UILabel m_kLabCost02;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public List<UILabel> m_kLabIntensifyList = [];
    [Layout] public List<UIPicture> m_kTexIntensifyList = [];
    [Layout] public List<UILabel> m_kLabNormalList = [];
    [Layout] public ClipPlayer m_kAniSpecial;
    [Layout] public Transform m_kFxRoot = null!;

    private EAttackType m_eType;
    private SceneObject? m_kFx;
    private int m_nTargetCityId;
    private int m_nCSVId;
    private int m_nNeedCost1;
    private int m_nNeedCost2;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void SetData(int nCityId, int nCSVID)
    {
        (m_nTargetCityId, m_nCSVId) = (nCityId, nCSVID);
        if (CSVCupCountryZengyi.Instance().GetItem(nCSVID) is not { } offer)
        {
            return;
        }

        (m_nNeedCost1, m_nNeedCost2) = (offer.costTie, offer.costMu);
        LoadEffect();
        m_kFx.OrNull()?.SetActive(false);
        if (offer.bSpecial != 0)
        {
            m_kAniSpecial.Play("UI_CupCountry_Harassing_Btn");
            m_kFx.OrNull()?.SetActive(true);
        }

        RefreshUI();
    }

    public void LoadEffect()
    {
        if (m_kFx == null)
        {
            m_kFx = UIEffects.Add(m_kFxRoot.Owner, "Fx/UI/CupCountry/Fx_UI_CupCountry", UIEffects.InFront);
            m_kFx.OrNull()?.SetActive(false);
        }
    }

    public void RefreshUI()
    {
        if (CSVCupCountryZengyi.Instance().GetItem(m_nCSVId) is not { } offer)
        {
            return;
        }

        m_kLabCost01.text = $"{offer.costTie:N0}";
        m_kLabCost02.text = $"{offer.costMu:N0}";
        m_kLabDesc.text = ConstString.LanFormat("UI_CupCountry_Harassing17", Whole + (offer.nAddRate * Whole / TenThousandths));
        for (var type = 0; type < m_kBtnAttackList.Count; type++)
        {
            var isChosen = type == (int)m_eType;
            m_kBtnAttackList[type].SetActive(isChosen);
            m_kBroder[type].SetActive(isChosen);
            m_kTexBgList[type].color = isChosen ? Color.White : _grey;
        }

        var isStrong = m_eType == EAttackType.EAT_Intensify;
        m_kLabIntensifyList.ForEach(label => label.Alpha = isStrong ? 1 : Faded);
        m_kTexIntensifyList.ForEach(picture => picture.Alpha = isStrong ? 1 : Faded);
        m_kLabNormalList.ForEach(label => label.Alpha = isStrong ? Faded : 1);
    }

    public bool CheckResources() => War.getMyselfInfo()?.resource is [var iron, var wood, ..] && iron >= m_nNeedCost1
        && wood >= m_nNeedCost2;

    public void OnAttack(SceneObject go)
    {
        if (m_eType == EAttackType.EAT_Intensify && !CheckResources())
        {
            WarUI.Notice("UI_CupCountry_ZhuChengResourceNotEnough");
            return;
        }

        War.OnReqHarassingAttackConfirm(m_nTargetCityId, (int)m_eType);
        OnReturn();
    }

    public void OnChangeType(SceneObject go)
    {
        var wanted = go == m_kBtnChangeTypeList[0] ? EAttackType.EAT_Normal : EAttackType.EAT_Intensify;
        if (wanted == EAttackType.EAT_Intensify && !CheckResources())
        {
            WarUI.Notice("UI_CupCountry_ZhuChengResourceNotEnough");
            return;
        }

        m_eType = wanted;
        RefreshUI();
    }

    protected override void OnFirstFrame()
    {
        m_kBtnAttackList.ForEach(button => UIEventListener.Get(button).onClick = OnAttack);
        m_kBtnChangeTypeList.ForEach(button => UIEventListener.Get(button).onClick = OnChangeType);
        m_kLabNormalList[1].text = ConstString.LanFormat("UI_CupCountry_Harassing17", Whole);
        LoadEffect();
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CupCountry_Harassing);
}
