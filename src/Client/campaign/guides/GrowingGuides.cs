using Engine;
using Shared;

namespace Client;

/// <summary>A guide whose hints appear by themselves, one after the other, and stay.</summary>
public abstract class GrowingGuide(float interval) : UIGuideBase
{
    [Layout] public SceneObject m_kFullScreenBtn;
    [Layout] public SceneObject[] m_kGoList = [];

    public int m_nCurIndex;

    public override void Show(SceneObject? kParent)
    {
        Begin(kParent);
        CallEvery(nameof(ShowGoList), interval, interval);
    }

    public void ShowGoList()
    {
        m_kGoList[m_nCurIndex++].SetActive(true);
        if (m_nCurIndex == m_kGoList.Length)
        {
            CancelCalls(nameof(ShowGoList));
        }
    }
}

public class UIGuide_Tech() : GrowingGuide(fFrequency)
{
    public const float fFrequency = 0.7f;

    [Layout] public SceneObject m_kGuideTxt1;
    [Layout] public SceneObject m_kGuideTxt2;

    protected void OnTap()
    {
        if (m_kGuideTxt1.Active)
        {
            ShowOnly([m_kGuideTxt1, m_kGuideTxt2], 1);
        }
        else
        {
            UIGuideManager.Finish(GUIDE_TYPE.GT_TECH);
        }
    }
}

/// <summary>Which arm beats which.</summary>
public class UIGuide_Restraint() : GrowingGuide(Interval)
{
    private const float Interval = 0.5f;

    protected void OnTap() => UIGuideManager.Finish(GUIDE_TYPE.GT_RESTRAINT);
}
