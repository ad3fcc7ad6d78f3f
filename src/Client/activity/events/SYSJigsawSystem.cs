using Shared;
using velmorprotocol;

namespace Client;

/// <summary>How far the player has come with the jigsaws.</summary>
public class SYSJigsawSystem : Singleton<SYSJigsawSystem>
{
    private JigsawInfo? m_kJigsawInfo;
    private int m_nDirtyFlag = -1;

    public void Init() => MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_JIGSAW_INFO, OnRecieveJigsawInfo);

    public void Exit() => MessageDispatcher.Instance().UnRegeditMsgFunc((int)ProtocolType.SC_JIGSAW_INFO, OnRecieveJigsawInfo);

    public void OnRecieveJigsawInfo(int iMsgType, Stream kStream)
    {
        m_kJigsawInfo = Wire.Read<JigsawInfo>(kStream);
        m_nDirtyFlag++;
    }

    public JigsawItem? GetJigsawItemInfo(int nJigsawID) => m_kJigsawInfo?.items?.Find(item => item.iJigsawId == nJigsawID);

    public int GetJigsawInfoDirtyFlag() => m_nDirtyFlag;

    public void SendActiveCell(int nActivityID) => Wire.Send(Wire.Numbers(nActivityID), ProtocolType.CS_ACTIVITY_EVENT);
}
