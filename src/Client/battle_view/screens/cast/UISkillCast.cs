using System.Collections;
using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The battle stands still for a general's skill:
/// he sweeps in from his side, then a banner says what the skill does.
/// </summary>
public partial class UISkillCast : Component
{
    private const float WordComesAfter = 1;
    private const float WordStays = 1.25f;
    private const float LeavingSpeed = 1.5f;
    private const float WordX = 217.6f;
    private const float TalentX = -250;

    /// <summary>The kind of condition under which a second cast is a last will, not a stratagem.</summary>
    private const int FallenFriends = 9;

    private static readonly string[] _skillWords =
    [
        "QiangHua", "RuoHua", "ZhiLiao", "HuoJi", "LuoLei", "HaoLing", "WuShuang", "DuZhen", "JuYan",
        "FengZhen", "XuanBing", "BingJiang", "YuanJunJi", "TianBian", "QiBing", "JiangHun", "HuDun", "YiShang",
    ];

    private static readonly string[] _rageWords = ["Nu_Zhiliao", "Nu_Qianghua", "Nu_Ruohua", "Nu_Shanghai", "Nu_Chongfeng"];

    /// <summary>All that is seen before the description.</summary>
    [Layout] public SceneObject m_kShowRoot;
    [Layout] public SceneObject m_kDescRoot;
    [Layout] public UISprite m_kSkillBG;
    [Layout] public UILabel m_kSkillName;
    [Layout] public UILabel m_kSkillDesc;
    [Layout] public UILabel m_kSkillTitle;
    [Layout] public UILabel m_kWarriorName;
    [Layout] public SceneObject m_kWenziRoot;
    [Layout] public UIPicture m_kTexSkillType;
    [Layout] public UIPicture[] m_kFrameTexures = [];

    /// <summary>Each has the clips "left" and "right", for the side that the caster comes from.</summary>
    [Layout] public ClipPlayer[] m_kAnimatedObjs = [];
    [Layout] public SceneObject m_kShensuanFx;
    [Layout] public SceneObject m_kYijiFx;
    [Layout] public SceneObject m_kQiceFx;

    private int m_nSkillID;

    private static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    /// <param name="iCSVID">The caster's card; 0 when unknown.</param>
    /// <param name="strCardTexture">His picture.</param>
    /// <param name="nSkillID">A skill or a rage set.</param>
    /// <param name="nCasterGID">His id in the fight.</param>
    /// <param name="strCasterName">His name.</param>
    /// <param name="fDurationTime">Seconds until the description follows.</param>
    /// <param name="skinID">His skin.</param>
    /// <param name="nWarriorSkillID">His own skill, which this needn't be.</param>
    /// <param name="type">Which table the skill is of.</param>
    /// <param name="bShowFlag">This is the first skill of its cast.</param>
    public void Show(
        int iCSVID, string strCardTexture, int nSkillID, int nCasterGID, string strCasterName, float fDurationTime,
        int skinID, int nWarriorSkillID, SkillType type, bool bShowFlag)
    {
        m_kDescRoot.SetActive(false);
        if (Battle.GetCSVSkill(nSkillID, type) is not { } skill)
        {
            return;
        }

        var isRed = LogicDllInterface.GetSide(nCasterGID) == ESide.SIDE_Red;
        m_nSkillID = nSkillID;
        m_kSkillName.text = $"{skill.strName} - {strCasterName}";
        m_kSkillDesc.text = type == SkillType.RageSkill
            ? CSVRageSet.Instance().GetItem(nSkillID)?.strBrife ?? ""
            : skill.strBrife;
        (m_kSkillTitle.text, m_kWarriorName.text) = (skill.strName, strCasterName);
        m_kSkillBG.Sprite = isRed ? "skillcast" : "skillcast_opp";
        m_kShowRoot.SetActive(true);
        ShowWord(nSkillID, type);
        var card = new Card(iCSVID, 1, 0, skinID, 0, 0);
        ShowCaster(card, strCardTexture,
            new Cast(nSkillID, nCasterGID, fDurationTime, type, nSkillID == nWarriorSkillID, bShowFlag));
        _setFrameTextures(isRed);
        playAnim(nCasterGID);
        MotorTools.StartParticleEmitters(Owner);
        AudioPlayer.Play(AUDIO_TYPE.AT_CARD, "Audio/battlefield/skill/UISkillCardAppear", false, 1, null);
        StopAllRoutines();
        RunRoutine(WaitToPlay());
    }

    /// <summary>The skill's weather starts even if the description isn't shown.</summary>
    public void ShowSkillDesc(bool bShow, int skill_id, SkillType type)
    {
        m_kShowRoot.SetActive(false);
        m_kDescRoot.SetActive(bShow);
        var id = Battle.GetCSVSkill(skill_id, type)?.m_arrSkills.FirstOrDefault(static part => part?.nWeather > 0)?.nWeather ?? 0;
        if (CSVBattleWeather.Instance().GetItem(id) is { } weather)
        {
            var sound = CSVWeatherAudio.Instance().m_kItems.Values.FirstOrDefault(row =>
                row.nType == weather.nType && row.nLevel == weather.nLevel);
            BattleState.GetBattlefield()?.WeatherMgr?.Play((WeatherManager.WeatherType)weather.nType, sound?.strAudio ?? "");
        }
    }

    /// <summary>The picture of the word for what a part of a skill does; empty when there is none.</summary>
    public string getSkillDisplayTexture(int nSkillID, int nSkillIndex, int nCasterGID, SkillType type)
    {
        if (Battle.GetSkill(nSkillID, nSkillIndex, type) is not { } part)
        {
            DebugEx.LogError($"SkillCast cant find:{nSkillID} {nSkillIndex}");
            return "";
        }

        return part.sExDisplayFontPath.Length > 0 ? part.sExDisplayFontPath
            : (type == SkillType.RageSkill ? _rageWords : _skillWords).ElementAtOrDefault(part.nDisplayType - 1) is { } word
                ? $"UI/SkillText/{word}_Tex"
            : "";
    }

    public void playAnim(int nCasterGID)
    {
        var side = LogicDllInterface.GetSide(nCasterGID);
        var (clip, mirror) = side == ESide.SIDE_Red ? ("left", 1) : ("right", -1);
        m_kWenziRoot.Transform.LocalPosition = m_kWenziRoot.Transform.LocalPosition with { X = WordX * mirror };
        var atWork = TalentAtWork(side,
            BattleState.GetBattlefield()?.GetWarriors()?.GetWarriorByGlobalID(nCasterGID)?.GetCSVID() ?? 0);
        foreach (var talent in (ReadOnlySpan<SceneObject>)[m_kShensuanFx, m_kYijiFx, m_kQiceFx])
        {
            talent.Transform.LocalPosition = talent.Transform.LocalPosition with { X = TalentX * mirror };
            talent.SetActive(talent == atWork);
        }

        foreach (var player in m_kAnimatedObjs)
        {
            player.Default = player[clip]?.Clip;
        }

        MotorTools.ReplayAnimatioinForwards(m_kShowRoot, 1);
    }

    private SceneObject? TalentAtWork(ESide side, int card)
    {
        if (Battle.GetCardPassiveItemByCSVID(side, card, EPassiveSkill.ES_Yiji) is { } second
            && int.TryParse(second.strParams.Split('|')[0], CultureInfo.InvariantCulture, out var thousandths)
            && thousandths / 1000 == m_nSkillID && CSVSkillCondition.Instance().GetItem(second.nCondition) is { } condition)
        {
            return condition.nType == FallenFriends ? m_kYijiFx : m_kQiceFx;
        }

        return Battle.GetCardPassiveItemByCSVID(side, card, EPassiveSkill.ES_ShenSuan) is null ? null : m_kShensuanFx;
    }

    private void ShowWord(int skill, SkillType type)
    {
        var path = getSkillDisplayTexture(skill, 0, 0, type);
        m_kTexSkillType.Enabled = path.Length > 0 && RenderUtility.LoadUITextureColored(m_kTexSkillType, path, false);
        if (!m_kTexSkillType.Enabled)
        {
            DebugEx.LogError($"cant find skillDisplayType texture : {path}");
        }

        m_kTexSkillType.TakeOwnSize();
        m_kTexSkillType.color = Battle.GetSkill(skill, 0, type)?.fDisplayColor is [var r, var g, var b, ..] && r + g + b > 0
            ? new Color(r, g, b)
            : Color.White;
    }

    private void _setFrameTextures(bool isRed)
    {
        for (var i = 0; i < m_kFrameTexures.Length; i++)
        {
            BattlePictures.Load(m_kFrameTexures[i], $"UI/SkillCast/J_0{i + 1}_{(isRed ? "red" : "blue")}");
        }
    }

    private IEnumerator WaitToPlay()
    {
        yield return new WaitSeconds(WordComesAfter);
        AudioPlayer.Play(AUDIO_TYPE.AT_CARD, "Audio/battlefield/skill/UISkillTypeAppear", false, 1, null);
        yield return new WaitSeconds(WordStays);
        MotorTools.ReplayAnimatioinBackwards(m_kShowRoot, LeavingSpeed, false);
    }
}
