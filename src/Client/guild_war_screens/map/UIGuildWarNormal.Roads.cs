using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

// Where the player's warrior may march, and what the player orders for a building. The ways are searched among places from 0,
// one less than the buildings' numbers.
public partial class UIGuildWarNormal
{
    public const int m_siCityCount = WarSystem.m_siCityCount;

    private const float CommandEvery = 20;
    private const float FoldingTakes = 2;
    private const float BelowTheName = 84;
    private const int Own = 1;
    private const int Border = 10;

    /// <summary>The weight of a way that doesn't exist.</summary>
    private const int Closed = 10000;

    private static readonly bool[,] m_Path = new bool[m_siCityCount, m_siCityCount];
    private static readonly PathFinder m_PathFinder = new();

    /// <summary>How far from the screen's middle the orders can stand.</summary>
    private static readonly Vector2 _room = new(390, 190);

    private float _ordersAt;

    [Layout] public SceneObject m_kBtnDetail;
    [Layout] public SceneObject m_kBtnMove;
    [Layout] public SceneObject m_kBtnFight;
    [Layout] public SceneObject m_kBtnDefend;
    [Layout] public SceneObject m_kBtnFocus;
    [Layout] public SceneObject m_kOBJMoveAction;
    [Layout] public SceneObject m_kBtnForbiddenMove;
    [Layout] public SceneObject m_kBtnForbiddenFocus;

    /// <summary>Rises with the buttons and falls with them.</summary>
    [Layout] public SceneObject m_kBtnPos;

    /// <summary>Holds them all, and stands below the building.</summary>
    [Layout] public SceneObject m_kOrders;

    /// <summary>The player fights in this war, and doesn't only look on.</summary>
    public bool m_bJoin;

    /// <summary>The building for which orders were shown last; 0 for none.</summary>
    public int m_iCityID;

    private Routine? _folding;

    private static int OwnId => (int)PlayerData.Instance().GetPlayerID();

    private static bool HasUsedAll => War.GetMyBattleCount() == War.m_iMaxBattleCount;

    private SceneObject[] Actions => [m_kBtnDetail, m_kBtnMove, m_kBtnDefend, m_kBtnFight, m_kBtnFocus];

    /// <summary>Shows what the player can order for a building, or hides it.</summary>
    /// <param name="path">Takes the way there, from the warrior's own place on, when he can march it.</param>
    public void ShowActionButton(bool bShow, int iCityID, List<uint>? path)
    {
        HideActions();
        var shows = bShow && War.GetIDWin() == 0;
        m_kPanelChat.OrNull()?.SetActive(!shows);
        if (!shows)
        {
            return;
        }

        if (!m_bJoin)
        {
            m_kBtnDetail.SetActive(true);
            m_iCityID = iCityID;
        }
        else if (War.GetBuildingData(iCityID) is { } building)
        {
            Offer(building, iCityID, path);
            m_iCityID = iCityID;
        }

        m_kBtnPos.Get<ClipPlayer>()?.Play("OBJ_point01");
    }

    /// <summary>The roads never change; they are written down once.</summary>
    private void LearnRoads()
    {
        foreach (var (from, to) in WarRoads.All)
        {
            m_Path[from - 1, to - 1] = true;
        }

        m_PathFinder.Init();
        LearnOwners();
    }

    /// <summary>A way runs through the side's own buildings, and ends one step beyond them at most.</summary>
    private void LearnOwners()
    {
        if (!m_bJoin)
        {
            return;
        }

        var own = Enumerable.Range(1, m_siCityCount).Select(static id =>
            War.GetBuildingData(id) is { } building && building.m_iOwnerID == (uint)War.GetMyTeamID()).ToArray();
        List<stEdgeNode> edges = [];
        for (var from = 0; from < m_siCityCount; from++)
        {
            for (var to = m_siCityCount - 1; to > from; to--)
            {
                if (m_Path[from, to] || m_Path[to, from])
                {
                    edges.Add(new stEdgeNode(from, to, own[from] && own[to] ? Own : own[from] || own[to] ? Border : Closed));
                }
            }
        }

        m_PathFinder.MakeGraph(0, m_siCityCount - 1, edges);
    }

    private void Offer(T_SYSBuildingData building, int id, List<uint>? path)
    {
        var isOwn = building.m_iOwnerID == (uint)War.GetMyTeamID();
        var fights = Stage == EGuildWarState.ES_Battle;
        if (id == War.GetMyCityID())
        {
            m_kBtnDetail.SetActive(true);
            m_kBtnFocus.SetActive(fights && War.GetTitleID() != 0);
        }
        else if (Stage == EGuildWarState.ES_Deploy)
        {
            m_kBtnDetail.SetActive(isOwn);
            m_kBtnDefend.SetActive(isOwn);
        }
        else if (fights)
        {
            m_kBtnDetail.SetActive(true);
            m_kBtnFocus.SetActive(War.GetTitleID() != 0);
            if (path is not null && IsReadyToMarch(isOwn) && FindWay(id, path))
            {
                (isOwn ? m_kBtnMove : m_kBtnFight).SetActive(true);
                path.Insert(0, (uint)War.GetMyCityID() - 1);
                War.SetPreviewPath(EGuideState.Preview);
            }
        }
    }

    private static bool IsReadyToMarch(bool toOwn) =>
        War.GetMyCityID() != 0 && War.GetPreviewPath() != EGuideState.Guiding && War.GetWarriorData(OwnId) is { } warrior
        && warrior.m_iFromBuilding == warrior.m_iToBuilding && !(toOwn && warrior.m_iState == (int)player_state.STATE_FIGHTING);

    /// <summary>Adds the places after the warrior's own, the last of which is the building's.</summary>
    private static bool FindWay(int building, List<uint> path)
    {
        List<int> way = [];
        if (War.GetMyCityID() == 0 || !m_PathFinder.Search(War.GetMyCityID() - 1, building - 1, way))
        {
            return false;
        }

        path.AddRange(way.Select(static place => (uint)place));
        return true;
    }

    private void HideActions()
    {
        if (_folding is { } folding)
        {
            StopRoutine(folding);
            _folding = null;
        }

        Array.ForEach(Actions, static button => button.SetActive(false));
    }

    /// <summary>What the back key does before it leads out.</summary>
    private bool PutOrdersAway()
    {
        if (!Array.Exists(Actions, static button => button.Active))
        {
            return false;
        }

        ShowActionButton(false, 0, null);
        return true;
    }

    private void Fold()
    {
        if (_folding is { } folding)
        {
            StopRoutine(folding);
        }

        _folding = RunRoutine(Folding());
    }

    private IEnumerator Folding()
    {
        m_kBtnPos.Get<ClipPlayer>()?.Play("OBJ_point02");
        yield return new WaitSeconds(FoldingTakes);
        EndFolding();
    }

    private void EndFolding()
    {
        _folding = null;
        HideActions();
        m_kPanelChat.OrNull()?.SetActive(true);
    }

    private void PlaceActions()
    {
        StandBelowTheBuilding();
        Lift(m_kOBJMoveAction);
        Lift(m_kBtnFocus);
        Lift(m_kBtnDetail);
        var isBusy = HasUsedAll || War.GetMyStatyType() is EActionStateType.EAST_Move or EActionStateType.EAST_Fight;
        m_kBtnForbiddenMove.SetActive(isBusy && (m_kBtnMove.Active || m_kBtnFight.Active || m_kBtnDefend.Active));
        m_kBtnForbiddenFocus.SetActive(m_kBtnFocus.Active && FrameTime.Now - War.GetLastCmdTime() < CommandEvery);
    }

    // The buttons are laid out around a place of their own, from which all of them move to the building's name.
    private void StandBelowTheBuilding()
    {
        if (Actions.Any(static button => button.Active)
            && m_kGuildWar.m_kCityName.FirstOrDefault(name => name.m_iID == m_iCityID) is { } name)
        {
            var at = m_kOrders.Transform.Parent!.PointToLocal((name.m_kNamePos.OrNull() ?? name.m_kNameNode.Transform).Position);
            m_kOrders.Transform.LocalPosition = new Vector3(Math.Clamp(at.X, -_room.X, _room.X),
                Math.Clamp(at.Y - BelowTheName, -_room.Y, _room.Y) - _ordersAt, 0);
        }
    }

    private void Lift(SceneObject button)
    {
        var height = m_kBtnPos.Transform.Position.Y;
        if (button.Active && button.Transform.Position.Y != height)
        {
            button.Transform.Position = button.Transform.Position with { Y = height };
        }
    }

    private void OnDetail(SceneObject go)
    {
        if (m_iCityID != 0)
        {
            (War.m_eCurrentView, War.m_iCityID) = (EViewType.EVT_Detail, m_iCityID);
            War.ReqGuildWarAct(m_iCityID);
            Fold();
        }
    }

    private void OnMove(SceneObject go)
    {
        if (m_iCityID == 0)
        {
            return;
        }

        if (WhyNotMarch() is { } key)
        {
            UIManager.Instance().ShowMessageUI(ConstString.Lan(key), MessageBoxType.Normal);
            return;
        }

        List<uint> way = [];
        if (!FindWay(m_iCityID, way))
        {
            return;
        }

        AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, go == m_kBtnFight ? "Audio/GuildWar/Fight" : "Audio/GuildWar/Move",
            false, 1, null);
        if (War.GetMyState() == (int)player_state.STATE_FIGHTING)
        {
            SYSInfoSystem.ToastKey("UI_GuildWar_EnterFightPrompt");
            return;
        }

        War.ReqBattleWarActMoveTo((uint)m_iCityID, way.ConvertAll(static place => place + 1));
        Fold();
        War.m_bStageDeploy = true;
    }

    private static string? WhyNotMarch() => HasUsedAll ? "UI_GuildWar_Have_No_Battle_Count" : War.GetMyStatyType() switch
    {
        EActionStateType.EAST_Move => "UI_GuildWar_NoAction_Move",
        EActionStateType.EAST_Fight => "UI_GuildWar_NoAction_Fight",
        _ => null,
    };

    private void OnDefend(SceneObject go)
    {
        if (m_iCityID == 0)
        {
            return;
        }

        if (War.GetBuildingData(m_iCityID) is { } building && building.Defenders >= (War.RowOf(m_iCityID)?.Defenders ?? 0))
        {
            SYSInfoSystem.ToastKey("UI_GuildWar_DefenceCountLimit");
            return;
        }

        War.ReqBattleWarActDeploy((uint)m_iCityID);
        Fold();
        War.m_bStageDeploy = true;
    }

    /// <summary>Calls everybody to the building.</summary>
    private void OnFocus(SceneObject go)
    {
        if (FrameTime.Now - War.GetCmdTime() < CommandEvery)
        {
            SYSInfoSystem.ToastKey("UI_GuildWar_CmdInCD");
            return;
        }

        War.SetCmdTime(FrameTime.Now);
        War.SetCmdBuilding(m_iCityID);
        War.SendMasterCmd(m_iCityID);
    }
}
