using System.Collections;
using Engine;
using Widgets;

namespace Client;

/// <summary>Announces that the country's cities strengthen an engine now.</summary>
public class UICupCountryGetBuff : Component
{
    private const float WordComesAfter = 0.35f;

    [Layout] public SceneObject m_kThisPanel;

    /// <summary>Ladder, catapult and ram.</summary>
    [Layout] public SceneObject[] m_kQixie = [];

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIPicture m_kShowText;
    [Layout] public UILabel m_kLabBuff;
    [Layout(Optional = true)] public float m_kAutoCloseUITime = 3;

    private float m_CloseTime;

    public void SetData(int engine)
    {
        m_CloseTime = FrameTime.Now + m_kAutoCloseUITime;
        Owner.SetActive(true);
        m_kThisPanel.SetActive(true);
        m_kShowText.Owner.SetActive(false);
        m_kLabBuff.text = SYSCupCountrySystem.Instance().GetBuffDescription(engine);
        foreach (var (kind, model) in m_kQixie.Index())
        {
            model.SetActive(kind == engine);
        }

        RunRoutine(Perform(engine));
    }

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnClose).onClick = _ => m_kThisPanel.SetActive(false);
        WarUI.Show(m_kShowText, "UI/_Word/bg_buff_label_tex");
    }

    protected override void OnEveryFrame()
    {
        if (m_kThisPanel.Active && FrameTime.Now > m_CloseTime)
        {
            m_kThisPanel.SetActive(false);
        }
    }

    private IEnumerator Perform(int engine)
    {
        m_kQixie[engine].GetBelow<ClipPlayer>()?.Play(engine == 0 ? "idle2" : null);
        yield return new WaitSeconds(WordComesAfter);
        m_kShowText.Owner.SetActive(true);
        m_kQixie[engine].GetBelow<ClipPlayer>()?.Play(engine == 0 ? "climbup" : "attack2");
    }
}
