using Engine;

namespace Client;

/// <summary>The shared yes-or-no dialog.</summary>
public class UIMessageBoxConfirm : Component
{
    public delegate void OnConfirm();
    public delegate void OnCancel();
    public delegate void OnClose();

    public OnConfirm? ConfirmClicked;
    public OnCancel? CancelClicked;
    public OnClose? CloseClicked;

    public void Init(string strMainMessage, string strBtnMessage, int nType, string strCancel) => Unfinished.Request();
    public void SetDepth(float posz) => Unfinished.Request();
}
