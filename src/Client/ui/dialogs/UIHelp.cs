using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The help window: a title and a long text, which other windows open by the topic's number.</summary>
public partial class UIHelp : UIScriptBase
{
    [Layout] public UILabel m_kLabelTitle;
    [Layout] public UILabel m_kLabelContent;
    [Layout] public SceneObject m_kButtonExit;
    [Layout] public SceneObject m_kPictureUp;
    [Layout] public SceneObject m_kPictureDown;
    [Layout] public UIDrawPanel m_kPanelDrag;
    [Layout] public SceneObject m_kAnimationObj;

    /// <summary>The window and its sheet, which are as high as the text needs, and what stands along their edges.</summary>
    [Layout] public UISprite m_kGround;
    [Layout] public UISprite m_kSheet;
    [Layout] public SceneObject m_kUpperPart;
    [Layout] public SceneObject m_kLowerPart;

    private const int HighestGround = 566, HighestSheet = 436, LowestSheet = 190;

    private const int GroundMiddle = -13, RoomForButtons = 44;

    // Above and below the text.
    private const int SheetMargin = 56;

    /// <summary>The clip's offset at which the text counts as being at its top.</summary>
    private readonly float m_fTopY = -2;

    private int m_nHelpID;
    private int m_nSubType;
    private bool m_bMoveAble;
    private float m_fBottomY;
    private UICommonButton? kAgreeButton;
    private UICommonButton? kCancelButton;

    /// <summary>For a caller that gave an open window other parameters.</summary>
    public void ReceiveHelpItem()
    {
        (m_nHelpID, m_nSubType) = (m_nParam1, m_nParam2);
        ShowMarks(false, false);
        if (CSVHelp.Instance().m_kItems.Values.LastOrDefault(row => row.nType == m_nHelpID && row.nSubType == m_nSubType)
            is { } entry)
        {
            Show(entry);
        }
        else
        {
            m_kLabelTitle.text = $"Not Find CSVHelp id ={m_nHelpID} SubType = {m_nSubType}";
            DebugEx.LogError($"can't find help, id = {m_nHelpID} subId = {m_nSubType}");
        }
    }

    public void OnCloseUI() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_HELP, false);

    /// <summary>Adds the buttons to agree or decline. The caller closes the window.</summary>
    public void PrivacyEx(Action? agreeCallback, Action? cancelCallback)
    {
        kAgreeButton = AddButton(kAgreeButton, 160, EButtonBgType.EBBT_NormalYellow, "PrivacyAccessTip002", agreeCallback);
        kCancelButton = AddButton(kCancelButton, -160, EButtonBgType.EBBT_NormalBlue, "PrivacyAccessTip003", cancelCallback);
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kButtonExit).onClick += _ => OnCloseUI();
        ReceiveHelpItem();
    }

    protected override void OnEveryFrame()
    {
        if (m_bMoveAble)
        {
            var place = m_kPanelDrag.ClipShift.Y;
            ShowMarks(place < m_fTopY || place <= m_fBottomY, place > m_fBottomY);
        }
    }

    protected void OnReturn() => OnCloseUI();

    private void Show(CSVHelp.Item entry)
    {
        m_kLabelTitle.text = entry.strTitle;
        m_kLabelContent.text = entry.strContent.Replace('$', '\n');
        m_kLabelContent.Owner.SetActive(true);
        m_kPanelDrag.Owner.Get<UIScrollArea>()?.ResetPosition();
        var textHeight = m_kLabelContent.height * m_kLabelContent.Transform.LocalScale.Y;
        var panelHeight = m_kPanelDrag.ShiftedClipArea.W;
        m_bMoveAble = panelHeight < textHeight;
        if (m_bMoveAble)
        {
            m_fBottomY = panelHeight - textHeight;
        }

        var spare = HighestSheet - Math.Clamp((int)textHeight + SheetMargin, LowestSheet, HighestSheet);
        var buttons = kAgreeButton == null ? RoomForButtons : 0;
        m_kGround.SetSize(m_kGround.width, HighestGround - spare - buttons);
        m_kGround.Transform.LocalPosition = new(0, GroundMiddle + (buttons / 2), 0);
        m_kSheet.SetSize(m_kSheet.width, HighestSheet - spare);
        m_kUpperPart.Transform.LocalPosition = new(0, -spare / 2, 0);
        m_kLowerPart.Transform.LocalPosition = new(0, spare / 2, 0);
    }

    private void ShowMarks(bool up, bool down)
    {
        m_kPictureUp.SetActive(up);
        m_kPictureDown.SetActive(down);
    }

    private UICommonButton? AddButton(UICommonButton? known, float x, EButtonBgType face, string key, Action? callback)
    {
        if (known != null)
        {
            return known;
        }

        var button = UIManager.Instance().GetCommonButton(m_kLowerPart, new(x, -240, 0));
        button?.SetStaticData(face, () => callback?.Invoke(), ConstString.Lan(key), "", "", false, false);
        return button;
    }
}
