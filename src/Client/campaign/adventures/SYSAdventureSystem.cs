using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// Asks for an adventure when it sees its cause, and shows what came of it when the player stands idle in a city.
/// </summary>
public partial class SYSAdventureSystem : Singleton<SYSAdventureSystem>
{
    public readonly List<SCAdventureResult> m_kAdventureResultList = [];
    public bool m_bIsAdventureRunning;
    public bool m_bIsTalking;
    public int nSendTopForce = -1;

    private const float TimeCheckEvery = 3;

    private readonly HashSet<int> m_kSendCardId = [];
    private readonly HashSet<int> m_kSendIndex = [];
    private float m_kTime;
    private float m_fEnterTime;
    private int m_nCardDirtyflag;
    private int m_nReservedDirtyflag;

    public SYSAdventureSystem()
    {
        MessageHelper.AddListener<int>(MessageName.MN_StoryFinishMsgSend, CheckTaskAdventure);
        MessageHelper.AddListener<SCAdventureResult?>(MessageName.MN_FinishedAdventure, OnAdventureFinish);
        MessageHelper.AddListener<bool>(MessageName.MN_StoryTypeChanged, OnStoryTypeChange);
        Listen<SCAdventureResult>(ProtocolType.SC_ADVENTURE_RESULT, OnRecieve_SCAdventureResult);
        Listen<SCAdventureArchive>(ProtocolType.SC_ADVENTURE_ARCHIVE, _ => OnTimeAdventureInit());
    }

    private static SCAdventureArchive? Archive =>
        PlayerData.Instance().GetDataObject<SCAdventureArchive>(DataTypeIndex.DTI_Adventure);

    public void Update()
    {
        CheckAdventureRun();
        CheckAdventureRequest();
    }

    public void CheckAdventureRun()
    {
        var windows = UIManager.Instance();

        // A window that a change of scene took away is shown again.
        m_bIsAdventureRunning = m_bIsAdventureRunning && windows.IsUIOpened(FULLSCREENUI.UI_ADVENTURE);
        if (m_kAdventureResultList is [.., var newest] && !m_bIsAdventureRunning && !m_bIsTalking
            && windows.IsUIOpen(FULLSCREENUI.UI_MAIN, true) && !windows.IsRewardUIOpen() && !SYSInfoSystem.Instance().ShowsNotice
            && !windows.IsUIOpen(FULLSCREENUI.UI_Dialog, true) && !windows.IsUIOpen(FULLSCREENUI.UI_CHAT, true)
            && Game.Instance() is { } game && SYSSceneHelp.Instance().IsInCityScene(game.GetCurScene())
            && game.GetGuide().GetUIGuildType() == UIGuideManager.None)
        {
            m_bIsAdventureRunning = true;
            DebugEx.Log("adventure run");
            windows.ShowUI(FULLSCREENUI.UI_ADVENTURE, 0, 0)?.Get<UIAdventure>()?.RunAdventure(newest);
        }
    }

    public void CheckAdventureRequest()
    {
        if (Archive is null)
        {
            return;
        }

        if ((m_kTime += FrameTime.Delta) >= TimeCheckEvery)
        {
            m_kTime = 0;
            CheckTimeAdventure();
        }

        if (m_nCardDirtyflag != (m_nCardDirtyflag = SYSCardSystem.Instance().GetDirtyFlag()))
        {
            CheckCardAdventure();
        }

        if (m_nReservedDirtyflag != (m_nReservedDirtyflag = PlayerData.Changes(DataTypeIndex.DTI_Reserved)))
        {
            CheckForceAdventure();
        }
    }

    public void CheckTimeAdventure()
    {
        foreach (var (place, timed) in (Archive?.kSCOneTimeAdventure ?? []).Index())
        {
            if (Row(timed.nAdventureID) is not null && FrameTime.RealNow - m_fEnterTime > timed.nInterval
                && m_kSendIndex.Add(place))
            {
                SendAdventureRequest(timed.nAdventureID);
            }
        }
    }

    public void CheckCardAdventure()
    {
        foreach (var row in Rows(AdventureTrigger.Card))
        {
            var card = row.nTriggerValue;
            var isMet = ((Archive?.arrCardAdventureFlag?.ElementAtOrDefault(card / 8) >> (card % 8)) & 1) == 1;
            if (!isMet && SYSCardSystem.Instance().Collected(card) && m_kSendCardId.Add(row.id))
            {
                SendAdventureRequest(row.id);
            }
        }
    }

    /// <summary>The highest is asked for first, so that the lowest is shown first.</summary>
    public void CheckForceAdventure()
    {
        var (power, met) =
            (PlayerData.Instance().GetReservedInt32Value(0), Math.Max(Archive?.nTopForceAdventure ?? 0, nSendTopForce));
        var due = Rows(AdventureTrigger.Power).Where(row => row.nTriggerValue > met && row.nTriggerValue <= power);
        foreach (var id in due.Select(static row => row.id).Order(Comparer<int>.Create(ForceAdventureSort)))
        {
            SendAdventureRequest(id);
            nSendTopForce = Row(id)!.nTriggerValue;
        }
    }

    /// <summary>Compares two adventures by the power that they need, the highest first.</summary>
    public static int ForceAdventureSort(int nFront, int nBack) =>
        Row(nFront) is { } front && Row(nBack) is { } back ? back.nTriggerValue.CompareTo(front.nTriggerValue) : 0;

    public void CheckTaskAdventure(int nFinishID)
    {
        if (Archive?.nTopTaskAdventure < nFinishID
            && Rows(AdventureTrigger.Story).FirstOrDefault(row => row.nTriggerValue == nFinishID) is { } due)
        {
            SendAdventureRequest(due.id);
        }
    }

    public void SendAdventureRequest(int nAdventureID)
    {
        DebugEx.Log($"Send adventure request id = {nAdventureID}");
        CSAdventureRequest request = new() { prototype = (int)ProtocolType.CS_ADVENTURE_REQUEST, nAdventureID = nAdventureID };
        Send(request, ProtocolType.CS_ADVENTURE_REQUEST);
    }

    public void OnRecieve_SCAdventureResult(SCAdventureResult kResult)
    {
        DebugEx.Log($"Adventure result id: {kResult.nAdventureID} ({string.Join(' ', kResult.nAdventureResultList ?? [])})");

        // One that the tables don't know can't be shown, and must not hold up the others.
        if (AdventureStep.Of(Row(kResult.nAdventureID)).Length > 0)
        {
            m_kAdventureResultList.Add(kResult);
        }
    }

    public void OnTimeAdventureInit()
    {
        m_fEnterTime = FrameTime.RealNow;
        m_kSendIndex.Clear();
    }

    public void OnStoryTypeChange(bool bIsTalking) => m_bIsTalking = bIsTalking;

    public void OnAdventureFinish(SCAdventureResult? kAdventureResult)
    {
        m_kAdventureResultList.Remove(kAdventureResult!);
        m_bIsAdventureRunning = false;
        CheckAdventureRun();
    }

    private static CSVAdventure.Item? Row(int id) => CSVAdventure.Instance().GetItem(id);

    private static IEnumerable<CSVAdventure.Item> Rows(AdventureTrigger trigger) =>
        CSVAdventure.Instance().m_kItems.Values.Where(row => row.nTriggerType == (int)trigger);
}
