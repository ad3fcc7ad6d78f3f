using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>Walks to people, what happens beside them, and the spots that open the campaign map.</summary>
public partial class CityPlayer
{
    /// <summary>Whom the player is walking to for a talk; -1 for nobody.</summary>
    public static int m_nCurConvNpcId = -1;

    /// <summary>Whoever walks here sees the campaign map.</summary>
    public static readonly IReadOnlyDictionary<ELevel, Vector3> CampaignSpots = new Dictionary<ELevel, Vector3>
    {
        [ELevel.LVL_Jinzhou] = new(-17.10652f, -1.200076f, 76.04991f),
        [ELevel.LVL_Town] = new(23.38317f, 0.06810164f, 7.056894f),
        [ELevel.LVL_Junying] = new(26.39655f, 0.5004077f, 5.257499f),
    };

    public List<SimpleTriger> m_kTrigerList = [];
    public Vector3 m_kPickNpcPos;
    public float m_fGetGiftCDTime = 1;
    public float m_fLastGetGiftTime;
    public bool m_bTuituOpen;

    public static void SetCurConvNPCID(int nNPCID) => m_nCurConvNpcId = nNPCID;

    public void Goto(CSVNPC.Item? kNPC)
    {
        if (kNPC is null)
        {
            return;
        }

        if (kNPC.iMapID == m_kDestMapID)
        {
            refreshTrigers();
        }

        SYSAreaPathSystem paths = SYSAreaPathSystem.Instance();
        m_kDestMapID = paths.m_kGotoDestMapID = kNPC.iMapID;
        int map = CityHelper.CurrentMap();
        bool isActivity = (ENPCTYPE)kNPC.iType == ENPCTYPE.EActivityNPC;
        if (kNPC.iMapID != map)
        {
            paths.m_iGotoDestNpcId = kNPC.id;
            paths.m_eGotoDesNpcType = isActivity ? ENPCTYPE.EActivityNPC : ENPCTYPE.ENPC;
            SetDestination(paths.GetEnterPos(map, kNPC.iMapID), 0);
        }
        else if (isActivity)
        {
            SetDestination(new Vector3(kNPC.fX, kNPC.fY, kNPC.fZ), 0);
        }
        else
        {
            CityHelper.GetRandomPositionAroundNpc(kNPC.id, out Vector3 place);
            SetDestination(place, kNPC.id);
        }
    }

    /// <summary>Opens the talk once the player stands beside the one he walked to.</summary>
    public void UpdateConversation()
    {
        if (m_nCurConvNpcId == -1 || CSVNPC.Instance().GetItem(m_nCurConvNpcId) is not { } row)
        {
            return;
        }

        Vector3 place = new(row.fX, row.fY, row.fZ);
        if ((ENPCTYPE)row.iType is not (ENPCTYPE.EActivityNPC or ENPCTYPE.ESystemNPC)
            && !CityHelper.GetNpcPosition(m_nCurConvNpcId, out place))
        {
            return;
        }

        m_kPickNpcPos = place;
        if (CityHelper.GetHorizontalDistance(GameGlobalData.Instance().GetPlayerPos(), place)
            >= CityHelper.m_fValidNpcInteractDistance)
        {
            return;
        }

        Meet(row, m_nCurConvNpcId);
        m_nCurConvNpcId = -1;
        m_kPickNpcPos = default;
    }

    public void PositionTriger(SimpleTriger.eTrigerType eType)
    {
        if (eType == SimpleTriger.eTrigerType.TT_TUITU && !IsLedPast())
        {
            m_bTuituOpen = true;
            CheckTuituUIOpen();
        }
    }

    public void CheckTuituUIOpen()
    {
        if (m_bTuituOpen && UIManager.Instance().GetStackTopUIType() == FULLSCREENUI.UI_MAIN)
        {
            // Opening changes the window in front, which leads here again.
            m_bTuituOpen = false;
            SYSLevelSystem.Instance().ShowNextLevel();
        }
    }

    public void OnUIChange(FULLSCREENUI eUI) => CheckTuituUIOpen();

    public void refreshTrigers() => m_kTrigerList.ForEach(static t => t.m_bPreInTriger = false);

    // A player whom the game leads to somebody only crosses the spot, or starts from it.
    private bool IsLedPast() => GameGlobalData.Instance().GetFindPathState()
        && CampaignSpots.TryGetValue((ELevel)CityHelper.CurrentMap(), out Vector3 spot)
        && CityHelper.GetHorizontalDistance(m_kNavAgent.Destination, spot) >= SimpleTriger.m_fRadius;

    private static void MeetActivity(int activity)
    {
        SYSActivitySystem activities = SYSActivitySystem.Instance();
        CSVActivity.Item? row = CSVActivity.Instance().GetItem(activity);
        bool isOpen = activities.IsActivtiyOpen(activity)
            && (row?.nType != (int)EActivityType.EAT_Jiuyan
                || activities.GetActivityByType(EActivityType.EAT_Jiuyan) is SYSActivityJiuyan { } feast && feast.IsJiuyanOpen());
        if (!isOpen)
        {
            SYSInfoSystem.ToastKey("UI_Jiuyan_Is_Not_Open");
        }
        else if (row is not null)
        {
            UIManager.Instance().ShowUIByActivity(activity);
        }
    }

    private static void Talk(int npc)
    {
        UIManager screens = UIManager.Instance();
        if (screens.ShowUI(FULLSCREENUI.UI_CONVERSATION, 0, 0)?.Get<UIScript>() is { } talk)
        {
            talk.CallMethod("SetParam", npc);
        }
        else
        {
            screens.CloseUI(FULLSCREENUI.UI_CONVERSATION);
        }
    }

    private void Meet(CSVNPC.Item row, int npc)
    {
        switch ((ENPCTYPE)row.iType)
        {
            case ENPCTYPE.ESystemNPC:
                break;
            case ENPCTYPE.EActivityNPC:
                MeetActivity(row.nActivityID);
                break;
            case ENPCTYPE.EGiftBox:
                if (FrameTime.Now - m_fLastGetGiftTime > m_fGetGiftCDTime)
                {
                    m_fLastGetGiftTime = FrameTime.Now;
                    MessageHelper.Broadcast(MessageName.MN_Holiday_ReqGiftBox, npc);
                }

                break;
            default:
                Talk(npc);
                break;
        }
    }

    private void initTrigers() => m_kTrigerList =
        [.. CampaignSpots.Select(spot => new SimpleTriger((int)spot.Key, spot.Value, SimpleTriger.eTrigerType.TT_TUITU, this))];

    private void updateTrigers()
    {
        // Counting the album is too slow for every frame, and a player who has a general has collected one.
        if (SYSCardSystem.Instance().m_kCardMap.Count > 0 || SYSCardSystem.Instance().CollectCount() >= 1)
        {
            foreach (SimpleTriger triger in m_kTrigerList)
            {
                triger.Update(Transform.Position);
            }
        }
    }
}
