using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A frame that windows put around their content: title, close button and tabs.</summary>
public class UICommoneWindow1 : Component
{
    [Layout] public SceneObject m_kBtnClose;
    [Layout(Optional = true)] public UIWidget? m_kTexCloseBg;
    [Layout] public UIGridBox m_kGridBig;
    [Layout] public UIGridBox m_kGridSmall;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public SceneObject m_kObjParentBig;
    [Layout] public SceneObject m_kObjParentSmall;
    [Layout] public UICommoneWindow1Item m_kItemBig;
    [Layout] public UICommoneWindow1Item m_kItemSmall;
    [Layout] public List<SceneObject> m_kListBg = [];

    private readonly List<UICommoneWindow1Item> m_kListItemBig = [];
    private readonly List<UICommoneWindow1Item> m_kListItemSmall = [];
    private ECommonWindowSize m_eType;
    private List<CommonWindowData>? m_kData;
    private int m_nSelectId;

    /// <summary>Places of the close button and of the small tabs, and which background shows.</summary>
    private static readonly Dictionary<ECommonWindowSize, (Vector3 Close, Vector3 SmallTabs, int Background)> _sizes = new()
    {
        [ECommonWindowSize.EWS_Big_One] = (new(430, 260, 0), default, 0),
        [ECommonWindowSize.EWS_Big_Two] = (new(243, 260, 0), default, 1),
        [ECommonWindowSize.EWS_Big_Three] = (new(395, 230, 0), default, 3),
        [ECommonWindowSize.EWS_Small_One] = (new(430, 260, 0), new(-219, 175, 0), 0),
        [ECommonWindowSize.EWS_Small_Two] = (new(243, 260, 0), new(32.5f, 175, 0), 1),
        [ECommonWindowSize.EWS_Small_Three] = (new(307, 260, 0), new(-92.5f, 195, 0), 2),
    };

    public delegate void OnClickButton(int nSelectID);
    public delegate void OnCloseWindow();

    public event OnClickButton? m_eventOnConfirm;
    public event OnCloseWindow? m_eventOnClose;

    /// <summary>Null leaves the handler that is there.</summary>
    public void SetType(string strTitle, OnClickButton? kFunClick, OnCloseWindow? kFuncClose, ECommonWindowSize eType)
    {
        m_eventOnConfirm = kFunClick ?? m_eventOnConfirm;
        m_eventOnClose = kFuncClose ?? m_eventOnClose;
        m_kLabTitle.text = strTitle;
        m_eType = eType;
    }

    public void SetCommonData(List<CommonWindowData> data)
    {
        m_kData = data;
        Refresh();
        Owner.SetActive(true);
    }

    public void SetCommonDataForLua(List<string> strBtnName, List<string>? strContent, List<string>? strIcon,
        List<string>? strTexBg, List<bool>? bShowPrompt) =>
            SetCommonData([.. strBtnName.Select((name, i) => new CommonWindowData
            {
                nId = i, strName = name, strContent = strContent?[i] ?? "", strIcon = strIcon?[i] ?? "",
                strTexBg = strTexBg?[i] ?? "", bShowPrompt = bShowPrompt?[i] ?? false,
            })]);

    /// <summary>Selects a tab and tells the window.</summary>
    public void SetChoiceBanner(int nId)
    {
        m_nSelectId = nId;
        m_eventOnConfirm?.Invoke(nId);
        Refresh();
    }

    public void RefreshPrompt(List<bool> bShowPrompt)
    {
        for (var i = 0; i < Math.Min(bShowPrompt.Count, GetDataCount()); i++)
        {
            m_kData![i].bShowPrompt = bShowPrompt[i];
        }

        Refresh();
    }

    public int GetSelectId() => m_nSelectId;

    public ECommonWindowSize GetWindowSize() => m_eType;

    public int GetDataCount() => m_kData?.Count ?? 0;

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnClose).onClick = _ => m_eventOnClose?.Invoke();

    private void Refresh()
    {
        m_kItemBig.Owner.SetActive(false);
        m_kItemSmall.Owner.SetActive(false);
        if (m_kData is null)
        {
            return;
        }

        var (close, smallTabs, background) = _sizes.GetValueOrDefault(m_eType);
        if (m_eType == ECommonWindowSize.EWS_Big_Three)
        {
            m_kTexCloseBg.OrNull()?.Owner.SetActive(false);
            m_kObjParentBig.Transform.LocalPosition = new Vector3(-260, 0, 0);
            m_kLabTitle.Transform.LocalPosition = new Vector3(0, 263, 0);
        }

        for (var i = 0; i < m_kListBg.Count; i++)
        {
            m_kListBg[i].SetActive(i == background);
        }

        m_kBtnClose.Transform.LocalPosition = close;
        m_kObjParentSmall.Transform.LocalPosition = smallTabs;
        m_kGridSmall.cellHeight = 75;
        var isBig = m_eType <= ECommonWindowSize.EWS_Big_Three;
        m_kObjParentBig.SetActive(isBig);
        m_kObjParentSmall.SetActive(!isBig);
        var (rows, template, grid) = isBig
            ? (m_kListItemBig, m_kItemBig, m_kGridBig)
            : (m_kListItemSmall, m_kItemSmall, m_kGridSmall);
        UIRows.Fill(rows, template, grid.Owner, m_kData.Count, (row, i) => row.SetData(m_kData[i]));
        grid.Reposition();
    }
}
