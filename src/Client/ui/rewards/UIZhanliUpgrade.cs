using System.Collections;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Counts the player's power up to its new height, and cheers for a new level.</summary>
public class UIZhanliUpgrade : Component
{
    private const int m_nLifeMaxTime = 2;
    private const float Steps = 8;

    /// <summary>Design pixels for a metre of the stars' effect.</summary>
    private const float StarsUnit = 150;

    [Layout] public UILabel m_kLabZhanli;
    [Layout] public SceneObject m_kObjLevelUp;
    [Layout] public UIPicture m_kTexZhanLiL;
    [Layout] public UIPicture m_kTexZhanLiR;

    private UIZhanliTitle? m_kTitleLevelUp;
    private int m_nTargetZhanli;
    private int m_nCurZhanli;
    private int m_nCurSecond = -1;
    private int m_nCloseTime = -1;
    private bool m_bStart;
    private float m_fSpeed;
    private int m_nNewLevel;

    public void SetData(int nCurZhanli, int nNewZhanli)
    {
        m_nCurSecond = UT_TimeSystem.Now;
        (m_nTargetZhanli, m_nCurZhanli, m_bStart) = (nNewZhanli, nCurZhanli, true);
        m_nCloseTime = m_nCurSecond + m_nLifeMaxTime;
        m_fSpeed = MathF.Max((nNewZhanli - nCurZhanli) / Steps, 1);
        var hub = SYSInfoSystem.Instance();
        if (m_kTitleLevelUp == null)
        {
            m_kTitleLevelUp = hub.GetZhanliItem();
            UIManager.Instance().AddChild(m_kObjLevelUp, m_kTitleLevelUp.OrNull()?.Owner);
            if (m_kTitleLevelUp != null)
            {
                m_kTitleLevelUp.Transform.LocalScale = new Vector3(1.5f, 1.5f, 1);
            }
        }

        var oldLevel = hub.GetZhanliLevel(nCurZhanli);
        m_nNewLevel = hub.GetZhanliLevel(nNewZhanli);
        Owner.SetActive(true);
        if (oldLevel < m_nNewLevel)
        {
            hub.SDKTrackEventIOZhanliLevel(m_nNewLevel, oldLevel);
            m_nCloseTime += 2;
            RunRoutine(nameof(ShowLevelUp));
        }
    }

    protected override void OnFirstFrame()
    {
        RenderUtility.LoadUITextureColored(m_kTexZhanLiL, "UI/_Word/icon_ZhanliUp01_Tex", true);
        RenderUtility.LoadUITextureColored(m_kTexZhanLiR, "UI/_Word/icon_ZhanliUp01_Tex", true);
        this.Listen<int, int>(MessageName.MN_Zhanli_Upgrade, SetData);
    }

    protected override void OnDestroyed() => UIManager.Instance().OnCloseZhanliUpUI();

    protected override void OnEveryFrame()
    {
        if (m_bStart)
        {
            m_nCurZhanli += (int)(m_fSpeed + 1 - 1 / Steps);
            if (m_nCurZhanli >= m_nTargetZhanli)
            {
                (m_nCurZhanli, m_bStart) = (m_nTargetZhanli, false);
            }

            m_kLabZhanli.text = $"{m_nCurZhanli:N0}";
        }
        else if (m_nCurSecond >= 1 && (m_nCurSecond = UT_TimeSystem.Now) >= m_nCloseTime)
        {
            m_nCurSecond = -1;
            Scenes.Destroy(Owner);
        }
    }

    protected IEnumerator ShowLevelUp()
    {
        if (UIEffects.Add(m_kLabZhanli.Transform.Parent!.Owner, "Prefab/Star_FX_ouline_Prefab", 1) is { } stars)
        {
            (stars.Transform.LocalPosition, stars.Transform.LocalScale) = (new Vector3(0, -60, 0), new Vector3(StarsUnit));
        }

        yield return new WaitSeconds(1);
        m_kObjLevelUp.SetActive(true);
        m_kTitleLevelUp.OrNull()?.SetData(m_nNewLevel, 2);
    }
}
