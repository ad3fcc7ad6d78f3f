using Engine;
using Widgets;
using static Client.UIBattlefield;

namespace Client;

/// <summary>Before the fight: the lord speaks to his troops, and their morale rises.</summary>
public class UIBattlefieldEncourage : Component
{
    [Layout] public UIPicture m_kTextureEncourageWarrior;
    [Layout] public UILabel m_kAddMoraleNum;
    [Layout] public UIPicture m_kSuccess;
    [Layout] public UIPicture m_kWordEncourage;

    /// <summary>Each has a clip for every kind, named after it.</summary>
    [Layout] public ClipPlayer m_kSucAnim;
    [Layout] public ClipPlayer m_kSpriteNew;
    [Layout] public ClipPlayer m_kLabelStatic;
    [Layout] public ClipPlayer m_kLabelMorale;

    public EncourageType m_kType;

    public void SetType(EncourageType eType) => m_kType = eType;

    public void SetMorale(int gained)
    {
        m_kAddMoraleNum.text = $"{gained}";
        var grade = gained switch
        {
            1 => "UI/_Word/BattleSmallSuccess_Tex",
            2 => "UI/_Word/BattleSuccess_Tex",
            >= 3 => "UI/_Word/BattleBigSuccess_Tex",
            _ => null,
        };
        if (grade is not null && BattlePictures.Load(m_kSuccess, grade))
        {
            m_kSuccess.TakeOwnSize();
        }
    }

    protected override void OnFirstFrame()
    {
        // A formation has the field to itself.
        m_kTextureEncourageWarrior.Enabled = m_kWordEncourage.Enabled = m_kType == EncourageType.Normal;
        BattlePictures.Load(m_kTextureEncourageWarrior,
            SYSInfoSystem.Instance().GetCharBigTexName(PlayerData.Instance().GetCharAvatarID()));
        foreach (var part in (ReadOnlySpan<ClipPlayer>)[m_kSucAnim, m_kSpriteNew, m_kLabelStatic, m_kLabelMorale])
        {
            part.Play(m_kType.ToString());
            part.Sample();
        }
    }
}
