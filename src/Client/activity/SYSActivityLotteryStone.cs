namespace Client;

/// <summary>Draws of stones.</summary>
public class SYSActivityLotteryStone : SYSAcivityBase
{
    public string? SendLotRequest(int msgType, int multi)
    {
        Unfinished.Request();
        return null;
    }

    public ResData? GetRecordResData() => null;
    public int GetMaxLuckPoint() => 0;
}
