using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The picture of a rune: alone, large or small, or as a row of a list.</summary>
public class UIRuneIcon : UIDragBaseItem
{
    public const int Max_Quality_Count = 5;

    private const string QualityEffect = "Fx/UI/Rune/fx_UI_BingFu_01";
    private const float SmallEffect = 0.8055f;

    private static readonly Vector3 _levelAlone = new(27, 0, 0);
    private static readonly Vector3 _frameAlone = new(81, 81, 0), _frameInList = new(65, 65, 0);
    private static readonly Vector3 _emblemAlone = new(72, 72, 0), _emblemInList = new(58, 58, 0);

    [Layout] public SceneObject m_kObjIcon;
    [Layout] public UISprite m_kSpritePos;
    [Layout] public UIPicture m_kTexSet;
    [Layout] public SceneObject m_kObjFx;
    [Layout] public SceneObject m_kObjSingle;
    [Layout] public UISprite m_kSpriteSelect;
    [Layout] public SceneObject m_kObjBorder;
    [Layout] public UISprite m_kSpriteQuality;
    [Layout] public SceneObject m_kObjLevel;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public SceneObject m_kObjLock;
    [Layout] public SceneObject m_kObjInTroop;
    [Layout(Optional = true)] public SceneObject? m_kObjHighlight;
    [Layout] public SceneObject m_kObjPlan;

    private RuneInfo? m_kRune;
    private int m_nStyle;
    private int m_nSet;
    private int m_nPos;
    private int m_nQuality;
    private bool m_bInTroop;
    private bool m_bShowPlan;
    private SceneObject? _effect;

    public enum ERuneIconStyle
    {
        /// <summary>Large, as it stands alone.</summary>
        Single = 0,

        /// <summary>Small, in the frame of its quality.</summary>
        Border = 1,
    }

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    public void SetRune(RuneInfo? kRune, int nStyle)
    {
        Take(kRune, nStyle);
        if (kRune is not null)
        {
            Owner.SetActive(true);
        }

        refreshUI();
    }

    public void SetRuneByGuid(int iGuid, int nStyle)
    {
        Take(Runes.GetOneRune(iGuid), nStyle);
        Owner.SetActive(true);
        refreshUI();
    }

    public override void RefreshData()
    {
        if (Data is UIRuneIconData { rune: { } rune } row)
        {
            Take(rune, row.style);
            (m_bShowPlan, m_bInTroop) = (row.isShowPlan, Runes.GetRuneTroopPos(rune.Guid, false) != -1);
            Owner.Name = $"Rune{rune.Guid}";
            refreshUI();
        }
    }

    public override void OnDragSelect(bool bSelect) => m_kObjHighlight.OrNull()?.SetActive(bSelect);

    public void SetIconSelectActive(bool bSelected, int nPos)
    {
        m_kSpriteSelect.Owner.SetActive(bSelected);
        if (bSelected)
        {
            m_kSpriteSelect.Transform.LocalEuler = SYSRuneSystem.PosRotation[nPos - 1];
        }
    }

    public void SetLevelActive(bool bActive) => m_kObjLevel.SetActive(bActive);

    public static void SetPicSize(UIWidget widget, Vector3 size) => widget.SetSize((int)size.X, (int)size.Y);

    /// <summary>Leaves taps to what the icon stands on.</summary>
    public void IgnoreTaps() => Owner.Get<BoxCollider>()?.Enabled = false;

    private void Take(RuneInfo? rune, int style)
    {
        (m_kRune, m_nStyle) = (rune, style);
        if (rune is not null)
        {
            (m_nSet, m_nPos, m_nQuality) = (rune.Set, rune.Pos, rune.Quality);
        }
    }

    private void refreshUI()
    {
        var isAlone = m_nStyle == (int)ERuneIconStyle.Single;
        m_kObjIcon.SetActive(m_kRune is not null);
        m_kObjLevel.SetActive(false);
        m_kObjLock.SetActive(false);
        m_kObjInTroop.SetActive(m_bInTroop);
        m_kObjSingle.SetActive(isAlone);
        m_kObjBorder.SetActive(!isAlone);
        m_kSpriteSelect.Owner.SetActive(false);
        ShowEffect(m_kRune is not null && m_nQuality == Max_Quality_Count, isAlone);
        if (m_kRune is not { } rune)
        {
            m_kObjPlan.SetActive(false);
            return;
        }

        var level = rune.GetRuneLevel();
        m_kObjLevel.SetActive(level > 0);
        m_kObjLevel.Transform.LocalPosition = isAlone ? _levelAlone : default;
        m_kObjLock.SetActive(!isAlone && rune.Locked);
        SetPicSize(m_kSpritePos, isAlone ? _frameAlone : _frameInList);
        SetPicSize(m_kTexSet, isAlone ? _emblemAlone : _emblemInList);
        m_kSpriteQuality.Sprite = $"icon_BingFu_Back0{m_nQuality}_Tex";
        m_kLabLevel.text = $"+{level}";
        m_kSpritePos.Sprite = $"icon_BingFu_Big0{m_nQuality}_Tex";
        m_kSpritePos.Transform.LocalEuler = SYSRuneSystem.PosRotation[m_nPos - 1];
        RenderUtility.LoadUITextureColoredORDefult(m_kTexSet, Runes.GetRuneSetIconTex(m_nSet), "UI/Bg/Transparent", true);
        m_kObjPlan.SetActive(m_bShowPlan && rune.GetPlanCount() > 0);
    }

    // Loaded for the first rune that has it, since a full bag shows dozens that don't.
    private void ShowEffect(bool isShown, bool isAlone)
    {
        if (isShown && _effect == null)
        {
            _effect = UIEffects.Add(m_kObjFx, QualityEffect, m_kTexSet.depth + 1);
        }

        m_kObjFx.SetActive(isShown);
        m_kObjFx.Transform.LocalScale = isAlone ? Vector3.One : new Vector3(SmallEffect, SmallEffect, 1);
    }

    /// <summary>A row of a list of runes.</summary>
    public class UIRuneIconData
    {
        public RuneInfo? rune;
        public int style;
        public bool isShowPlan;

        /// <summary>The higher, the earlier in a list that shows one kind of attribute.</summary>
        public int attrFilterSort;
    }
}
