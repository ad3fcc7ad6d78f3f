/*
 * Receives broadcast events, has them worded by the parse function registered for their id, and
 * queues the texts for the marquee. Common and Kungfu texts have separate queues. A reader takes a
 * text with PopOneBroadcastText and removes it with FinishOneText. Features must register their
 * functions before their news arrives, or it is logged and dropped. Init loads the backstage
 * object, Update drives it and Exit destroys it.
 */
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>Turns news of what players did into texts for the marquee. Each feature words its own news.</summary>
public class SYSBroadcastSystem : Singleton<SYSBroadcastSystem>
{
    /// <summary>The oldest texts give way; without a screen that shows them they would pile up.</summary>
    public const int MAX_COUNT = 60;

    public List<string> kInfoList = [];
    public List<string> kKungfuInfoList = [];

    private readonly Dictionary<int, BroadcastParseFunc> m_kParseFuncMap = [];
    private UIBroadcastBackstage? m_kBackstage;

    /// <param name="intParam">The event's numbers behind the broadcast's id.</param>
    /// <returns>Whether there is something to show.</returns>
    public delegate bool BroadcastParseFunc(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput);

    public enum EBroadcastSceneType { Common, Kungfu }

    public void Init()
    {
        // Registered before the prefab is loaded, so news is queued even if loading fails.
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Broadcast, OnRecieveBroadcast);
        m_kBackstage = ResourceMgr.SyncLoadResource(ResourcePaths.UIPath.BROADCAST_BACKSTAGE_PREFAB, true, false)
            ?.Get<UIBroadcastBackstage>();
        if (m_kBackstage == null)
        {
            DebugEx.LogError("load backstage error");
            return;
        }

        // Keeps the backstage across scene changes; Exit has to destroy it explicitly.
        Scenes.Keep(m_kBackstage.Owner);
    }

    public void Update() => m_kBackstage.OrNull()?.OutUpdate();

    /// <summary>
    /// The queues and registered functions are left as they are.
    /// </summary>
    public void Exit()
    {
        Scenes.Destroy(m_kBackstage.OrNull()?.Owner);
        m_kBackstage = null;
    }

    /// <summary>The first one for an id stays.</summary>
    public void RegisterParseFunc(int nBroadcastID, BroadcastParseFunc kFunc)
    {
        if (!m_kParseFuncMap.TryAdd(nBroadcastID, kFunc))
        {
            DebugEx.LogError($"Broadcast Id {nBroadcastID} parse function is exsit");
        }
    }

    public void OnRecieveBroadcast()
    {
        // The first number is the id and the rest are the arguments: [7101, 4, 20] gives id 7101
        // and numbers [4, 20]. An event without numbers is logged as an error.
        if (PlayerData.Instance().GetGameEvent() is not { intparam: [var id, .. var numbers] } news)
        {
            DebugEx.LogError("GameEvent param not enough. server error");
        }
        else if (!m_kParseFuncMap.TryGetValue(id, out var parse))
        {
            DebugEx.LogError($"Broadcast Id {id} parse function is not exsit");
        }
        else if (parse(id, news.strparam ?? [], numbers, out var text))
        {
            var isOfKungfu = (EBroadcastType)id is EBroadcastType.EB_Kungfu_ShengLi or EBroadcastType.EB_Kungfu_LianSheng;
            Add(isOfKungfu ? kKungfuInfoList : kInfoList, text);
            if (!isOfKungfu)
            {
                // Common news is also kept in the chat; Kungfu news goes to its queue alone.
                SYSChat.Instance().KeepNews(text);
            }
        }
    }

    /// <summary>The newest text, which stays in its queue until <see cref="FinishOneText"/>.</summary>
    public bool PopOneBroadcastText(out string strText, EBroadcastSceneType type)
    {
        // The newest is at the end of the list. An empty queue or unknown type gives an empty text
        // and false.
        strText = QueueOf(type)?.LastOrDefault() ?? "";
        return QueueOf(type)?.Count > 0;
    }

    public bool PopOneKungfuBroadcastText(out string strText) => PopOneBroadcastText(out strText, EBroadcastSceneType.Kungfu);

    public void FinishOneText(EBroadcastSceneType type)
    {
        // Does nothing on an empty queue, so a surplus call is harmless.
        if (QueueOf(type) is { Count: > 0 } queue)
        {
            queue.RemoveAt(queue.Count - 1);
        }
    }

    /// <summary>
    /// Counts the common queue; Kungfu texts are not included.
    /// </summary>
    public int GetBroadcastListCount() => kInfoList.Count;

    /// <summary>
    /// Goes straight to the queue, without a parse function and without a copy in the chat.
    /// </summary>
    public void insertOneBroadcastText(string text) => Add(kInfoList, text);

    public void insertOneKungfuBroadcastText(string text) => Add(kKungfuInfoList, text);

    public void RegisterRobotParse() => RegisterParseFunc((int)EBroadcastType.EB_ROBOT_HAMMER_BEAT, ParseRobot);

    public bool ParseRobot(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput)
    {
        strOutput = "";
        // Needs a name and two numbers, the server and the count; further values are ignored. With
        // fewer, it returns false and nothing is queued.
        if ((strParam, intParam) is not ([var name, ..], [var server, var count, ..]))
        {
            return false;
        }

        strOutput = ConstString.LanFormat("UI_Robot_NoticeBlood",
            SYSServerSystem.Instance().GetServerNameByID(server), name, count);
        return true;
    }

    private static void Add(List<string> queue, string text)
    {
        queue.Add(text);
        // At most one text is over the limit after an addition, so one removal is enough: the 61st
        // text pushes out the one at index 0.
        if (queue.Count > MAX_COUNT)
        {
            queue.RemoveAt(0);
        }
    }

    private List<string>? QueueOf(EBroadcastSceneType type) => type switch
    {
        EBroadcastSceneType.Common => kInfoList,
        EBroadcastSceneType.Kungfu => kKungfuInfoList,
        _ => null,
    };
}
