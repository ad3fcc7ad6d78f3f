using System.Numerics;
using Engine;
using Shared;
using TVG;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// The player's own figure in the city. It walks where the player taps, talks to whom it reaches,
/// and tells the server where it goes.
/// </summary>
public partial class CityPlayer : CityWalker
{
    public static float S_fShadowAngle = 40;
    public static float S_fShadowXScale = 1;
    public static float S_fShadowZScale = 1;

    private const float Speed = 8;
    private const float ReportEvery = 3;
    private const float AimEvery = 0.2f;

    public int m_kDestMapID;
    public float m_fSendMoveTick;
    public float m_fMouseInputTick;
    public bool m_bMouseDown;
    public bool m_bMoved;
    public int m_iDirtyFlag;
    public BoxCollider m_kCollider = null!;
    public Body m_kRigidbody = null!;
    public SceneObject? m_kPickEffectObj;
    public UIPlayerNameBarItem? m_kNameItem;
    public int m_iOldZhanliLevel = -1;

    protected override void OnFirstFrame()
    {
        UITouchCamera.Catcher = Owner;
        initTrigers();
        MakeAgent(Speed);
        this.Listen<FULLSCREENUI>(MessageName.MN_CurrentFullscreenUIChanged, OnUIChange);
        this.Listen<CSVNPC.Item?>(MessageName.MN_PlayerGoto, Goto);
        this.Listen(MessageName.MN_PlayerGoStop, PauseNavigation);
        m_kCollider = Owner.Add<BoxCollider>();
        m_kCollider.IsTrigger = true;
        m_kRigidbody = Owner.Add<Body>();
        MakeShadow(S_fShadowAngle, S_fShadowXScale, S_fShadowZScale);
        _setInitPlayerPos();
        m_kNameItem = UIPlayerNameBarMgr.Instance.OrNull()?.GetFreeNameBar();
        ShowName();
        m_kPickEffectObj = ResourceMgr.SyncLoadResource("Misc/pickTerrainEffect_prefab", true, false);
        m_kPickEffectObj.OrNull()?.SetActive(false);
        m_iDirtyFlag = PlayerData.Changes(DataTypeIndex.DTI_User);
        this.Listen(MessageName.MN_Stop_PlayerMove, PauseNavigation);
    }

    protected override void OnEveryFrame()
    {
        if (Game.Instance() is not { IsInitialized: true } game)
        {
            return;
        }

        UpdatePlayer(game.IsLoadingScene());
        updateTrigers();
        UpdateConversation();
        sendMyMovement(FrameTime.Delta, true);
        GameGlobalData.Instance().SetPlayerPos(Transform.Position);
        UpdateName();
    }

    public void SetDestination(Vector3 kPos, int nNpcId) => m_bMoved |= WalkTo(kPos, nNpcId);

    public void StopNavigation()
    {
        Stand();

        // The next frame lets the agent go again: what was left of the way would make the figure lurch.
        // A goal that can't be reached is remembered, or a held pointer would start the figure again and again.
        if (!m_kNavAgent.IsCutOff)
        {
            PauseNavigation();
        }

        GameGlobalData.Instance().SetFindPathState(false);
    }

    /// <summary>The next frame ends the walk.</summary>
    public void PauseNavigation() => m_kNavAgent.Destination = Transform.Position;

    public void UpdateName()
    {
        int level = SYSInfoSystem.Instance().GetZhanliLevel();
        int changes = PlayerData.Changes(DataTypeIndex.DTI_User);
        if (level != m_iOldZhanliLevel || changes != m_iDirtyFlag)
        {
            ShowName();
            (m_iOldZhanliLevel, m_iDirtyFlag) = (level, changes);
        }
    }

    public void sendMyMovement(float fDeltaTime, bool bCheckTime)
    {
        if (!InCity())
        {
            return;
        }

        if (bCheckTime)
        {
            m_fSendMoveTick += fDeltaTime;
            if (m_fSendMoveTick < ReportEvery || !m_bMoved)
            {
                return;
            }

            m_fSendMoveTick = 0;
        }

        m_bMoved = false;
        Vector3 place = Transform.Position;
        Vector3 goal = m_kNavAgent.Destination;
        Game.Instance()?.GetNetMsgSender()?.Send(
            new CSMove
            {
                prototype = (int)ProtocolType.CS_MOVE,
                posx = place.X,
                posz = place.Z,
                destposx = goal.X,
                destposz = goal.Z,
                mapid = CityHelper.CurrentMap(),
            },
            ProtocolType.CS_MOVE);
    }

    private static bool InCity() => SYSSceneHelp.Instance().IsInCityScene(Game.Instance()?.GetCurScene() ?? default);

    private void ShowName() => m_kNameItem.OrNull()?.SetName(PlayerData.Instance().GetPlayerName(), Transform,
        SYSInfoSystem.Instance().GetZhanliLevel(), SYSGuild.Instance().GetMyGuildName());

    private void UpdatePlayer(bool isLoading)
    {
        m_kNavAgent.Stopped = isLoading;
        if (m_bMoving && HasArrived())
        {
            StopNavigation();
            FaceTarget();
        }

        if (Pointer.Released)
        {
            m_bMouseDown = false;
            m_fMouseInputTick = 0;
        }

        if (!m_bMouseDown)
        {
            return;
        }

        m_fMouseInputTick += FrameTime.Delta;
        if (m_fMouseInputTick > AimEvery)
        {
            FollowPointer(true);
            m_fMouseInputTick = 0;
        }
    }
}
