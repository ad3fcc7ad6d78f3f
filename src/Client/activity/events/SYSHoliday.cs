using Shared;

namespace Client;

/// <summary>The holiday activity.</summary>
public class SYSHoliday : Singleton<SYSHoliday>
{
    public void Init()
    {
    }

    public bool IsHolidayOpen() => false;
    public bool HasHolidayPormpt() => false;
    public velmorprotocol.SCHolidayGiftBoxInfo? GetGiftBoxInfo() => null;
    public int GetHolidayChallengeCount() => -1;
    public void SetHolidayChallengeCount(int nCount) => Unfinished.Request();
    public void OnReqGetGiftBox(int nBoxId) => Unfinished.Request();
    public void OnReqHolidayInfo() => Unfinished.Request();
    public void ShowHolidayUI(int nWindow, int nParam1, List<int>? kParam) => Unfinished.Request();

    public CSVHoliday.Item? GetHolidayConfigItem() => null;
    public int GetHolidayChallengeBuyCount() => 0;
    public int GetHolidayMaxLevel() => 0;
    public void OnReqBuyChallengeCount() => Unfinished.Request();
}
