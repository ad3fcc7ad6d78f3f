using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>How the common button looks in its states.</summary>
public partial class UICommonButton
{
    /// <summary>A text wider than this takes the wide background.</summary>
    private const float LongestText = 79;

    private static readonly Color _darkInk = new(0.29f, 0.16f, 0.05f), _shine = new(1, 0.91f, 0.66f, 0.6f);
    private static readonly Color _lightInk = new(1, 0.95f, 0.85f), _edge = new(0.16f, 0.07f, 0.04f, 0.55f);

    private static readonly Dictionary<(EButtonState, EPriceType), string> _usualTexts = new()
    {
        [(EButtonState.EBS_Disable, EPriceType.EPT_Condition)] = "UT_Gift_Notice05",
        [(EButtonState.EBS_Disable, EPriceType.EPT_Free)] = "UI_CardShop_Notice05",
        [(EButtonState.EBS_Disable, EPriceType.EPT_Price)] = "UI_TrainingBookStoreBuy",
        [(EButtonState.EBS_Finish, EPriceType.EPT_Condition)] = "UT_Gift_Notice06",
        [(EButtonState.EBS_Finish, EPriceType.EPT_Free)] = "Received",
        [(EButtonState.EBS_Finish, EPriceType.EPT_Price)] = "GiftPackageBought",
        [(EButtonState.EBS_Nomral, EPriceType.EPT_Condition)] = "UI_Rebate_ReqReward",
        [(EButtonState.EBS_Nomral, EPriceType.EPT_Free)] = "UI_Rebate_ReqReward",
        [(EButtonState.EBS_Nomral, EPriceType.EPT_Price)] = "UI_TrainingBookStoreBuy",
    };

    public bool IsGold => m_eBgType == EButtonBgType.EBBT_GiftYellow
        || (m_eBgType, m_eState) is (EButtonBgType.EBBT_NormalYellow, EButtonState.EBS_Nomral);

    private bool CanPay => SYSInfoSystem.Instance().CheckResource(m_nPrice, m_eRewardType, m_nRewardSubType).Length == 0;

    private float WidestText => m_eBgType switch
    {
        EButtonBgType.EBBT_GuanKa => 220,
        EButtonBgType.EBBT_NormalYellow or EButtonBgType.EBBT_NormalGreen or EButtonBgType.EBBT_NormalRed
            or EButtonBgType.EBBT_NormalBlue => 124,
        _ => 104,
    };

    /// <summary>Redraws everything from what was set.</summary>
    public void RefreshUI()
    {
        TakePlace();
        var hasPrice = LayOutPrice();
        m_eState = NextState();
        if (m_eState != EButtonState.EBS_None)
        {
            var isFree = m_eRewardType is ERewardType.RT_None or ERewardType.RT_LotCardCount;
            SetFxShow(m_eState == EButtonState.EBS_Nomral && m_bFxFlag && isFree);
            m_kLabPrice.color = m_eState == EButtonState.EBS_Disable && !CanPay ? new Color(1, 0, 0) : Color.White;
        }

        ShowText(hasPrice);
        var background = ShowBackground();
        if (SizeOf(hasPrice) is { } size)
        {
            SYSInfoSystem.SetWidgetSize(background, size.Width, size.Height);
        }

        if (hasPrice && m_eBgType is EButtonBgType.EBBT_GiftGreen or EButtonBgType.EBBT_GiftYellow)
        {
            m_kObjIcon.Transform.LocalPosition = new Vector3(5, 0, 0);
            m_kLabContent.Transform.LocalPosition = new Vector3(14, -2, 0);
            m_kLabContent.MaxLines = 2;
        }

        background.depth = depth;
        m_kCollider!.Size = new Vector3(background.width - 20, background.height - 17, 1);
    }

    /// <summary>Takes its depth from the layout. The window may call the button before it wakes.</summary>
    private void TakePlace()
    {
        if (Key.Length > 0 && !_hasPlace)
        {
            (depth, _hasPlace) = (m_kSpriteBg.depth, true);
        }
    }

    /// <summary>As wide as its words, up to what the widest face holds; dark on gold, light on the other faces.</summary>
    private void ShowText(bool hasPrice)
    {
        var label = m_kLabContent;
        label.text = GetButtonLabelDesc();
        if (!hasPrice)
        {
            label.width = (int)MathF.Min(MathF.Ceiling(label.Measure(label.text).X) + 1, WidestText);
        }

        (label.color, label.effectStyle, label.effectColor) = IsGold
            ? (_darkInk, UILabel.Effect.Shadow, _shine)
            : (_lightInk, UILabel.Effect.Outline, _edge);
    }

    private EButtonState NextState() => m_eActivityRewardType switch
    {
        EActivityrRewardState.EABT_Finish => EButtonState.EBS_Finish,
        EActivityrRewardState.EABT_Disable => EButtonState.EBS_Disable,
        EActivityrRewardState.EABT_Enable => EButtonState.EBS_Nomral,
        _ when m_eRewardType == ERewardType.RT_None => m_eState,
        _ when CanPay => EButtonState.EBS_Nomral,
        _ => m_bNotGray ? m_eState : EButtonState.EBS_Disable,
    };

    /// <summary>A sprite where the atlas has one of that name, else a picture of its own.</summary>
    private UIWidget ShowBackground()
    {
        var path = UIManager.Instance().GetButtonTex(m_eBgType, m_eState);
        var name = path[(path.LastIndexOf('/') + 1)..];
        var isSprite = m_kSpriteBg.Sheet.OrNull()?.Find(name) is not null;
        if (isSprite)
        {
            m_kSpriteBg.Sprite = name;
        }
        else
        {
            RenderUtility.LoadUITextureColored(m_kTexBg, path, true);
        }

        m_kSpriteBg.Owner.SetActive(isSprite);
        m_kTexBg.Owner.SetActive(!isSprite);
        return isSprite ? m_kSpriteBg : m_kTexBg;
    }

    private (int Width, int Height)? SizeOf(bool hasPrice)
    {
        var isWide = m_kLabContent.width > LongestText || m_kObjIcon.Active;
        return m_eBgType switch
        {
            EButtonBgType.EBBT_NormalYellow => (isWide ? 141 : 121, 48),
            EButtonBgType.EBBT_NormalGreen or EButtonBgType.EBBT_NormalRed or EButtonBgType.EBBT_NormalBlue =>
                isWide ? (141, 53) : (121, 50),
            EButtonBgType.EBBT_GiftGreen or EButtonBgType.EBBT_GiftYellow when hasPrice => (150, 55),
            EButtonBgType.EBBT_GuanKa => (230, 62),
            _ => null,
        };
    }
}
