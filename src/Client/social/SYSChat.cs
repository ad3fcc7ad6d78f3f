using Shared;

namespace Client;

/// <summary>The chat channels and their messages.</summary>
public class SYSChat : Singleton<SYSChat>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public void CreateWelcomeMsg() => Unfinished.Request();
    public bool GetMsgState() => true;
    public int GetPlayerSelfBeLikedCount() => 0;
    public void SendBattleRecord(EChatMsgType eType, int nRecordID, string strRecordName) => Unfinished.Request();

    public void OnChatMsgUpdate()
    {
    }

    public void ClearGuildChat() => Unfinished.Request();
    public string CheckCondition(int channel) => "";
    public string GetFaceNameInMsg(string msg) => "";
    public int GetMaxNewMsgCount() => 10;
}
