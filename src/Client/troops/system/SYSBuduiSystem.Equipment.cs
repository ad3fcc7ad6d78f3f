/*
 * Holds the player's equipment and its layout as the server last sent them, and answers questions
 * about ids, names, power and descriptions from the equipment tables. Both assets are null until
 * their handlers run: a new equipment asset raises a dirty flag, a new layout broadcasts
 * MN_ChangeTroopPlan. Special battles don't use the stored layout; theirs is built on request from
 * the cached battle troop. The two id conversions here also serve to turn those troops between the
 * server's form and the client's. The list of base types stays empty until InitEquipmentBaseType
 * has been called.
 */
using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The war equipment that the player owns and has placed.</summary>
public partial class SYSBuduiSystem
{
    public const int MaxEquipmentCountInBuZhen = 20;

    private const int StarsInId = 10;
    private const int AttributeLevels = 4;

    // By attribute type: the number of its name and the word in its icon's.
    private static readonly Dictionary<int, (int Name, string Icon)> _attributes = new (int Type, int Name, string Icon)[]
    {
        (1, 1, "fanwei"), (2, 2, "fanwei"), (100, 3, "jimoushanghai"), (101, 4, "jimoushanghai"), (102, 5, "shijian"),
        (200, 6, "jimoushanghai"), (201, 7, "shijian"), (202, 8, "jimoushanghai"), (203, 9, "shijian"),
        (204, 10, "jimoushengming"), (205, 11, "shijian"), (206, 12, "jimoushengming"), (207, 13, "shijian"),
        (208, 14, "sudu"), (209, 15, "shijian"), (226, 31, "yishang"), (227, 32, "shijian"),
        (300, 16, "shijian"), (301, 17, "shijian"), (302, 18, "shijian"), (303, 19, "shijian"), (400, 20, "shiqi"),
        (500, 21, "jimoushanghai"), (501, 22, "jimoushanghai"), (502, 23, "jimoushengming"), (503, 24, "fanwei"),
        (504, 25, "sudu"), (505, 26, "shiqi"), (506, 27, "shiqi"), (600, 28, ""), (601, 29, ""), (602, 30, ""),
    }.ToDictionary(attribute => attribute.Type, attribute => (attribute.Name, attribute.Icon));

    private readonly List<int> m_kEquipmentBaseTypeList = [];
    private readonly List<int> m_kNewEquipmentList = [];
    private EquipmentAsset? m_kEquipmentAsset;
    private EquipmentDeployAsset? m_kEquipmentDeployAsset;

    public void SaveWarItemPos(EquipmentDeployAsset? data)
    {
        if (data is not null)
        {
            Send(data, ProtocolType.CS_Save_Equipment_Info);
        }
    }

    /// <summary>Makes a piece, or advances one to the star of that id.</summary>
    public void OnReqOpenEquipment(int nTargetId) =>
        Ask(new GameEvent { intparam = [nTargetId] }, ProtocolType.CS_Equipment_Level_Up, ProtocolType.SC_Equipment_Asset);

    public void OnReqUpgradeEquipment(int nId, int nIndex) =>
        SendNumbers(ProtocolType.CS_Equipment_Attribute_Level_Up, nId, nIndex);

    public void InitEquipmentBaseType()
    {
        // Refills the same list object, because GetEquipmentBaseType hands it out and holders
        // would otherwise keep an outdated one. Clearing prevents doubled types on a second call.
        m_kEquipmentBaseTypeList.Clear();
        m_kEquipmentBaseTypeList.AddRange(CSVEquipmentLevelInfo.Instance().m_kItems.Values.Select(row => row.nType).Distinct());
    }

    public List<int> GetEquipmentBaseType() => m_kEquipmentBaseTypeList;

    /// <summary>
    /// Integer division drops the last digit, so 1203 and 1200 both give 1200.
    /// </summary>
    public int GetBaseTypeById(int nId) => nId / StarsInId * StarsInId;

    public EquipmentAsset? GetEquipmentAsset() => m_kEquipmentAsset;

    /// <summary>
    /// Matches the full id, last digit included, and gives null while no equipment has come.
    /// </summary>
    public EquipmentAssetData? CheckHasEquipment(int nEquipmentID) =>
        m_kEquipmentAsset?.AssetData?.Find(piece => piece.EquipmentTypeID == nEquipmentID);

    public void SetNewEquipment(int nId, bool flag)
    {
        if (!flag)
        {
            m_kNewEquipmentList.Remove(nId);
        }
        else if (!m_kNewEquipmentList.Contains(nId))
        {
            m_kNewEquipmentList.Add(nId);
        }
    }

    public List<int> GetNewEquipment() => m_kNewEquipmentList;

    public int GetEquipmentAttrZhanli(int nCSVId, List<int>? list) =>
        CSVEquipment.Instance().GetItem(nCSVId)?.PowerOfAttributes(list) ?? 0;

    public int GetEquipmentMaxZhanli() => CSVEquipment.Instance().PowerOf(m_kEquipmentAsset);

    /// <param name="nType">0 asks for the name of the type, anything else for that of the subtype.</param>
    public string GetEquipmentName(int nBaseType, int nSubType, int nType) =>
        CSVEquipmentLevelInfo.Instance().m_kItems.Values.LastOrDefault(
            row => row.nType == nBaseType && row.nSubType == nSubType) is not { } family ? ""
        : nType == 0 ? family.strTypeName : family.strSubTypeName;

    /// <summary>
    /// Pads the number to two digits: type 1 asks for UI_EquipmentAtt01 and type 226 for
    /// UI_EquipmentAtt31. An unknown type gives the word "null", not a null reference.
    /// </summary>
    public string GetEquipmentAttrName(int nId) =>
        _attributes.TryGetValue(nId, out var known) ? ConstString.Lan($"UI_EquipmentAtt{known.Name:00}") : "null";

    /// <summary>
    /// An unknown type yields a default tuple with a null icon, and some known types have an empty
    /// one; both fail the length test and give an empty path.
    /// </summary>
    public string GetEquipmentAttrTexName(int nId) =>
        _attributes.GetValueOrDefault(nId).Icon is { Length: > 0 } icon ? $"UI/WarEquipment/icon_{icon}_tex" : "";

    /// <summary>The description with the values that the attributes have at these levels.</summary>
    public string GetEquipmentAttDesc(int nId, List<int> kAttList)
    {
        if (CSVEquipment.Instance().GetItem(nId) is not { } row)
        {
            return "";
        }

        // Takes the attribute at the same index as the level and picks that step from its text,
        // parsed with a decimal point in any locale. With "1000|1500|2000|2500", level 2 and type
        // 102 the step is 2000, shown as 2; level 9 is clamped to the last step. For type 200 a
        // step of 850 shows as 15, from 100 - 85. A missing attribute or fewer than four steps
        // gives an empty string, which keeps later values at their placeholders.
        object[] values = [.. kAttList.Select((level, index) =>
            row.Attributes.ElementAtOrDefault(index) is (var type, { } text)
                && text.Split('|') is { Length: >= AttributeLevels } steps
                ? $"{Shown(type, float.Parse(steps[Math.Clamp(level, 0, steps.Length - 1)], CultureInfo.InvariantCulture)):#,##0.###}"
                : "")];
        return StringHelper.SafeStringFormat(row.strTotalDes, values);
    }

    /// <summary>Relative positions for an ordinary battle, battle positions for a special one.</summary>
    public EquipmentDeployAsset? GetEquipmentDeployAsset(EBattleType eBattleType, int nPlanIndex) =>
        !IsSpecialBattle(eBattleType) ? m_kEquipmentDeployAsset : new()
        {
            DeployData = GetTroopEquipmentList(eBattleType, nPlanIndex)
                .ConvertAll(piece =>
                    new EquipmentDeployData { EquipmentTypeID = piece.csvid, fPosx = piece.posx, fPosy = piece.posy }),
        };

    /// <summary>
    /// Uses the first row with that effect and drops the last digit of its id, so converting there
    /// and back ends at the base id. An unknown effect gives 0.
    /// </summary>
    public int GetEquipmentIdByEffectID(int nEffectID) =>
        GetBaseTypeById(CSVEquipment.Instance().m_kItems.Values.FirstOrDefault(row => row.nEffectID == nEffectID)?.id ?? 0);

    public int GetEffectIDByEquipmentId(int nEquipmentId) => CSVEquipment.Instance().GetItem(nEquipmentId)?.nEffectID ?? 0;

    // The table counts in thousandths; what weakens or strengthens is shown as the percent that it changes.
    private static float Shown(int type, float value) => type switch
    {
        200 or 202 or 204 or 206 or 208 => 100 - (value / 10),
        226 => (value - 1000) / 10,
        501 => value / -100000,
        502 => value / 1000 * 120,
        _ => value / 1000,
    };

    private static void OnRecEquipmentOpenResult(GameEvent? told) => CountSuccess(told, DataTypeIndex.DTI_EquipmentOpenResult);

    private static void OnRecUpgradeEquipment(GameEvent? told) => CountSuccess(told, DataTypeIndex.DTI_EquipmentUpgradeResult);

    private static void CountSuccess(GameEvent? told, DataTypeIndex counter)
    {
        // Success needs at least two numbers with 1 as the second; the first is ignored. Null or
        // shorter replies raise no flag.
        if (told?.intparam is [_, 1, ..])
        {
            PlayerData.Instance().IncreaseDirtyFlag(counter);
        }
    }

    private void OnRecEquipmentAsset(EquipmentAsset? told)
    {
        // A null reply empties the stored asset too, but raises no dirty flag.
        m_kEquipmentAsset = told;
        if (told is not null)
        {
            // Fills in the stored object itself, so readers notified by the flag below find a list
            // even when the server sent none.
            told.AssetData ??= [];
            PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_EquipmentAsset);
        }
    }

    private void OnRecEquipmentDeployAsset(EquipmentDeployAsset? told)
    {
        m_kEquipmentDeployAsset = told;
        MessageHelper.Broadcast(MessageName.MN_ChangeTroopPlan);
    }
}
