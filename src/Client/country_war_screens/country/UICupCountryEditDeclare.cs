using Engine;
using Widgets;

namespace Client;

/// <summary>Writes the country's declaration.</summary>
public class UICupCountryEditDeclare : Component
{
    private const int Longest = 140;

    [Layout] public SceneObject m_nBtnConfirm;
    [Layout] public SceneObject m_nBtnCancel;
    [Layout] public UITextInput m_kLabInputDeclare;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void OnBtnConfirm(SceneObject go)
    {
        var text = m_kLabInputDeclare.value;
        if (War.OnCheckContent(text, Longest) is { Length: > 0 } flaw)
        {
            SYSInfoSystem.Toast(flaw);
            return;
        }

        War.SendEditCCDeclare(text);
        OnClose();
    }

    public void OnBtnCancel(SceneObject go) => OnClose();

    public void OnClose() => Owner.SetActive(false);

    protected override void OnCreated()
    {
        UIEventListener.Get(m_nBtnConfirm).onClick = OnBtnConfirm;
        UIEventListener.Get(m_nBtnCancel).onClick = OnBtnCancel;
        m_kLabInputDeclare.Submitted.Add(() => OnBtnConfirm(m_nBtnConfirm));
        if (War.GetCountryInfo() is { } country)
        {
            m_kLabInputDeclare.value = country.declare ?? "";
        }
        else
        {
            DebugEx.Log("kCCFactionInfo == null");
        }
    }

    protected override void OnSwitchedOn() => m_kLabInputDeclare.Focused = true;
}
