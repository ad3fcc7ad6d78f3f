using Engine;
using Widgets;

namespace Client;

/// <summary>The one yes-or-no dialog: a question, two buttons and, for callers that want it, a tap beside the dialog.</summary>
public class UIMessageBoxConfirm : Component
{
    [Layout] public UILabel m_message;
    [Layout] public SceneObject m_confirmBtn;
    [Layout] public SceneObject m_cancelBtn;
    [Layout] public UILabel m_kconfirmTxt;
    [Layout] public UILabel m_kLabBtnCancel;
    [Layout] public SceneObject m_kBoxCollider;

    // Long enough to see that it is there.
    private const float SurpriseSeconds = 0.5f;

    private float _answersFrom;

    public delegate void OnConfirm();
    public delegate void OnCancel();
    public delegate void OnClose();

    public event OnConfirm? m_eventOnConfirm;
    public event OnCancel? m_eventOnCancel;
    public event OnClose? m_eventOnClose;

    /// <summary>Empty button texts leave those of the layout.</summary>
    public void Init(string strMainMessage, string strBtnMessage, int nType, string strCancel)
    {
        m_message.text = $"[FFDB00]{strMainMessage}[-]";
        SetUnlessEmpty(m_kconfirmTxt, strBtnMessage);
        SetUnlessEmpty(m_kLabBtnCancel, strCancel);
    }

    /// <summary>The player was about to tap something else: the first taps aren't for these buttons.</summary>
    internal void ComeUnasked() => _answersFrom = FrameTime.RealNow + SurpriseSeconds;

    public void SetDepth(float posz) => Transform.LocalPosition = Transform.LocalPosition with { Z = posz };

    protected override void OnFirstFrame()
    {
        // Players of that platform know OK on the left. Alone it stands there too.
        if (CSVUtility.IsKakao())
        {
            var (confirm, cancel) = (m_confirmBtn.Transform, m_cancelBtn.Transform);
            (confirm.LocalPosition, cancel.LocalPosition) = (cancel.LocalPosition, confirm.LocalPosition);
        }

        UIEventListener.Get(m_confirmBtn).onClick += _ => Answer(Confirm);
        UIEventListener.Get(m_cancelBtn).onClick += _ => Answer(Cancel);
        UIEventListener.Get(m_kBoxCollider).onClick = _ => Answer(Close);
    }

    protected override void OnDestroyed() => UIManager.Instance().Forget(Owner);

    protected void OnReturn() => Scenes.Destroy(Owner);

    private static void SetUnlessEmpty(UILabel label, string text)
    {
        if (text.Length > 0)
        {
            label.text = text;
        }
    }

    private void Answer(Action answer)
    {
        if (FrameTime.RealNow >= _answersFrom)
        {
            answer();
        }
    }

    private void Confirm()
    {
        m_eventOnConfirm?.Invoke();
        Scenes.Destroy(Owner);
    }

    private void Cancel()
    {
        m_eventOnCancel?.Invoke();
        Scenes.Destroy(Owner);
    }

    private void Close()
    {
        if (m_eventOnClose is not null)
        {
            m_eventOnClose();
            Scenes.Destroy(Owner);
        }
    }
}
