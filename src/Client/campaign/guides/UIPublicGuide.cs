using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// A guide inside a screen's own layout: buttons that are tapped in order,
/// each of which tells the screen its number.
/// </summary>
public class UIPublicGuide : Component
{
    /// <summary>After more taps than these the guide ends, wherever it stands.</summary>
    public const int m_nSafeCount = 5;

    [Layout] public List<SceneObject> kList = [];

    public int nClickCount;
    public GUIDE_TYPE m_eType;

    private const string StepMessage = "StartGuideStep";

    public void Init(GUIDE_TYPE eType)
    {
        kList.ForEach(button => UIEventListener.Get(button).onClick = GoStep);
        m_eType = eType;
        Owner.SetActive(true);
        UIGuideBase.ShowOnly(kList, 0);
    }

    public void GoStep(SceneObject clicked)
    {
        var step = kList.IndexOf(clicked);
        nClickCount++;
        if (step == kList.Count - 1)
        {
            Owner.SendUp(StepMessage, step);
            FinishGuide();
        }
        else if (step >= 0)
        {
            HideAllBtn();
            ShowStepBtn(step);
        }
    }

    public void ShowStepBtn(int nIndex)
    {
        Owner.SendUp(StepMessage, nIndex);
        kList[nIndex + 1].SetActive(true);
    }

    public void HideAllBtn() => kList.ForEach(static button => button.SetActive(false));

    public void FinishGuide()
    {
        UIGuideManager.Report(m_eType);
        Owner.SetActive(false);
    }

    protected override void OnEveryFrame()
    {
        if (nClickCount > m_nSafeCount)
        {
            FinishGuide();
        }
    }
}
