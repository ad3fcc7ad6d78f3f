using System.Numerics;
using Engine;
using Shared;
using Widgets;
using Book = Shared.CSVTrainingBookInfo.Item;

namespace Client;

/// <summary>Beside the bag's list: what binding the chosen book takes, or what decomposing it gives.</summary>
public class UIBookBagOperation : Component
{
    private const int BookMarket = 1000;
    private const int FramesBetweenSteps = 3;
    private const int ItemTip = 2;

    private static readonly Vector2 _bookPlace = new(130, 163);
    private static readonly Vector2 _materialPlace = new(130, -92);

    [Layout] public SceneObject m_kPanelUpgrade;
    [Layout] public SceneObject m_kObjCur;
    [Layout] public UILabel m_kLabCurName;
    [Layout] public UILabel m_kLabCurWuli;
    [Layout] public UILabel m_kLabCurZhili;
    [Layout] public UILabel m_kLabCurBingli;
    [Layout] public UILabel m_kLabCurDesc;
    [Layout] public SceneObject m_kObjNeed;
    [Layout] public UILabel m_kLabNeedCount;
    [Layout] public UILabel m_kLabNeedWuli;
    [Layout] public UILabel m_kLabNeedZhili;
    [Layout] public UILabel m_kLabNeedBingli;
    [Layout] public SceneObject m_kObjNotice;
    [Layout] public SceneObject m_kBtnUpgradeConfirm;
    [Layout] public SceneObject m_kFxUpgrade;

    [Layout] public SceneObject m_kPanelDescompose;
    [Layout] public UILabel m_kLabDescName;
    [Layout] public UILabel m_kLabDescWuli;
    [Layout] public UILabel m_kLabDescZhili;
    [Layout] public UILabel m_kLabDescBingli;
    [Layout] public UILabel m_kLabDescCount;
    [Layout] public UILabel m_kLabDescGetCardSoul;
    [Layout] public UILabel m_kLabNum;
    [Layout] public SceneObject m_kBtnAdd;
    [Layout] public SceneObject m_kBtnDel;
    [Layout] public SceneObject m_kBtnDescomposeConfirm;

    private UIResIcon? m_kCurIcon;
    private UIResIcon? m_kNeedIcon;
    private UIResIcon? m_kDesResIcon;
    private Book? _book;
    private int m_nCount;

    /// <summary>The step that a held button repeats; 0 while none is held.</summary>
    private int nLongPress;
    private int _heldFrames;

    /// <summary>How many there were of the book to be bound when it was last drawn; null while no book is being bound.</summary>
    internal int? HeldOfBound { get; private set; }

    private static SysTrainingWarrior Trainer => TrainingLook.Trainer;

    public void SetData(Book? kItem, EOperationType eType)
    {
        (_book, HeldOfBound) = (kItem, null);
        m_kFxUpgrade.SetActive(false);
        m_kPanelUpgrade.SetActive(kItem is not null && eType == EOperationType.EOT_Upgrade);
        m_kPanelDescompose.SetActive(kItem is not null && eType == EOperationType.EOT_Descompose);
        if (m_kPanelUpgrade.Active)
        {
            ShowBinding(kItem!);
        }
        else if (m_kPanelDescompose.Active)
        {
            ShowDecomposing(kItem!);
        }
    }

    public void OnShowGetBookUI()
    {
        var manager = UIManager.Instance();
        manager.CloseUI(FULLSCREENUI.UI_Card_Operation);
        manager.CloseUI(FULLSCREENUI.UI_BookBag);
        manager.ShowUI(FULLSCREENUI.UI_TrainingBookStore, BookMarket, 0);
    }

    /// <summary>The bag is also sent after a refusal, which is nothing to celebrate.</summary>
    internal void CheerIfMoreThan(int? held)
    {
        if (HeldOfBound > held)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_Weapon, "Audio/UIAudio/Training/Upgrade", false, 1, "");
            CardLook.Replay(m_kFxUpgrade);
        }
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnUpgradeConfirm).onClick = _ => Bind(_book!);
        UIEventListener.Get(m_kBtnDescomposeConfirm).onClick = _ => Decompose(_book!);
        foreach (var (button, step) in new[] { (m_kBtnAdd, 1), (m_kBtnDel, -1) })
        {
            var listener = UIEventListener.Get(button);
            listener.onClick = _ => Count(m_nCount + step);
            listener.onLongPress = _ => nLongPress = step;
            listener.onPress = (_, _) => (nLongPress, _heldFrames) = (0, 0);
        }
    }

    protected override void OnEveryFrame()
    {
        if (nLongPress != 0 && ++_heldFrames % FramesBetweenSteps == 0)
        {
            Count(m_nCount + nLongPress);
        }
    }

    private static void Bind(Book book)
    {
        var (manager, material) = (UIManager.Instance(), Trainer.GetMeterialBookCSVItem(book)!);
        if (Trainer.GetBookCount(material.id) < book.nNeedCount)
        {
            manager.ShowTip(false, false)?.Get<UITip>()?.SetItem((int)ERewardType.RT_TrainingBook, material.id);
        }
        else
        {
            manager.ShowUI(FULLSCREENUI.UI_Book_Compound, false, 0, 0, null, null)
                ?.Get<UIScript>()?.CallMethod("set_param", book.id);
        }
    }

    private void ShowBinding(Book book)
    {
        HeldOfBound = Trainer.GetBookCount(book.id);
        (m_kLabCurName.text, m_kLabCurDesc.text) = (book.strName, book.strDesc);
        TrainingLook.ShowAdds(book, m_kLabCurWuli, m_kLabCurZhili, m_kLabCurBingli);
        TrainingLook.ShowBook(ref m_kCurIcon, m_kObjCur, _bookPlace, book.id);

        var material = Trainer.GetMeterialBookCSVItem(book);
        m_kObjNeed.SetActive(material is not null);
        m_kObjNotice.SetActive(material is null);
        if (material is not null)
        {
            var held = Trainer.GetBookCount(material.id);
            m_kLabNeedCount.text = ConstString.LanFormat("UI_TrainingText01",
                material.strName, held < book.nNeedCount ? $"[f64848]{held}[-]" : $"{held}", book.nNeedCount);
            TrainingLook.ShowAdds(material, m_kLabNeedWuli, m_kLabNeedZhili, m_kLabNeedBingli);
            TrainingLook.ShowBook(ref m_kNeedIcon, m_kObjNeed, _materialPlace, material.id)
                .SetTip(ItemTip, ETipPosititon.ETC_Nomarl);
        }
    }

    private void ShowDecomposing(Book book)
    {
        m_kLabDescName.text = book.strName;
        m_kLabDescCount.text = $"{ConstString.Lan("SmritiReelDesc")} {Trainer.GetBookCount(book.id)}";
        TrainingLook.ShowAdds(book, m_kLabDescWuli, m_kLabDescZhili, m_kLabDescBingli);
        TrainingLook.ShowBook(ref m_kDesResIcon, m_kPanelDescompose, _bookPlace, book.id);
        Count(1);
    }

    private void Count(int wanted)
    {
        m_nCount = Math.Min(Math.Max(1, wanted), Trainer.GetBookCount(_book!.id));
        (m_kLabNum.text, m_kLabDescGetCardSoul.text) = ($"{m_nCount}", $"{(long)_book.nDestroyCardSoul * m_nCount:N0}");
    }

    private void Decompose(Book book)
    {
        var count = m_nCount;
        if (count < 1)
        {
            SYSInfoSystem.ToastKey("UI_TrainingText09");
            return;
        }

        UIManager.Instance().AskBeforeLoss(ConstString.LanFormat("UI_TrainingBook_Notice01", count, book.strName),
            () => Trainer.OnReqDescomposeBook(book, count));
    }
}
