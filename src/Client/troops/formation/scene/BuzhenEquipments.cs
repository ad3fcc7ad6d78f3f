using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>The models of the player's war equipment on the formation field, each in the ring of its range.</summary>
public class BuzhenEquipments
{
    private const float RingHeight = 0.3f;
    private const float SignHeight = 6;

    private static readonly Vector3 _ringScalePerMetre = new(0.159f, 0.159f, 0.0159f);
    private static readonly Vector3 _towardTheEnemy = new(0, 90, 0);

    private readonly Dictionary<EquipmentManager.Equip, SceneObject> m_kDicEquipObj = [];

    public BuzhenEquipments() => Game.Instance()!.RunRoutine(Load());

    public bool IsInitialized { get; private set; }

    public void AddEquipmentInBuzhen(EquipmentManager.Equip ep)
    {
        AddEquipmentInBuzhenData(ep);
        MessageHelper.Broadcast(MessageName.MN_NewBuzhen_SetEquipment);
    }

    public void RemoveEquipmentInBuzhen(EquipmentManager.Equip ep)
    {
        RemoveEquipmentInBuzhenData(ep);
        MessageHelper.Broadcast(MessageName.MN_NewBuzhen_SetEquipment);
    }

    public void AddEquipmentInBuzhenData(EquipmentManager.Equip ep)
    {
        if (ResourceMgr.SyncLoadResource(ep.GetModelPath(), true, false) is not { } model)
        {
            return;
        }

        (model.Name, model.Transform.LocalPosition, model.Transform.LocalEuler) =
            ($"Obj_Equipment{ep.GetID()}", ep.GetPos(), _towardTheEnemy);
        ep.SetModeGo(model);
        m_kDicEquipObj[ep] = model;
        if (ResourceMgr.SyncLoadResource("Battlefield/trapCirclePrefab", true, false)?.Transform is { } ring)
        {
            ring.SetParent(model.Transform, false);
            ring.LocalPosition = new Vector3(0, RingHeight, 0);
            ring.LocalScale =
                ShownRange(ep) is { } range ? _ringScalePerMetre * range / model.Transform.LocalScale.X : ring.LocalScale;
        }

        if (SYSEquipmentSystem.Instance().GetEquipmentByCSVID(ep.GetEquipCSVID()) == (int)EEquipmentType.EET_XJ
            && ResourceMgr.SyncLoadResource("Battlefield/TrapSignPrefab", true, false)
                ?.Get<UIEquipTrapTextureLoader>() is { } sign)
        {
            sign.Transform.SetParent(model.Transform, false);
            sign.Transform.LocalPosition = new Vector3(0, SignHeight, 0);
            sign.SetTexture(Path.GetFileName(CSVEquipment.Instance().GetItem(ep.GetEquipCSVID())?.strIcon ?? ""));
        }
    }

    public void RemoveEquipmentInBuzhenData(EquipmentManager.Equip ep)
    {
        if (m_kDicEquipObj.Keys.FirstOrDefault(shown => shown.GetID() == ep.GetID()) is { } piece
            && m_kDicEquipObj.Remove(piece, out var model))
        {
            Scenes.Destroy(model);
        }
    }

    public void UpdateFSM(float fDelta)
    {
        foreach (var (piece, model) in m_kDicEquipObj)
        {
            model.Transform.LocalPosition = piece.GetPos();
        }
    }

    public void ClearEquipment()
    {
        foreach (var model in m_kDicEquipObj.Values)
        {
            Scenes.Destroy(model);
        }

        m_kDicEquipObj.Clear();
    }

    // Circle type 1 shows where it is set off, 2 and 3 what it reaches.
    private static float? ShownRange(EquipmentManager.Equip piece) =>
        SYSBattleSystem.Instance().IsAreanEffect(piece.GetEffectCSVID())
            ? SYSBattleSystem.Instance().GetAreaRange(piece.GetEffectCSVID())
        : piece.GetCircleType() >= 2 ? piece.GetEffectRange()
        : piece.GetCircleType() == 1 ? piece.GetTriggerRange()
        : null;

    private IEnumerator Load()
    {
        SYSBuzhen.Instance().GetBuzhenEquipmentData(ESide.SIDE_Red).ForEach(AddEquipmentInBuzhenData);
        yield return null;
        IsInitialized = true;
    }
}
