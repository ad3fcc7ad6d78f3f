using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// What can be done with one weapon: a tab for each operation. The pages of the first four are the client's, the others are
/// scripts.
/// </summary>
public class UIWeaponOperation : Component
{
    private const float RedrawSoon = 0.1f;
    private const float RedrawAfterRecast = 0.5f;

    private static readonly (string Name, string Refusal)[] _tabs =
    [
        ("UI_Weapon_UpgardeBtnWithCoin", ""),
        ("UI_Weapon_RecastBtnWithCoin", "UI_Weapon_Cannot_Recast"),
        ("UI_Weapon_QiangHua", "UI_Weapon_Cannot_Enhance"),
        ("UI_Weapon_Smelt", "UI_Weapon_Cannot_Smelt"),
        ("UI_Weapon_Awake", "UI_Weapon_Cannot_Awake"),
        ("UI_Weapon_Forge", "UI_Weapon_Cannot_Forge"),
        ("UI_Weapon_Resonate", "UI_Weapon_Cannot_Resonate"),
        ("UI_Weapon_Spirit", "UI_Weapon_Cannot_Spirit"),
    ];

    /// <summary>By operation.</summary>
    [Layout] public SceneObject[] panel;
    [Layout] public UIWeaponOperationTapItem m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kAnchor;
    [Layout] public UIScript m_kMainPanelScript;

    /// <summary>Called when the player leaves by the title bar.</summary>
    public Action? m_kCloseAction;

    private readonly List<UIWeaponOperationTapItem> list = [];
    private int _guid;
    private EWeaponOperationUIType m_eShowType;

    public enum EWeaponOperationUIType
    {
        EWOUT_Fuse = 0,
        EWOUT_Recast = 1,
        EWOUT_Upgrade = 2,
        EWOUT_Smelt = 3,
        EWOUT_Awake = 4,
        EWOUT_Forge = 5,
        EWOUT_Resonate = 6,
        EWOUT_Spirit = 7,
        EWOUT_Count = 8,
    }

    private SceneObject Page => panel[(int)m_eShowType];

    public void SetWeapon(MagicWeapon? kWeapon)
    {
        if (kWeapon is not null)
        {
            _guid = kWeapon.Guid;

            // The last weapon's page may be closed to this one: then the window turns to the first as it opens.
            if (ClickCondition((int)m_eShowType, false))
            {
                RefreshUI();
            }
        }
    }

    public MagicWeapon? GetWeapon() => SYSMagicWeapon.Instance().GetMagicWeapon(_guid);

    public void RefreshUI()
    {
        if (GetWeapon() is not { } weapon || list.Count == 0)
        {
            return;
        }

        m_kMainPanelScript.CallMethod("set_weapon_data", weapon);
        if (Page.Get<UIScript>() is { } script)
        {
            script.CallMethod("set_weapon_data", weapon);
        }
        else
        {
            Page.SendHere("SetWeapon", weapon);
        }

        RefreshLeftItem();
    }

    /// <summary>For whoever opens the window: it begins on this tab.</summary>
    public void OpenOn(int type) => m_eShowType = (EWeaponOperationUIType)type;

    /// <summary>A refused tab leaves the page that is shown as it is.</summary>
    /// <param name="type">An EWeaponOperationUIType.</param>
    public void OnChangePanel(SceneObject? tab, int type)
    {
        if (!ClickCondition(type, true))
        {
            return;
        }

        m_eShowType = (EWeaponOperationUIType)type;
        list.ForEach(item => item.SetSelected(item.index == type));
        foreach (var (index, page) in panel.Index())
        {
            page.SetActive(index == type);
        }

        UIMotion.TurnPage(Page);
        RefreshUI();
    }

    /// <summary>Whether a tab is open for the weapon.</summary>
    public bool ClickCondition(int type, bool showtip)
    {
        var isOpen = SYSMagicWeapon.Instance().CheckCondition((EWeaponOperationUIType)type, _guid);
        if (!isOpen && showtip && GetWeapon() is not null)
        {
            // Enhancing waits for the player's progress, all others for the weapon's.
            if (type == (int)EWeaponOperationUIType.EWOUT_Upgrade)
            {
                SYSInfoSystem.ToastClosed(_tabs[type].Refusal, ELimitIndex.LI_WeaponUpgrade);
            }
            else
            {
                SYSInfoSystem.ToastKey(_tabs[type].Refusal);
            }
        }

        return isOpen;
    }

    public void RefreshLeftItem() => list.ForEach(item => item.SetBlock(!ClickCondition(item.index, false)));

    public void OnTitleReturn()
    {
        m_kCloseAction?.Invoke();
        Owner.SetActive(false);
    }

    protected override void OnCreated()
    {
        UIRows.Fill(list, m_kItem, m_kGrid.Owner, _tabs.Length,
            (item, i) => item.SetData(new(ConstString.Lan(_tabs[i].Name), i), OnChangePanel));
        m_kGrid.Reposition();
        if (UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul,
            false) is { } title)
        {
            title.targetObject = Owner;
            title.SetTitleText(ConstString.Lan("Weapon_Operation"));
            title.m_kBtnClose.Add<UIBackKey>();
        }
    }

    protected override void OnFirstFrame()
    {
        // The wanted tab may be closed to the weapon; the first never is.
        var wanted = (int)m_eShowType;
        OnChangePanel(null, (int)EWeaponOperationUIType.EWOUT_Fuse);
        if (wanted != (int)EWeaponOperationUIType.EWOUT_Fuse)
        {
            OnChangePanel(null, wanted);
        }

        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_MagicWeapon), RedrawLater);
        this.Watch(SYSInfoSystem.Instance().GetAssetDirty, () => Page.Get<UIScript>()?.CallMethod("_refresh_cost"));
    }

    // While the window covers the troops, their power isn't worked out at every step.
    protected override void OnSwitchedOn()
    {
        SYSBuduiSystem.Instance().SetNeedUpdateZhanliFlag(false);
        if (GetWeapon() is not null && !ClickCondition((int)m_eShowType, true))
        {
            OnChangePanel(null, (int)EWeaponOperationUIType.EWOUT_Fuse);
        }
    }

    protected override void OnSwitchedOff()
    {
        SYSBuduiSystem.Instance().SetNeedUpdateZhanliFlag(true);
        UIWeaponMain.isOpenOperationWin = false;
    }

    private void RedrawLater() =>
        CallLater(nameof(RefreshUI), m_eShowType == EWeaponOperationUIType.EWOUT_Recast ? RedrawAfterRecast : RedrawSoon);
}
