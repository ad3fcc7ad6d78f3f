using Shared;
using static Shared.EGuanQiaType;

namespace Client;

/// <summary>Describes the chosen level for the level information window.</summary>
public partial class UITuitu
{
    private const int MostRunesShown = 4;

    /// <summary>The first weapons of a level are common, and are described only by the skills that they can bring.</summary>
    private const int WeaponsNotShown = 2;

    public void ShowLevelInfo()
    {
        if (CSVLevel.Instance().GetItem(m_nCurSelectedLevel) is not { } level || Screens.ShowLevelInfoUI() is not { } window)
        {
            return;
        }

        var battle = Kind switch
        {
            GQ_Master => EBattleType.EBT_MASTER_LEVEL,
            GQ_Speed => EBattleType.EBT_MASTER_MIRROR,
            _ => EBattleType.EBT_TuiTu,
        };
        Screens.AddDepth(Owner, window);
        window.Transform.LocalPosition = Transform.LocalPosition;
        var activity = Kind == CQ_Holiday ? SYSActivitySystem.Instance().GetActivityIDByType(EActivityType.EAT_Holiday) : 0;
        window.Get<UILevelInfo>()?.SetData([Describe(level)], battle, activity, 0);
    }

    private static List<ResData> MasterRewards(int level) => CSVMasterLevel.Instance().GetItem(level) is not { } master ? []
        : [.. new[] { master.nStableDropID, master.nExtraDropID }.Distinct().SelectMany(static bag =>
            Hub.GetDropBagReward(bag, MostRunesShown))];

    private static IEnumerable<ResData> WeaponRewards(CSVLevel.Item level)
    {
        int[] listed = level.nDropMaxCount > 0
            ? [level.nDropWeapon1, level.nDropWeapon2, level.nDropWeapon3, level.nDropWeapon4]
            : [];
        var weapons = (
            from entry in listed.Where(static id => id != 0).Index()
            let row = CSVMagicWeapon.Instance().GetItem(entry.Item)
            let attributes = row is null ? null : CSVMagicWeaponAttr.Instance().GetItem(row.nAttrLootID)
            where attributes is not null
            select (Place: entry.Index, Id: entry.Item, Bag: attributes.nUltraAttrBag)).ToList();
        var skills = weapons.SelectMany(static weapon =>
            CSVPassiveSkillBag.Instance().m_kItems.Values.Where(line => line.nEntry == weapon.Bag))
            .Select(static line => line.nItemID).Distinct();
        return weapons.Where(static weapon => weapon.Place >= WeaponsNotShown)
            .Select(static weapon => new ResData { eType = ERewardType.RT_Weapon, kParam = [weapon.Id] })
            .Concat(skills.Select(static skill => new ResData { eType = ERewardType.RG_PSKILL_EXP, kParam = [skill] }));
    }

    /// <summary>Also names the towers and traps of the enemy, for his power counts only his troops.</summary>
    private static string ScoutsReport(CSVLevel.Item level)
    {
        var works = CSVLevelEquipmentInfo.Instance().m_kItems.Values.Where(piece => piece.nLevelID == level.id)
            .Select(static piece => piece.strDes).Distinct().Where(work => !level.strDesc.Contains(work, StringComparison.Ordinal));
        var report = string.Join("\n", works.Prepend(level.strDesc).Where(static line => line != "NULL"));
        return report == "" ? "" : $"{ConstString.Lan("UI_LevelInfo_Notice08")}[ffffff]{report}";
    }

    private LevelInfo Describe(CSVLevel.Item level)
    {
        var firstMap = Kind switch { GQ_Hell => FirstHellMap, CQ_Holiday => FirstHolidayMap, _ => 1 };
        var place = level.nSectionID % LevelsOfAChapter;
        var seconds = Kind == GQ_Speed ? Data.GetGetSpeedLevelFastestTimeByIndex(place) : 0;
        return new LevelInfo
        {
            m_nLevelId = level.id,
            m_strLevelName = $"{level.nMap - firstMap + 1}-{place + 1} {level.strSectionName}",
            m_strLevelDesc = ScoutsReport(level),
            m_strDropDesc = ConstString.Lan("UI_LevelInfo_Notice05")
                + (Kind == CQ_Holiday ? ConstString.Lan("UI_LevelInfo_Notice09") : ""),
            m_nRepeatMility = CampaignLevels.RunsOfASweep,
            m_kListConsumeInfo = [new()],
            m_kListConditionInfo =
            [
                new()
                {
                    m_nRepeatTypeParam1 = (int)ELevelRepeatCondition.ERC_Star,
                    m_nRepeatTypeParam2 = m_nType,
                    m_nRepeatTypeParam3 = m_bMaster ? CampaignLevels.AllMasterStars : CampaignLevels.AllStars,
                },
            ],
            m_kListRewardItem = Kind switch
            {
                GQ_Master => MasterRewards(level.id),
                GQ_Speed => [],
                CQ_Holiday => Levels.GetLevelReward(level.id),
                _ => [.. WeaponRewards(level)],
            },
            m_FastestTime = seconds == 0
                ? null
                : $"{ConstString.Lan("UI_SpeedLevelFastestTime")}{seconds}{ConstString.Lan("UI_Second")}",
        };
    }
}
