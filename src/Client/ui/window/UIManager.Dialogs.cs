using System.Numerics;
using Engine;
using ResourcePaths;
using Shared;
using Widgets;

namespace Client;

/// <summary>The shared dialogs and notices.</summary>
public partial class UIManager
{
    /// <summary>What darkens the screen behind a dialog.</summary>
    private const string Veil = "Veil";

    private const string LossDialog = "ForceBuildIn/UI_MessageBox_Loss_Prefab";

    public bool m_bIsMessageOpenOnlyOne;

    private bool m_bIsMessageOpen;

    // Questions that are open; the last one lies in front.
    private readonly List<SceneObject> _questions = [];

    public SceneObject? ShowConfirmAskUI(string strAskDesc) => Ask(strAskDesc, "", "")?.Owner;

    /// <summary>With one button alone.</summary>
    public SceneObject? ShowConfirmAskUI(string strAskDesc, string strBtnText, UIMessageBoxConfirm.OnConfirm? FuncConfirm)
    {
        if (Ask(strAskDesc, strBtnText, "") is not { } dialog)
        {
            return null;
        }

        dialog.m_eventOnConfirm += FuncConfirm;
        dialog.m_confirmBtn.Transform.LocalPosition = new Vector3(0, -58, 0);
        dialog.m_cancelBtn.SetActive(false);
        return dialog.Owner;
    }

    public SceneObject? ShowConfirmAskUI(
        string strAskDesc, UIMessageBoxConfirm.OnConfirm? FuncConfirm, UIMessageBoxConfirm.OnCancel? FuncCancel) =>
            ShowConfirmAskUI(strAskDesc, "", FuncConfirm, FuncCancel, "", null);

    public SceneObject? ShowConfirmAskUI(
        string strAskDesc, string strBtnText, UIMessageBoxConfirm.OnConfirm? FuncConfirm,
        UIMessageBoxConfirm.OnCancel? FuncCancel, string strBtnCance, UIMessageBoxConfirm.OnClose? FuncClose)
    {
        if (Ask(strAskDesc, strBtnText, strBtnCance) is not { } dialog)
        {
            return null;
        }

        dialog.m_eventOnConfirm += FuncConfirm;
        dialog.m_eventOnCancel += FuncCancel;
        dialog.m_eventOnClose += FuncClose;
        return dialog.Owner;
    }

    /// <summary>
    /// Asks before something is lost that doesn't come back: a battle, a friendship, a guild, the game itself. Here the golden
    /// button, and with it Space and Enter, keeps what there is.
    /// </summary>
    public SceneObject? AskBeforeLoss(
        string question, UIMessageBoxConfirm.OnConfirm? lose, UIMessageBoxConfirm.OnCancel? keep = null,
        string loseText = "", string keepText = "")
    {
        if (Ask(question, loseText, keepText, LossDialog) is not { } dialog)
        {
            return null;
        }

        dialog.m_eventOnConfirm += lose;
        dialog.m_eventOnCancel += keep;
        return dialog.Owner;
    }

    /// <summary>The question in front is answered.</summary>
    public void OnCloseConfirmAskUI() => _questions.RemoveAll(static open => open == null);

    internal void Forget(SceneObject? question) => _questions.RemoveAll(open => ReferenceEquals(open, question));

    public bool IsConfirmAskUIOpen() => _questions.Count > 0;

    /// <summary>
    /// A dialog darkens the screen, or a tip lies on it, such as one that sells. A question that the player didn't ask for waits
    /// until that is gone, or he would tap the new buttons in place of the old ones.
    /// </summary>
    public bool HasDialog() => Array.Exists(Scenes.All<UIScreenRoot>(), static screen =>
        screen.Owner.Get<UITip>() is not null || screen.Transform.FindChild(Veil) is not null);

    public SceneObject? ShowMessageUI(string strMessage, MessageBoxType type) => ShowMessageUI(strMessage, null, "", type);

    /// <summary>With a callback the message gets a button of that text.</summary>
    public SceneObject? ShowMessageUI(
        string strMessage, UIMessageBox.OnExternMsgBtnClick? kExterFunc, string strExternText, MessageBoxType type) =>
            Message(box => box.Init(strMessage, kExterFunc, strExternText, type));

    public SceneObject? ShowMessageUI(string strMessage, UIMessageBox.OnExternMsgBtnClick? kExterFunc) =>
        Message(box => box.Init(strMessage, kExterFunc, MessageBoxType.Normal));

    /// <summary>Its caller raises no second one while the flag is set.</summary>
    public SceneObject? ShowMessageUIOnlyOne(
        string strMessage, UIMessageBox.OnExternMsgBtnClick? kExterFunc, string strExternText)
    {
        m_bIsMessageOpenOnlyOne = true;
        return ShowMessageUI(strMessage, kExterFunc, strExternText, MessageBoxType.Normal);
    }

    public void OnCloseMessageUI() => m_bIsMessageOpen = false;
    public void OnCloseMessageUIOnlyOne() => m_bIsMessageOpenOnlyOne = false;
    public bool IsMessageUIOpen() => m_bIsMessageOpen;

    /// <summary>Asks for a text, one above the calling window.</summary>
    public SceneObject? ShowInputUI(
        SceneObject? kParent, string strTitle, string strDefaultNotice, UIMessageBoxInput.OnInputCheck? kFuncCheck,
        UIMessageBoxInput.OnConfirm? FuncConfirm, UIMessageBoxInput.OnInputCancel? FuncCancel,
        int nMin, int nMax, ERewardType eType, int nPrice, UIMessageBoxInput.OnRandom? FuncRandom, bool isShowDefault)
    {
        var dialog = Load("Prefab/UI_MessageBox_Input_Prefab");
        AddDepth(kParent, dialog);
        if (dialog?.Get<UIMessageBoxInput>() is { } input)
        {
            input.SetData(strTitle, strDefaultNotice, kFuncCheck, FuncConfirm, FuncCancel, nMin, nMax, isShowDefault);
            input.SetPrice(eType, nPrice);
            input.SetRandom(FuncRandom);
        }

        return dialog;
    }

    public void ShowUseGoodsPanelUI(SceneObject? kParent, string label, ERewardType eType, int nSubType, int count)
    {
        if (ShowUI(FULLSCREENUI.UI_UseGoodsPanel, false, 0, 0, null, null) is { } window)
        {
            AddDepth(kParent, window);
            if (SYSInfoSystem.Instance().GetCSVResourcesItem((int)eType, nSubType) is { } row)
            {
                window.Get<UIUseGoodsPanel>()?.SetData(row, label, count);
            }
        }
    }

    public UINormalSliderBox? GetNormalSliderBoxUI(SceneObject? kParent) =>
        LoadInto<UINormalSliderBox>(kParent, "Prefab/UI_NormalSliderBox_Prefab");

    public SceneObject? ShowChooseRewardUI(List<ResData> list, UIChooseReward.OnConfirm? FuncConfirm)
    {
        var dialog = Load("Prefab/UI_ChooseReward_Prefab");
        LiftOverPages(dialog);
        dialog?.Get<UIChooseReward>()?.SetData(list, FuncConfirm);
        return dialog;
    }

    private UIMessageBoxConfirm? Ask(string question, string confirm, string cancel, string layout = UIPath.CONFIRMASKUI)
    {
        if (Load<UIMessageBoxConfirm>(layout) is not { } dialog)
        {
            return null;
        }

        dialog.Init(question, confirm, 0, cancel);
        _questions.Add(dialog.Owner);
        return dialog;
    }

    private SceneObject? Message(Action<UIMessageBox> fill)
    {
        if (Load<UIMessageBox>("Prefab/UI_MessageBox_Prefab") is not { } box)
        {
            return null;
        }

        fill(box);
        m_bIsMessageOpen = true;
        return box.Owner;
    }
}
