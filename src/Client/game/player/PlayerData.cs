namespace Client;

/// <summary>The player's data as the server sent it, in slots with change counters.</summary>
public class PlayerData
{
    public static PlayerData? s_kInstance;
    public velmorprotocol.GameEvent? m_kGameEvent;
    public int m_iRepeatBattleCount;
    public int m_iRepeatBattleBuyNum;
    public int m_iLoginDays = -1;

    public static PlayerData Instance() => s_kInstance ??= new PlayerData();

    public void Init()
    {
    }

    public void Exit() => s_kInstance = null;
    public int GetDataDirtyFlag(DataTypeIndex eType) => 0;
    public int IncreaseDirtyFlag(DataTypeIndex eType) => 0;
    public object? GetDataObject(DataTypeIndex eType) => null;
    public T? GetDataObject<T>(DataTypeIndex eType) where T : class => GetDataObject(eType) as T;
    public bool SetDataObject(DataTypeIndex eType, object? rObject) => false;
    public void SetDataBaseInfo(DataTypeIndex eIndex, int iMsgType, Type rDataType, MessageDispatcher.MsgHandlerCBFunc? rFunc) => Unfinished.Request();
    public velmorprotocol.GameEvent? GetGameEvent() => m_kGameEvent;
    public uint GetPlayerID() => 0;
    public string GetPlayerName() => "";
    public int GetCharAvatarID() => VelmorDef.INVALID_CHARID;
    public string? GetPlayerTexture() => null;
    public int GetReservedInt32Value(int iIndex) => 0;
    public int GetIndexLimitValue(int iIndex) => 0;
    public bool IsLimitOpened(int elimit) => false;
    public bool IsLimitCanReward(int elimit) => false;
    public bool IsGuideFinish(int eGuideType) => false;
    public int GetMaxOpenedIndex(int iType) => 0;
    public int GetLevelStar(int nLevelIndex, int iType) => 0;
    public int GetMasterLevelChance() => 0;
    public int GetLeftChanceCount() => 0;
    public int GetLeftPurchaseCount() => 0;
    public int GetGetSpeedLevelFastestTimeByIndex(int index) => 0;
    public bool IsHidePhoneNumber() => false;
    public bool IsFXNewState() => false;
    public void SetFXNewState(bool bFlag) => Unfinished.Request();
    public int GetShowCardID() => 0;
    public int GetShowCardCSVID() => 0;
    public velmorprotocol.SelfAvatar? GetSelfAvatarInfo() => null;
    public bool GetLevelOpened(int nLevelIndex, int nDifficulty) => false;
    public int GetSpeedLevelFastestTime() => 0;
    public void SetDataDirtyFlag(DataTypeIndex eType, int nFlag) => Unfinished.Request();

    public bool PlayerdataInitFinish()
    {
        Unfinished.Request();
        return false;
    }

    public void SaveZhanfa(int nTroopIndex, int nZhanfa) => Unfinished.Request();

    public int GetKeyword() => 0;
    public int GetMaxKeywordNum() => 0;
    public void SetKeywordState(bool state) => Unfinished.Request();
    public bool GetKeywordCheckState() => false;
}
