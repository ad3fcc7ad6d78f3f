using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The common button: a background by colour and state, a text, and a price that decides whether it is lit.</summary>
public partial class UICommonButton : Component
{
    public OnClickButton? m_kEventClickButton;
    [Layout] public UILabel m_kLabContent;
    [Layout] public UILabel m_kLabPrice;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UIPicture m_kTexBg;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public SceneObject m_kObjIcon;
    [Layout(Optional = true)] public SceneObject? m_kFx;
    [Layout] public int depth = 8;

    /// <summary>The key of the text that a layout gives it.</summary>
    [Layout] public string Key = "";

    private BoxCollider? m_kCollider => Owner.Get<BoxCollider>();

    private string m_strDisable = "";
    private string m_strNormal = "";
    private string m_strFinish = "";
    [Layout] private EButtonBgType m_eBgType = EButtonBgType.EBBT_NormalYellow;
    private EButtonState m_eState = EButtonState.EBS_Nomral;
    private EActivityrRewardState m_eActivityRewardType;
    private int m_nPrice;
    private ERewardType m_eRewardType;
    private int m_nRewardSubType;
    private bool m_bFxFlag;
    private bool m_bNotGray;
    private bool _hasPlace;
    private (string Text, float At)? _tapped;

    public delegate void OnClickButton();

    /// <summary>
    /// Empty texts leave what was set before. With bNotGray the button stays as it is when the player can't pay.
    /// </summary>
    public void SetStaticData(EButtonBgType eBgColorType, OnClickButton? kFunClick, string strNormal, string strFinish,
        string strDisable, bool bFxFlag, bool bNotGray)
    {
        Keep(ref m_strDisable, strDisable);
        Keep(ref m_strNormal, strNormal);
        Keep(ref m_strFinish, strFinish);
        (m_eBgType, m_kEventClickButton, m_bFxFlag, m_bNotGray) = (eBgColorType, kFunClick, bFxFlag, bNotGray);
        RefreshUI();
        Owner.SetActive(true);
    }

    /// <summary>An empty normal text brings back the usual one.</summary>
    public void SetButtonContent(string strNormal, string strFinish, string strDisable)
    {
        m_strNormal = strNormal;
        Keep(ref m_strFinish, strFinish);
        Keep(ref m_strDisable, strDisable);
        RefreshUI();
    }

    public void SetButtonState(int nPrice, ERewardType eRewType, int nSubType)
    {
        (m_nPrice, m_eRewardType, m_nRewardSubType) = (nPrice, eRewType, nSubType);
        RefreshUI();
    }

    public void ShowButtonState(int nPrice, ERewardType eRewType, int nSubType) => SetButtonState(nPrice, eRewType, nSubType);

    public void SetButtonState(string strParam) => SetButtonState(SYSInfoSystem.Instance().FillResData(strParam));

    public void SetButtonState(ResData? data)
    {
        if (data is not null)
        {
            SetButtonState(data.nCount, data.eType, data.kParam.Count > 0 ? data.kParam[0] : 0);
        }
    }

    public void SetActivityRewardType(EActivityrRewardState eType)
    {
        m_eActivityRewardType = eType;
        RefreshUI();
    }

    /// <summary>Until the next refresh.</summary>
    public void SetFxShow(bool bShow) => m_kFx.OrNull()?.SetActive(bShow);

    /// <summary>Until the next refresh.</summary>
    public void HidePrice()
    {
        m_kLabContent.Transform.LocalPosition = new Vector3(0, -2, 0);
        m_kLabContent.fontSize = 21;
        m_kObjIcon.SetActive(false);
    }

    public void SetLabContentPositon(Vector3 pos) => m_kLabContent.Transform.LocalPosition = pos;

    /// <summary>The text of the present state.</summary>
    public string GetButtonLabelDesc()
    {
        var own = m_eState switch
        {
            EButtonState.EBS_Disable => m_strDisable,
            EButtonState.EBS_Finish => m_strFinish,
            EButtonState.EBS_Nomral => m_strNormal,
            _ => null,
        };
        return own is null ? "" : own.Length > 0 ? own : ConstString.Lan(_usualTexts[(m_eState, IsFree ? EPriceType.EPT_Free : GetButtonRewardType())]);
    }

    /// <summary>It names what it takes. Orders don't count: they go with every fight.</summary>
    public bool IsPriced => m_nPrice > 0 && GetButtonRewardType() == EPriceType.EPT_Price && m_eRewardType != ERewardType.RT_Junling;

    private bool IsFree => m_nPrice < 1 && GetButtonRewardType() == EPriceType.EPT_Price;

    public EPriceType GetButtonRewardType() => m_eRewardType switch
    {
        ERewardType.RT_None => EPriceType.EPT_Condition,
        ERewardType.RT_LotCardCount => EPriceType.EPT_Free,
        _ => EPriceType.EPT_Price,
    };

    protected override void OnCreated()
    {
        if (Key.Length > 0)
        {
            SetButtonContent(m_strNormal.Length > 0 ? m_strNormal : ConstString.Lan(Key), "", "");
        }
    }

    protected internal void OnClick()
    {
        // Further taps of a double click were meant for what the button said before.
        var (text, now) = (GetButtonLabelDesc(), FrameTime.RealNow);
        if (_tapped is { } before && text != before.Text && now - before.At <= UITouchCamera.DoubleClickTime)
        {
            _tapped = (before.Text, now);
            return;
        }

        _tapped = (text, now);
        if (m_eState != EButtonState.EBS_Finish)
        {
            m_kEventClickButton?.Invoke();
        }
    }

    private static void Keep(ref string text, string newText)
    {
        if (!string.IsNullOrEmpty(newText))
        {
            text = newText;
        }
    }

    private bool LayOutPrice()
    {
        var icon = SYSInfoSystem.Instance().GetResourceTextureName(m_eRewardType, 0, m_nRewardSubType, 0);
        if (icon.Length == 0 || m_nPrice < 1)
        {
            HidePrice();
            return false;
        }

        m_kLabContent.Transform.LocalPosition = new Vector3(20, -2, 0);
        m_kLabContent.fontSize = 18;
        m_kLabContent.width = 80;
        RenderUtility.LoadUITextureColored(m_kTexIcon, icon, true);
        m_kObjIcon.SetActive(true);
        m_kLabPrice.text = $"{m_nPrice:N0}";
        return true;
    }
}
