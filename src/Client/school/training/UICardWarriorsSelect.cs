using Engine;
using Widgets;

namespace Client;

/// <summary>The two techniques of a general, side by side.</summary>
public class UICardWarriorsSelect : Component
{
    public const int Max_Warrior_Count = 2;

    [Layout] public UICardWarriorsOpreation m_kMainPanel;
    [Layout] public SceneObject m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kBtnSelect;

    /// <summary>Points to the books, once the player has asked for a technique that they don't allow yet.</summary>
    [Layout] public SceneObject m_kFxGoUseBook;

    private readonly List<UICardWarriorsSelectItem> m_kSelectItemList = [];
    private int _guid;
    private int m_nCardUpdateFlag;

    public void SetData(int nGuid)
    {
        _guid = nGuid;
        TrainingLook.FitRows(m_kSelectItemList, m_kGrid.Owner, m_kItem, Max_Warrior_Count);
        m_kGrid.Reposition();
        Draw();
    }

    protected override void OnCreated() =>
        this.Listen(MessageName.MN_ShowGuideTraining02, () => m_kSelectItemList.FirstOrDefault()?.OnClick());

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnSelect).onClick = _ =>
    {
        m_kFxGoUseBook.SetActive(false);
        m_kMainPanel.OpenUI(UICardWarriorsOpreation.BooksPage);
    };

    // Not a watch: what has changed while it was hidden is drawn by SetData, and a second draw would end the unlock effect.
    protected override void OnEveryFrame()
    {
        if (m_nCardUpdateFlag != TrainingLook.CardChanges())
        {
            Draw();
        }
    }

    private void Draw()
    {
        m_nCardUpdateFlag = TrainingLook.CardChanges();
        var types = TrainingLook.Trainer.GetWarriorTypeList(SYSCardSystem.Instance().FindOneCard(_guid)?.GetCsvId() ?? 0);
        foreach (var (place, (entry, type)) in m_kSelectItemList.Zip(types).Index())
        {
            entry.SetData(type, _guid, place + 1);
        }
    }
}
