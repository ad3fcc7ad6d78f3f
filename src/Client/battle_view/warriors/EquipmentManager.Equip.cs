using System.Numerics;
using Engine;
using TVG;

namespace Client;

public partial class EquipmentManager
{
    /// <summary>A piece of war equipment, in the fight or on the formation field.</summary>
    public class Equip(
        int id, int lifeRound, float triggerRange, float effectRange, Vector3 position, bool visible, int circleType,
        string model, string triggerTrapFx, string triggerTroopFx, string lastedTrapFx, string lastedTroopFx, int nEffectCSVId,
        int nEquipCSVId)
    {
        public static readonly Vector3 scaleNormal = SkillTargetCircle.scaleNormal;

        private static readonly Vector3 _overGrass = new(0, .2f, 0);

        public int mID = id;

        /// <summary>Of its lasting effects, in battle frames.</summary>
        public int mLifeRound = lifeRound >= 2 ? lifeRound * LogicDllInterface.GetFramesPerSecond() : lifeRound;
        public Vector3 mPosition = position;
        public float mTriggerRange = triggerRange;
        public float mEffectRange = effectRange;
        public bool mVisible = visible;

        /// <summary>1 shows how near it fires, 2 how far it works, 3 both.</summary>
        public int mCircleType = circleType;
        public string mModelName = model;
        public string mTriggerTrapFxName = triggerTrapFx;
        public string mTriggerTroopFxName = triggerTroopFx;
        public string mLastedTrapFxName = lastedTrapFx;
        public string mLastedTroopFxName = lastedTroopFx;
        public int m_nEffectCSVID = nEffectCSVId;
        public int m_nEquipCSVID = nEquipCSVId;
        public SceneObject? mModelGo;
        public SceneObject? mTriggerCircle;
        public SceneObject? mEffectCircle;

        public Vector3 GetPos() => mPosition;
        public string GetModelPath() => mModelName;
        public int GetID() => mID;
        public int GetCircleType() => mCircleType;
        public float GetTriggerRange() => mTriggerRange;
        public float GetEffectRange() => mEffectRange;
        public int GetEquipCSVID() => m_nEquipCSVID;
        public int GetEffectCSVID() => m_nEffectCSVID;

        /// <summary>The formation field makes its own models.</summary>
        public void SetModeGo(SceneObject? kGo) => mModelGo = kGo;

        public void Start()
        {
            if (!string.IsNullOrEmpty(mModelName) && (mModelGo = ResourceMgr.SyncLoadResource(mModelName, true, false)) != null)
            {
                mModelGo.Transform.LocalPosition = mPosition;
                mModelGo.SetActive(mVisible);
            }

            mTriggerCircle = mVisible && (mCircleType & 1) != 0 ? Circle(mTriggerRange) : null;
            mEffectCircle = mVisible && mCircleType >= 2 ? Circle(mEffectRange) : null;
        }

        public void SetPos(float posx, float posy)
        {
            mPosition = new Vector3(posx, 0, posy);
            if (mModelGo != null)
            {
                mModelGo.Transform.LocalPosition = mPosition;
                mTriggerCircle.OrNull()?.Transform.LocalPosition = mPosition + _overGrass;
            }
        }

        /// <summary>It fires at a point. What is spent by that is over at once; a drum beats on.</summary>
        public void Trigger(float posx, float posy)
        {
            mPosition = mPosition with { X = posx, Z = posy };
            Array.ForEach([mTriggerCircle, mEffectCircle], part => part.OrNull()?.SetActive(false));
            var pool = Battlefield.Current.OrNull()?.GetFxPool();
            pool?.AddSceneFx(mPosition, mTriggerTrapFxName, false, false, 0);
            pool?.AddSceneFx(mPosition, mLastedTrapFxName, false, false, mLifeRound);
            pool?.ShowFx();
        }

        /// <summary>It reaches these warriors.</summary>
        public void Trigger(List<int> tarWarrior)
        {
            var pool = Battlefield.Current.OrNull()?.GetFxPool();
            foreach (var gid in tarWarrior)
            {
                pool?.AddWarriorFx(gid, mTriggerTroopFxName, false, false, 0);
                pool?.AddWarriorFx(gid, mLastedTroopFxName, false, true, mLifeRound);
            }

            pool?.ShowFx();
        }

        public void Over()
        {
            mModelGo.OrNull()?.SetActive(false);
            Array.ForEach([mModelGo, mTriggerCircle, mEffectCircle], part => Scenes.Destroy(part));
            mModelGo = mTriggerCircle = mEffectCircle = null;
        }

        private SceneObject Circle(float range)
        {
            var circle = Battlefield.Load("Battlefield/trapCirclePrefab");
            (circle.Transform.LocalPosition, circle.Transform.LocalScale) = (mPosition + _overGrass, scaleNormal * range);
            return circle;
        }
    }
}
