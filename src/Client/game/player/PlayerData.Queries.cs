using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What others ask of the player's state; missing data answers with a plain default.</summary>
public partial class PlayerData
{
    private const int KeypadDigits = 8;

    private bool m_bCheckKeyword;

    private SCDataUser? User => GetDataObject<SCDataUser>(DataTypeIndex.DTI_User);

    private SCDataLevels? Levels => GetDataObject<SCDataLevels>(DataTypeIndex.DTI_Level);

    private MasterLevelInfo? MasterLevels => GetDataObject<MasterLevelInfo>(DataTypeIndex.DIT_MasterLevel);

    public uint GetPlayerID() => unchecked((uint)(User?.uiPlayerID ?? 0));

    public string GetPlayerName() => User?.playername ?? "";

    public void SetPlayerName(string strName)
    {
        if (User is { } user)
        {
            user.playername = strName;
            IncreaseDirtyFlag(DataTypeIndex.DTI_User);
        }
    }

    /// <summary>The model chosen at the character's creation, or INVALID_CHARID before that.</summary>
    public int GetCharAvatarID() => User?.avatarmodel ?? 0;

    public SelfAvatar? GetSelfAvatarInfo() => User?.avatarInfo;

    public string? GetPlayerTexture() => CSVCharList.Instance().GetItem(GetCharAvatarID())?.strIconDialog;

    public int GetServerID() => SYSServerSystem.Instance().GetSelectConnectInfo().m_iGameServerID;

    public int GetShowCardID() =>
        User is { showCardID: not 0 and var card } ? card : SYSBuduiSystem.Instance().GetMaxZhanliGuiIDInTroops();

    /// <summary>The player shows and lends another general from now on.</summary>
    public void SetShowCardID(int guid)
    {
        if (User is { } user)
        {
            user.showCardID = guid;
            IncreaseDirtyFlag(DataTypeIndex.DTI_User);
        }
    }

    public int GetShowCardCSVID() => SYSCardSystem.Instance().FindOneCard(GetShowCardID())?.GetCsvId() ?? 0;

    public bool IsGuideFinish(GUIDE_TYPE guide) => IsGuideFinish((int)guide);

    public bool IsGuideFinish(int eGuideType) =>
        eGuideType is >= 0 and < 32 && GetDataObject<SCDataGuide>(DataTypeIndex.DTI_Guide) is { } guide
        && ((guide.nGuideData >> eGuideType) & 1) != 0;

    /// <summary>Whether the login block has arrived.</summary>
    public bool PlayerdataInitFinish() =>
        Array.TrueForAll(
            [
                DataTypeIndex.DTI_User, DataTypeIndex.DTI_Tech, DataTypeIndex.DTI_Troops, DataTypeIndex.DTI_Level,
                DataTypeIndex.DTI_Base_Assets, DataTypeIndex.DTI_Task, DataTypeIndex.DTI_Adventure, DataTypeIndex.DTI_Res,
                DataTypeIndex.DTI_TuituReward,
            ],
            slot => GetDataObject(slot) is not null);

    public int GetIndexLimitValue(int iIndex) => At(GetDataObject<LimitAsset>(DataTypeIndex.DTI_Limit)?.IntFlag, iIndex);

    public int GetReservedInt32Value(int iIndex) =>
        At(GetDataObject<ReservedDataAsset>(DataTypeIndex.DTI_Reserved)?.Int32Data, iIndex);

    public bool IsLimitCanReward(int elimit) =>
        elimit >= 0 && GetDataObject<LimitAsset>(DataTypeIndex.DTI_Limit)?.rewardFlag is { } flags
        && elimit / 8 < flags.Length && ((flags[elimit / 8] >> (elimit % 8)) & 1) != 0;

    public bool IsLimitOpened(int elimit) => SYSInfoSystem.Instance().IsOpened(elimit, false);

    public void RequestOpenLimit(List<int> nLimitIndices) =>
        Wire.Send(Wire.Numbers(nLimitIndices), ProtocolType.CS_OPEN_LIMIT);

    public int GetLevelOpenedValue(int nLevel) => At(Levels?.normalopen, nLevel);

    public bool GetLevelOpened(int nLevel, int eDiff) =>
        nLevel == 0 || (eDiff is >= 0 and <= 2 && ((GetLevelOpenedValue(nLevel) >> eDiff) & 1) != 0);

    public int GetLevelStar(int nLevelIndex, int iType) => Levels is not { } levels ? 0 : At(
        (EGuanQiaType)iType switch
        {
            EGuanQiaType.GQ_Normal => levels.normalstars,
            EGuanQiaType.GQ_Hell => levels.hellstars,
            EGuanQiaType.CQ_Holiday => levels.holidaystars,
            EGuanQiaType.GQ_Bandit => levels.banditstars,
            EGuanQiaType.GQ_Master => MasterLevels?.nLevelStars,
            EGuanQiaType.GQ_Speed => MasterLevels?.nMirrorStars,
            _ => null,
        },
        nLevelIndex);

    public int GetMaxOpenedIndex(int iType)
    {
        var highest = -1;
        switch ((EGuanQiaType)iType)
        {
            case EGuanQiaType.GQ_Speed when MasterLevels is { } info:
                highest = info.nMirror;
                break;
            case EGuanQiaType.GQ_Master when MasterLevels is { } info:
                highest = info.nOpenLevel;
                break;
            case EGuanQiaType.GQ_Speed or EGuanQiaType.GQ_Master:
                return 0;
            default:
                if (Levels is not { } levels)
                {
                    return 0;
                }

                for (var level = 1; At(levels.normalopen, level) is > 0 and var open && ((open >> iType) & 1) != 0; level++)
                {
                    highest = level;
                }

                break;
        }

        return Math.Max(0, Math.Min(highest, SYSLevelSystem.Instance().GetMaxLevelIndexByType(iType)));
    }

    public bool MasterLevelIsOpen() => MasterLevels?.bIsOpen ?? false;

    public int GetMasterLevelChance() => MasterLevels?.nChance ?? 0;

    public int GetLeftChanceCount() => GetMasterLevelChance();

    public int GetLeftPurchaseCount() => MasterLevels?.nPurchase ?? 0;

    public int GetGetSpeedLevelFastestTimeByIndex(int index) =>
        MasterLevels?.nMirrorTime is { } times && index >= 0 && index < times.Count ? (int)times[index] : 0;

    /// <summary>The time over all levels, once each has one.</summary>
    public int GetSpeedLevelFastestTime() =>
        MasterLevels?.nMirrorTime is { } times && !times.Contains(0) ? times.Sum(time => (int)time) : 0;

    public void SaveZhanfa(int nTroopIndex, int nZhanfa)
    {
        if (GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops)?.troops is { } troops && nTroopIndex >= 0
            && nTroopIndex < troops.Count)
        {
            troops[nTroopIndex].zhanfa = nZhanfa;
            DebugEx.Log($"save zhanfa: index = {nTroopIndex} zhanfa = {nZhanfa}");
        }
    }

    public int GetMaxKeywordNum() => KeypadDigits;

    /// <summary>The code that opens the developers' controls; a deployment without one keeps them closed.</summary>
    public int GetKeyword() => UT_IniConfigSystem.Instance().GetIntValue("Developer", "Keypad", -1);

    public void SetKeywordState(bool bFlag) => m_bCheckKeyword = bFlag;

    public bool GetKeywordCheckState() => User is { } user && (m_bCheckKeyword || user.uiPlayerID == 0);

    private static int At(List<int>? list, int index) => list is not null && index >= 0 && index < list.Count ? list[index] : 0;
}
