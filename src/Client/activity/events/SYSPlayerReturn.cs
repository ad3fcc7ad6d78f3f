namespace Client;

/// <summary>Rewards of returning players.</summary>
public class SYSPlayerReturn : Singleton<SYSPlayerReturn>
{
    public void Init()
    {
    }

    public velmorprotocol.PlayerReturnMsg? GetReturnInfo() => null;
    public int GetCallerID() => 0;
    public int GetPlayerIdentity() => 0;
    public bool isReturnPlayer() => false;
    public bool IsHaveRewardToGet(bool daily) => false;
    public ComRewardPanelData GetPlayerReturnComRewardData(EReturnUIType eType) => new();

    /// <summary>The month card of returning players.</summary>
    public bool isReturnLunaOpen(Shared.CSVShopMoney.Item kItem) => isReturnPlayer() && kItem.iIsLunaCard == 2;
}
