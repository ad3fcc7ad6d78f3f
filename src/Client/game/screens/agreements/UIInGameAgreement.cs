using Engine;
using Widgets;

namespace Client;

/// <summary>Two agreement texts on two tabs, to read in the game.</summary>
public class UIInGameAgreement : Component
{
    [Layout] public SceneObject m_kAgreementLeft;
    [Layout] public SceneObject m_kAgreementRight;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kLabLeft;
    [Layout] public SceneObject m_kLabRight;
    [Layout] public SceneObject m_kFrontLeft;
    [Layout] public SceneObject m_kFrontRight;

    private int m_nType;

    /// <summary>0 for the left text, 1 for the right one.</summary>
    public void OnSelectType(int nType)
    {
        if (nType is 0 or 1)
        {
            m_nType = nType;
        }
    }

    public void OnInitUI()
    {
        UIEventListener.Get(m_kBtnClose).onClick += OnExit;
        UIEventListener.Get(m_kAgreementLeft).onClick += OnSelectLeft;
        UIEventListener.Get(m_kAgreementRight).onClick += OnSelectRight;
        OnSelect();
    }

    public void OnSelect()
    {
        m_kLabLeft.SetActive(m_nType == 0);
        m_kFrontLeft.SetActive(m_nType == 0);
        m_kLabRight.SetActive(m_nType == 1);
        m_kFrontRight.SetActive(m_nType == 1);
    }

    public void OnSelectLeft(SceneObject go)
    {
        OnSelectType(0);
        OnSelect();
    }

    public void OnSelectRight(SceneObject go)
    {
        OnSelectType(1);
        OnSelect();
    }

    public void OnExit(SceneObject go) => Scenes.Destroy(Owner);

    protected override void OnFirstFrame() => OnInitUI();
}
