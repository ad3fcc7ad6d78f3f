using Engine;

namespace Client;

/// <summary>
/// Tints what is below it while a skill is shown:
/// dark for onlookers, bright for the caster, flickering for the targets.
/// </summary>
public class FadeBlackCtrl : Component
{
    public enum FadeOP
    {
        FS_NORMAL_TO_DARK,
        FS_DARK_TO_NORMAL,
        FS_LIGHTNING,
        FS_FIRE,
        FS_STRENGTHEN,
        FS_WEAKEN,
        FS_CURE,
        FS_BRIGHT,
        FS_HAOLING,
        FS_NONE,
    }

    public const string FadingShader = "MRVM/TV/Texture Fade Black";

    private const float SecondsToFade = .25f, SecondsOfFlicker = 5;

    /// <summary>
    /// More than three flashes in a second can cause a seizure, and the targets' colours change up to seven times. So they are
    /// followed late, by this many real seconds. Lightning and fire light up quickly and go slowly, all others do both slowly.
    /// </summary>
    private const float LagOfLight = .08f, LagAfterLight = .15f, Lag = .2f;

    private static readonly Color m_kDarkColor = new(.35f, .35f, .35f), _gold = new(2, 2, 0), _flash = new(5.35f, 5.35f, 6.8f),
        _white = Color.White;

    /// <summary>By <see cref="FadeOP"/>.</summary>
    private static readonly Fade[] _fades =
    [
        new((SecondsToFade, m_kDarkColor)),
        new((SecondsToFade, _white)),
        new((0, new(2.35f, 2.35f, .8f)), (.05f, new(.335f, .35f, 1.8f)), (.1f, _flash), (.15f, new(.335f, .35f, 4.8f)),
            (.7f, new(.335f, .35f, 4.8f)), (.85f, _flash)),
        new((0, new(2.35f, .35f, .8f)), (.2f, new(.335f, .35f, .8f)), (.5f, new(5.35f, .35f, .8f)), (.9f, new(.335f, .35f, .8f))),
        Fade.Between(_gold, _white),
        Fade.Between(new(.165f, 1, 1), Color.Blue),
        Fade.Between(new(.823f, 1, .165f), _white),
        Fade.Between(new(2, 2, 2), new(2, 2, 2)),
        Fade.Between(_gold, new(1, 1, 0)),
    ];

    private static readonly string[] _shaders = [FadingShader, "TV/TV terrain"];

    private readonly List<Material> m_kMats = [];
    private float m_fFadeTick;
    private FadeOP m_eState = FadeOP.FS_NONE;
    private Color _before = _white, _shown = _white;
    private bool m_bRecvMSG = true;

    public static FadeOP GetFadeTypeBySkillID(int nSkillID, int nSkillIndex, SkillType type)
    {
        if (SYSBattleSystem.Instance().GetSkill(nSkillID, nSkillIndex, type) is not { } skill)
        {
            DebugEx.LogError($"can't find skill: {nSkillID}");
            return FadeOP.FS_FIRE;
        }

        return (SKILLTEXT)skill.nDisplayType switch
        {
            SKILLTEXT.ST_QIANGHUA => FadeOP.FS_STRENGTHEN,
            SKILLTEXT.ST_RUOHUA => FadeOP.FS_WEAKEN,
            SKILLTEXT.ST_HUIFU => FadeOP.FS_CURE,
            SKILLTEXT.ST_HUOJI => FadeOP.FS_FIRE,
            SKILLTEXT.ST_HAOLING => FadeOP.FS_HAOLING,
            _ => FadeOP.FS_LIGHTNING,
        };
    }

    public void SetRecieveMSG(bool bNotFade) => m_bRecvMSG = bNotFade;

    public void SetFadeOp(FadeOP eFadeOp) => (m_fFadeTick, m_eState, _before) = (0, eFadeOp, _shown);

    public void OnMSGObjectFadeBlack(FadeOP eFadeOp)
    {
        if (m_bRecvMSG)
        {
            SetFadeOp(eFadeOp);
        }
    }

    protected override void OnCreated() => this.Listen<FadeOP>(MessageName.MN_ObjectFadeBlack, OnMSGObjectFadeBlack);

    /// <summary>Those that shared a material share its copy, and so are still drawn together.</summary>
    protected override void OnFirstFrame()
    {
        var tinted = Owner.GetAllBelow<Drawable>().Where(drawn =>
            drawn.Enabled && _shaders.Contains(drawn.SharedMaterial.OrNull()?.Shader.Name));

        // The general's figure goes first: the copy is his, and his soldiers wear it already.
        foreach (var alike in tinted.OrderBy(drawn => drawn is not BakedDrawable).GroupBy(drawn => drawn.SharedMaterial).ToList())
        {
            m_kMats.Add(alike.First().Material!);
            alike.Skip(1).ToList().ForEach(drawn => drawn.SharedMaterial = m_kMats[^1]);
        }
    }

    /// <summary>The last colour stays.</summary>
    protected override void OnEveryFrame()
    {
        if (m_eState == FadeOP.FS_NONE)
        {
            return;
        }

        var fade = _fades[(int)m_eState];
        if (fade.m_bLoop)
        {
            // No quicker than real time: at double speed there would be twice as many flashes.
            m_fFadeTick += MathF.Min(FrameTime.Delta, FrameTime.RealDelta);
            var colour = fade.GetColor(m_fFadeTick);
            var lag = m_eState switch
            {
                FadeOP.FS_BRIGHT => 0,
                FadeOP.FS_LIGHTNING or FadeOP.FS_FIRE => colour.R > _shown.R ? LagOfLight : LagAfterLight,
                _ => Lag,
            };
            _shown = Color.Lerp(_shown, colour, lag > 0 ? 1 - MathF.Exp(-FrameTime.RealDelta / lag) : 1);
        }
        else
        {
            // From the colour that is shown: else the field flashes up between two quick skills, and targets darken at the end.
            m_fFadeTick += FrameTime.Delta;
            _shown = Color.Lerp(_before, fade.GetColor(m_fFadeTick), m_fFadeTick / SecondsToFade);
        }

        foreach (var material in m_kMats)
        {
            material.SetColor("_FadeColor", _shown);
        }

        m_eState = m_fFadeTick > (fade.m_bLoop ? SecondsOfFlicker : SecondsToFade) ? FadeOP.FS_NONE : m_eState;
    }

    /// <summary>Colours over time; above 1 they brighten.</summary>
    private sealed class Fade(params (float fTime, Color kClr)[] m_lsData)
    {
        public readonly bool m_bLoop = m_lsData.Length > 1;

        public static Fade Between(Color one, Color other) => new((0, one), (.1f, other), (.2f, one), (.3f, other));

        public Color GetColor(float fTime)
        {
            fTime %= m_lsData[^1].fTime;
            for (var i = 1; i < m_lsData.Length; i++)
            {
                if (fTime <= m_lsData[i].fTime)
                {
                    var (from, to) = (m_lsData[i - 1], m_lsData[i]);
                    return Color.Lerp(from.kClr, to.kClr, (fTime - from.fTime) / (to.fTime - from.fTime));
                }
            }

            return m_lsData[^1].kClr;
        }
    }
}
