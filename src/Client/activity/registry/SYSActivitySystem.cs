using Shared;

namespace Client;

/// <summary>The list of activities and the objects behind them.</summary>
public partial class SYSActivitySystem : Singleton<SYSActivitySystem>
{
    /// <summary>An activity among the tasks, with its steps in one of two forms.</summary>
    public class ActiveTaskData
    {
        public bool IsFinish;
        public CSVActivity.Item? csvItem;
        public List<ComRewardData>? listComRewardData;
        public List<ActivityData>? listActivityData;
    }

    public List<ActiveTaskData> m_taskDatas = [];

    public List<int> GetActivityByShowType(EActivityShowType eType) => [];
    public int GetActivityCount(EActivityShowType eType) => 0;
    public int GetActivityAccumulationAmount(int nSubType) => 0;
    public velmorprotocol.ActivityPlayerData? GetPlayerDataById(int nId) => null;
    public bool IsActivityFinish(int nId) => false;
    public bool IsActivityHasRewward(int nId) => false;
    public bool IsAnyActivityHasReward() => false;
    public bool IsAccumulationActivityTaskHasRewward() => false;
    public void OnGetAccumulationAllReward(int nActivityID, int nStep) => Unfinished.Request();

    public List<ActiveTaskData> GetCurActiveTask() => m_taskDatas = [];
    public T? ReadActitityCache<T>(int nActivityID, int nPlayerID) where T : class => null;
    public void WriteActivityCache(int nActivityID, int nPlayerID, object value) => Unfinished.Request();
    public float GetSmiritiDiscount() => 1;
    public void GetSmiritiDiscountFromActivity() { }
    public bool IsActivitySmritiOpen() => false;

    public EActivityShowType IsNormalActivity(EActivityType eType) => default;
    public bool IsNewServerActivity(int id) => false;
    public bool IsJiFenStoreActivity(int id) => false;
    public ComRewardPanelData? GetActivityComRewardPanelData(int id) => null;
    public List<ComRewardData> GetActivityStepRewardDataList(int id) => [];
    public int GetJifenActionType(int nGroup) => CSVActivityJifen.Instance().ActionTypeOf(nGroup);
    public int GetActMajorCount() => CSVActivityMajor.Instance().m_kItems.Count;
    public List<CSVActivityStageReward.Item> GetActivityStateRewards(int stageType) => [.. CSVActivityStageReward.Instance().OfGroup(stageType)];
    public List<ComRewardData> GetInviteActivityDataList() => [];
    public EActivityrRewardState GetInviteFriendStateByIndex(int nIndex) => EActivityrRewardState.EABT_NONE;
}
