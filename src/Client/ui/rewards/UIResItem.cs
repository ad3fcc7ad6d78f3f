using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A counter of the title bar: how much of a resource the player has, and the way to more of it.</summary>
public partial class UIResItem : Component
{
    private const int MostChallenges = 15;

    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabNum;
    [Layout] public SceneObject m_kBtnAdd;

    private ResData m_kData = new();
    private ERewardType m_eType;
    private ENormalRewardType m_eNormalRewardType;
    private bool m_bRefresh = true;
    private int m_nDefaultNum = -1;
    private ulong m_uTime;
    private readonly ulong m_uRefreshCD = 1;
    private UITip? m_kTip;

    private int SubType => m_kData.kParam.Count > 0 ? m_kData.kParam[0] : 0;

    /// <param name="nDefaultNum">From 1 on, shown in place of what the player has.</param>
    public void SetData(ResData kData, bool bShowAdd, bool bRefresh, int nDefaultNum)
    {
        (m_kData, m_eType, m_bRefresh, m_nDefaultNum) = (kData, kData.eType, bRefresh, nDefaultNum);
        if (m_eType == ERewardType.RG_NORMAL && kData.kParam.Count > 0)
        {
            m_eNormalRewardType = (ENormalRewardType)SubType;
        }

        m_kBtnAdd.SetActive(bShowAdd);
        if (bShowAdd)
        {
            UIEventListener.Get(m_kBtnAdd).onClick = OnBuyRes;
        }

        m_kLabNum.Transform.LocalPosition = new Vector3(bShowAdd ? 0 : 10, -3, 0);
        m_uTime = UT_TimeSystem.Instance().GetServerTime();
        RenderUtility.LoadUITextureColored(m_kTexIcon,
            SYSInfoSystem.Instance().GetResourceTextureName(m_eType, 0, SubType, 0), true);
        updateRes();
        Owner.SetActive(true);
    }

    public void updateRes()
    {
        var number = m_nDefaultNum >= 1 ? m_nDefaultNum : SYSInfoSystem.Instance().GetResourceNum(m_eType, SubType);
        m_kLabNum.text = Most() is { } most ? $"{number}/{most}"
            : m_eType == ERewardType.RT_Money ? StringHelper.NumberSpilt(number)
            : StringHelper.NumberShorthand(number);
    }

    protected override void OnEveryFrame()
    {
        var now = UT_TimeSystem.Instance().GetServerTime();
        if (now < m_uTime + m_uRefreshCD)
        {
            return;
        }

        m_uTime = now;
        if (m_bRefresh)
        {
            updateRes();
        }

        if (m_kTip != null && m_eType is ERewardType.RT_Junling or ERewardType.RT_ArenaCount && GetTipText() is { } text)
        {
            m_kTip.SetCommonText(text, false);
        }
    }

    private int? Most() => (m_eType, m_eNormalRewardType) switch
    {
        (ERewardType.RT_Junling, _) => SYSInfoSystem.Instance().m_iMaxJunLinLimit,
        (ERewardType.RT_ChallengeCount, _) => MostChallenges,
        (ERewardType.RT_ArenaCount, _) => SYSArenaSystem.Instance().Get_Max_Arena_Count(),
        (ERewardType.RG_NORMAL, ENormalRewardType.RNT_GLOBALBOSS_ZHANLING) => SYSGlobalBossSystem.Instance().MaxZhanling,
        (ERewardType.RG_NORMAL, ENormalRewardType.RNT_TOPARENA_CHANCE) => SYSTopArenaSystem.Instance().Get_Max_TopArena_Count(),
        _ => null,
    };
}
