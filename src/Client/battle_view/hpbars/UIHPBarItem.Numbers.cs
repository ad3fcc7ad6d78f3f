using System.Numerics;
using Engine;
using Shared;

namespace Client;

public partial class UIHPBarItem
{
    /// <summary>Turns the losses, cures and changes of a warrior into words that float up from his bar.</summary>
    public sealed class DamageNumLogic
    {
        public enum AnimType { AT_DAMAGE_NORMAL, AT_DAMAGE_SPECIAL, AT_DAMAGE_SKILL, AT_CURE_SKILL, AT_RAGE_SKILL, AT_COUNT }

        public const int ms_MaxDamageLabelCount = 10;

        /// <summary>
        /// How much higher a further change of the same frame stands;
        /// and how much a plain blow's number may be raised.
        /// </summary>
        private const float m_fBuffInterval = 50, MostFlattery = 1.1f;

        /// <summary>A scratch is written smaller than a blow that costs a good part of the troop.</summary>
        private const float SizeOfScratch = .72f, MostSize = 1.15f, SizeByShare = 8;

        /// <summary>Less than this share of a troop is written together with what follows.</summary>
        private const float LeastShare = 1 / 400f;

        /// <summary>The kind of change that lets less damage through, and how many points add a hundredth to what is dealt.</summary>
        private const int GuardChange = 2, PointsOfAPerCent = 100;

        /// <summary>How much larger a deadly blow is written than another of its weight.</summary>
        private const float SizeOfDeadly = 1.4f;

        /// <summary>What a troop loses has the cream of the digits themselves.</summary>
        private static readonly Color _loss = Color.White, _gain = new Color32(176, 246, 130);

        private readonly UIHPBarItem _bar;
        private readonly NumberRoom _room;
        private readonly Warrior m_kWarrior;
        private readonly List<SceneObject> m_kDmgLabelObjs = [];

        /// <summary>The counters as they were last seen.</summary>
        private readonly Dictionary<WarriorData.Sum, int> _seen = [];
        private int m_nForceChangeDirtyFlag, m_nIntelligenceChangeDirtyFlag, m_nRageDamageChangeDirtyFlag,
            m_nJiangLiChangeDirtyFlag, m_nRageCriChangeDirtyFlag;
        private int m_nFreeLabelIndex;
        private int m_nBuffNum;

        public DamageNumLogic(UIHPBarItem bar, Warrior warrior, NumberRoom room)
        {
            (_bar, m_kWarrior, _room) = (bar, warrior, room);
            bar.m_kLabelDmgNumParent.SetActive(false);
        }

        public void HideDamageLabel() => m_kDmgLabelObjs.ForEach(label => label.OrNull()?.SetActive(false));

        public void Update()
        {
            var data = m_kWarrior.GetData();
            ShowDamage(data);
            foreach (var cure in data.m_CureData)
            {
                if (IsDue(cure) && IsWorthWriting(cure.fCure))
                {
                    Show(Digits(cure.fCure), _bar.m_kAnimClipCure, SizeOf(cure.fCure)).SetColor(_gain);
                    cure.fCure = 0;
                }
            }

            if (Battlefield.Current.OrNull()?.m_bFightingIsPausing != true)
            {
                Change(ref m_nForceChangeDirtyFlag, data.m_nForceChangeDirtyFlag, "Force", data.m_fForceChange);
                Change(ref m_nIntelligenceChangeDirtyFlag, data.m_nIntelligenceChangeDirtyFlag, "Intelligence",
                    data.m_fIntelligenceChange);
                Change(ref m_nRageDamageChangeDirtyFlag, data.m_nRageDamageChangeDirtyFlag,
                    data.m_nRageDamageChangeType == GuardChange ? "Guard" : "Damage", data.m_fRageDamageChange, share: true);
                Change(ref m_nJiangLiChangeDirtyFlag, data.m_nJiangLiChangeDirtyFlag, "Damage",
                    data.m_fJiangLiChange / PointsOfAPerCent / 100, share: true);
                Change(ref m_nRageCriChangeDirtyFlag, data.m_nRageCriChangeDirtyFlag, "Crit", data.m_fRageCriChange, share: true);
            }

            if (data.m_bChidun)
            {
                data.m_bChidun = false;
                Show(["Parry"], _bar.m_kAnimClipCure).SetColor(_gain);
            }

            m_nBuffNum = 0;
        }

        private static List<string> Digits(float value) => [.. $"{(long)MathF.Round(value)}".Select(digit => $"Num{digit}")];

        private float SizeOf(float amount) =>
            MathF.Min(SizeOfScratch + (SizeByShare * amount / m_kWarrior.GetHPInit()), MostSize);

        private bool IsWorthWriting(float amount) => amount > 0 && amount >= m_kWarrior.GetHPInit() * LeastShare;

        private bool IsDue(WarriorData.Sum sum)
        {
            if (_seen.GetValueOrDefault(sum) == sum.nDirty)
            {
                return false;
            }

            _seen[sum] = sum.nDirty;
            return true;
        }

        /// <summary>Whatever hits a troop at once is one number, which moves as the heaviest part of it does.</summary>
        private void ShowDamage(WarriorData data)
        {
            var (whole, most, heaviest, canBeDeadly) = (0f, 0f, ESkillUIEffectType.SUI_NoramlAttack, false);
            for (var kind = ESkillUIEffectType.SUI_NoramlAttack; kind < ESkillUIEffectType.SUI_Count; kind++)
            {
                if (Take(data.m_DamageData[kind]) is not (> 0 and var damage))
                {
                    continue;
                }

                var isBlow = kind == ESkillUIEffectType.SUI_NoramlAttack;
                damage *= isBlow && !SYSServerSystem.Instance().BeConnectLan ? Chance.Range(1, MostFlattery) : 1;
                (whole, canBeDeadly) = (whole + damage, canBeDeadly || isBlow || kind == ESkillUIEffectType.SUI_RageSkill);
                (most, heaviest) = damage > most ? (damage, kind) : (most, heaviest);
            }

            if (whole > 0)
            {
                var isDeadly = data.m_bCritDamage && canBeDeadly;
                data.m_bCritDamage &= !isDeadly;
                var digits = Digits(whole);
                Show(isDeadly ? ["Crit", .. digits] : digits, _bar.m_kAnimClips[(int)MotionOf(heaviest)],
                    SizeOf(whole) * (isDeadly ? SizeOfDeadly : 1)).SetColor(_loss);
            }
        }

        private float Take(List<WarriorData.DamageData> sums)
        {
            var damage = 0f;
            foreach (var sum in sums)
            {
                if (IsDue(sum) && IsWorthWriting(sum.fDamage))
                {
                    (damage, sum.fDamage) = (damage + sum.fDamage, 0);
                }
            }

            return damage;
        }

        private static AnimType MotionOf(ESkillUIEffectType kind) => kind switch
        {
            ESkillUIEffectType.SUI_SpecialAttack => AnimType.AT_DAMAGE_SPECIAL,
            ESkillUIEffectType.SUI_Skill => AnimType.AT_DAMAGE_SKILL,
            ESkillUIEffectType.SUI_Other => AnimType.AT_CURE_SKILL,
            ESkillUIEffectType.SUI_RageSkill => AnimType.AT_RAGE_SKILL,
            _ => AnimType.AT_DAMAGE_NORMAL,
        };

        private void Change(ref int seen, int counter, string word, float value, bool share = false)
        {
            if (seen == counter)
            {
                return;
            }

            seen = counter;
            var digits = Digits(MathF.Abs(share ? value * 100 : value));
            List<string> row = [word, value >= 0 ? "Add" : "Sub", .. digits, .. share ? new[] { "Percent" } : []];
            Show(row, value >= 0 ? _bar.m_kAnimClipStrengthen : _bar.m_kAnimClipWeaken).SetColor(value >= 0 ? _gain : _loss);
            m_nBuffNum++;
        }

        /// <summary>Labels are made as they are first needed; the eleventh number takes the oldest.</summary>
        private UIAtlasTypography Show(List<string> row, PoseClip clip, float size = 1)
        {
            if (m_nFreeLabelIndex == m_kDmgLabelObjs.Count)
            {
                m_kDmgLabelObjs.Add(Scenes.Copy(_bar.m_kLabelDmgNumParent, _bar.m_kLabelDmgNumParent.Transform.Parent));
            }

            var label = m_kDmgLabelObjs[m_nFreeLabelIndex];
            m_nFreeLabelIndex = (m_nFreeLabelIndex + 1) % ms_MaxDamageLabelCount;
            label.SetActive(false);
            label.SetActive(true);

            var sprites = label.GetBelow<UIAtlasTypography>(true)!;
            sprites.scale = size;
            sprites.Show(row, 0, true);
            label.Transform.LocalPosition = new Vector3(0, RoomFor(sprites, clip, m_nBuffNum > 0 ? m_fBuffInterval : 0), 0);
            var player = sprites.Owner.GetOrAdd<ClipPlayer>();
            player.Default = clip;
            player.Stop();
            player.Play();
            return sprites;
        }

        /// <summary>Where the number is halfway on its path, no other may lie.</summary>
        private float RoomFor(UIAtlasTypography sprites, PoseClip clip, float height)
        {
            Vector4 Halfway(string property) =>
                clip.Tracks.FirstOrDefault(track => track.Property == property)?.At(clip.Length / 2) ?? default;
            var (way, bar) = (Halfway("position"), _bar.Transform);
            var size = new Vector2(sprites.m_kSpriteList.Sum(static sprite => sprite.Owner.Active ? sprite.width : 0),
                sprites.m_kSpriteList[0].height) * Halfway("scale").X;
            var place = (bar.LocalPosition.AsVector2() / bar.LocalScale.X) + new Vector2(way.X, way.Y + height);
            return height + _room.Take(place, size / 2, clip.Length);
        }
    }
}
