using Engine;
using Shared;
using Widgets;
using Book = Shared.CSVTrainingBookInfo.Item;

namespace Client;

/// <summary>The book bag: every book there is, to be bound from lower ones or decomposed.</summary>
public class UIBookBagList : UIScriptBase
{
    private const int AllLevels = 0;

    /// <summary>All levels, then one for each level.</summary>
    [Layout] public SceneObject[] m_kBtnFilterList;
    [Layout] public UIPicture[] m_kBtnBgTexList;
    [Layout] public UIScrollArea m_kSpring;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kItem;
    [Layout] public SceneObject m_kBtnUpgrade;
    [Layout] public UISprite m_kTexUpgrade;
    [Layout] public SceneObject m_kBtnDecompose;
    [Layout] public UISprite m_kTexDecompose;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIBookBagOperation m_kPanelOpeartion;

    private readonly List<UIBookBagListItem> m_kBookItemlist = [];
    private List<Book> _listed = [];
    private int _level = AllLevels;
    private EOperationType eType = EOperationType.EOT_Upgrade;
    private Book? m_kBookInfoItem;

    public void Select(Book? book)
    {
        m_kBookInfoItem = book;
        foreach (var (entry, listed) in m_kBookItemlist.Zip(_listed))
        {
            entry.m_kObjSelected.SetActive(listed == book);
        }

        m_kPanelOpeartion.SetData(book, eType);
    }

    /// <summary>The window below was never hidden.</summary>
    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_BookBag, false);

    protected override void OnFirstFrame()
    {
        foreach (var (level, button) in m_kBtnFilterList.Index())
        {
            UIEventListener.Get(button).onClick = _ => Show(level, eType, null);
        }

        UIEventListener.Get(m_kBtnUpgrade).onClick = _ => Show(_level, EOperationType.EOT_Upgrade, m_kBookInfoItem);
        UIEventListener.Get(m_kBtnDecompose).onClick = _ => Show(_level, EOperationType.EOT_Descompose, m_kBookInfoItem);
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnReturn();
        this.Watch(TrainingLook.BagChanges, () =>
        {
            var held = m_kPanelOpeartion.HeldOfBound;
            Show(_level, eType, m_kBookInfoItem);
            m_kPanelOpeartion.CheerIfMoreThan(held);
        });
    }

    private void Show(int level, EOperationType tab, Book? selected)
    {
        (_level, eType) = (level, tab);
        (m_kTexUpgrade.Sprite, m_kTexDecompose.Sprite) =
            tab == EOperationType.EOT_Upgrade ? ("ButtonBgG3", "ButtonBgG") : ("ButtonBgG", "ButtonBgG3");
        foreach (var (each, button) in m_kBtnFilterList.Index())
        {
            RenderUtility.LoadUITextureColored(m_kBtnBgTexList[each],
                $"UI/Common/Button/icon_button0{(each == level ? 2 : 1)}_tex", true);
            UIPromptManager.BindPromptForButton(button, TrainingLook.Trainer.GetCanGetBookCountByLevel(each) > 0, false);
        }

        _listed = [.. CSVTrainingBookInfo.Instance().m_kItems.Values.Where(book => level == AllLevels || book.nLevel == level)];
        TrainingLook.FitRows(m_kBookItemlist, m_kGrid.Owner, m_kItem, _listed.Count);
        foreach (var (entry, book) in m_kBookItemlist.Zip(_listed))
        {
            entry.SetData(book);
        }

        m_kGrid.Reposition();
        m_kSpring.ResetPosition();
        Select(selected ?? _listed.FirstOrDefault());
    }
}
