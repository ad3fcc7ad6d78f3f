using System.Globalization;
using TVG.Game;

namespace Client;

/// <summary>Reports what players reach and how batch downloads go.</summary>
public class UT_ClientLog : Singleton<UT_ClientLog>
{
    private const int DownloadNote = 2;
    private const int Milestone = 3;

    private static readonly Dictionary<int, EGAME_BEHAVIOR_LOG_TYPE> _levels = new()
    {
        [2001] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_5,
        [2146] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_5,
        [2216] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_5,
        [2531] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_5,
        [2861] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_5,
        [3001] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_5,
        [3316] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_5,
        [3461] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_5,
        [3531] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_5,
        [3546] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_5,
        [30001] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_4,
        [30201] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_4,
        [31101] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_3,
        [90001] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_1,
        [100011] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_2,
        [100012] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_2,
        [100013] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_PVE_2,
    };

    private static readonly Dictionary<int, EGAME_BEHAVIOR_LOG_TYPE> _stories = new()
    {
        [66] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_STORY_F,
        [182] = EGAME_BEHAVIOR_LOG_TYPE.EGBLT_STORY_S,
    };

    public static void Send(int behaviour, string content) => WrappedDataSDK.SendGameBehaviour(behaviour, content);

    public static void UploadGameBehaviorLog(EGAME_BEHAVIOR_LOG_TYPE detailLogType, string content) =>
        Send(Milestone, $"{(int)detailLogType}|{content}");

    public static void UploadPVELevelLog(int level) => UploadReached(_levels, level);

    public static void UploadStoryLog(int story) => UploadReached(_stories, story);

    public static void UploadBatchDownloadLog(string content) => Send(DownloadNote, content);

    private static void UploadReached(Dictionary<int, EGAME_BEHAVIOR_LOG_TYPE> milestones, int id)
    {
        if (milestones.TryGetValue(id, out EGAME_BEHAVIOR_LOG_TYPE type))
        {
            UploadGameBehaviorLog(type, id.ToString(CultureInfo.InvariantCulture));
        }
    }
}
