using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Picks a book for a shelf. It reports one book, 0 for an empty shelf, or nothing.</summary>
public class UIBookSelect : UIScriptBase
{
    private const float ClosingTime = 0.4f;

    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public SceneObject m_kScrollItem;
    [Layout] public UILabel m_kSelectPrompt;
    [Layout] public SceneObject m_kBtnOk;
    [Layout] public SceneObject m_kBtnCancel;
    [Layout] public SceneObject m_kObjAnimation;

    private readonly List<int> mSelectList = [];
    private List<int> mDataList = [];
    private bool _isClosing;

    public event OnListItemSelect? m_eventOnBookSelect;

    /// <param name="nCSVId">The kind of shelf.</param>
    public void SetParams(int nCSVId, EBookSelectSortType eDefSortType, bool bContainsEmpty)
    {
        if (CSVTrainingBookGridType.Instance().GetItem(nCSVId) is not { } shelf)
        {
            return;
        }

        m_kSelectPrompt.text = shelf.strLimitDesc;
        mDataList = eDefSortType == EBookSelectSortType.EBSS_Color
            ? TrainingLook.Trainer.GetAllCSVIDBySubType([.. CellNumbers.All(shelf.strLimitType)])
            : [];
        if (mDataList.Count == 0)
        {
            m_kSelectPrompt.text += " " + ConstString.Lan("Training_NoneFits");
        }

        if (bContainsEmpty)
        {
            mDataList.Insert(0, 0);
        }

        m_kUIDragPanel.SetSelectMode(1, mSelectList);
        CardLook.Fill(m_kUIDragPanel, m_kScrollItem, mDataList, static (_, _) => CardLook.Play(UISelectCard.SelectSound));
    }

    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_BookSelect);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnOk).onClick = _ => Confirm();
        UIEventListener.Get(m_kBtnCancel).onClick = _ => Close();
    }

    private void Confirm()
    {
        if (!Close())
        {
            return;
        }

        if (mSelectList.Count == 0)
        {
            SYSInfoSystem.ToastKey("UI_TrainingText10");
        }

        m_eventOnBookSelect?.Invoke(mSelectList.ConvertAll(index => mDataList[index]));
        ScriptMgr.Instance().CallLuaFunction("system_red_point", "point_calculate_by_id", ERedPoint.CardGrowth);
    }

    /// <summary>False when it is closing already: its buttons can still be tapped while it does.</summary>
    private bool Close()
    {
        if (_isClosing)
        {
            return false;
        }

        _isClosing = true;
        MotorTools.ReplayAnimatioinBackwards(m_kObjAnimation, 1, false);
        CallLater(nameof(OnReturn), ClosingTime);
        return true;
    }
}
