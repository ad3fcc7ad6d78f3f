using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A book of the bag, grey while the player has none.</summary>
public class UIBookBagListItem : Component
{
    private const int ListLook = 2;

    [Layout] public UIBookBagList m_kPanelMain;
    [Layout] public SceneObject m_kIconRoot;
    [Layout] public UILabel m_kLabCount;
    [Layout] public UILabel m_kLabRank;
    [Layout] public SceneObject m_kObjSelected;
    [Layout] public SceneObject m_kRedPoint;

    private UIResIcon? m_kResIcon;
    private CSVTrainingBookInfo.Item? m_kItem;

    public void SetData(CSVTrainingBookInfo.Item kItem)
    {
        var held = TrainingLook.Trainer.GetBookCount(kItem.id);
        m_kItem = kItem;
        Owner.Name = $"Bagged{kItem.id}";
        TrainingLook.ShowBook(ref m_kResIcon, m_kIconRoot, Vector2.Zero, kItem.id, ListLook).SetEnable(held > 0);
        (m_kLabCount.text, m_kLabRank.text) = ($"{held}", CardLook.Level(kItem.nLevel));
        m_kLabCount.Owner.SetActive(held != 0);
        m_kRedPoint.SetActive(TrainingLook.Trainer.GetCanGetBookCount(kItem.id) > 0);
    }

    public void OnClick() => m_kPanelMain.Select(m_kItem);
}
