namespace Client;

/// <summary>The results of a draw.</summary>
public class UILotteryBorder : UIScriptBase
{
    public Action? SetAgainCallBack { get; set; }
    public Action? SetCloseCallBack { get; set; }

    public void SetResdata(bool bSetByOther, List<ResData> kRewards, int nActivityId) => Unfinished.Request();
}
