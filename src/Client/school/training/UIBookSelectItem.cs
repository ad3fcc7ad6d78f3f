using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A row of the book picker.</summary>
public class UIBookSelectItem : UIDragBaseItem
{
    [Layout] public SceneObject m_kCheckState;
    [Layout] public SceneObject m_kWarriorDisplay;
    [Layout] public SceneObject m_kEmptyDisplay;
    [Layout] public UILabel m_kName;

    /// <summary>How many are held.</summary>
    [Layout] public UILabel m_kLevel;
    [Layout] public UILabel m_kWuli;
    [Layout] public UILabel m_kZhili;
    [Layout] public UILabel m_kBingli;
    [Layout] public UILabel m_kZhanli;

    private UIResIcon? m_kResIcon;

    public override void OnDragSelect(bool bSelect) => m_kCheckState.SetActive(bSelect);

    public override void RefreshData()
    {
        var book = CSVTrainingBookInfo.Instance().GetItem((int)Data!);
        Owner.Name = $"Book{Data}";
        m_kEmptyDisplay.SetActive(book is null);
        m_kWarriorDisplay.SetActive(book is not null);
        if (book is null)
        {
            return;
        }

        var isThai = CardLook.Language == ELanguage.th;
        m_kName.text = book.strName;
        m_kLevel.text = ConstString.LanFormat("UI_TrainingText19", TrainingLook.Trainer.GetBookCount(book.id));
        m_kName.fontSize = m_kLevel.fontSize = isThai ? 20 : 22;
        m_kZhanli.text = ConstString.Before("UI_CARD_SMRITI_zhanli", CardValues.Plain(book.nWuli, book.nZhili, book.nBing).Power);
        foreach (var (label, add) in new[] { (m_kWuli, book.nWuli), (m_kZhili, book.nZhili), (m_kBingli, book.nBing) })
        {
            (label.text, label.fontSize) = isThai ? ($"{add}", 16) : ($"+ {add}", 20);
        }

        TrainingLook.ShowBook(ref m_kResIcon, m_kWarriorDisplay, new Vector2(-165, 0), book.id)
            .Transform.LocalScale = new Vector3(0.9f, 0.9f, 1);
    }
}
