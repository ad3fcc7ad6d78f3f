using System.Collections;
using Engine;
using Widgets;

namespace Client;

/// <summary>Says, letter by letter, what becomes of a blessing that was sent.</summary>
public class UIMainCityEventTip : UIScriptBase
{
    private const float SecondsPerLetter = 0.1f;

    [Layout] public UILabel m_kLabText;
    [Layout] public SceneObject m_kBtnNext;
    [Layout] public UIPicture m_kTexNext;

    private string m_strText = "";
    private Action? m_kCallback;
    private ELabAnimationState m_eState;

    public enum ELabAnimationState
    {
        ELAS_Stop = 0,
        ELAS_Ing = 1,
        ELAS_End = 2,
    }

    public void SetText(string strText)
    {
        if (m_eState == ELabAnimationState.ELAS_Stop)
        {
            m_strText = strText;
            RunRoutine(Type());
        }
    }

    public void SetClickCallback(Action? kCallback) => m_kCallback = kCallback;

    protected override void OnCreated() => UIEventListener.Get(m_kBtnNext).onClick = _ => OnNext();

    protected override void OnFirstFrame() => this.Watch(() => m_eState, () =>
        RenderUtility.LoadUITextureColored(m_kTexNext,
            m_eState == ELabAnimationState.ELAS_End ? "UI/Common/Button/Button02_Tex" : "UI/Common/Button/Button04_Tex", true));

    /// <summary>Another window has covered the text, which stopped it.</summary>
    protected override void OnSwitchedOn()
    {
        if (m_eState == ELabAnimationState.ELAS_Ing)
        {
            RunRoutine(Type());
        }
    }

    /// <summary>The back key, too, waits for the last letter.</summary>
    protected void OnReturn()
    {
        if (m_eState != ELabAnimationState.ELAS_Ing)
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_Main_City_Event_Tip, false);
            m_kCallback?.Invoke();
        }
    }

    private void OnNext()
    {
        if (m_eState == ELabAnimationState.ELAS_End)
        {
            OnReturn();
        }
    }

    private IEnumerator Type()
    {
        m_eState = ELabAnimationState.ELAS_Ing;
        for (var letters = 1; letters <= m_strText.Length; letters++)
        {
            m_kLabText.text = m_strText[..letters];
            yield return new WaitSeconds(SecondsPerLetter);
        }

        m_eState = ELabAnimationState.ELAS_End;
    }
}
