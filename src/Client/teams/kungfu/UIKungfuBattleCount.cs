using Engine;
using TVG;
using Widgets;

namespace Client;

/// <summary>Three marks that tell how a run stands: its losses from the left, and behind them whether anything was won.</summary>
public class UIKungfuBattleCount : Component
{
    public static readonly int MAX_COUNT = 3;

    private const string Appear = "UI_Kungfu_Battle_Count_SpriteState_Show";
    private const float FinalPose = 2;

    [Layout(Optional = true)] public UIGridBox? m_kGrid;
    [Layout] public UISprite[] m_kSprState = new UISprite[MAX_COUNT];
    [Layout] public ClipPlayer[] m_kSprStateAni = new ClipPlayer[MAX_COUNT];
    [Layout] public UIPicture[] m_kTexBG = new UIPicture[MAX_COUNT];

    public int m_nWin;
    public int m_nFail;
    public bool m_bShowAni;

    /// <summary>By what the mark says.</summary>
    public string[] m_kState = ["UI/Icon/bg_YanWu09_Tex", "UI/Icon/bg_YanWu09_Tex", "UI/Icon/bg_YanWu08_Tex"];

    public enum ECountState
    {
        ECS_Com = 0,
        ECS_Fail = 1,
        ECS_Win = 2,
    }

    /// <param name="bShowAni">The last loss is new, and is struck before the player's eyes.</param>
    public void SetData(int nWin, int nFail, bool bShowAni)
    {
        (m_nWin, m_nFail, m_bShowAni) = (nWin > 0 ? 1 : 0, nFail, bShowAni);
        RefreshUI();
        Owner.SetActive(true);
    }

    public void RefreshUI()
    {
        for (var mark = 0; mark < MAX_COUNT; mark++)
        {
            var state = mark < m_nFail ? ECountState.ECS_Fail
                : mark < m_nWin + m_nFail ? ECountState.ECS_Win
                : ECountState.ECS_Com;
            var appears = m_bShowAni && mark + 1 == m_nFail;
            m_kSprStateAni[mark].Owner.Get<UIWidgetAlphaCtrl>()?.m_fAlpha = appears ? 0 : 1;
            m_kSprStateAni[mark].Enabled = appears;
            RenderUtility.LoadUITextureColoredORDefult(m_kTexBG[mark], m_kState[(int)state], "UI/Bg/Transparent", true);
            m_kSprState[mark].Owner.SetActive(state != ECountState.ECS_Com);
            m_kSprState[mark].Sprite = $"{(int)state - 1}";
            if (appears)
            {
                m_kSprStateAni[mark].Play(Appear);
            }
        }

        if (!m_bShowAni && m_nFail > 0 && m_nFail <= MAX_COUNT && m_kSprStateAni[m_nFail - 1][Appear] is { } shown)
        {
            m_kSprStateAni[m_nFail - 1].Play(Appear);
            shown.Time = FinalPose;
            m_kSprStateAni[m_nFail - 1].Sample();
        }
    }
}
