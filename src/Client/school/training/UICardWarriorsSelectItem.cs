using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A technique at the level that the general's books have reached: locked, unlocked or in use.</summary>
public class UICardWarriorsSelectItem : Component
{
    private const int LargeSide = 450;

    private static readonly Color _unused = new(0.5f, 0.5f, 0.5f);

    [Layout] public UICardWarriorsOpreation m_kMainUI;
    [Layout] public UILabel m_kLabWarriroName;
    [Layout] public UILabel m_kLabWarriorLevel;
    [Layout] public UILabel m_kLabWarriorDesc;
    [Layout] public UILabel m_kLabGains;
    [Layout] public UILabel m_kLabState;
    [Layout] public UIPicture m_kTexWarrior;
    [Layout] public SceneObject m_kFxLock;
    [Layout] public SceneObject m_kFxOpen;
    [Layout] public SceneObject m_kFxUsing;

    private CSVSoldireTech.Item? m_kItem;

    /// <summary>An unlock has been announced, and its effect is still to be shown.</summary>
    private bool bLocked;

    /// <param name="nPosition">The general's first technique or his second.</param>
    public void SetData(int nType, int nGuid, int nPosition)
    {
        var level = TrainingLook.Trainer.GetCardWarriorAdvLevel(nGuid, nPosition);
        Array.ForEach([m_kFxLock, m_kFxOpen, m_kFxUsing], static effect => effect.SetActive(false));
        if (TrainingLook.Trainer.GetTrainingTechCSVItem(nType, Math.Max(1, level)) is not { } row)
        {
            return;
        }

        var isUnlocked = level >= row.nLevel;
        var isUsed = isUnlocked && TrainingLook.Trainer.GetCardTrainingAdvTechType(nGuid) == row.nType;
        m_kItem = row;
        Owner.Name = $"Technique{nPosition}";
        (m_kLabWarriroName.text, m_kLabWarriorLevel.text) = (row.strName, $"{row.nLevel}");
        (m_kLabWarriorDesc.text, m_kLabGains.text) = (row.strWarriorDesc, row.strWarriroSkillDesc);
        m_kLabState.text = isUnlocked ? ConstString.Lan(isUsed ? "Training_Leads" : "Training_Unlocked") : row.strLimitDesc;
        m_kLabWarriorLevel.Transform.Parent!.Owner.SetActive(isUnlocked);
        TrainingLook.ShowSoldiers(m_kTexWarrior, row.strTexName, LargeSide);
        m_kTexWarrior.color = isUsed ? Color.White : _unused;
        m_kFxLock.SetActive(!isUnlocked);
        if (isUsed)
        {
            Show(m_kFxUsing, "Audio/UIAudio/Training/Using");
        }
        else if (isUnlocked && bLocked)
        {
            Show(m_kFxOpen, "Audio/UIAudio/Training/UnLockWarrior");
            bLocked = false;
        }
    }

    public void OnClick()
    {
        if (m_kItem is not null)
        {
            m_kMainUI.SelectWarrior(m_kItem);
        }
    }

    protected override void OnCreated() => this.Listen(MessageName.MN_UnLockWarrior, () => bLocked = true);

    private void Show(SceneObject effect, string sound)
    {
        effect.SetActive(true);
        if (m_kMainUI.Owner.ActiveInScene)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, sound, false, 1, "");
        }
    }
}
