using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Taps on the city: on its people and on the ground.</summary>
public partial class CityPlayer
{
    private const float WindowReach = 100000;
    private const float NpcReach = 100;
    private const float MarkerHeight = 0.1f;

    /// <summary>A tap that met no widget.</summary>
    public void OnClick() => ProcessPlayerControl();

    /// <summary>Only a touch that met no widget leads the figure while it is held.</summary>
    public void OnPress(bool bPressed) => m_bMouseDown = bPressed;

    public void ProcessPlayerControl() => FollowPointer(false);

    /// <summary>What some figures do besides being walked to.</summary>
    public void OnPickNpcHandle(string strName)
    {
        if (strName.Contains("statue_", StringComparison.Ordinal))
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_TopCompetitorChampion,
                strName.EndsWith("_gold", StringComparison.Ordinal) ? 1 : 0, 0);
        }
        else if (strName.Contains("sandtable", StringComparison.Ordinal))
        {
            ScriptMgr.Instance().CallLuaFunction("system_globalboss_guide", "TryOpenSandTable");
        }
    }

    /// <param name="isHeld">People are chosen only when the pointer is released over them.</param>
    private void FollowPointer(bool isHeld)
    {
        UIManager screens = UIManager.Instance();
        if (!InCity() || screens.AnyFullSceenUIOpen() || screens.IsUIOpen(FULLSCREENUI.UI_Dialog, true)
            || screens.GetTeamBattleFlag() || screens.GetChatUIOpenFlag())
        {
            return;
        }

        GameGlobalData.Instance().SetFindPathState(false);
        if (Picked(EnumDefines.ELayer.NewUI, WindowReach) is { Collider: BoxCollider })
        {
            return;
        }

        if (!isHeld && Picked(EnumDefines.ELayer.NPC, NpcReach) is { } npc)
        {
            OnPickNpcHandle(npc.Collider.Owner.Name);
            WalkToNpc(npc);
        }
        else if (MotorTools.GetPickByNavMesh(out Vector3 place, EnumDefines.ELayer.CityTerrainPick)
            || MotorTools.GetPickByPlane(out place, Transform.Position.Y))
        {
            m_nCurConvNpcId = -1;
            SetDestination(place, 0);
            SetGoalHere();
            _showPickEffect(place);
        }
    }

    private static Hit? Picked(EnumDefines.ELayer layer, float reach) =>
        Camera.Main.OrNull() is { } camera
            && Casts.First(camera.ScreenRay(new Vector3(Pointer.Position, 0)), out Hit hit, reach, 1 << (int)layer)
            ? hit
            : null;

    private void WalkToNpc(Hit npc)
    {
        if (npc.Collider.Owner.Get<CP_ConversationNpc>()?.m_nNpcId is not { } id)
        {
            return;
        }

        // The task system itself watches the way to the next person of the task.
        if (id != SYSTaskSystem.Instance().GetNextNPCID())
        {
            m_nCurConvNpcId = id;
            m_kPickNpcPos = npc.Point;
        }

        SetGoalHere();
        if (CSVNPC.Instance().GetItem(id) is not { } row)
        {
            return;
        }

        Vector3 place = new(row.fX, row.fY, row.fZ);
        if ((ENPCTYPE)row.iType is not (ENPCTYPE.EGiftBox or ENPCTYPE.EActivityNPC))
        {
            CityHelper.GetRandomPositionAroundNpc(id, out place);
        }

        SetDestination(place, id);
    }

    private void SetGoalHere()
    {
        m_kDestMapID = CityHelper.CurrentMap();
        SYSAreaPathSystem.Instance().m_kGotoDestMapID = 0;
    }

    private void _showPickEffect(Vector3 place)
    {
        if (m_kPickEffectObj != null)
        {
            m_kPickEffectObj.SetActive(false);
            m_kPickEffectObj.SetActive(true);
            m_kPickEffectObj.Transform.Position = place + new Vector3(0, MarkerHeight, 0);
            MotorTools.ReplayAnimation(m_kPickEffectObj);
        }
    }
}
