using Shared;

namespace Client;

/// <summary>An activity's draw for tickets, with a ladder of rewards for the number of draws.</summary>
public class SYSFALottery : SYSAcivityBase
{
    private (int Score, CSVActivityStageReward.Item[] Rows)[] stageItems = [];
    private int drawCount;
    private int currentStage;

    public int Score => drawCount;

    public int CurDrawCount => drawCount;

    public List<ResData> GetLastDrawResult { get; private set; } = [];

    public bool StageEnd => stageItems.Length > 0 && drawCount >= stageItems[^1].Score;

    public override bool InitEx(CSVActivity.Item kItem)
    {
        stageItems = [.. CSVActivityStageReward.Instance().OfGroup(kItem.nParam4).GroupBy(static row => row.nScore)
            .Select(static stage => (stage.Key, stage.ToArray()))];
        return IsOpen();
    }

    public override bool IsOpen() => base.IsOpen() && TimeOpened() && stageItems.Length > 0;

    public override void OnRecRewardBox(List<ResData> res)
    {
        GetLastDrawResult = res;
        MessageHelper.Broadcast(MessageName.MN_BorderShopAward);
    }

    /// <summary>Without the tickets it sends nothing and returns false.</summary>
    /// <param name="refused">Called when the server refuses the draw.</param>
    public bool OnRecruitDraw(int nTimes, Action? refused = null)
    {
        var canPay =
            SYSInfoSystem.Instance().CheckResource(nTimes, ERewardType.RG_ACTIVITY_LIMIT, DrawGoods.RecruitTicket).Length == 0;
        if (canPay)
        {
            OnRecruitDrawWorldHero(nTimes, refused);
        }

        return canPay;
    }

    public void OnRecruitDrawWorldHero(int nTimes, Action? refused = null) =>
        Wire.Send(Wire.Numbers(m_iAcivityID, nTimes), ProtocolType.CS_ACTIVITY_EVENT, refused);

    public void SetScore(int nCount)
    {
        drawCount = nCount;
        ResetStageReward();
        MessageHelper.Broadcast(MessageName.MN_FaLotteryResult);
    }

    /// <summary>The first stage that isn't reached, else the last.</summary>
    public void ResetStageReward() =>
        currentStage = Math.Max(0, Math.Min(stageItems.Count(stage => stage.Score <= drawCount), stageItems.Length - 1));

    public ResData[]? GetCurrentStageRewards() => IsOpen()
        ? [.. stageItems[currentStage].Rows.Select(static row =>
            SYSInfoSystem.Instance().FillResData(row.arrReward[0], row.arrReward[1], row.arrReward[2]))]
        : null;

    public ResData? GetFirstStageReward() => GetCurrentStageRewards()?[0];

    public (int Low, int High) GetCurrentScoreProcess() =>
        (StageEnd ? 0 : stageItems.ElementAtOrDefault(currentStage - 1).Score, stageItems.ElementAtOrDefault(currentStage).Score);
}
