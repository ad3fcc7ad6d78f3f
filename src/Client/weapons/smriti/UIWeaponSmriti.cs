using System.Text.RegularExpressions;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The tab of the smriti window on which two weapons exchange their enhance levels.</summary>
public partial class UIWeaponSmriti : Component
{
    private const float TimeOfOneView = 1.8f;
    private const float RedrawAfterSuccess = 1.5f;
    private const int EffectDepth = 120;
    private const int StrikePerLetter = 17;
    private const int StrikeShortBy = 35;

    [Layout] public UIWeaponSmritiSide m_kLeft;
    [Layout] public UIWeaponSmritiSide m_kRight;
    [Layout] public UILabel m_kLabUsingState;
    [Layout] public SceneObject m_kSmritiReel;
    [Layout] public SceneObject m_kMoney;
    [Layout] public UILabel m_kLabSmritiNum;
    [Layout] public UILabel m_kLabDiamondNum;
    [Layout] public UILabel m_kLableDiamondOriginalNeed;
    [Layout] public UIWidget m_kTexRedLine;
    [Layout] public SceneObject m_kLabActivity;
    [Layout] public UISprite m_kSpriteConfrim;
    [Layout] public SceneObject m_kFxRoot;

    private (int Left, int Right) _chosen;
    private int m_nSmritiReelNum;
    private int m_nDiamondNum;
    private SceneObject? m_kFxSuccess;
    private bool _showsResult;
    private float _shownFor;

    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private MagicWeapon? Left => Weapons.GetMagicWeapon(_chosen.Left);

    private MagicWeapon? Right => Weapons.GetMagicWeapon(_chosen.Right);

    public void SetSuccessFx(string path) => (m_kFxSuccess = UIEffects.Add(m_kFxRoot, path, EffectDepth))?.SetActive(false);

    public void RefreshUI()
    {
        var isPair = Left is not null && Right is not null;
        m_kLeft.Show(Left, "UI_Smriti_SelectWeaponL");
        m_kRight.Show(Right, "UI_Smriti_SelectWeaponR");
        m_kLabUsingState.Owner.SetActive(isPair);
        Compare(true);
        RefreshCost(isPair);
        var state = isPair ? EButtonState.EBS_Nomral : EButtonState.EBS_Finish;
        var face = UIManager.Instance().GetButtonTex(EButtonBgType.EBBT_NormalYellow, state);
        m_kSpriteConfrim.Sprite = face[(face.LastIndexOf('/') + 1)..];
    }

    public void OnAddWeaponR() => Pick(0, "", guid => _chosen = (0, guid));

    public void OnAddWeaponL()
    {
        if (Right?.GetEnhanceLev() is { } level)
        {
            Pick(level + 1, ConstString.LanFormat("UI_WeaponSmritiNotice", level), guid => _chosen.Left = guid);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_Smriti_SelectWeaponRFirst");
        }
    }

    public void OnConfirm()
    {
        if (Right is null || Left is null)
        {
            SYSInfoSystem.ToastKey(Right is null ? "UI_Smriti_SelectWeaponRFirst" : "UI_Smriti_SelectWeaponLFirst");
        }
        else if (Has(m_nSmritiReelNum, ERewardType.RT_SmritiReel, "Smriti_SmritiReelNotEnough")
            && Has(m_nDiamondNum, ERewardType.RT_Money, "Smriti_DiamondNotEnough"))
        {
            UIManager.Instance().ShowConfirmAskUI(
                UICost.Question(ConstString.Lan("UI_Smirit_Confirm"), new Reward(ERewardType.RT_SmritiReel, 0, m_nSmritiReelNum),
                    new Reward(ERewardType.RT_Money, 0, m_nDiamondNum)),
                () => Weapons.OnReqSmritiWeapon(_chosen.Left, _chosen.Right), null);
        }
    }

    protected override void OnFirstFrame()
    {
        UICost.IconIn(m_kSmritiReel, ERewardType.RT_SmritiReel);
        UICost.IconIn(m_kMoney, ERewardType.RT_Money);
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_MagicWeapon), OnWeaponsChanged);
    }

    protected override void OnSwitchedOn()
    {
        _chosen = default;
        m_kFxSuccess.OrNull()?.SetActive(false);
        RefreshUI();
    }

    protected override void OnEveryFrame()
    {
        if ((_shownFor += FrameTime.RealDelta) >= TimeOfOneView)
        {
            Compare(!_showsResult);
        }
    }

    [GeneratedRegex(@"\[[^\[]*?\]")]
    private static partial Regex Tags();

    private static bool Has(int count, ERewardType kind, string noticeKey) =>
        UICost.Suffices(new Reward(kind, 0, count), ConstString.Lan(noticeKey));

    private void Pick(int leastLevel, string prompt, Action<int> chosen)
    {
        if (UIManager.Instance().ShowSelectWeaponUI()?.Get<UIWeaponList>() is not { } picker)
        {
            return;
        }

        List<MagicWeapon> offered =
            [.. Weapons.GetMagicWeaponList().Values.Where(weapon => weapon.GetEnhanceLev() >= leastLevel)];
        MagicWeaponSort.Sort(offered, false);
        picker.SetUiType(UIWeaponList.WeaponListType.NoCurrent);
        picker.SetWeaponList(offered, prompt);
        picker.m_eventOnWeaponSelect += guids =>
        {
            guids.ForEach(chosen);
            RefreshUI();
        };
    }

    /// <summary>The values now and those after the exchange take turns.</summary>
    private void Compare(bool showsResult)
    {
        (_showsResult, _shownFor) = (showsResult, 0);
        if (Left is { } left && Right is { } right)
        {
            Weapons.MagicWeaponSmriti(right, left, out var leftLevel, out var rightLevel);
            m_kLabUsingState.text = ConstString.Lan(showsResult ? "UI_Smriti_Use" : "UI_Smriti_NotUse");
            m_kLeft.ShowValues(left, showsResult ? leftLevel : left.GetEnhanceLev());
            m_kRight.ShowValues(right, showsResult ? rightLevel : right.GetEnhanceLev());
        }
    }

    private void RefreshCost(bool isPair)
    {
        Weapons.GetWeaponSmritiCost(Left?.GetEnhanceLev() ?? 0, out m_nSmritiReelNum, out m_nDiamondNum, out var fullPrice);
        m_kLabSmritiNum.text = Hub.GetNeedResourceNumStringFromat(m_nSmritiReelNum, ERewardType.RT_SmritiReel, 0);
        m_kLabDiamondNum.text = Hub.GetNeedResourceNumStringFromat(m_nDiamondNum, ERewardType.RT_Money, 0);

        var isCheaper = SYSActivitySystem.Instance().IsActivitySmritiOpen();
        m_kLabActivity.SetActive(isCheaper);
        m_kLableDiamondOriginalNeed.Owner.SetActive(isCheaper && isPair && fullPrice > 0);
        m_kLableDiamondOriginalNeed.text = ConstString.LanFormat("UI_Smriti_Original_Need", fullPrice);
        m_kTexRedLine.width = StrikePerLetter * Tags().Replace(m_kLableDiamondOriginalNeed.text, "").Length - StrikeShortBy;
    }

    // The left one was chosen for its higher level: only an exchange takes that from it.
    private void OnWeaponsChanged()
    {
        if (Left?.GetEnhanceLev() < Right?.GetEnhanceLev())
        {
            _chosen.Left = 0;
            if (m_kFxSuccess != null)
            {
                CardLook.Replay(m_kFxSuccess);
            }

            AudioPlayer.Play(AUDIO_TYPE.AT_Smriti, "Audio/UIAudio/Smriti01", false, 1, "");
            CallLater(nameof(RefreshUI), RedrawAfterSuccess);
        }
    }
}
