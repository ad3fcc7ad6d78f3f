using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The tab of the tech window that trains the battle array.</summary>
public partial class UIBattleArray : Component
{
    private const string Transparent = "UI/Bg/Transparent";
    private const string Activation = "UI_TECH_BattleArray_Panel_Open01", Rise = "UI_TECH_BattleArray_Panel_Open02";
    private const int UnrankedPictureSize = 187, PictureSize = 148;
    private const int LastLevel = 10;
    private const int AttrUnit = 100;
    private const int TipOnTap = 2;
    private const int RankingKind = 4;
    private const int DepthOfRanking = 2;
    private const float RiseEffectAfter = 3, LabelsAfter = 2.5f;
    private const float ClickGap = 0.5f, GapWhileRising = 6;

    [Layout] public ClipPlayer m_kAnimator;
    [Layout] public SceneObject m_kLeftLabelRoot;
    [Layout] public SceneObject m_kRightLabelRoot;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public UILabel m_kLabExp;
    [Layout] public UILabel m_kLabRankName;
    [Layout] public UILabel m_kLabAttr;
    [Layout] public UILabel m_kLabBingli;
    [Layout] public UILabel m_kLabPrestige;
    [Layout] public UILabel m_kLabCostTitle;
    [Layout] public UILabel m_kLabCostCount;
    [Layout] public SceneObject m_kCostRoot;
    [Layout] public UIPicture m_kTexIconOld;
    [Layout] public UIPicture m_kTexIconNew;
    [Layout] public UIPicture m_kTexIconNew2;
    [Layout] public UILabel m_kLabLevel2;
    [Layout] public UILabel m_kLabAttr2;
    [Layout] public UILabel m_kLabBingli2;
    [Layout] public SceneObject m_kNoFire;
    [Layout] public SceneObject m_kFire;
    [Layout] public SceneObject m_kEffStar;
    [Layout] public SceneObject m_kCloud;
    [Layout] public SceneObject m_kButton;
    [Layout] public UIPicture m_kTexButton;
    [Layout] public UILabel m_kLabButton;
    [Layout] public SceneObject m_kRankingList;
    [Layout] public SceneObject m_kEnhaceRate;
    [Layout] public UIPicture m_kTexEnhaceRate;
    [Layout] public ClipPlayer m_kEnhanceRateAnimation;
    [Layout] public UIPicture m_kTexTitle;
    [Layout] public SceneObject m_kFxUIZhanzhen01;
    [Layout] public SceneObject m_kFxUIZhanzhen02;
    [Layout] public SceneObject m_kFxUIZhanzhen03;

    /// <summary>The multiples of a lucky training that have a picture.</summary>
    private static readonly int[] _multiples = [2, 5, 9, 16, 32, 64, 90, 160, 300];

    private int m_nTotalBattleArrayExp;
    private int m_nCurBattleArrayLevel;
    private int m_nCurLevelBattleArrayExp;
    private int m_nCurLevelNeedBattleArrayExp;
    private float m_nRecordTime;
    private UIResIcon? m_kCostPortrait;
    private ResData? kCost;

    private static SYSBattleArraySystem Array => SYSBattleArraySystem.Instance();

    private CSVBattleArrayLevel.Item? Level => Array.GetCSVBattleArrayLevelItemByIndex(m_nCurBattleArrayLevel);

    public void refBattleArrayUI()
    {
        CalmDown();
        ReadExperience();
        var info = Array.GetSCBattleArrayInfo() ?? new SCBattleArrayInfo();
        var isActive = m_nCurBattleArrayLevel > 0;
        m_kNoFire.SetActive(!isActive);
        m_kFire.SetActive(isActive);
        m_kEffStar.SetActive(isActive);
        if (!isActive)
        {
            ShowUntrained();
            return;
        }

        Show(m_kTexIconNew, Level?.sPic);
        ShowButton("UI_BattleArray_Text12", "UI/Common/Button/Button_Gift02_Tex");
        if (info.enhanceMultiPower > 1)
        {
            ShowEnhanceRate(info.enhanceMultiPower);
        }

        if (info.levelChanged)
        {
            ShowRise();
            return;
        }

        ShowLabels(true);
        m_kFxUIZhanzhen03.SetActive(info.enhanceMultiPower > 0);
        ShowOld(Level?.sPic, PictureSize);
        ChangeToNewLevelLabel();
    }

    public void ChangeToNewLevelLabel()
    {
        if (Level is not { } row)
        {
            return;
        }

        m_kLabLevel.text = row.sLevel;
        var isComplete = m_nCurBattleArrayLevel == LastLevel;
        m_kRankingList.SetActive(isComplete);
        m_kLabExp.text = ConstString.Lan("UI_BattleArray_Text09") + (isComplete
            ? $"{m_nTotalBattleArrayExp:N0}"
            : ConstString.LanFormat("UI_BattleArray_Text15", m_nCurLevelBattleArrayExp, m_nCurLevelNeedBattleArrayExp));

        var ranked = CSVBattleArrayTopList.Instance().GetItem(Array.GetSCBattleArrayInfo()?.battleArrayRank ?? 0);
        m_kLabRankName.text = ranked is null ? "" : ConstString.LanFormat("UI_BattleArray_Text14", ranked.sTitle);
        m_kLabPrestige.text = ranked is null ? "" : ConstString.LanFormat("UI_BattleArray_Text16", ranked.nPrestige);
        m_kLabAttr.text = AttrText(ranked?.nAttr ?? row.nAttr);
        m_kLabBingli.text = ConstString.LanFormat("UI_BattleArray_Text11", ranked?.nBingli ?? row.nBingli);
        ShowCost(row.nCostZhangongQuan);
    }

    public void PlayFxUIZhanzhen02() => m_kFxUIZhanzhen02.SetActive(true);

    public void OnBattleArrayUpgradeClick(SceneObject? go)
    {
        var gap = Array.GetSCBattleArrayInfo()?.levelChanged == true ? GapWhileRising : ClickGap;
        if (FrameTime.Now - m_nRecordTime < gap)
        {
            return;
        }

        m_nRecordTime = FrameTime.Now;
        if (m_nCurBattleArrayLevel == 0)
        {
            UIManager.Instance().OnCloseConfirmAskUI();
            UIManager.Instance().ShowConfirmAskUI(
                UICost.Question(ConstString.Lan("UI_BattleArray_Text06"),
                    new Reward(ERewardType.RT_Zhangong, 0, Level?.nCostZhangongQuan ?? 0)),
                OnBattleArrayUpgrade, UIManager.Instance().OnCloseConfirmAskUI);
        }
        else
        {
            OnBattleArrayUpgrade();
        }
    }

    public void OnBattleArrayUpgrade()
    {
        m_nRecordTime = FrameTime.Now;
        var price = Level?.nCostZhangongQuan ?? 0;
        if (UICost.CanPay(new Reward(ERewardType.RT_Zhangong, 0, price)))
        {
            Array.SendBattleArrayUpgradeReq(price);
        }
    }

    public void OnRankingList(SceneObject? go)
    {
        var window = UIManager.Instance().ShowUI(FULLSCREENUI.UI_Ranking, false, 0, RankingKind, null, null);
        window?.Transform.LocalPosition = default;
        UIManager.Instance().SetDepth(window, UIManager.Instance().GetDepth(Owner) + DepthOfRanking);
    }

    protected override void OnCreated()
    {
        m_nTotalBattleArrayExp = Array.GetBattleArrayExp();
        UIEventListener.Get(m_kButton).onClick = OnBattleArrayUpgradeClick;
        UIEventListener.Get(m_kRankingList).onClick = OnRankingList;
        RenderUtility.LoadUITextureColored(m_kTexTitle, "UI/_Word/icon_ZhanZhen_Label01_Tex", true);
    }

    protected override void OnFirstFrame() =>
        this.Watch(() => PlayerData.Changes(DataTypeIndex.DTI_BattleArray), refBattleArrayUI);

    protected override void OnSwitchedOff() => CalmDown();

    private static string AttrText(int attr) => ConstString.LanFormat("UI_BattleArray_Text10", attr / AttrUnit);

    private static void Show(UIPicture picture, string? path)
    {
        RenderUtility.LoadUITextureColoredORDefult(picture, path, Transparent, true);
        picture.TakeOwnSize();
    }

    private void CalmDown()
    {
        // A motion that is cut short leaves the array as it stands.
        m_kAnimator.Stop();
        m_kAnimator.Enabled = false;
        m_kAnimator.Transform.LocalScale = System.Numerics.Vector3.One;
        foreach (var part in (SceneObject[])[m_kEnhaceRate, m_kFxUIZhanzhen01, m_kFxUIZhanzhen02, m_kFxUIZhanzhen03])
        {
            part.SetActive(false);
        }

        m_kEnhanceRateAnimation.Owner.SetActive(false);
    }

    private void ReadExperience()
    {
        m_nTotalBattleArrayExp = Array.GetBattleArrayExp();
        m_nCurBattleArrayLevel = Array.GetCurBattleArrayLevel(m_nTotalBattleArrayExp);
        var start = Level?.nNeedBattleGroove ?? 0;
        m_nCurLevelBattleArrayExp = m_nTotalBattleArrayExp - start;
        m_nCurLevelNeedBattleArrayExp = Array.GetCSVBattleArrayLevelItemByIndex(m_nCurBattleArrayLevel + 1) is { } next
            ? next.nNeedBattleGroove - start
            : m_nTotalBattleArrayExp;
    }

    private void ShowLabels(bool isShown)
    {
        m_kCloud.SetActive(!isShown);
        m_kLeftLabelRoot.SetActive(isShown);
        m_kRightLabelRoot.SetActive(isShown);
    }

    private void ShowOld(string? path, int size)
    {
        RenderUtility.LoadUITextureColoredORDefult(m_kTexIconOld, path, Transparent, true);
        m_kTexIconOld.SetSize(size, size);
    }

    private void ShowButton(string key, string picture)
    {
        m_kLabButton.text = ConstString.Lan(key);
        RenderUtility.LoadUITextureColored(m_kTexButton, picture, true);
    }

    private void ShowUntrained()
    {
        ShowLabels(false);
        m_kRankingList.SetActive(false);
        ShowOld(Level?.sPic, UnrankedPictureSize);
        ShowButton("UI_BattleArray_Text07", "UI/Common/Button/Button_Gift01_Tex");
        m_kLabCostTitle.text = ConstString.Lan("UI_BattleArray_Text08");
        m_kLabCostCount.Owner.SetActive(false);
    }

    private void ShowRise()
    {
        m_kAnimator.Owner.SetActive(false);
        m_kAnimator.Owner.SetActive(true);
        m_kAnimator.Enabled = true;
        var isFirst = m_nCurBattleArrayLevel == 1;
        ShowOld(Array.GetCSVBattleArrayLevelItemByIndex(m_nCurBattleArrayLevel - 1)?.sPic,
            isFirst ? UnrankedPictureSize : PictureSize);
        m_kAnimator.Play(isFirst ? Activation : Rise);
        ShowLabels(true);
        if (isFirst)
        {
            ChangeToNewLevelLabel();
            return;
        }

        m_kFxUIZhanzhen01.SetActive(true);
        CallLater(nameof(PlayFxUIZhanzhen02), RiseEffectAfter);
        CallLater(nameof(ChangeToNewLevelLabel), LabelsAfter);
        if (Level is { } row)
        {
            Show(m_kTexIconNew2, row.sPic);
            (m_kLabLevel2.text, m_kLabAttr2.text) = (row.sLevel, AttrText(row.nAttr));
            m_kLabBingli2.text = ConstString.LanFormat("UI_BattleArray_Text11", row.nBingli);
        }
    }

    private void ShowEnhanceRate(int multiple)
    {
        m_kEnhaceRate.SetActive(true);
        Show(m_kTexEnhaceRate, _multiples.Contains(multiple) ? $"UI/Icon/icon_x{multiple}_Tex" : "");
        m_kEnhanceRateAnimation.Owner.SetActive(true);
        m_kEnhanceRateAnimation.Play();
    }

    private void ShowCost(int price)
    {
        m_kLabCostCount.Owner.SetActive(true);
        m_kLabCostCount.text = TechGains.Text(price);
        m_kLabCostTitle.text = ConstString.Lan("UI_BattleArray_Text13");
        if (m_kCostPortrait == null)
        {
            kCost = SYSInfoSystem.Instance().SetNewResData(ERewardType.RT_Zhangong, 0, 0, 0);
            var icon = SYSInfoSystem.Instance().GetResIcon().PlaceUnder(m_kCostRoot, System.Numerics.Vector3.One, 0.5f);
            icon?.SetResData(kCost);
            icon?.SetTip(TipOnTap, ETipPosititon.ETC_Nomarl);
            m_kCostPortrait = icon;
        }
    }
}
