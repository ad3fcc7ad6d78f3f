using System.Collections;
using Engine;
using Widgets;

namespace Client;

/// <summary>What a walking general says, in a bubble.</summary>
public class NPCDialog : Component
{
    private const int Margin = 30;
    private const int Height = 70;
    private const int ReadingTime = 5;
    private const int Woman = 100;
    private const int Kinds = 4;

    [Layout] public UILabel m_kLabDialog;
    [Layout] public UISprite m_kBg;

    private List<string> kList = [];

    /// <param name="nCardType">1 to 8 by the general's style, 100 for a woman.</param>
    public void SetDialogDate(int nCardType)
    {
        if (nCardType is >= 1 and <= 2 * Kinds or Woman)
        {
            kList = SysDispatch.Instance().GetDialog(nCardType == Woman
                ? (int)EDispatchCardType.EDCT_NJ
                : ((nCardType - 1) % Kinds) + 1);
        }
    }

    public void ShowDialog()
    {
        if (kList.Count > 0)
        {
            Owner.SetActive(true);
            m_kLabDialog.text = kList[Chance.Range(0, kList.Count)];
            m_kBg.SetSize(m_kLabDialog.width + Margin, Height);
            StopRoutines(nameof(Clock));
            RunRoutine(nameof(Clock));
        }
    }

    /// <summary>A walker who was out of sight for a moment still falls silent.</summary>
    protected override void OnSwitchedOn() => RunRoutine(nameof(Clock));

    public void HideDialog()
    {
        StopRoutines(nameof(Clock));
        Owner.SetActive(false);
    }

    public IEnumerator Clock()
    {
        yield return new WaitSeconds(ReadingTime);
        HideDialog();
    }
}
