using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>The picture of the card, and the effects on it.</summary>
public partial class UICard
{
    private const string DefaultArt = "Character/Card/who";
    private const int ArtEffectDepth = 6;
    private const int FrameEffectDepth = 8;

    /// <summary>By the card's column nEffect.</summary>
    private static readonly Dictionary<int, Wave> _waves = new()
    {
        [1] = new("MRVM/TV/Normal Wave Additive", "UI/Card/mask1", new(0.5f, 0.5f, -2, 3), new(-25, 1, -1, 1)),
        [2] = new("MRVM/TV/Normal Wave", "UI/Card/Waterbump", new(1, 1, -2, 3), new(-1, -1, -1, 1)),
    };

    /// <summary>Holders whose effect has been asked for: one that doesn't load isn't tried again.</summary>
    private readonly HashSet<SceneObject> _loaded = [];

    /// <summary>Of a skin or a defied fate. It plays over the picture, since no effect has one of its own.</summary>
    private SceneObject? m_kFXMain;
    private string m_strFXMain = "";

    public void SetFxActive(bool bActive)
    {
        SetBigCardFX(bActive);
        m_kLightEffectRoot.SetActive(bActive);
        m_kFXMain.OrNull()?.SetActive(bActive);
    }

    public void SetBigCardFX(bool bActive) => m_kDiaomndCardFx.SetActive(bActive);

    /// <summary>The effect that the card's talents earn it, whichever skill it has.</summary>
    public string GetCardSpecialEffect0Path()
    {
        if (m_kCard is not { CsvCard: { } own } card)
        {
            return "";
        }

        var reached = card.GetRebelFateTalent()?.values?.LastOrDefault()?.key ?? 0;
        var path = (Talent(own.id) ?? Talent(own.nParentID)) is { } talent
            ? card.Quality() == CardLook.ShiningStar ? talent.strFxStarShining : talent.strFX
            : CSVCardSpecial.Instance().GetItem(own.id)?.strFX ?? "";
        return Cards.GetCardRealEffectBySkinID(path, card.GetSkinId());

        CSVRebelFate.Item? Talent(int id) =>
            CSVRebelFate.Instance().m_kItems.Values.LastOrDefault(row => row.nCardID == id && row.strFX.Length > 0
                && row.nTalentID <= reached);
    }

    private void AddOnce(SceneObject holder, string effect)
    {
        if (_loaded.Add(holder))
        {
            UIEffects.Add(holder, effect, FrameEffectDepth);
        }
    }

    private void ShowArt(Card card, CSVCard.Item row)
    {
        PlaceArt();
        var wave = _waves.GetValueOrDefault(row.nEffect);
        if (row.nEffect != 0 && wave is null)
        {
            return;
        }

        ShowArtEffect(wave is null ? Cards.GetCardSpecialEffect0Path(card) : "");
        var material = m_kMain.material;
        RenderUtility.LoadUITextureColoredORDefult(m_kMain, Cards.GetCardRealIconBySkinID(row.strCard, false, card.GetSkinId()),
            DefaultArt, true);
        if (wave is not null)
        {
            material = material?.Shader.Name == wave.Shader ? material : new Material(wave.Shader);
            material.Values.Set("_MainTex", m_kMain.Texture);
            material.Values.Set("_BumpMap", ResourceMgr.SyncLoadResourceBase<Texture>(wave.Bumps, false, true, null));
            material.Values.Set("_BumpTiling", wave.Tiling);
            material.Values.Set("_BumpDirection", wave.Direction);
            m_kMain.material = material;
        }
    }

    private void ShowArtEffect(string effect)
    {
        if (effect == m_strFXMain)
        {
            return;
        }

        Scenes.Destroy(m_kFXMain);
        m_strFXMain = effect;
        m_kFXMain = effect.Length > 0 ? UIEffects.Add(FrameObject, effect, ArtEffectDepth) : null;
        if (m_kFXMain != null)
        {
            m_kFXMain.Transform.LocalScale = new Vector3(_frame == _thirdLine ? 1.69f : 1.68f);
        }
    }

    private void ShowFrameEffects(Card card, CSVCard.Item row)
    {
        var isGeneral = row.nType != (int)ECardType.CT_Res;
        var light = isGeneral ? Cards.LightLevel(card) : 0;
        m_kLightEffectRoot.SetActive(light > 0);
        if (light > 0)
        {
            AddOnce(m_kLightEffectRoot, "Effect/Card/FxUIBigCard_paitexiao");
            for (var level = 1; level <= CardLook.LightLevels; level++)
            {
                MotorTools.FindRecursive(m_kLightEffectRoot, $"{level}")?.SetActive(level == light);
            }
        }

        var glitters = isGeneral && card.Quality() >= CardLook.Diamond;
        m_kDiaomndCardFx.SetActive(glitters);
        if (glitters)
        {
            AddOnce(m_kDiaomndCardFx, "Effect/Card/FxUiCar_ZuanShiKaKuang");
        }
    }

    private sealed record Wave(string Shader, string Bumps, Vector4 Tiling, Vector4 Direction);
}
