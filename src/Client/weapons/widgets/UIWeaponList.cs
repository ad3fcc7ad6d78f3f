using Engine;
using Widgets;

namespace Client;

/// <summary>The weapon picker. Confirming without a choice answers the current weapon, which callers take off.</summary>
public class UIWeaponList : Component
{
    private const int RowsUnderCurrent = 3;
    private const int RowsAlone = 4;
    private const float ListUnderCurrent = -58;

    [Layout] public SceneObject m_OkLabel;
    [Layout] public SceneObject m_DequipLabel;
    [Layout] public SceneObject m_kCurrentWeapon;
    [Layout] public SceneObject m_kNoWeapon;
    [Layout] public SceneObject m_kNoChoice;
    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public SceneObject m_kDragPanelParent;
    [Layout] public UILabel m_kSelectPrompt;

    private readonly List<int> m_kSelectedList = [];
    private List<MagicWeapon> m_kWeaponList = [];
    private UIMagicWeapon? m_kCurWeapon;
    private MagicWeapon? m_kCurWeaponData;
    private int m_nMaxSelectCount;
    private bool m_bSelectMulity;
    private string strDefaultNotice = "";

    public delegate void OnWeaponSelected(MagicWeapon weapon);

    public event Action<List<int>>? m_eventOnWeaponSelect;

    /// <summary>For listeners of single taps. The dialog tells only what is confirmed.</summary>
    public event OnWeaponSelected? m_eventOnWeaponChanged
    {
        add { }
        remove { }
    }

    public enum WeaponListType
    {
        NoCurrent = 0,
        NeedCurrent = 1,
    }

    /// <summary>The weapons that the caller has already.</summary>
    public List<MagicWeapon> m_kExistWeaponList { get; private set; } = [];

    public void SetUiType(WeaponListType eType)
    {
        var withCurrent = eType == WeaponListType.NeedCurrent;
        m_kCurrentWeapon.SetActive(withCurrent);
        m_kUIDragPanel.mRow = withCurrent ? RowsUnderCurrent : RowsAlone;
        var list = m_kDragPanelParent.Transform;
        list.LocalPosition = list.LocalPosition with { Y = withCurrent ? ListUnderCurrent : 0 };
    }

    public void SetWeaponList(List<MagicWeapon>? weaponList, string strNotice)
    {
        if (weaponList is null)
        {
            return;
        }

        (m_kWeaponList, strDefaultNotice) = (weaponList, string.IsNullOrEmpty(strNotice) ? strDefaultNotice : strNotice);
        m_kNoChoice.SetActive(weaponList.Count == 0);
        SetMaxSelectCount(1);
        m_kUIDragPanel.ShowData(
            SYSMagicWeapon.Instance().GetUIWeapon().PlaceUnder(Owner)?.Owner,
            weaponList.ConvertAll(weapon => new UIMagicWeapon.UIMagicWeapnonData { mg = weapon, csvid = weapon.CsvID }),
            (_, _) => OnChoiceChanged());
    }

    /// <summary>After <see cref="SetWeaponList"/>, which goes back to a single choice.</summary>
    public void SetMulitySelect(bool bMulity)
    {
        m_bSelectMulity = bMulity;
        SetMaxSelectCount(bMulity ? m_kWeaponList.Count : 1);
    }

    public void SetMaxSelectCount(int nCount)
    {
        m_nMaxSelectCount = nCount;
        m_kUIDragPanel.SetSelectMode(nCount, m_kSelectedList);
        UpdatePrompt();
    }

    public void SetCurrentWeapon(MagicWeapon? weapon)
    {
        if (weapon is null)
        {
            DebugEx.LogError("SetCurrentWeapon data is null");
            return;
        }

        m_kNoWeapon.SetActive(false);
        m_kCurWeaponData = weapon;
        if ((m_kCurWeapon = m_kCurWeapon.OrNull() ?? SYSMagicWeapon.Instance().GetUIWeapon().PlaceUnder(m_kCurrentWeapon))
            is { } row)
        {
            row.SetWeapon(weapon, 0);
            row.SetCurState();
            UIEventListener.Get(row.Owner).onClick = _ => OnCurrentClick();
        }

        OnChoiceChanged();
    }

    public void SetExistList(List<MagicWeapon> list) => m_kExistWeaponList = list;

    public void GuideSelect()
    {
        if (m_kWeaponList.Count > 0)
        {
            m_kUIDragPanel.SetSelect(0, false);
            m_kUIDragPanel.UpdateAllItems();
            OnChoiceChanged();
        }
    }

    public void ClickGuideFirstWeapon() => OnConfirm();

    public void SetOkText() => ShowCaption(takesOff: false);

    protected void OnConfirm()
    {
        var chosen = m_kSelectedList.Select(index => m_kWeaponList[index]).DefaultIfEmpty(m_kCurWeaponData).OfType<MagicWeapon>();
        m_eventOnWeaponSelect?.Invoke([.. chosen.Select(weapon => weapon.GetKungfu() ? weapon.CsvID : weapon.Guid)]);
        OnCancel();
    }

    protected void OnCancel() => Scenes.Destroy(Owner);

    protected override void OnDestroyed() => UIManager.Instance().CloseWeaponSelectUI();

    private void OnCurrentClick()
    {
        m_kUIDragPanel.ClearSelected();
        m_kUIDragPanel.UpdateAllItems();
        OnChoiceChanged();
    }

    // The button always says what it would do.
    private void OnChoiceChanged()
    {
        ShowCaption(m_kSelectedList.Count == 0 && m_kCurWeaponData is not null);
        UpdatePrompt();
    }

    private void ShowCaption(bool takesOff)
    {
        m_kCurWeapon.OrNull()?.SetSelected(takesOff);
        m_OkLabel.SetActive(!takesOff);
        m_DequipLabel.SetActive(takesOff);
    }

    private void UpdatePrompt() => m_kSelectPrompt.text = strDefaultNotice != "" || !m_bSelectMulity
        ? strDefaultNotice
        : ConstString.LanFormat(
            "FilterDescFormat2", m_kSelectedList.Count, m_nMaxSelectCount == 0 ? m_kWeaponList.Count : m_nMaxSelectCount);
}
