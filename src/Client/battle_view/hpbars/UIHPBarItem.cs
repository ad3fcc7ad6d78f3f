using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>The bar over one warrior: who he is, what is left of his troop, and what happens to it.</summary>
public partial class UIHPBarItem : Component
{
    public enum COLOR { RED, GREEN }

    /// <summary>Metres over the commander's feet; and from how far away it isn't shown.</summary>
    private const float Above = 4.5f, Furthest = 150;

    /// <summary>
    /// Metres to the top of a general's hat, and how much higher than its shots an engine's pennant flies;
    /// the units that the body keeps over that; and how often a second it makes way.
    /// </summary>
    private const float HatHeight = 8.2f, PennantHeight = 2, OverTheHat = 12, Yielding = 8;

    /// <summary>Across a bar, and from its middle to the edge of its line of words, or to the foot of an upright name.</summary>
    private const float Wide = 94, WithWords = 22, OverSign = 13;

    /// <summary>Where the sign of the arm stands beside the middle, and an upright name over it.</summary>
    private const float SignX = -42, HalfALetter = 9;

    /// <summary>Words over a bar lie over all bars but under the screen's plates; the call to arms over everything.</summary>
    private const int WordsDepth = 60, CallQueue = 3900;

    /// <summary>By <see cref="DamageNumLogic.AnimType"/>.</summary>
    [Layout] public PoseClip[] m_kAnimClips = [];
    [Layout] public PoseClip m_kAnimClipCure = null!;
    [Layout] public PoseClip m_kAnimClipStrengthen = null!;
    [Layout] public PoseClip m_kAnimClipWeaken = null!;
    [Layout] public SceneObject m_kBody;
    [Layout] public Vector3 m_kUprightNameAt;
    [Layout] public UILabel m_kName = null!;
    [Layout] public UILabel m_kLabelWuli = null!;
    [Layout] public UISprite m_kBackGround = null!;
    [Layout] public UISprite m_kSkillTargetFlag = null!;
    [Layout] public UIHPCellsMgr m_kHPCellsMgr = null!;
    [Layout] public SceneObject m_kLabelDmgNumParent = null!;
    [Layout] public UIPicture m_kTexMiliType = null!;
    [Layout] public Vector3 m_kFxPos;
    [Layout] public Vector3 m_kFxScale;
    [Layout] public SceneObject m_kChargeObj = null!;
    [Layout] public UIPicture m_kChargeBb = null!;
    [Layout] public List<UIPicture> m_kChargeNums = [];
    [Layout] public UIGridBox m_kNumGrid = null!;

    private readonly Dictionary<string, SceneObject?> m_kFxs = [];
    private DamageNumLogic? m_kDamageLogic;
    private Warrior? m_kWarrior;
    private bool m_bInUse = true;
    private float _overHat;
    private Vector2 _way;

    /// <summary>The bar's own place before it is rounded: two roundings would make the words tremble.</summary>
    private Vector2 _seen;
    private bool _comesBack;

    /// <summary>The warrior has a unit skill.</summary>
    public bool m_bUnitSkill { get; private set; }

    /// <summary>Where the body would stand if no other were in its way, in the units of its layout.</summary>
    public Vector2 WantedPlace => (_seen / Transform.LocalScale.X) + new Vector2(0, _overHat);

    /// <summary>What its body takes up to each side of its middle, under and over it.</summary>
    public float ReachAside { get; private set; } = Wide / 2;

    public float ReachDown => WithWords;

    public float ReachUp => MathF.Max(WithWords, OverSign + UprightName);

    public float UprightName { get; private set; }

    /// <summary>How much of it a number at this distance from its middle would hide.</summary>
    public float Covered(Vector2 apart, Vector2 reach)
    {
        var strip = NumberRoom.Shared(apart, reach + new Vector2(ReachAside, UprightName > 0 ? OverSign : WithWords));
        var name = new Vector2(SignX, OverSign + (UprightName / 2));
        return strip + (UprightName > 0
            ? NumberRoom.Shared(apart - name, reach + new Vector2(HalfALetter, UprightName / 2))
                + NumberRoom.Shared(apart + new Vector2(0, WithWords - OverSign), reach + new Vector2(ReachAside, OverSign))
            : 0);
    }

    /// <summary>Lets the body glide aside and up by this much, out of the way of other bars and of the screen's panels.</summary>
    public void MakeWay(Vector2 way)
    {
        _way = Vector2.Lerp(_way, way, MathF.Min(1, Haste(Yielding)));
        _comesBack = false;
        var pixels = _seen + ((_way + new Vector2(0, _overHat)) * Transform.LocalScale.Y);
        var shift = new Vector3(MathF.Round(pixels.X), MathF.Round(pixels.Y), 0) - Transform.LocalPosition;
        m_kBody.Transform.LocalPosition = shift / Transform.LocalScale.Y;
    }

    // A bar that comes back, as those of a skill's targets do, takes its place at once: on the way its words would lie on others.
    private float Haste(float perSecond) => _comesBack ? 1 : perSecond * FrameTime.Delta;

    public static void DrawOverScreen(SceneObject effect) =>
        Array.ForEach(effect.GetAllBelow<Drawable>(true), static piece => piece.Material.OrNull()?.Queue = CallQueue);

    public void SetGlobalIndex(int nGlobalIndex, bool unitSkill) =>
        (m_kWarrior, m_bUnitSkill) = (Battlefield.Find(nGlobalIndex), unitSkill);

    /// <summary>A bar out of use stays hidden.</summary>
    public void SetInUse(bool bInUse) => Owner.SetActive(m_bInUse = bInUse);

    public void LogicShow() => SetLogicShown(true);

    public void LogicHide() => SetLogicShown(false);

    public void SetLogicShown(bool shown)
    {
        if (m_kDamageLogic is not null && m_bInUse)
        {
            Owner.SetActive(shown);
            Place();
        }
    }

    public void ShowSkillTargetFlag(bool bShow, COLOR eClr)
    {
        m_kSkillTargetFlag.Owner.SetActive(bShow);
        m_kSkillTargetFlag.Sprite = eClr == COLOR.GREEN ? "green" : "red";
    }

    /// <summary>One that is still playing isn't started again.</summary>
    public void PlaySpecialFx(string fx)
    {
        if (m_kDamageLogic is null || string.IsNullOrEmpty(fx))
        {
            return;
        }

        if (!m_kFxs.TryGetValue(fx, out var effect)
            && (effect = m_kFxs[fx] = MotorTools.AddChild(m_kBody, ResourceMgr.SyncLoadResource(fx, true, false))) != null)
        {
            effect.SetLayerBelow(Owner.Layer);
            UIManager.Instance().SetUICustomWidget(effect, WordsDepth);
            (effect.Transform.LocalPosition, effect.Transform.LocalScale) = (m_kFxPos, m_kFxScale);
        }

        effect.OrNull()?.SetActive(true);
    }

    protected override void OnFirstFrame()
    {
        m_kSkillTargetFlag.Owner.SetActive(false);
        if (m_kWarrior is not null)
        {
            m_kDamageLogic = new DamageNumLogic(this, m_kWarrior, Owner.GetAbove<UIHPBarMgr>()!.Numbers);
            ShowWho(m_kWarrior);
            SplitLife(m_kWarrior);
            Place();
        }
    }

    protected override void OnEveryFrame()
    {
        if (m_kWarrior is null)
        {
            Owner.SetActive(false);
            return;
        }

        ShowLife(m_kWarrior);
        ShowAttribute(m_kWarrior);
        ShowCharge(m_kWarrior);
        Place();
        m_kDamageLogic!.Update();
    }

    /// <summary>Words and numbers that were cut off don't begin again when it comes back.</summary>
    protected override void OnSwitchedOff()
    {
        _comesBack = true;
        m_kDamageLogic?.HideDamageLabel();
        foreach (var effect in m_kFxs.Values)
        {
            effect.OrNull()?.SetActive(false);
        }
    }

    private void Place()
    {
        if (Camera.Main.OrNull() is { } camera && m_kWarrior is not null)
        {
            var seen = camera.WorldToScreen(m_kWarrior.GetPos() + (Vector3.UnitY * Above));
            var height = m_kWarrior.IsCreature() ? PennantHeight * m_kWarrior.AttackHeight : HatHeight;
            var hat = camera.WorldToScreen(m_kWarrior.GetPos() + (Vector3.UnitY * height));
            _overHat = Math.Clamp((hat.Y - seen.Y) / Transform.LocalScale.X, 0, Furthest) + OverTheHat;
            _seen = seen.Z is > 0 and < Furthest
                ? new Vector2(seen.X - (View.Width / 2), seen.Y - (View.Height / 2))
                : new Vector2(0, -View.Height);
            Transform.LocalPosition = new Vector3(MathF.Round(_seen.X), MathF.Round(_seen.Y), 0);
        }
    }
}
