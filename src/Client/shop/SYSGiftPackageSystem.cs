namespace Client;

/// <summary>Gift packages.</summary>
public class SYSGiftPackageSystem : Singleton<SYSGiftPackageSystem>
{
    public Dictionary<uint, uint> expireCashGiftDic = [];

    public void Init()
    {
    }

    public void OnReqGiftList() => Unfinished.Request();
    public void OnBuyGiftConfirm(int nParam1, int nParam2, List<int> nParam3) => Unfinished.Request();
    public bool ShouldShowMainGiftPrompt() => false;
}
