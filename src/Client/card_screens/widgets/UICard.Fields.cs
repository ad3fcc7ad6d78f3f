using Engine;
using Widgets;

namespace Client;

public partial class UICard
{
    [Layout] public SceneObject m_kCardFace;
    [Layout] public UIPicture m_kMain;
    [Layout] public UISprite m_kMilitype;
    [Layout] public UISprite m_kFacetionIcon;
    [Layout] public UILabel m_kLabSkillName;
    [Layout] public SceneObject m_kObjAtt;
    [Layout] public UILabel m_kLabWuli;
    [Layout] public UILabel m_kLabZhili;
    [Layout] public UILabel m_kLabBingli;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UISprite m_kUsingBgr;

    // The frame of most cards.
    [Layout] public SceneObject m_kNormalCard;
    [Layout] public UIPicture m_kOutline;
    [Layout] public UIPicture m_kNameBack;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public SceneObject normalEffect;
    [Layout] public UISprite normalEffectBg;
    [Layout] public UISprite normalEffectLevel1;
    [Layout] public UISprite normalEffectLevel2;
    [Layout] public UISprite normalEffectLevel3;

    // The frame of the third line. Its level badge also serves the shining stars.
    [Layout] public SceneObject m_kDisanxiCard;
    [Layout] public UISprite m_kTexDisanxiCountry;
    [Layout] public UILabel m_kLabDisanxiCountry;
    [Layout] public UILabel m_kLabDisanxiName;
    [Layout] public UILabel m_kLabDisanxiLevel;
    [Layout] public SceneObject disanxiEffect;
    [Layout] public UISprite disanxiEffectBg;
    [Layout] public UISprite disanxiEffectLevel1;
    [Layout] public UISprite disanxiEffectLevel2;
    [Layout] public UISprite disanxiEffectLevel3;

    // The frame of the shining stars.
    [Layout] public SceneObject m_kStarTelecomCard;
    [Layout] public UISprite m_kTexStarTelecomCountry;
    [Layout] public SceneObject m_kPowerGround;
    [Layout] public UILabel m_kLabStarTelecomCountry;
    [Layout] public UILabel m_kLabStarTelecomName;
    [Layout] public UILabel m_kLabStarTelecomLevel;

    // Four rows of passive skills.
    [Layout] public SceneObject[] m_kPassiveSkill;
    [Layout] public UILabel[] m_kLabPassiveSkill;
    [Layout] public UISprite[] m_kTexPassiveSkillBg;
    [Layout] public UILabel[] m_labPassiveSkill;

    [Layout] public UIGridBox m_kStarGrid;
    [Layout] public List<SceneObject> m_kListJueXingStar;
    [Layout(Optional = true)] public SceneObject? m_kLock;
    [Layout] public SceneObject m_kCheckBox;
    [Layout] public UISprite m_kCheckSpr;

    [Layout] public SceneObject m_kLightEffectRoot;
    [Layout] public SceneObject m_kDiaomndCardFx;
    [Layout] public SceneObject m_kDisanxiGoldenFx;
    [Layout] public SceneObject m_kStarTelecomGoldenFx;

    /// <summary>Holds what a screen adds for one card; it is emptied when another card comes.</summary>
    [Layout] public SceneObject m_kObjExternalPb;
}
