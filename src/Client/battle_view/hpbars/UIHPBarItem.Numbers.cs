using System.Numerics;
using Engine;
using Shared;
using Widgets;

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

        /// <summary>How much wider than its words the light behind them is.</summary>
        private const int LightAround = 14;

        /// <summary>The kind of change that lets less damage through.</summary>
        private const int GuardChange = 2;

        /// <summary>How much larger a deadly blow is written than another of its weight.</summary>
        private const float SizeOfDeadly = 1.25f;

        public static readonly Color Violet = new Color32(139, 0, 255);

        private static readonly Color _rise = new(1, .6f, .0039f), _fall = new(.404f, .0039f, .404f),
            _yellow = new Color32(255, 235, 4);
        private static readonly (Color Top, Color Bottom) _rage = (new Color32(241, 255, 107), new Color32(255, 38, 0));
        private static readonly (Color Top, Color Bottom) _criticalRage = (new Color32(250, 247, 254), new Color32(255, 0, 236));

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
            for (var kind = ESkillUIEffectType.SUI_NoramlAttack; kind < ESkillUIEffectType.SUI_Count; kind++)
            {
                TakeDamage(data, kind);
            }

            foreach (var cure in data.m_CureData)
            {
                if (IsDue(cure))
                {
                    Show(Digits(cure.fCure), _bar.m_kAnimClipCure, SizeOf(cure.fCure)).SetColor(Color.Green);
                    cure.fCure = 0;
                }
            }

            if (Battlefield.Current.OrNull()?.m_bFightingIsPausing != true)
            {
                Change(ref m_nForceChangeDirtyFlag, data.m_nForceChangeDirtyFlag, "Force", data.m_fForceChange);
                Change(ref m_nIntelligenceChangeDirtyFlag, data.m_nIntelligenceChangeDirtyFlag, "Intelligence",
                    data.m_fIntelligenceChange);
                Change(ref m_nRageDamageChangeDirtyFlag, data.m_nRageDamageChangeDirtyFlag,
                    data.m_nRageDamageChangeType == GuardChange ? "Guard" : "Damage", data.m_fRageDamageChange);
                Change(ref m_nJiangLiChangeDirtyFlag, data.m_nJiangLiChangeDirtyFlag, "Might", data.m_fJiangLiChange);
                Change(ref m_nRageCriChangeDirtyFlag, data.m_nRageCriChangeDirtyFlag, "Crit", data.m_fRageCriChange);
            }

            if (data.m_bChidun)
            {
                data.m_bChidun = false;
                Show(["Parry"], _bar.m_kAnimClipCure).SetColor(Color.White);
            }

            m_nBuffNum = 0;
        }

        private static List<string> Digits(float value) => [.. $"{(long)MathF.Round(value)}".Select(digit => $"Num{digit}")];

        private float SizeOf(float amount) =>
            MathF.Min(SizeOfScratch + (SizeByShare * amount / m_kWarrior.GetHPInit()), MostSize);

        private bool IsDue(WarriorData.Sum sum)
        {
            if (_seen.GetValueOrDefault(sum) == sum.nDirty)
            {
                return false;
            }

            _seen[sum] = sum.nDirty;
            return true;
        }

        private void TakeDamage(WarriorData data, ESkillUIEffectType kind)
        {
            var (damage, changed) = (0f, false);
            foreach (var sum in data.m_DamageData[kind])
            {
                if (sum.fDamage > 1e-6f && IsDue(sum))
                {
                    (damage, changed) = (damage + sum.fDamage, sum.bCDamageChanged);
                    (sum.fDamage, sum.bCDamageChanged) = (0, false);
                }
            }

            if (damage == 0)
            {
                return;
            }

            var isBlow = kind == ESkillUIEffectType.SUI_NoramlAttack;
            var critical = data.m_bCritDamage && (isBlow || kind == ESkillUIEffectType.SUI_RageSkill);
            data.m_bCritDamage &= !critical;
            var digits =
                Digits(damage * (isBlow && !SYSServerSystem.Instance().BeConnectLan ? Chance.Range(1, MostFlattery) : 1));
            ShowDamage(kind, critical ? ["Crit", .. digits] : digits, SizeOf(damage) * (critical ? SizeOfDeadly : 1), critical,
                changed);
        }

        private void ShowDamage(ESkillUIEffectType kind, List<string> row, float size, bool critical, bool changed)
        {
            var motion = kind switch
            {
                ESkillUIEffectType.SUI_SpecialAttack => AnimType.AT_DAMAGE_SPECIAL,
                ESkillUIEffectType.SUI_Skill => AnimType.AT_DAMAGE_SKILL,
                ESkillUIEffectType.SUI_Other => AnimType.AT_CURE_SKILL,
                ESkillUIEffectType.SUI_RageSkill => AnimType.AT_RAGE_SKILL,
                _ => AnimType.AT_DAMAGE_NORMAL,
            };
            var label = Show(row, _bar.m_kAnimClips[(int)motion], size);
            if (motion == AnimType.AT_RAGE_SKILL)
            {
                var (top, bottom) = critical ? _criticalRage : _rage;
                label.SetColor(Color.White);
                label.SetGradientColor(top, bottom);
            }
            else
            {
                var plain = changed ? Violet : m_kWarrior.GetSide() == ESide.SIDE_Red ? Color.Red : Color.White;
                label.SetColor(critical || motion != AnimType.AT_DAMAGE_NORMAL ? _yellow : plain);
            }
        }

        private void Change(ref int seen, int counter, string word, float value)
        {
            if (seen == counter)
            {
                return;
            }

            seen = counter;
            var isRise = value >= 0;
            var label = Show([word, isRise ? "Add" : "Sub", .. Digits(value)],
                isRise ? _bar.m_kAnimClipStrengthen : _bar.m_kAnimClipWeaken);
            label.SetColor(isRise ? _rise : _fall);
            if (!isRise && LightOf(label) is { } light)
            {
                light.SetActive(true);
                light.Get<UISprite>()!.width = (int)WidthOf(label) + LightAround;
            }

            m_nBuffNum++;
        }

        private static float WidthOf(UIAtlasTypography row) =>
            row.m_kSpriteList.Sum(static sprite => sprite.Owner.Active ? sprite.width : 0);

        private static SceneObject? LightOf(UIAtlasTypography row) => MotorTools.FindRecursive(row.Owner, "Light").OrNull();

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
            LightOf(sprites)?.SetActive(false);
            label.Transform.LocalPosition = new Vector3(RoomFor(sprites, clip, m_nBuffNum > 0 ? m_fBuffInterval : 0), 0);
            var player = sprites.Owner.GetOrAdd<ClipPlayer>();
            player.Default = clip;
            player.Stop();
            player.Play();
            return sprites;
        }

        /// <summary>Where the number is halfway on its path, no other may lie.</summary>
        private Vector2 RoomFor(UIAtlasTypography sprites, PoseClip clip, float height)
        {
            Vector4 Halfway(string property) =>
                clip.Tracks.FirstOrDefault(track => track.Property == property)?.At(clip.Length / 2) ?? default;
            var (way, bar) = (Halfway("position"), _bar.Transform);
            var size = new Vector2(WidthOf(sprites), sprites.m_kSpriteList[0].height) * Halfway("scale").X;
            var place = (bar.LocalPosition.AsVector2() / bar.LocalScale.X) + new Vector2(way.X, way.Y + height);
            return new Vector2(0, height) + _room.Take(place, size / 2, clip.Length);
        }
    }
}
