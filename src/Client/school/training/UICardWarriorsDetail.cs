using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>All levels of a technique, and the button that puts it into use.</summary>
public class UICardWarriorsDetail : Component
{
    private const int LargeSide = 500;
    private const int SmallSide = 300;

    [Layout] public UICardWarriorsOpreation m_kOperationPanel;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnUseWarriors;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabKnown;
    [Layout] public UIPicture m_kTexWarrior;
    [Layout] public UIScrollArea m_kSpring;
    [Layout] public SceneObject m_kGrid;
    [Layout] public SceneObject m_kItem;

    private readonly List<UICardWarriorsDetailItem> m_kItemList = [];
    private CSVSoldireTech.Item m_kCSVItem = null!;

    private List<int> Techniques =>
        TrainingLook.Trainer.GetWarriorTypeList(SYSCardSystem.Instance().FindOneCard(m_kOperationPanel.Guid)?.GetCsvId() ?? 0);

    private int Level =>
        TrainingLook.Trainer.GetCardWarriorAdvLevel(m_kOperationPanel.Guid, Techniques.IndexOf(m_kCSVItem.nType) + 1);

    public void SetData(CSVSoldireTech.Item kItem)
    {
        m_kCSVItem = kItem;
        Owner.SetActive(true);
        m_kLabName.text = kItem.strName;
        TrainingLook.ShowSoldiers(m_kTexWarrior, kItem.strTexName, LargeSide, SmallSide);

        var rows = TrainingLook.Trainer.GetAllCSVItemByType(kItem.nType);
        TrainingLook.FitRows(m_kItemList, m_kGrid, m_kItem, rows.Count);
        var y = 0f;
        foreach (var (view, row) in m_kItemList.Zip(rows))
        {
            view.SetData(row, Level >= row.nLevel);
            view.Transform.LocalPosition = new Vector3(0, y, 0);
            y -= view.m_fOffset;
        }

        ShowKnown(rows.LastOrDefault(row => row.nLevel <= Math.Max(1, Level)));
        m_kSpring.ResetPosition();
    }

    public void OnClose() => Owner.SetActive(false);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnClose();
        UIEventListener.Get(m_kBtnUseWarriors).onClick = _ => Use();
    }

    // Of the same talent only the highest level counts.
    private void ShowKnown(CSVSoldireTech.Item? row)
    {
        var talent = CSVPassiveSkill.Instance().GetItem(row?.nPassivitySkill ?? 0);
        m_kLabKnown.text = talent is not null
            && SYSCardSystem.Instance().KnowsAlready(m_kOperationPanel.Guid, talent.id, trained: false)
            ? ConstString.LanFormat("Training_TalentKnown", talent.strName)
            : "";
    }

    private void Use()
    {
        if (Techniques.Count < UICardWarriorsSelect.Max_Warrior_Count)
        {
            return;
        }

        if (TrainingLook.Trainer.GetTrainingTechCSVItem(m_kCSVItem.nType, Level) is { } reached)
        {
            TrainingLook.Trainer.OnReqUseTrainingWarriors(m_kOperationPanel.Guid, reached.nType);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_TrainingText13");
            m_kOperationPanel.m_kPanelSelect.m_kFxGoUseBook.SetActive(true);
        }

        OnClose();
    }
}
