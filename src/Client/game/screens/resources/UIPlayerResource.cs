using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The player's warehouse: everything he holds, on thirteen tabs.</summary>
public class UIPlayerResource : UIScriptBase
{
    public enum EPlayerResourceType
    {
        PRT_None = 0,
        PRT_BASE_RESOURCE = 1,
        PRT_SHOP_COIN = 2,
        PRT_ACTIVITY_PROP = 3,
        PRT_PSKILL_EXP = 4,
        PRT_WEAPON_MATERIAL = 5,
        PRT_CARD_PIECE = 6,
        PRT_CARD_SPECIAL = 7,
        PRT_DISANXI_PIECE = 8,
        PRT_DISANXI_RESOURCE = 9,
        PRT_ZHENFA_RESOURCE = 10,
        PRT_COMMON_BOX = 11,
        UI_Weapon_Spirit = 12,
        PRT_CHAOFAN_PIECE = 13,
        PRT_COUNT = 14,
    }

    private const int TabDepth = 3;

    // These tabs also show what the player has none of.
    private static readonly HashSet<EPlayerResourceType> _wholeTabs =
    [
        EPlayerResourceType.PRT_BASE_RESOURCE, EPlayerResourceType.PRT_SHOP_COIN, EPlayerResourceType.PRT_ACTIVITY_PROP,
        EPlayerResourceType.PRT_ZHENFA_RESOURCE,
    ];

    [Layout] public SceneObject m_kPanelNormal;
    [Layout] public SceneObject m_kMoreArrow;
    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public UIPlayerResNormalItem m_kprefabItem;
    [Layout] public UILabel m_kLabEmptyTip;

    private readonly EPlayerResourceType[] m_dBtnTab2ResourceType =
    [
        EPlayerResourceType.PRT_BASE_RESOURCE, EPlayerResourceType.PRT_SHOP_COIN, EPlayerResourceType.PRT_ACTIVITY_PROP,
        EPlayerResourceType.PRT_COMMON_BOX, EPlayerResourceType.PRT_WEAPON_MATERIAL, EPlayerResourceType.UI_Weapon_Spirit,
        EPlayerResourceType.PRT_ZHENFA_RESOURCE, EPlayerResourceType.PRT_CARD_SPECIAL, EPlayerResourceType.PRT_DISANXI_PIECE,
        EPlayerResourceType.PRT_CHAOFAN_PIECE, EPlayerResourceType.PRT_DISANXI_RESOURCE, EPlayerResourceType.PRT_PSKILL_EXP,
        EPlayerResourceType.PRT_CARD_PIECE,
    ];

    private readonly Dictionary<int, TabData> m_kDicTapsData = [];
    private readonly List<int> m_kSelectItemList = [];
    private List<UIPlayerResNormalItem.ResourceItemData> datas = [];
    private EPlayerResourceType m_eCurrentShowType;
    private UIAnchorLeft? m_kAnchorLeftTab;
    private SceneObject? m_weaponspirit;

    // Counters whose change can change what is shown.
    private (int Assets, int Equipment, int Renown, int Honor, int Donated, int Cards) _seen;

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    public void Init() => _seen = Counters();

    public void InitTap()
    {
        for (var i = 0; i < m_dBtnTab2ResourceType.Length; i++)
        {
            var type = m_dBtnTab2ResourceType[i];
            m_kDicTapsData[i] = UIManager.Instance().GetTabData(ConstString.Lan(type.ToString()), false, true, (int)type, null);
        }
    }

    public void InitLeftTabs()
    {
        InitTap();
        m_kAnchorLeftTab = m_kAnchorLeftTab.OrNull() ?? UIManager.Instance().AddAnchorLeftToPanel(Owner);
        if (m_kAnchorLeftTab.OrNull() is { } tabs)
        {
            tabs.Transform.LocalPosition = Vector3.Zero;
            tabs.SetLeftTabData(m_kDicTapsData, TabSwitch, 0);
            UIManager.Instance().SetDepth(tabs.Owner, TabDepth);
        }
    }

    public void TabSwitch(int index)
    {
        if (m_dBtnTab2ResourceType.Length <= index || index < 0)
        {
            return;
        }

        m_eCurrentShowType = m_dBtnTab2ResourceType[index];
        m_kPanelNormal.SetActive(true);
        m_kMoreArrow.SetActive(m_eCurrentShowType != EPlayerResourceType.UI_Weapon_Spirit);
        if (m_eCurrentShowType != EPlayerResourceType.UI_Weapon_Spirit)
        {
            Scenes.Destroy(m_weaponspirit);
            m_weaponspirit = null;
        }
        else if (m_weaponspirit == null)
        {
            m_weaponspirit = UIManager.Instance().AddChild(m_kPanelNormal, UIManager.Instance().ShowWeaponSpiritTip());
            UIManager.Instance().SetDepth(m_weaponspirit, 1);
        }

        SetScrollView();
        m_kUIDragPanel.ResetItemsData(true);
    }

    public void SetScrollView()
    {
        datas = [.. GetResourceData().Select(pair => new UIPlayerResNormalItem.ResourceItemData(pair.Kind, pair.Id))];
        if (m_eCurrentShowType == EPlayerResourceType.PRT_COMMON_BOX)
        {
            datas.Sort(CompareQualityAndIdFunc);
        }

        m_kLabEmptyTip.Owner.SetActive(datas.Count == 0 && m_weaponspirit == null);
        m_kUIDragPanel.SetSelectMode(1, m_kSelectItemList);
        m_kUIDragPanel.ShowData(m_kprefabItem.Owner, datas);
        m_kSelectItemList.Clear();
    }

    /// <summary>What the current tab shows.</summary>
    public List<(ERewardType Kind, int Id)> GetResourceData() => m_eCurrentShowType switch
    {
        EPlayerResourceType.PRT_WEAPON_MATERIAL =>
        [
            .. Held(SYSMagicWeapon.Instance().GetSortedResonanceID2Count(), ERewardType.RG_RESONANCE_CHIP),
            .. Held(SYSMagicWeapon.Instance().GetSortedMaterialId2Count(), ERewardType.RT_WeaponItem),
        ],
        EPlayerResourceType.PRT_CARD_SPECIAL =>
            [.. Held(CSVCard.Instance().m_kItems.Keys.Where(SYSCardSystem.IsResCard), ERewardType.RT_Card)],
        EPlayerResourceType.PRT_DISANXI_PIECE => [.. Held(Hub.GetDisanxiPieceData(), ERewardType.RG_REBEL_FATE_PIECE)],
        EPlayerResourceType.PRT_CHAOFAN_PIECE => [.. Held(Hub.GetChaoFanPieceData(), ERewardType.RG_TIANMIN_PIECE)
            .Where(pair => pair.Id > 0)],
        EPlayerResourceType.UI_Weapon_Spirit or EPlayerResourceType.PRT_None => [],
        _ => GetResourcePairListByTab((int)m_eCurrentShowType, !_wholeTabs.Contains(m_eCurrentShowType)),
    };

    public List<(ERewardType Kind, int Id)> GetResourcePairListByTab(int tabType, bool isPositive) =>
    [
        .. CSVResources.Instance().m_kItems.Values
            .Where(row => row.nResTapType == tabType)
            .Select(row => ((ERewardType)row.nType, row.nSubType))
            .Where(pair => !isPositive || Hub.GetResourceNum(pair.Item1, pair.nSubType) >= 1),
    ];

    /// <summary>The best boxes first, and of equal ones the newest.</summary>
    public int CompareQualityAndIdFunc(UIPlayerResNormalItem.ResourceItemData a, UIPlayerResNormalItem.ResourceItemData b)
    {
        var (left, right) = (CSVTreasureBoxConf.Instance().GetItem(a.iCsvID), CSVTreasureBoxConf.Instance().GetItem(b.iCsvID));
        return (left, right) switch
        {
            // Boxes that the table doesn't know go last; a sort needs one answer for both orders.
            (null, null) => b.iCsvID.CompareTo(a.iCsvID),
            (null, _) => 1,
            (_, null) => -1,
            _ => left.nQuality == right.nQuality ? b.iCsvID - a.iCsvID : right.nQuality - left.nQuality,
        };
    }

    public bool isResFlagChanged()
    {
        var now = Counters();
        var changed = now != _seen;
        _seen = now;
        return changed;
    }

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_PLAYER_RESOURCE);

    protected override void OnCreated() => Init();

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddTitleToPanel(Owner, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false)
            ?.SetTitleName("UI/_Word/icon_Title_Cangku_Tex");
        InitLeftTabs();
    }

    protected override void OnEveryFrame()
    {
        if (isResFlagChanged())
        {
            SetScrollView();
        }
    }

    private static IEnumerable<(ERewardType Kind, int Id)> Held(List<(int Id, int Count)> list, ERewardType kind) =>
        list.Where(pair => pair.Count > 0).Select(pair => (kind, pair.Id));

    private static IEnumerable<(ERewardType Kind, int Id)> Held(IEnumerable<int> things, ERewardType kind) =>
        things.Where(id => Hub.GetResourceNum(kind, id) > 0).Select(id => (kind, id));

    private static (int, int, int, int, int, int) Counters() => (
        PlayerData.Changes(DataTypeIndex.DTI_Base_Assets),
        Hub.GetEquipmentAssetFlag(),
        SysDispatch.Instance().GetRenown(),
        SYSGlobalBattleSystem.Instance().m_iGlobalHonor,
        SYSGuild.Instance().GetDonateNum(),
        SYSCardSystem.Instance().GetDirtyFlag());
}
