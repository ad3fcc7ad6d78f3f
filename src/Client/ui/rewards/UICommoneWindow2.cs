using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A plain frame that windows put around their content: title, close button and help.</summary>
public class UICommoneWindow2 : Component
{
    [Layout] public UILabel m_kLabTitle;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kObjTitle;
    [Layout] public List<SceneObject> m_kListBg = [];

    private ECommonWindowSize m_eType;

    private static readonly Dictionary<ECommonWindowSize, (Vector3 Close, Vector3 Help)> _places = new()
    {
        [ECommonWindowSize.EWS_Big_One] = (new(436, 253, 0), new(-421, 260, 0)),
        [ECommonWindowSize.EWS_Big_Two] = (new(310, 253, 0), new(-285, 260, 0)),
        [ECommonWindowSize.EWS_Big_Three] = (new(250, 253, 0), new(-239, 260, 0)),
    };

    public delegate void OnCloseFunc();
    public delegate void OnHelpFunc();

    public event OnCloseFunc? m_eventOnClose;
    public event OnHelpFunc? m_eventOnHelp;

    /// <summary>A button without a handler is hidden.</summary>
    public void SetType(string strTitle, OnCloseFunc? kFuncClose, OnHelpFunc? kFuncHelp, ECommonWindowSize eType, bool bShowTitle)
    {
        m_kLabTitle.text = strTitle;
        m_eType = eType;
        m_eventOnClose = kFuncClose ?? m_eventOnClose;
        m_eventOnHelp = kFuncHelp ?? m_eventOnHelp;
        m_kBtnClose.SetActive(kFuncClose is not null);
        m_kBtnHelp.SetActive(kFuncHelp is not null);
        m_kObjTitle.SetActive(bShowTitle);
        RefreshBg();
    }

    public void RefreshBg()
    {
        for (var i = 0; i < m_kListBg.Count; i++)
        {
            m_kListBg[i].SetActive(i == (int)m_eType);
        }

        var (close, help) = _places.GetValueOrDefault(m_eType);
        m_kBtnClose.Transform.LocalPosition = close;
        m_kBtnHelp.Transform.LocalPosition = help;
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick = _ => m_eventOnClose?.Invoke();
        UIEventListener.Get(m_kBtnHelp).onClick = _ => m_eventOnHelp?.Invoke();
    }
}
