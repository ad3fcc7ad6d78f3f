using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The card of a friend who lends his skill, for a moment.</summary>
public class UIExtraSkillEffect : Component
{
    public const float m_fAutoDestroy = 1.5f;

    private const int Long = 460, Short = 240;

    [Layout] public SceneObject m_kPanelBigCard = null!;
    [Layout] public UIPicture m_kSkillName = null!;

    private float m_fTime;

    public void Init(int nCardID)
    {
        if (UICardFactory.GetUIRemoteCard() is { } m_kCard)
        {
            m_kCard.SetReomoteCard(new Card(nCardID, 1, 0, 0, 0, 0), null, null, EBigCardDisplayType.DT_Big);
            MotorTools.AddChild(m_kPanelBigCard, m_kCard.Owner)?.SetActive(true);
        }

        var upright = Game.Instance()!.Language is ELanguage.zh_CN or ELanguage.zh_TW or ELanguage.ja or ELanguage.ko;
        m_kSkillName.SetSize(upright ? Short : Long, upright ? Long : Short);
    }

    protected override void OnEveryFrame()
    {
        m_fTime += FrameTime.Delta;
        if (m_fTime > m_fAutoDestroy)
        {
            Scenes.Destroy(Owner);
        }
    }
}
