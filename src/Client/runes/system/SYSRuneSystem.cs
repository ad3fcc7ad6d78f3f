using Shared;
using velmorprotocol;
using static Client.ItemDataTypeIndex;
using static Shared.ITEM_OP_TTYPE;

namespace Client;

/// <summary>The player's runes: the store, and the requests, whose results all come as changes of the bag.</summary>
public partial class SYSRuneSystem : Singleton<SYSRuneSystem>
{
    public const int INVALID_GUID = 0;
    public const int INVALID_SETID = RuneAbilities.NoEffect;
    public const int MAX_ATTR_COUNT = 4;

    // Room for one more draw of ten.
    private const int SpareRoom = 10;

    public Dictionary<int, RuneInfo> m_kRuneMap = [];

    private readonly Dictionary<ItemDataTypeIndex, int> m_kDirtyInfo = [];
    private readonly Dictionary<int, RuneRefineInfo> m_kRuneRefineMap = [];
    private int runeDataDirty;
    private bool m_bRefineSpecialEffect;
    private int m_nFilterType = -1;
    private int m_nFilterSelectIndex = -1;

    public int MAX_RUNE_COUNT => SYSInfoSystem.Instance().GetBagLimit(SYSInfoSystem.EExpandType.EET_RUNE);

    public void Init()
    {
        MessageHelper.AddListener<ItemBag>(MessageName.MN_RuneBag_Sync, OnSyncRune);
        MessageHelper.AddListener<ItemBag, int, bool>(MessageName.MN_RuneBag_Add, OnAddRune);
        MessageHelper.AddListener<ItemBag, int>(MessageName.MN_RuneBag_Decompose, OnDecompose);
        SYSBroadcastSystem.Instance().RegisterParseFunc((int)EBroadcastType.EB_RUNE_UPGRADE, RuneBroadcastParse);
    }

    public void Exit()
    {
        MessageHelper.RemoveListener<ItemBag>(MessageName.MN_RuneBag_Sync, OnSyncRune);
        MessageHelper.RemoveListener<ItemBag, int, bool>(MessageName.MN_RuneBag_Add, OnAddRune);
        MessageHelper.RemoveListener<ItemBag, int>(MessageName.MN_RuneBag_Decompose, OnDecompose);
    }

    /// <summary>All come anew, without those that went while the line was lost. Without a plan, nothing is said of plans.</summary>
    public void OnPlayerEnter()
    {
        SYSRunePlan.Instance().OnSyncSuits([]);
        m_kRuneMap.Clear();
    }

    public Dictionary<int, RuneInfo> GetRuneList() => m_kRuneMap;

    public RuneInfo? GetOneRune(int guid) => m_kRuneMap.GetValueOrDefault(guid);

    /// <summary>Rises with changes of every kind.</summary>
    public int GetDataDirty() => runeDataDirty;

    public int GetDataDirtyFlag(ItemDataTypeIndex eType) => m_kDirtyInfo.GetValueOrDefault(eType);

    public void IncreaseDirtyFlag(ItemDataTypeIndex eType)
    {
        m_kDirtyInfo[eType] = GetDataDirtyFlag(eType) + 1;
        runeDataDirty++;
    }

    public void OnSyncRune(ItemBag itemBag)
    {
        AddRune(itemBag);
        IncreaseDirtyFlag(IDTI_RuneAsset);
    }

    public void OnAddRune(ItemBag? itemBag, int nOpType, bool bSpecialEffect)
    {
        if (itemBag?.kItems is not { } items)
        {
            DebugEx.LogError("BAG_RUNE_Add items is null");
            return;
        }

        AddRune(itemBag);
        var operation = (ITEM_OP_TTYPE)nOpType;
        m_bRefineSpecialEffect = operation == EITEM_REFINE ? bSpecialEffect : m_bRefineSpecialEffect;

        // A rune that was worth upgrading is locked against a slip of the finger.
        if (operation == EITEM_UPGRADE && items is [var first, ..] && GetOneRune(first.iGuid) is { Locked: false })
        {
            OnReqLock(first.iGuid);
        }

        IncreaseDirtyFlag(operation switch
        {
            EITEM_UPGRADE => IDTI_RuneUpgrade,
            EITEM_REFINE => IDTI_RuneRefine,
            EITEM_ENCHANT => IDTI_RuneEnchant,
            _ => IDTI_RuneAsset,
        });
        if (operation == EITEM_SMRITI)
        {
            IncreaseDirtyFlag(IDTI_RuneSmritiSuccess);
        }
    }

    public void OnDecompose(ItemBag? itemBag, int nOpType)
    {
        if (itemBag?.kItems is not { } items)
        {
            DebugEx.LogError("BAG_RUNE items is null");
            return;
        }

        foreach (var item in items)
        {
            if (!m_kRuneMap.Remove(item.iGuid))
            {
                DebugEx.LogError($"item does not exist|Guid: {item.iGuid}");
            }
        }

        IncreaseDirtyFlag(IDTI_RuneAsset);
        if (nOpType == (int)EITEM_SMRITI)
        {
            IncreaseDirtyFlag(IDTI_RuneSmritiFail);
        }
    }

    /// <summary>Adds and replaces; removes nothing.</summary>
    public void AddRune(ItemBag? itemBag)
    {
        foreach (var rune in (itemBag?.kItems ?? []).Select(ParseRune).OfType<RuneInfo>())
        {
            // The plans that held the rune still do.
            GetOneRune(rune.Guid)?.HandPlansTo(rune);
            m_kRuneMap[rune.Guid] = rune;
        }
    }

    public RuneInfo? ParseRune(Item? protocol)
    {
        if (protocol is null)
        {
            return null;
        }

        if (GetRuneInfoByCsvID(protocol.iCsvId) is not { } rune)
        {
            DebugEx.LogError($"CSVRune does not exist|ID: {protocol.iCsvId}");
            return null;
        }

        (rune.Guid, rune.Locked, rune.BaseParam) = (protocol.iGuid, protocol.bLocked, Group(ITEM_ATTR_GROUP.EITEM_BASE_ATTR));
        (rune.MainAttr, rune.SecondAttr) = (Group(ITEM_ATTR_GROUP.EITEM_MAIN_ATTR), Group(ITEM_ATTR_GROUP.EITEM_SECOND_ATTR));
        return rune;

        stValueGroup Group(ITEM_ATTR_GROUP id) =>
            stValueGroup.parse_vg_from_msg(protocol.kAttr?.FindLast(group => group.groupID == (int)id)?.valueGroup);
    }

    /// <summary>A record to show the rune to others.</summary>
    public Item? FillRuneProto(RuneInfo? rune)
    {
        return rune is null ? null : new Item
        {
            iGuid = rune.Guid,
            iCsvId = GetRuneCsvID(rune.Set, rune.Pos, rune.Quality),
            bLocked = rune.Locked,
            kAttr =
            [
                Group(ITEM_ATTR_GROUP.EITEM_BASE_ATTR, rune.BaseParam), Group(ITEM_ATTR_GROUP.EITEM_MAIN_ATTR, rune.MainAttr),
                Group(ITEM_ATTR_GROUP.EITEM_SECOND_ATTR, rune.SecondAttr), new(),
            ],
        };

        static ValueGroupInfo Group(ITEM_ATTR_GROUP id, stValueGroup values) =>
            new() { groupID = (int)id, valueGroup = stValueGroup.fill_msg_from_vg(values) };
    }

    public void OnReqUpgrade(int guid) =>
        Ask(Operation(EITEM_UPGRADE, guid), ProtocolType.CS_RUNE_OP_REQ, ProtocolType.SC_ITEM_ADD);

    public void OnReqDecompose(List<int> guids) =>
        Ask(Operation(EITEM_DELETE, guids), ProtocolType.CS_RUNE_OP_REQ, ProtocolType.SC_ITEM_DELETE);

    public void OnReqRefine(int guid) =>
        Ask(Operation(EITEM_REFINE, guid), ProtocolType.CS_RUNE_OP_REQ, ProtocolType.SC_ITEM_ADD);

    public void OnReqEnchant(int guid) =>
        Ask(Operation(EITEM_ENCHANT, guid), ProtocolType.CS_RUNE_OP_REQ, ProtocolType.SC_ITEM_ADD);

    public void OnReqLock(int guid) => Ask(Operation(EITEM_LOCK, guid), ProtocolType.CS_RUNE_OP_REQ, ProtocolType.SC_ITEM_ADD);

    /// <summary>Gives a rune up to pass one of its attributes to another.</summary>
    public void OnReqSmriti(int consumedGuid, int consumedAttr, int targetGuid, int targetAttr) =>
        Send(Operation(EITEM_SMRITI, consumedGuid, consumedAttr, targetGuid, targetAttr), ProtocolType.CS_RUNE_OP_REQ);

    /// <summary>Puts a rune on the troop plan in use, or takes it off.</summary>
    public void OnReqPlanRuneConfig(int guid) =>
        Ask(Wire.Numbers(guid), ProtocolType.CS_PLAN_RUNE_CONFIG, ProtocolType.SC_TROOPS);

    public static GameEvent Operation(ITEM_OP_TTYPE type, params IEnumerable<int> numbers) =>
        new() { eventtype = (int)type, intparam = [.. numbers] };

    /// <summary>There is room for more runes; otherwise the player is told.</summary>
    public bool CheckCeiling()
    {
        var ceiling = MAX_RUNE_COUNT - SpareRoom;
        if (m_kRuneMap.Count >= ceiling)
        {
            SYSInfoSystem.Instance().AddUIMessageNotice(ConstString.LanFormat("UI_Rune_Ceiling", ceiling), MessageBoxType.Normal);
        }

        return m_kRuneMap.Count < ceiling;
    }

    public bool IsCountOverRange() => false;

    /// <summary>Notes a result of refining, with the luck of the latest answer.</summary>
    public void SetRuneRefineMap(int guid, int key, int value)
    {
        m_kRuneRefineMap.TryAdd(guid, new RuneRefineInfo(guid, key));
        m_kRuneRefineMap[guid].SetRuneRefineData(key, value, m_bRefineSpecialEffect);
    }

    public RuneRefineInfo? GetRefineInfo(int guid) => m_kRuneRefineMap.GetValueOrDefault(guid);

    // What the filter panel remembers between its openings.
    public int GetFilterType() => m_nFilterType;

    public void SetFilterType(int type) => m_nFilterType = type;

    public int GetFilterSelectIndex() => m_nFilterSelectIndex;

    public void SetFilterSelectIndex(int index) => m_nFilterSelectIndex = index;

    public static bool RuneBroadcastParse(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput)
    {
        strOutput = strParam is [var player] && intParam is [var rune, var level]
            && CSVNotice.Instance().GetItem(nBroadcastID) is { } notice
            ? StringHelper.SafeStringFormat(notice.strNotice, player, Instance().GetRuneNameByCsvID(rune), level)
            : "";
        return strOutput.Length > 0;
    }
}
