using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A window that asks how many to buy, in steps of one and of ten, and says what they cost.</summary>
public abstract class UIBuyCount : UIScriptBase
{
    /// <summary>A ten-button that is held longer repeats in every frame.</summary>
    private const float RepeatsAfter = 1;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UILabel m_kLabGoodsName;
    [Layout] public UILabel m_kLabGoodsOwnCount;
    [Layout] public SceneObject m_kBtnAddOne;
    [Layout] public SceneObject m_kBtnAddTen;
    [Layout] public SceneObject m_kBtnDelOne;
    [Layout] public SceneObject m_kBtnDelTen;
    [Layout] public UILabel m_kLabBuyCount;
    [Layout] public UIPicture m_kTexPrice;
    [Layout] public UILabel m_kLabNeedPrice;
    [Layout] public UICommonButton m_kComBtnOK;
    [Layout] public UICommonButton m_kComBtnCancel;

    private static readonly Color _tooDearInk = new(0.8f, 0.08f, 0.05f);

    protected int m_nTenStep = 10;

    private Color? _ink;

    private bool m_bPressAdd;
    private bool m_bPressDel;
    private float m_nRecordTime;

    public int m_nBuyCount { get; protected set; } = 1;

    /// <summary>As many as the player can pay for.</summary>
    protected int m_nLimitBuyCount { get; private set; }

    /// <summary>Of one.</summary>
    protected int m_nPrice { get; private set; }

    protected long Cost => (long)m_nBuyCount * m_nPrice;

    public void RefreshUI()
    {
        m_kLabBuyCount.text = $"{m_nBuyCount:N0}";
        var isTooDear = m_nBuyCount > m_nLimitBuyCount;
        _ink ??= m_kLabNeedPrice.color;
        m_kLabNeedPrice.text = $"{Cost:N0}";
        m_kLabNeedPrice.color = isTooDear ? _tooDearInk : _ink.Value;
        UIManager.Instance().SetWidgetGray(m_kComBtnOK.Owner, isTooDear || m_nBuyCount == 0);
    }

    public void OnAdd(SceneObject? go)
    {
        Add(go == m_kBtnAddTen ? m_nTenStep : 1);
        RefreshUI();
    }

    public void OnDel(SceneObject? go)
    {
        m_nBuyCount = Math.Max(0, m_nBuyCount - (go == m_kBtnDelTen ? m_nTenStep : 1));
        RefreshUI();
    }

    public void OnPressAdd(SceneObject? go, bool bPressed) => Press(ref m_bPressAdd, bPressed, () => OnAdd(go));

    public void OnPressDel(SceneObject? go, bool bPressed) => Press(ref m_bPressDel, bPressed, () => OnDel(go));

    protected abstract void Add(int step);

    protected void Offer(string name, int owned, int price, ERewardType currency)
    {
        m_kLabGoodsName.text = name;
        m_kLabGoodsOwnCount.text = ConstString.Pair("SmritiReelDesc", owned);
        m_nPrice = price;
        m_nLimitBuyCount = price == 0 ? 0 : SYSInfoSystem.Instance().GetResourceNum(currency, 0) / price;
    }

    /// <summary>If not, the player is told why: one who can't pay for a single piece can't choose how many either.</summary>
    protected bool IsChosen()
    {
        if (!UICost.HasMoney(Math.Max(Cost, m_nPrice)))
        {
            return false;
        }

        if (m_nBuyCount == 0)
        {
            SYSInfoSystem.ToastKey("Quiz_BuyNone");
        }

        return m_nBuyCount > 0;
    }

    protected static void SayTooDear() => SYSInfoSystem.ToastKey("UI_CupCountry_ZhuChengResourceNotEnough");

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnAddOne).onClick = OnAdd;
        UIEventListener.Get(m_kBtnDelOne).onClick = OnDel;
        UIEventListener.Get(m_kBtnAddTen).onPress = OnPressAdd;
        UIEventListener.Get(m_kBtnDelTen).onPress = OnPressDel;
    }

    protected override void OnEveryFrame()
    {
        if (FrameTime.Now <= m_nRecordTime + RepeatsAfter)
        {
            return;
        }

        if (m_bPressAdd)
        {
            OnAdd(m_kBtnAddTen);
        }

        if (m_bPressDel)
        {
            OnDel(m_kBtnDelTen);
        }
    }

    private void Press(ref bool isHeld, bool isPressed, Action step)
    {
        isHeld = isPressed;
        if (isPressed)
        {
            m_nRecordTime = FrameTime.Now;
        }
        else
        {
            step();
        }
    }
}
