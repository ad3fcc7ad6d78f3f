using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

// How the caster appears: as his picture, as his big card, or for the finest generals briefly as a figure of light.
public partial class UISkillCast
{
    private const int DiamondQuality = 5;
    private const int ShiningStarQuality = 6;
    private const int RebelSubQuality = 3;
    private const int EdgeDepth = 20;

    [Layout] public SceneObject m_kSkillRoot;
    [Layout] public UIPicture m_kCard;
    [Layout] public SceneObject m_kOBJCardPos;
    [Layout] public SceneObject m_kDisanxiCardRoot;
    [Layout] public SceneObject m_kShiningStarRoot;
    [Layout] public UIPicture m_kTexShiningStar;

    private UIRemoteCard? m_kBigCard;
    private SceneObject? m_kFXMain;
    private string m_strFXMain = "";
    private SceneObject? m_kRageFx;

    private readonly record struct Cast(int Skill, int Caster, float Seconds, SkillType Type, bool IsOwnSkill, bool IsFirst);

    private void ShowCaster(Card card, string picture, Cast cast)
    {
        var row = CSVCard.Instance().GetItem(card.GetCsvId());
        var isBigCard = row is { nQuality: DiamondQuality, nSubQuality: RebelSubQuality };
        var shines = row is { nQuality: ShiningStarQuality } && (cast.IsOwnSkill || cast.Type == SkillType.RageSkill);
        m_kDisanxiCardRoot.SetActive(isBigCard);
        m_kShiningStarRoot.SetActive(shines);
        m_kSkillRoot.SetActive(!isBigCard && !shines);
        if (isBigCard)
        {
            ShowBigCard(card, cast);
        }
        else if (shines)
        {
            ShowShiningStar(row!.strPortrait, cast);
        }
        else
        {
            ShowPicture(card, picture, cast.Skill);
        }
    }

    private void ShowPicture(Card card, string picture, int skill)
    {
        var cards = SYSCardSystem.Instance();
        var isRebel = cards.IsRebelFateCard(card.GetCsvId());
        if (isRebel)
        {
            card.SetRebelFateSkill(skill);
        }

        var effect = isRebel || card.GetSkinId() != 0
            ? cards.GetCardSpecialEffect0Path(card)
            : CSVCardSpecial.Instance().GetItem(card.GetCsvId())?.strFX ?? "";
        if (effect != m_strFXMain)
        {
            Scenes.Destroy(m_kFXMain);
            m_kFXMain = effect.Length == 0 ? null : BattlePictures.AddEffect(m_kOBJCardPos, effect, m_kCard.depth + 1);
            m_strFXMain = effect;
        }

        // No effect has a picture of its own: it plays over his.
        RenderUtility.LoadUITextureColoredORDefult(m_kCard, cards.GetCardRealIconBySkinID(picture, false, card.GetSkinId()),
            "Character/Card/who", false);
    }

    private void ShowBigCard(Card card, Cast cast)
    {
        var face = m_kBigCard = m_kBigCard.OrNull() ?? UICardFactory.RemoteCardIn(m_kDisanxiCardRoot);
        card.SetRebelFateSkill(cast.Skill);
        face?.SetReomoteCard(card, null, null, EBigCardDisplayType.DT_Big);
        face?.Owner.GetBelow<UICard>()?.SkillCastHide();
        if (CSVSkill.Instance().GetItem(cast.Skill)?.strCastFx.Split('|') is [var edge, var effect])
        {
            DebugEx.Log($"Skill ID is {cast.Skill}");
            Scenes.Destroy(BattlePictures.AddEffect(m_kDisanxiCardRoot, edge, EdgeDepth), cast.Seconds);
            LoadSkillCastFx(m_kDisanxiCardRoot, effect, cast.Seconds);
        }
    }

    private void ShowShiningStar(string portrait, Cast cast)
    {
        BattlePictures.Load(m_kTexShiningStar, portrait);
        if (cast.Type == SkillType.NormalSkill
            && CSVSkill.Instance().GetItem(cast.Skill) is { strShiningStarCastFx.Length: > 0 } skill)
        {
            Dress(LoadSkillCastFx(m_kShiningStarRoot, skill.strShiningStarCastFx, cast.Seconds), "JueSeCard",
                m_kTexShiningStar.Texture);
        }
        else if (cast is { Type: SkillType.RageSkill, IsFirst: true }
            && CSVRageSet.Instance().GetItem(cast.Skill) is { strCastFx.Length: > 0 } rage)
        {
            LoadRagerSkillCastFx(rage.strCastFx, cast);
        }
    }

    // It takes the whole screen: of all windows only this one is drawn meanwhile.
    private SceneObject? LoadSkillCastFx(SceneObject caster, string path, float seconds)
    {
        var effect = BattlePictures.AddEffect(caster, path, EdgeDepth);
        if (effect != null && Game.Instance() is { } game)
        {
            Owner.SetLayerBelow(Layers.NewUI1);
            game.RunRoutine(_DestroySkillCastFx(effect, game.UiCamera.OrNull()?.Get<Camera>(), seconds));
        }

        return effect;
    }

    private IEnumerator _DestroySkillCastFx(SceneObject effect, Camera? windows, float waitTime)
    {
        var drawn = windows.OrNull()?.LayerMask ?? 0;
        windows.OrNull()?.LayerMask = (1 << Layers.NewUI1) | (1 << Layers.BlackFrame);
        yield return new WaitSeconds(waitTime);
        windows.OrNull()?.LayerMask = drawn;
        Scenes.Destroy(effect);
        Tk.DestroyAllChildren(m_kExSkillFxPb);
        Tk.DestroyAllChildren(m_kExEdgeFxPb);
        m_kDisanxiCardRoot.OrNull()?.SetActive(false);
    }

    private void LoadRagerSkillCastFx(string path, Cast cast)
    {
        Scenes.Destroy(m_kRageFx);
        var bar = BattleState.GetBattlefield()?.GetUIHPMgr()?.BarOf(cast.Caster)?.Owner;
        m_kRageFx = BattlePictures.AddEffect(bar ?? Owner, path, EdgeDepth);
        m_kRageFx.OrNull()?.Transform.LocalPosition = new Vector3(0, 33, 0);
        Dress(m_kRageFx, "NuQiBaoZi", m_kTexSkillType.Texture);
        Dress(m_kRageFx, "NuQiCardtouxiang1", m_kTexShiningStar.Texture);
        Scenes.Destroy(m_kRageFx, cast.Seconds);
    }

    private static void Dress(SceneObject? effect, string name, Texture? picture)
    {
        foreach (var part in MotorTools.FindRecursive(effect, name)?.GetAllBelow<Drawable>(true) ?? [])
        {
            part.Material.OrNull()?.MainTexture = picture ?? part.Material!.MainTexture;
        }
    }
}
