using Shared;

namespace Client;

/// <summary>The guild war.</summary>
public class SYSGuildBattleSystem : Singleton<SYSGuildBattleSystem>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public velmorprotocol.SCNotifyGuildWarStage? GetGuildWarStage() => null;

    public bool GetTextInfo(EGWTextType eType, DateTime tmpTime, int nParam, out string strArrayText)
    {
        var text = CSVGuildWarClientText.Instance().TextAt((int)eType, nParam, tmpTime);
        strArrayText = text ?? "";
        return text is not null;
    }

    public bool IsJionGuildWar(int nServerID) => false;
    public void OnReqGuildWarState() => Unfinished.Request();

    public void OnGuildWarInfo()
    {
    }

    public void OnViewBuildingInfo()
    {
    }

    public void OnNotifyBuildingState()
    {
    }

    public void OnNotifyPlayerState()
    {
    }

    public void OnNotifyWarStage()
    {
    }

    public void OnNotifyCmd()
    {
    }
}
