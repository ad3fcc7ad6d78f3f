using Shared;
using static Client.EBattleGuideType;

namespace Client;

/// <summary>Notices a lost battle, and decides which ways of getting stronger are worth advising.</summary>
public class SYSDefeatGuideSystem : Singleton<SYSDefeatGuideSystem>
{
    public bool m_bHasSomeDefeat;
    public int m_nStateDirtyflag;
    public int m_nShowDirtyflag;

    // Each holds above this level of the campaign.
    private const int AdviceAbove = 1;
    private const int RetinueAbove = 11;
    private const int SoulPageAbove = 16;
    private const int TechPageAbove = 19;
    private const int SourcesAbove = 21;

    /// <summary>Up to this many tech points or idle cards get no advice of their own.</summary>
    private const int Few = 4;

    /// <summary>How many levels each commander can rise in an evening. More takes days.</summary>
    private const int LevelsAnEvening = 10;

    private static readonly EBattleGuideType[] _order =
        [BGT_Retinue, BGT_TechPower, BGT_CardSoul, BGT_FreeCard, BGT_Warrior, BGT_Strategy];

    private CardListGenerator[] _idleCards = [];
    private (int Troops, int Cards, int Assets) _seen;

    public static bool AreSourcesOpen => LevelIndex > SourcesAbove;

    /// <summary>The slot whose commander needs souls most.</summary>
    public static int LowestTroop => TroopSlots.DefaultIfEmpty().MinBy(static slot => CommanderLevel(slot) ?? int.MaxValue);

    /// <summary>The first slot whose commander the idle generals could advance; -1 for none.</summary>
    public static int TroopToAdvance =>
        TroopSlots.FirstOrDefault(static slot => UICardAdvance.IsPossible(SYSBuduiSystem.Instance().GetTroopGuid(slot)), -1);

    /// <summary>The souls suffice to raise at least one of the commanders.</summary>
    public static bool HasSoulsForALevel => TroopSlots.Any(static slot => CommanderLevel(slot) is not null
        && Hub.GetCardSoul() >= SYSCardSystem.Instance().UpgradeNeedSoul(SYSBuduiSystem.Instance().GetTroopGuid(slot), 1));

    /// <summary>The souls that the first victory in the campaign's next level brings; 0 if its enemy is too strong.</summary>
    public static int SoulsOfNextVictory => LevelIndex is var next
        && PlayerData.Instance().GetLevelStar(next, (int)EGuanQiaType.GQ_Normal) == 0
        && CSVLevel.Instance().m_kItems.Values.FirstOrDefault(row => row.nType == (int)EGuanQiaType.GQ_Normal && row.nSectionID == next)
            is { nExtraType: (int)ERewardType.RT_CardSoul } level
        && level.WholePower() * 100L < ArmyPower * (100L + DefeatLessons.FarStronger)
            ? level.nExtraNum
            : 0;

    private static long ArmyPower => SYSBuduiSystem.Instance().GetTotalBattleWarriorZhanli();

    private static int LevelIndex => PlayerData.Instance().GetMaxOpenedIndex((int)EGuanQiaType.GQ_Normal);

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static int CardLevelLimit => PlayerData.Instance().GetIndexLimitValue((int)ELimitIntIndex.LII_CardUpgrade);

    private static IEnumerable<int> TroopSlots =>
        Enumerable.Range(0, PlayerData.Instance().GetIndexLimitValue((int)ELimitIntIndex.LII_TroopCount));

    /// <param name="lead">By how many per cent the enemy was stronger.</param>
    public static bool IsBeyondAnEvening(int lead)
    {
        var guid = SYSBuduiSystem.Instance().GetTroopGuid(LowestTroop);
        if (SYSCardSystem.Instance().FindOneCard(guid)?.Clone() is not { } raised)
        {
            return false;
        }

        raised.SetLevel(raised.GetLevel() + LevelsAnEvening);
        return lead * ArmyPower > 100L * TroopSlots.Count() * (CardValues.Of(guid, raised).Power - CardValues.Of(guid).Power);
    }

    public void Init() => _idleCards = [Idle(ECardQuality.CQ_Gold), Idle(ECardQuality.CQ_Silver), Idle(ECardQuality.CQ_Black)];

    public void Update()
    {
        NoticeDefeat();
        var windows = UIManager.Instance();
        if (m_bHasSomeDefeat && windows.IsUIOpen(FULLSCREENUI.UI_MAIN, true) && Game.Instance()?.IsLoadingScene() != true
            && IsSystemOpend() && !windows.IsUIOpen(FULLSCREENUI.UI_Dialog, true))
        {
            windows.ShowDefeatUI()?.Get<UIDefeatGuide>()?.CenterToType(BGT_TechPower);
            m_bHasSomeDefeat = false;
        }

        var data = PlayerData.Instance();
        var now = (data.GetDataDirtyFlag(DataTypeIndex.DTI_Troops), SYSCardSystem.Instance().GetDirtyFlag(),
            data.GetDataDirtyFlag(DataTypeIndex.DTI_Base_Assets));
        if (now != _seen)
        {
            _seen = now;
            m_nShowDirtyflag++;
        }
    }

    public bool IsSystemOpend() => LevelIndex > AdviceAbove;

    public int GetShowDirtyflag() => m_nShowDirtyflag;

    public List<EBattleGuideType> GetDefeatGuideOpenList() => [.. _order.Where(way => Holds(way, Few))];

    public EBattleGuideType GetTopItemType() => _order.First(way => Holds(way, 0));

    public string GetDesc(EBattleGuideType eType)
    {
        var master = ConstString.Lan("Master");
        return eType switch
        {
            BGT_CardSoul => ConstString.LanFormat("BattleDefeatCardSoulDescFormat", master, Hub.GetCardSoul(), CardLevelLimit),
            BGT_TechPower => ConstString.LanFormat("BattleDefeatTechPowerDescFormat", master, Hub.GetTechPower()),
            BGT_FreeCard when IdleCounts() is [var gold, var silver, var black] =>
                ConstString.LanFormat("BattleDefeatCardDescFormat", master, gold, ConstString.Lan("Piece"), silver, black),
            BGT_Retinue => ConstString.LanFormat("BattleDefeatRetinueDescFormat", master, FreeRetinueSlots()),
            BGT_Warrior => ConstString.LanFormat("BattleDefeatWarriorDescFormat"),
            BGT_Strategy => ConstString.Lan("BattleDefeatStrategyDescString"),
            _ => "",
        };
    }

    public bool IsPageOpen(EResPageType eType) => eType switch
    {
        EResPageType.RPT_Card => true,
        EResPageType.RPT_CardSoul => LevelIndex > SoulPageAbove,
        EResPageType.RPT_Tech => LevelIndex > TechPageAbove,
        _ => false,
    };

    public bool IsItemOpen(EResItemType eType) => eType != EResItemType.RIT_None && AreSourcesOpen;

    public void OnCardSoulNotEnough() => ShowSources();

    public void OnTechPowerlNotEnough() => ShowSources();

    public void OnCardNotEnough() => ShowSources();

    private static void ShowSources() =>
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_DEFEAT_GUIDE, 1, 0)?.Get<UIDefeatGuide>()?.SetResPanel();

    private static CardListGenerator Idle(ECardQuality quality)
    {
        CardUsingFilter free = new(CardUsingFilter.USING_FILTER_TYPE.UFT_KEEP, false);
        free.AddUsingState(ECardUsingState.CUS_Free);
        CardQualityFilter ofQuality = new(CardQualityFilter.FILTER_TYPE.FT_KEEP);
        ofQuality.AddQuality((int)quality);
        CardListGenerator generator = new();
        generator.SetFitlerController(new CardFilterController());
        generator.AddFilterToController(free);
        generator.AddFilterToController(ofQuality);
        return generator;
    }

    private static int FreeRetinueSlots() => SYSBuduiSystem.Instance().Troops.Sum(UIBuduiSuicong.FollowersWanted);

    private static int? CommanderLevel(int slot) =>
        SYSCardSystem.Instance().FindOneCard(SYSBuduiSystem.Instance().GetTroopGuid(slot))?.GetLevel();

    private static bool HasCommanderBelowLimit() => TroopSlots.Any(static slot => CommanderLevel(slot) < CardLevelLimit);

    private bool Holds(EBattleGuideType way, int moreThan) => way switch
    {
        BGT_Retinue => LevelIndex > RetinueAbove && FreeRetinueSlots() > 0,
        BGT_TechPower => ELimitIndex.LI_Tech.IsOpen() && Hub.GetTechPower() > moreThan,
        BGT_CardSoul => ELimitIndex.LI_CardUpgrade.IsOpen() && HasCommanderBelowLimit(),
        BGT_FreeCard => ELimitIndex.LI_Advance.IsOpen() && IdleCounts().Any(count => count > moreThan),
        BGT_Warrior => ELimitIndex.LI_CardLottery.IsOpen(),
        _ => true,
    };

    private int[] IdleCounts() => Array.ConvertAll(_idleCards, static generator =>
    {
        generator.Gen(out var guids, EFilterType.CFT_Normal);
        return guids.Count;
    });

    private void NoticeDefeat()
    {
        var battle = SYSBattleSystem.Instance();
        if (m_nStateDirtyflag == battle.GetWinStateDirtyflag() || !IsSystemOpend())
        {
            return;
        }

        if (!battle.GetModeRunning(EDllRunMode.RM_REPLAY) && !battle.m_bWin
            && battle.GetBattleType() != (int)EBattleType.EBT_Competitor)
        {
            m_bHasSomeDefeat = true;
            UIMain.firstStrengthen = false;
        }

        m_nStateDirtyflag++;
    }
}
