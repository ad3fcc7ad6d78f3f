using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The five shelves of a general, and what their books add up to.</summary>
public class UICardWarriorsEquipment : Component
{
    [Layout] public UICardWarriorsOpreation m_kMainPanel;
    [Layout] public UICardWarriorsEquipmentItem[] m_kBookItemList;
    [Layout] public UILabel m_kLabWuli;
    [Layout] public UILabel m_kLabZhili;
    [Layout] public UILabel m_kLabBingli;
    [Layout] public UILabel m_kLabGoal;
    [Layout] public SceneObject m_kBtnSelect;
    [Layout] public SceneObject m_kBtnBook;

    private int _guid;

    /// <summary>Of the first technique, as last drawn.</summary>
    private int m_nCurLevel;

    private static SysTrainingWarrior Trainer => TrainingLook.Trainer;

    public void SetData(int nGuid)
    {
        // What he had reached before the shelves were opened is no news.
        (_guid, m_nCurLevel) = (nGuid, Trainer.GetCardWarriorAdvLevel(nGuid, 1));
        Draw();
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnBook).onClick = _ =>
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_BookBag, false, 0, 0, null, null);
        UIEventListener.Get(m_kBtnSelect).onClick = _ => m_kMainPanel.OpenUI(UICardWarriorsOpreation.TechniquesPage);
        this.Watch(static () => (TrainingLook.CardChanges(), TrainingLook.BagChanges()), Draw);
    }

    private void Draw()
    {
        if (SYSCardSystem.Instance().FindOneCard(_guid) is not { } card)
        {
            return;
        }

        var training = Trainer.GetTrainingCardData(_guid) ?? new TrainingCardData();
        foreach (var (slot, type) in Training.SlotTypes(card.GetCsvId()).Index())
        {
            m_kBookItemList[slot].SetData(slot, _guid, type, training);
        }

        (m_kLabWuli.text, m_kLabZhili.text, m_kLabBingli.text) =
            (Total(ECardAbility.CA_Wuli), Total(ECardAbility.CA_Zhili), Total(ECardAbility.CA_Bingli));

        var level = Trainer.GetCardWarriorAdvLevel(_guid, 1);
        m_kLabGoal.text = Trainer.GetTrainingTechCSVItem(Trainer.GetWarriorTypeList(card.GetCsvId()).At(0), level + 1) is { } next
            ? ConstString.LanFormat("Training_Goal", next.nLevel, next.strLimitDesc)
            : ConstString.Lan("Training_AtTop");
        Announce(level);

        var canBind = Enumerable.Range(1, Math.Max(0, Trainer.GetMaxBookLevel() - 1))
            .Any(static rank => Trainer.GetCanGetBookCountByLevel(rank) > 0);
        UIPromptManager.BindPromptForButton(m_kBtnBook, canBind, false);

        string Total(ECardAbility ability) => TrainingLook.Add(Trainer.GetCardTotalBookAttrInfo(training, ability));
    }

    private void Announce(int level)
    {
        if (level > m_nCurLevel)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_TrainingText21", level));
            if (m_nCurLevel == 0)
            {
                MessageHelper.Broadcast(MessageName.MN_UnLockWarrior);
            }
        }

        m_nCurLevel = level;
    }
}
