using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;
using Desc = velmorprotocol.WarriorDesc;

namespace Client;

/// <summary>What the screen tells of the two sides: powers, heads, and a name over every troop.</summary>
public partial class UIBuzhenNew
{
    private const int FirstGoalWithShare = 3;
    private const int CampOfTheBoss = 5;

    [Layout] public SceneObject m_kObjHP;
    [Layout] public UIBuzhenBarItem m_kHPItem;
    [Layout] public UILabel m_kLabExtraType;
    [Layout] public UILabel m_kLabExtraValue;
    [Layout] public UILabel m_kLevelTime;

    /// <summary>Where the battle is fought.</summary>
    [Layout] public UILabel m_kLabPlace;

    /// <summary>Under his generals: the player against whom it is fought.</summary>
    [Layout] public UILabel m_kLabRival;

    /// <summary>Under the banner: what the weather will do in this place.</summary>
    [Layout] public UILabel m_kLabForecast;

    private readonly List<UIBuzhenBarItem> m_kListHPItemRed = [];
    private readonly List<UIBuzhenBarItem> m_kListHPItemBlue = [];
    private readonly List<Vector2> _plates = [];
    private UICommonVS? m_kPanelVS;
    private UIUnitSkill? m_kPanelUnitSkill;
    private UIScript? _bossHealth;

    public void RefreshHead()
    {
        var unitSkills = Formation.GetBuzhenWarriorSkillDatas(ESide.SIDE_Red);
        ShowNames(m_kListHPItemRed, ESide.SIDE_Red, ExWarriorType.CAMP_Friend, unitSkills);
        ShowNames(m_kListHPItemBlue, ESide.SIDE_Blue, ExWarriorType.CAMP_Neutral, []);
        var enemy = m_bEditorMode && !IsDuel ? "" : Formation.GetEnemyName();
        m_kLabPlace.text = enemy.Length > 0 && Formation.IsAgainstALevel ? enemy : ConstString.Lan("Formation_Title");
        m_kLabRival.text = Formation.IsAgainstALevel ? "" : enemy;
        m_kLabForecast.text = FieldTexts.Forecast(Formation.WeatherPool);
        m_kLevelTime.Owner.SetActive(Formation.IsGlobalBosslevel());
        if (Formation.IsGlobalBosslevel())
        {
            ShowBossCity();
        }
        else if (!Formation.IsTeamBattleType())
        {
            m_kPanelVS = m_kPanelVS.OrNull() ?? Adopt(Windows.GetCommonVSUI());
            m_kPanelVS.OrNull()?.EnemyTapped = DescribeEnemy;
            m_kPanelVS.OrNull()?.SetData(OwnHeads(), EnemyHeads(), Formation.GetArenaBuffInfo());
            m_kPanelUnitSkill = m_kPanelUnitSkill.OrNull() ?? Adopt(Windows.GetUnitSkillUI());
            m_kPanelUnitSkill.OrNull()?.SetData(unitSkills);
        }
    }

    private static CommonHeadInfo OwnHeads()
    {
        var heads = new CommonHeadInfo { nZhanli = Formation.GetBuzhenWarriorZhanliBySide(ESide.SIDE_Red) };
        foreach (var warrior in Formation.GetBuzhenWarriors(ESide.SIDE_Red).Take(SYSBuduiSystem.ms_troopcount)
            .Where(warrior => warrior.csvid != 0))
        {
            heads.Add(warrior.csvid, warrior.nSkillID, warrior.nCardSkin);
        }

        return heads;
    }

    private static CommonHeadInfo EnemyHeads()
    {
        var heads = new CommonHeadInfo { nZhanli = Formation.GetBuzhenWarriorZhanliBySide(ESide.SIDE_Blue) };
        var skills = Formation.GetEnemySkill();
        foreach (var (index, card) in Formation.GetEnemyHead().Index().Where(head => head.Item != 0))
        {
            heads.Add(card, index < skills?.Count ? skills[index] : Formation.GetEnemySkillIdByCsvId(card),
                Formation.GetEnemySkin().ElementAtOrDefault(index));
        }

        return heads;
    }

    // The tactics of another player's generals aren't known.
    private void DescribeEnemy(int id)
    {
        ClickNone();
        var (level, card) = (CSVLevelWarriors.Instance().GetItem(id), CSVCard.Instance().GetItem(id));
        var known = Formation.GetBuzhenWarriors(ESide.SIDE_Blue).Find(warrior => warrior.csvid == id);
        var ways = known is null
            ? CSVSoldireTech.Instance().Untrained(level?.nType ?? card?.nMiliType ?? 0)?.strName
            : $"{CSVZhanfa.Instance().GetItem(known.nZhanfa)?.strOpName}\n{FieldTexts.Tactic(known.nZhanfa)}";
        Describe($"{level?.strName ?? card?.strName}{ConstString.Lan("Colon")}{ways}");
    }

    // The extra warriors of a master level are named with the side that they count for.
    private void ShowNames(List<UIBuzhenBarItem> rows, ESide side, ExWarriorType extras, List<UnitSkillData?> unitSkills)
    {
        List<Desc> warriors = [.. Formation.GetBuzhenWarriors(side)];
        if (Formation.IsMasterlevel() && Formation.GetExWarriorType() == (int)extras)
        {
            warriors.AddRange(Formation.GetBuzhenWarriors(ESide.SIDE_Neutral));
        }

        UIRows.Fill(rows, m_kHPItem, m_kObjHP, warriors.Count,
            (row, i) => row.SetData(warriors[i], side, unitSkills.ElementAtOrDefault(i)));
    }

    private void PartNames()
    {
        _plates.Clear();
        foreach (var name in m_kListHPItemRed.Concat(m_kListHPItemBlue).Where(static name => name.Owner.Active)
            .OrderBy(static name => name.Order))
        {
            name.MakeWay(_plates);
        }
    }

    private void ShowBossCity()
    {
        if (CSVGlobalBossCity.Instance().GetItem(Formation.GetGlobalBossCityId()) is not { } city)
        {
            return;
        }

        m_kLevelTime.text = ConstString.LanFormat("UI_GlobalBossLimitTime", city.nLimitTime);
        _bossHealth = _bossHealth.OrNull() ?? Windows.GetGlobalBossBlood(m_kAnchor);
        _bossHealth.OrNull()?.CallMethod("SetName", city.strCityName);
        _bossHealth.OrNull()?.CallMethod("SetBuff", city.nCamp == CampOfTheBoss);
        _bossHealth.OrNull()?.CallMethod(
            "SetBloodData", SYSGlobalBossSystem.Instance().GetCityInfoById(city.id)?.dnowhp ?? city.dCityHP, city.dCityHP);
    }

    private void ShowMasterGoal()
    {
        var level = Formation.IsMasterlevel() ? CSVMasterLevel.Instance().GetItem(m_nLevelId) : null;
        m_kLabExtraType.Owner.SetActive(level is not null);
        m_kLabExtraValue.Owner.SetActive(level is not null);
        if (level is null)
        {
            return;
        }

        var (name, goal) = (CSVLevelWarriors.Instance().GetItem(level.arrExWarriors[0])?.strName, level.arrStarType[0]);
        var share = goal < FirstGoalWithShare
            ? ""
            : string.Create(CultureInfo.InvariantCulture, $"[edb031]{level.arrStarValue[0] * 100:0.##}%[-]");
        m_kLabExtraType.text = ConstString.Lan($"UI_MasterLevelWarriorsType{level.arrExWarriorsType[0]}") + name;
        m_kLabExtraValue.text = ConstString.LanFormat($"UI_MasterLevelWinType{goal}", name, share);
    }
}
