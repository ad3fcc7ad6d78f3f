using Engine;
using Shared;

namespace Client;

/// <summary>A guide whose hints follow each other, one for every tap.</summary>
public abstract class PagedGuide(GUIDE_TYPE guide) : UIGuideBase
{
    [Layout] public SceneObject m_kFullScreenBtn;
    [Layout] public SceneObject[] m_kGoList = [];

    public int m_nCurIndex;

    private const float FirstHintAfter = 0.5f;

    public override void Show(SceneObject? kParent)
    {
        m_nCurIndex = 0;
        m_kFullScreenBtn.SetActive(false);
        Begin(kParent);
        CallLater(nameof(ShowBtn), FirstHintAfter);
    }

    public void ShowBtn()
    {
        m_kFullScreenBtn.SetActive(true);
        ShowOnly(m_kGoList, m_nCurIndex);
    }

    protected void OnTap()
    {
        ShowOnly(m_kGoList, ++m_nCurIndex);
        if (m_nCurIndex == m_kGoList.Length)
        {
            UIGuideManager.Finish(guide);
        }
    }
}

/// <summary>Before the first battle: how a troop is placed.</summary>
public class UIGuide_Buzhen() : PagedGuide(GUIDE_TYPE.GT_BUZHEN);

/// <summary>With the third troop: who stands where.</summary>
public class UIGuide_Buzhen2() : PagedGuide(GUIDE_TYPE.GT_BUDUI2);

public class UIGuide_Plunder : UIGuideBase
{
    [Layout] public SceneObject m_kFullScreenBtn;

    public override void Show(SceneObject? kParent) => Begin(kParent);

    protected void OnTap() => UIGuideManager.Finish(GUIDE_TYPE.GT_PLUNDER);
}

public class UIGuide_Res_Prod : UIGuideBase
{
    [Layout] public SceneObject[] m_kGoList = [];
    [Layout] public SceneObject m_kGo2_1;
    [Layout] public SceneObject m_kGo2_2;
    [Layout] public SceneObject m_kFullScreenBtn1;

    private const float FingerAfter = 0.5f;

    public override void Show(SceneObject? kParent)
    {
        Begin(kParent);
        CallLater(nameof(ShowFirstFinger), FingerAfter);
    }

    public void ShowFirstFinger() => m_kGoList[1].SetActive(true);

    protected void OnTap()
    {
        if (m_kGo2_1.Active)
        {
            ShowOnly([m_kGo2_1, m_kGo2_2], 1);
            return;
        }

        ShowOnly(m_kGoList, -1);
        UIGuideManager.Finish(GUIDE_TYPE.GT_RES_PROD);
    }
}

public class UIGuideTraining : UIGuideBase
{
    [Layout] public SceneObject m_kGo1;
    [Layout] public SceneObject m_kGo2;

    public override void Show(SceneObject? kParent)
    {
        if (kParent != null)
        {
            this.PlaceUnder(kParent);
        }

        ShowOnly([m_kGo1, m_kGo2], 0);
        Begin(kParent);
    }

    public void Show2() => m_kGo2.SetActive(true);

    protected void OnFirst()
    {
        ShowOnly([m_kGo1, m_kGo2], 1);
        MessageHelper.Broadcast(MessageName.MN_ShowGuideTraining01);
    }

    protected void OnSecond()
    {
        MessageHelper.Broadcast(MessageName.MN_ShowGuideTraining02);
        UIGuideManager.Finish(GUIDE_TYPE.GT_Training);
    }
}

public class UIGuideTrainingBookStore : UIGuideBase
{
    [Layout] public SceneObject m_kStep1;
    [Layout] public SceneObject m_kStep2;
    [Layout] public SceneObject m_kStep3;

    private SceneObject[] Steps => [m_kStep1, m_kStep2, m_kStep3];

    public override void Show(SceneObject? kParent)
    {
        ShowOnly(Steps, 0);
        Begin(kParent);
    }

    protected void OnStep(SceneObject? step)
    {
        ShowOnly(Steps, Array.IndexOf(Steps, step) + 1);
        if (step == m_kStep3)
        {
            UIGuideManager.Finish(GUIDE_TYPE.GT_TrainingBookStore);
        }
    }
}
