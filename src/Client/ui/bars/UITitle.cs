using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The strip at the top of a window: up to three counters, the player's power,
/// the window's name and the way out.
/// </summary>
public partial class UITitle : Component
{
    private const int Max_Item_Count = 3;

    [Layout] public UIGridBox m_kGridResItem;
    [Layout] public UILabel m_lblTotalForce;
    [Layout] public UILabel m_kLabNextForce;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnReturn;
    [Layout] public SceneObject m_kObjCenter;
    [Layout] public SceneObject m_kBtnDetail;
    [Layout] public UIPicture m_kTexBg;
    [Layout] public SceneObject m_kObjBgIcon;
    [Layout] public UIWidget m_kTexZhanliFg;
    [Layout] public UIWidget m_kTexZhanliBg;
    [Layout] public SceneObject m_kLeftTitleWord;
    [Layout] public UIPicture m_kTexTitleName;
    [Layout] public UILabel m_kLabTitleName;

    /// <summary>Gets the tap on the way back, in place of the window that the bar stands in.</summary>
    public SceneObject? targetObject;

    private readonly List<UIResItem> m_kListResITem = [];
    private List<ResData> m_kListResType = [];
    private int m_nBgType;
    private bool m_bLockedBuyRes;
    private bool notShowBG;

    public bool m_bPauseUpdate { get; private set; }

    public void SetTitleType(ERewardType eType1, ERewardType eType2, ERewardType eType3, int nBgType, bool bLeftOffset,
        bool bShowBgIcon, int nSubType1, int nSubType2, int nSubType3, bool notShow)
    {
        (ERewardType Type, int Id)[] wanted = [(eType1, nSubType1), (eType2, nSubType2), (eType3, nSubType3)];
        m_kListResType = [.. wanted.Where(static resource => resource.Type != ERewardType.RT_None)
            .Select(static resource => NewResource(resource.Type, resource.Id))];
        m_nBgType = nBgType;
        m_kObjBgIcon.SetActive(bShowBgIcon);

        // The wall itself stays: it covers the whole screen, and would leave a strip bare.
        m_kObjBgIcon.Transform.LocalPosition = new Vector3(bLeftOffset ? 70 : 0, 0, 0);
        m_kObjCenter.Transform.LocalPosition = new Vector3(bLeftOffset ? 0 : -20, 0, 0);
        notShowBG = notShow;
        RefreshUI();
    }

    public void SetTitleTypeForLua(int eType1, int eType2, int eType3, int nBgType, bool bLeftOffset, bool bShowBgIcon,
        int nSubType1, int nSubType2, int nSubType3, bool notShow) =>
            SetTitleType((ERewardType)eType1, (ERewardType)eType2, (ERewardType)eType3, nBgType, bLeftOffset, bShowBgIcon,
                nSubType1, nSubType2, nSubType3, notShow);

    /// <summary>The picture that names the window; none hides the plate.</summary>
    public void SetTitleName(string? strName)
    {
        m_kLeftTitleWord.SetActive(!string.IsNullOrEmpty(strName));
        if (!string.IsNullOrEmpty(strName) && RenderUtility.LoadUITextureColored(m_kTexTitleName, strName, true))
        {
            m_kTexTitleName.TakeOwnSize();
        }
    }

    /// <summary>Names the window in words, where it has no picture of its name.</summary>
    public void SetTitleText(string title)
    {
        m_kLeftTitleWord.SetActive(true);
        m_kLabTitleName.text = title;
    }

    public void SetLockedBuyRes(bool bFlag)
    {
        m_bLockedBuyRes = bFlag;
        RefreshUI();
    }

    public void OnHideInfo(bool bShow) => m_kObjCenter.SetActive(bShow);

    public void ShowBtnReturn(bool isShow)
    {
        m_kBtnReturn.SetActive(isShow);
        m_kBtnClose.SetActive(!isShow);
    }

    public void SetBgIconOffSet(float offset) => m_kObjBgIcon.Transform.LocalPosition = new Vector3(offset, 0, 0);

    public void SetClickReturnTarget(SceneObject? go) => targetObject = go;

    /// <summary>The power goes on being watched all the same.</summary>
    public void Pause(bool pause) => m_bPauseUpdate = pause;

    public void OnReturn(SceneObject? go) => OnReturn();

    public void OnReturn()
    {
        if (targetObject != null)
        {
            targetObject.SendHere("OnTitleReturn");
        }
        else
        {
            Owner.SendUp("OnTitleReturn");
        }
    }

    public void OnReturnR(SceneObject? go) => Owner.SendUp("OnTitleReturnR");

    public void OnReturnL(SceneObject? go) => OnReturnL();

    public void OnReturnL() => Owner.SendUp("OnTitleReturnL");

    public void RefreshUI()
    {
        if (m_kListResType.Count == 0)
        {
            m_kListResType.AddRange([NewResource(ERewardType.RT_Money, 0), NewResource(ERewardType.RT_Junling, 0),
                NewResource(ERewardType.RT_CardSoul, 0)]);
        }

        UIRows.Fill(
            m_kListResITem, MakeCounter, Math.Min(m_kListResType.Count, Max_Item_Count),
            (counter, i) => counter.SetData(m_kListResType[i], !m_bLockedBuyRes && CanAdd(m_kListResType[i]), true, -1));
        m_kGridResItem.Reposition();
        ShowBackground();
        ShowBadge();
        ShowPower();
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick = OnReturn;
        UIEventListener.Get(m_kBtnReturn).onClick = OnReturnR;
        UIEventListener.Get(m_kBtnDetail).onClick = ExplainPower;
        var hub = SYSInfoSystem.Instance();
        if (!hub.bFistTimeGetCharInfo)
        {
            ConfigSystem.Instance().UpdateLocalCharInfo();
            hub.bFistTimeGetCharInfo = true;
        }

        RefreshUI();
    }

    private static ResData NewResource(ERewardType type, int id) => new() { eType = type, kParam = id != 0 ? [id] : [] };

    private static bool CanAdd(ResData resource) => resource.eType switch
    {
        ERewardType.RT_CardSoul or ERewardType.RT_Junling or ERewardType.RT_ArenaCount or ERewardType.RG_BATTLE_FORMATION_BOOK =>
            true,
        ERewardType.RT_Money => !UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_SHOP, true),
        ERewardType.RG_NORMAL => (ENormalRewardType)resource.kParam.FirstOrDefault() is ENormalRewardType.RNT_TOPARENA_CHANCE
            or ENormalRewardType.RNT_SCHOOL_TRAIN or ENormalRewardType.RNT_SCHOOL_UPGRADE or ENormalRewardType.RNT_SCHOOL_SPEED
            or ENormalRewardType.RNT_GLOBALBOSS_ZHANLING,
        _ => false,
    };

    private UIResItem? MakeCounter()
    {
        var counter = SYSInfoSystem.Instance().GetResItem();
        UIManager.Instance().AddChild(m_kGridResItem.Owner, counter?.Owner);
        return counter;
    }

    private void ShowBackground()
    {
        m_kTexBg.Owner.SetActive(!notShowBG && m_nBgType >= 0);
        if (m_nBgType >= 0)
        {
            RenderUtility.LoadUITextureColored(m_kTexBg,
                string.Create(CultureInfo.InvariantCulture, $"UI/Bg/bg_TitleBg0{m_nBgType}_Tex"), true);
        }

        SYSInfoSystem.Instance().AdjustBackgroundImage(m_kTexBg.Owner);
    }
}
