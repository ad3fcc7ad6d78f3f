/*
 * Takes a text from the player and hands it to the caller after several checks. The confirm button
 * and a submit in the field both enter Moderate, whose routine gets Check as its callback; Check
 * then applies the length and content rules and the caller's own test. A passed text is kept in
 * m_strName and goes to Finish, either at once or through a second question built by AskAgain.
 * SetData supplies the callbacks and limits that this path reads, so it has to come before the
 * player confirms.
 */
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Asks for a text, such as a name: checks it, may show a price and offer random names.</summary>
public class UIMessageBoxInput : Component
{
    [Layout] public UILabel m_kLabTitle;

    /// <summary>The label in which the field shows its text.</summary>
    [Layout] public UILabel m_kLabNotice;

    [Layout] public UITextInput m_kBtnInput;
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnRandom;
    [Layout] public SceneObject m_kObjPrice;
    [Layout] public UIPicture m_kTexPrice;
    [Layout] public UILabel m_kLabPrice;

    private OnInputCheck? m_eventOnCheck;
    private OnConfirm? m_eventOnConfirm;
    private OnInputCancel? m_eventOnCancel;
    private OnRandom? m_eventRandom;
    private int m_nWordCountMin;
    private int m_nWordCountMax;
    /// <summary>
    /// Decides two things: whether the given text is put into the field, and whether Check skips
    /// the second question.
    /// </summary>
    private bool showDefault;
    private string m_strName = "";
    /// <summary>
    /// Kept from SetPrice for the second question in AskAgain; it stays at the default value when
    /// SetPrice isn't called.
    /// </summary>
    private Reward _price;

    /// <summary>Answers what is wrong with the text, or nothing.</summary>
    public delegate string OnInputCheck(string text);

    public delegate void OnConfirm(string text);
    public delegate void OnInputCancel();
    public delegate string OnRandom();

    /// <summary>With isShowDefault the dialog starts with the given text and doesn't ask again.</summary>
    public void SetData(string strTitle, string strDefaultNotice, OnInputCheck? FuncCheck, OnConfirm? FuncConfirm,
        OnInputCancel? FuncCancel, int nMin, int nMax, bool isShowDefault)
    {
        m_kLabTitle.text = strTitle;
        (m_eventOnCheck, m_eventOnConfirm, m_eventOnCancel) = (FuncCheck, FuncConfirm, FuncCancel);
        (m_nWordCountMin, m_nWordCountMax, showDefault) = (nMin, nMax, isShowDefault);
        if (isShowDefault)
        {
            m_kBtnInput.value = strDefaultNotice;
        }
        else
        {
            m_kBtnInput.Hint = ConstString.LanFormat("UI_GuildChangeName02", nMin, nMax);
        }
    }

    /// <summary>A negative price hides it. It is only shown; the caller charges.</summary>
    public void SetPrice(ERewardType eType, int nPrice)
    {
        _price = new(eType, 0, nPrice);
        m_kObjPrice.SetActive(nPrice >= 0);
        if (nPrice >= 0)
        {
            var picture = SYSInfoSystem.Instance().GetResourceTextureName(eType, 0, -1, 0);
            RenderUtility.LoadUITexture(m_kTexPrice, picture, RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED,
                "UI/Bg/Transparent", true);
            m_kLabPrice.text = $"{nPrice:N0}";
        }
    }

    /// <summary>There are no random names in Japanese and Korean.</summary>
    public void SetRandom(OnRandom? FuncRandom)
    {
        m_eventRandom = FuncRandom;
        // Without a game or its data the language is null, which is neither of the two, so the
        // button still appears when a source is given.
        var language = Game.Instance().OrNull()?.Data?.GetCurrentLanguage(false);
        m_kBtnRandom.SetActive(FuncRandom is not null && language is not (ELanguage.ja or ELanguage.ko));
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnConfirm).onClick = Moderate;
        UIEventListener.Get(m_kBtnClose).onClick = _ => Cancel();
        UIEventListener.Get(m_kBtnRandom).onClick = _ => TakeRandom();
        // Passes the confirm button, so that a submit runs the same path as a tap.
        m_kBtnInput.Submitted.Add(() => Moderate(m_kBtnConfirm));
        m_kBtnInput.Focused = true;
    }

    private void Moderate(SceneObject button)
    {
        var game = Game.Instance().OrNull();
        game?.RunRoutine(game.YunDunCheck(button, m_kBtnInput.value, Check));
    }

    private void Check(SceneObject? button)
    {
        // The answer comes from a routine and may arrive after the dialog was closed.
        if (IsDestroyed)
        {
            return;
        }

        var text = m_kBtnInput.value;
        // The caller's test runs only when the general one found nothing, so at most one toast
        // appears. Without a confirm callback the dialog stays open.
        if (IsRefused(SYSInfoSystem.Instance().CheckContent(text, m_nWordCountMin, m_nWordCountMax))
            || (m_eventOnCheck is not null && IsRefused(m_eventOnCheck(text)))
            || m_eventOnConfirm is null)
        {
            return;
        }

        // Fixes the accepted text, as the field could still change while the question is open.
        m_strName = text;
        if (showDefault)
        {
            Finish();
        }
        else
        {
            AskAgain();
        }
    }

    private static bool IsRefused(string error)
    {
        if (error.Length > 0)
        {
            SYSInfoSystem.Toast(error);
        }

        return error.Length > 0;
    }

    private void AskAgain()
    {
        var manager = UIManager.Instance();
        if (manager.ShowConfirmAskUI(UICost.Question(ConstString.Lan("WeatherToChangeName"), _price)) is not { } question)
        {
            return;
        }

        question.Transform.LocalPosition = new(0, 0, Transform.LocalPosition.Z);
        var dialog = question.Get<UIMessageBoxConfirm>()!;
        dialog.m_eventOnConfirm += Finish;
        // Cancelling closes just the question; the input dialog stays, and its text can be changed
        // and confirmed again.
        dialog.m_eventOnCancel += manager.OnCloseConfirmAskUI;
    }

    private void Finish()
    {
        if (m_eventOnConfirm is not null)
        {
            m_eventOnConfirm(m_strName);
            Scenes.Destroy(Owner);
        }
    }

    private void Cancel()
    {
        m_eventOnCancel?.Invoke();
        Scenes.Destroy(Owner);
    }

    private void TakeRandom()
    {
        if (m_eventRandom is not null)
        {
            m_kBtnInput.value = m_eventRandom();
        }
    }
}
