using Shared;

namespace Client;

/// <summary>The team rooms of the war between the servers.</summary>
public class SYSGuildTeamBattleSystem : Singleton<SYSGuildTeamBattleSystem>
{
    public int m_nInviteTeamId = -1;

    public void Init()
    {
    }

    public void Update()
    {
    }

    public void Clear()
    {
    }

    public velmorprotocol.SCNotifyGlobalRoomInfo? GetTeamInfo() => null;
    public ERoomState GetTeamInfoState() => default;
    public void OnReqTeamBattleWarInfo() => Unfinished.Request();

    public void SetStage(velmorprotocol.SCGlobalWarNotifyStage? stage) => Unfinished.Request();
    public void ClearTeamState() => Unfinished.Request();
}
