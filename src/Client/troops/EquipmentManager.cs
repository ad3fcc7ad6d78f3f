using System.Numerics;
using Engine;

namespace Client;

/// <summary>The war equipment on the battlefield.</summary>
public class EquipmentManager : Component
{
    /// <summary>A piece of war equipment, on the battlefield or on the formation field.</summary>
    public class Equip(int id, int lifeRound, float triggerRange, float effectRange, Vector3 position, bool visible, int circleType, string model, string triggerTrapFx, string triggerTroopFx, string lastedTrapFx, string lastedTroopFx, int nEffectCSVId, int nEquipCSVId)
    {
        public int mID = id;
        public int mLifeRound = lifeRound;
        public Vector3 mPosition = position;
        public float mTriggerRange = triggerRange;
        public float mEffectRange = effectRange;
        public bool mVisible = visible;
        public int mCircleType = circleType;
        public string mModelName = model;
        public string mTriggerTrapFxName = triggerTrapFx;
        public string mTriggerTroopFxName = triggerTroopFx;
        public string mLastedTrapFxName = lastedTrapFx;
        public string mLastedTroopFxName = lastedTroopFx;
        public int m_nEffectCSVID = nEffectCSVId;
        public int m_nEquipCSVID = nEquipCSVId;
        public SceneObject? mModelGo;

        public void Start() => Unfinished.Request();
        public void Trigger(float posx, float posy) => Unfinished.Request();
        public void Trigger(List<int> tarWarrior) => Unfinished.Request();
        public void Over() => Unfinished.Request();
        public void SetPos(float posx, float posy) => mPosition = new Vector3(posx, 0, posy);
        public void SetModeGo(SceneObject? kGo) => mModelGo = kGo;
        public Vector3 GetPos() => mPosition;
        public string GetModelPath() => mModelName;
        public int GetID() => mID;
        public int GetCircleType() => mCircleType;
        public float GetTriggerRange() => mTriggerRange;
        public float GetEffectRange() => mEffectRange;
        public int GetEquipCSVID() => m_nEquipCSVID;
        public int GetEffectCSVID() => m_nEffectCSVID;
    }

    public void AddEquip(int id) => Unfinished.Request();
    public void TriggerEquip(int id, float x, float y) => Unfinished.Request();
    public void EnterOver(int id) => Unfinished.Request();
    public void TriggerWarrior(int id, List<int> targetIds) => Unfinished.Request();
}
