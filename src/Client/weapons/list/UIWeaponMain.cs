using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// All weapons that the player holds. Beside their list stands the chosen one,
/// or what decomposing some would give: a way that leads here begins with the view that its first parameter names.
/// </summary>
public partial class UIWeaponMain : UIScriptBase
{
    /// <summary>The operations of a weapon cover this window.</summary>
    public static bool isOpenOperationWin;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UIWeaponFilter m_kPanelFilter;
    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public UIWeaponSelectDetail m_kWeaponDetail;

    /// <summary>By view; the last leads to the operations.</summary>
    [Layout] public SceneObject[] m_kListRightBtns;
    [Layout] public SceneObject[] m_kListRightBtnBg;
    [Layout] public SceneObject m_kBtnGive;
    [Layout] public SceneObject m_kBtnLock;
    [Layout] public UILabel m_kLabLock;

    private readonly List<int> m_kSelectItemList = [];
    private SceneObject? itemWeapon;
    private List<UIMagicWeapon.UIMagicWeapnonData> m_kWeaponDataList = [];
    private UIWeaponOperation? m_kUIWeaponOperation;
    private UIWeaponSelectWarrior? _bearers;
    private List<int> m_kFilterParam = [];
    private EWeaponRightViewType m_nRightViewIndex = EWeaponRightViewType.Detail;
    private int _chosenGuid;
    private int _wantedGuid;
    private bool m_bFilterDirty;
    private bool m_bKeepsPlace;

    public enum EWeaponRightViewType
    {
        Detail = 0,
        Recycle = 1,
        Operation = 2,
    }

    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private bool IsRecycling => m_nRightViewIndex == EWeaponRightViewType.Recycle;

    /// <summary>In the next frame, so that several reasons draw the list once.</summary>
    /// <param name="bMove">Keeps the place in the list, and the chosen weapon.</param>
    public void RefreshUI(bool bToTop, bool bMove)
    {
        m_bKeepsPlace = bMove && (m_bKeepsPlace || !m_bFilterDirty);
        m_bFilterDirty = true;
    }

    /// <summary>Sent up by the filter: its type, then the values to keep.</summary>
    public void SetFilterParam(List<int> kList)
    {
        m_kFilterParam = kList;
        RefreshUI(false, false);
    }

    /// <summary>Sent up by the panel of troops: this commander is to bear the chosen weapon.</summary>
    public void OnGuidChange(int commander)
    {
        var troop = Army.Troops.FindIndex(other => other.commandercardguid == commander);
        if (!Weapons.CanCardEquipWeapon(SYSCardSystem.Instance().FindOneCard(commander)?.CsvCard?.arrWeaponType, _chosenGuid))
        {
            SYSInfoSystem.ToastKey("Weapon_Unfit");
        }
        else if (Weapons.GetMagicWeaponPosition(_chosenGuid, true) is var carrier && carrier != -1 && carrier != troop)
        {
            SYSInfoSystem.ToastKey("UI_Weapon_IsEquip");
        }
        else
        {
            Weapons.EquipWeapon(troop, _chosenGuid);
        }
    }

    /// <summary>Sent up by the icon of a weapon that a troop carries.</summary>
    public void SelectWeapon(UIMagicWeapon icon)
    {
        if (icon.GetWeapon() is { } weapon)
        {
            OnWeaponTurned(weapon.Guid);
            _bearers.OrNull()?.m_kWheel.Show(weapon);
        }
    }

    /// <summary>Sent up by the wheel: this weapon is to be given.</summary>
    public void OnWeaponTurned(int guid)
    {
        (_chosenGuid, _wantedGuid) = (guid, guid);
        if (!m_kWeaponDataList.Exists(row => row.mg?.Guid == guid))
        {
            m_kPanelFilter.ShowQuality(Weapons.GetMagicWeapon(guid)?.GetQuality() ?? 1);
        }

        RefreshUI(false, true);
    }

    public void OnTitleReturn()
    {
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_Weapon);
        Weapons.ClearWeaponZhanLiMap();
    }

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Blood,
            ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan("Weapon_Title"));
        itemWeapon = Weapons.GetUIWeapon().PlaceUnder(Owner)?.Owner;
        itemWeapon.OrNull()?.SetActive(false);
        m_kWeaponDetail.SetCollider(false);
        foreach (var (view, button) in m_kListRightBtns.Index())
        {
            UIEventListener.Get(button).onClick = _ => OnRightViewChange((EWeaponRightViewType)view);
        }

        OnRightViewChange(EWeaponRightViewType.Detail);
        this.Watch(() => m_nParam1, ShowWanted);
        this.Listen<bool, bool>(MessageName.MN_Refresh_Weapon, RefreshUI);
        this.Watch(static () => (Counter(DataTypeIndex.DTI_MagicWeapon), Counter(DataTypeIndex.DTI_Troops), isOpenOperationWin),
            () =>
            {
                Weapons.ClearWeaponZhanLiMap();
                RefreshUI(false, !IsRecycling);
            });
    }

    protected override void OnEveryFrame()
    {
        if (m_bFilterDirty && !isOpenOperationWin)
        {
            m_bFilterDirty = false;
            ShowList();
        }
    }

    // Under the operations the list keeps the weapon that they improve.
    protected override void OnSwitchedOn() => RefreshUI(false, m_kUIWeaponOperation.OrNull()?.Owner.Active == true);

    protected override void OnSwitchedOff() => isOpenOperationWin = false;

    protected void OnGive()
    {
        if (Weapons.GetMagicWeapon(_chosenGuid) is { } weapon)
        {
            _bearers = _bearers.OrNull() ?? UIManager.Instance().GetWeaponBearers(m_kAnchor);
            _bearers.OrNull()?.Owner.SetActive(true);
            _bearers.OrNull()?.m_kWheel.Show(weapon);
        }
    }

    protected void OnLock() => UIMagicWeapon.TurnLock(Weapons.GetMagicWeapon(_chosenGuid));

    protected void OnHelp() => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, HelpTopic, 0, null, null);

    protected void OnGuide() =>
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_Picture_Guide_Panel, false, 0, 0, null, null)
            ?.Get<UIScript>()?.CallMethod("set_data", ELimitIndex.LI_WeaponFoster, EPictureGuideReason.PlayerAsked, GUIDE_TYPE.GT_GuildWeaponOperation);

    private static int Counter(DataTypeIndex data) => PlayerData.Changes(data);

    // A player who is looking for something on the page of operations may be led to the window underneath.
    private void ShowWanted()
    {
        if ((EWeaponRightViewType)m_nParam1 == EWeaponRightViewType.Recycle)
        {
            m_nParam1 = 0;
            m_kUIWeaponOperation.OrNull()?.OnTitleReturn();
            OnRightViewChange(EWeaponRightViewType.Recycle);
        }
    }

    private void ShowList()
    {
        if (Weapons.GetMagicWeaponList().Count == 0)
        {
            SYSInfoSystem.ToastKey("UI_Weapon_NoWeapon");
            OnTitleReturn();
            return;
        }

        var weapons = GetFliter();
        if (!IsRecycling && m_bKeepsPlace && !weapons.Exists(weapon => weapon.Guid == _chosenGuid)
            && Weapons.GetMagicWeapon(_chosenGuid) is { } improved)
        {
            // What was done with it has changed its quality.
            _wantedGuid = _chosenGuid;
            m_kPanelFilter.ShowQuality(improved.GetQuality());
            return;
        }

        m_kWeaponDataList =
            weapons.ConvertAll(static weapon =>
                new UIMagicWeapon.UIMagicWeapnonData { mg = weapon, csvid = weapon.CsvID, showAllEquip = true });
        m_kSelectItemList.Clear();
        if (!IsRecycling && weapons.Count > 0)
        {
            var wanted = m_bKeepsPlace ? _chosenGuid : _wantedGuid;
            m_kSelectItemList.Add(Math.Max(0, weapons.FindIndex(weapon => weapon.Guid == wanted)));
        }

        m_kUIDragPanel.SetSelectMode(IsRecycling ? weapons.Count : 1, m_kSelectItemList);
        m_kUIDragPanel.ShowData(itemWeapon, m_kWeaponDataList, (_, index) => ShowChosen(index));
        if (!m_bKeepsPlace)
        {
            m_kUIDragPanel.ResetItemsData(true);
        }

        if (_wantedGuid != 0)
        {
            m_kUIDragPanel.MoveTo(m_kUIDragPanel.GetSelectedIndex(), false);
            _wantedGuid = 0;
        }

        ShowChosen(m_kUIDragPanel.GetSelectedIndex());
    }

    private List<MagicWeapon> GetFliter()
    {
        List<MagicWeapon> weapons = [.. Weapons.GetMagicWeaponList().Values];
        var filters = new MagicWeaponFilterController();
        if (m_kFilterParam is [var type, ..])
        {
            int[] values = [.. m_kFilterParam.Skip(1)];
            filters.AddFilter((UIWeaponFilter.EWeaponFilterType)type switch
            {
                UIWeaponFilter.EWeaponFilterType.Quality => new MagicWeaponQualityFilter(values),
                UIWeaponFilter.EWeaponFilterType.Type => new MagicWeaponTypeFilter(values),
                _ => new MagicWeaponUltraAttrFilter(values),
            }, true);
        }

        if (IsRecycling)
        {
            filters.AddFilter(new MagicWeaponTroopFilter(), false);
            filters.AddFilter(new MagicWeaponLockFilter(), false);
        }

        filters.Run(weapons);
        MagicWeaponSort.Sort(weapons, IsRecycling);
        m_kPanelFilter.RefreshFilterByRecycle(IsRecycling);
        m_kPanelFilter.SetWeaponCount(weapons.Count);
        return weapons;
    }

    // The second tap on a row deselects it, but its weapon stays beside the list.
    private void ShowChosen(int row)
    {
        if (IsRecycling)
        {
            RefreshRecycleReward();
            return;
        }

        var chosen = m_kWeaponDataList.ElementAtOrDefault(row)?.mg;
        _chosenGuid = chosen?.Guid ?? 0;
        m_kWeaponDetail.SetData(chosen, false, false, false);
        m_kWeaponDetail.Owner.SetActive(chosen is not null);
        m_kObjNoChoice.SetActive(chosen is null);
        m_kLabLock.text = ConstString.Lan(chosen?.GetLockState() == true ? "Weapon_Unlock" : "Weapon_Lock");
    }

    private void OnRightViewChange(EWeaponRightViewType view)
    {
        if (view == EWeaponRightViewType.Operation)
        {
            ShowOperation();
            return;
        }

        m_nRightViewIndex = view;
        foreach (var (i, mark) in m_kListRightBtnBg.Index())
        {
            mark.SetActive(i == (int)view);
        }

        m_kListRightBtns[(int)EWeaponRightViewType.Operation].SetActive(!IsRecycling);
        m_kBtnGive.SetActive(!IsRecycling);
        m_kWeaponDetail.Owner.SetActive(!IsRecycling);
        m_kObjNoChoice.SetActive(false);
        m_kBtnLock.SetActive(!IsRecycling);
        m_kPanelRecycle.SetActive(IsRecycling);
        RefreshUI(false, false);
    }

    private void ShowOperation()
    {
        if (Weapons.GetMagicWeapon(_chosenGuid) is { } weapon)
        {
            m_kUIWeaponOperation = m_kUIWeaponOperation.OrNull() ?? UIManager.Instance().GetUIWeaponOperation(m_kAnchor);
            m_kUIWeaponOperation.OrNull()?.SetWeapon(weapon);
            m_kUIWeaponOperation.OrNull()?.Owner.SetActive(true);
            isOpenOperationWin = true;
        }
    }
}
