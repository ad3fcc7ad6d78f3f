using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The arena: the player's level, whom he can fight, and who is ahead.</summary>
public class UIArenaInfo : UIScriptBase
{
    private const int RanksShown = 7;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UIPicture m_kTexLevel;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public UISlider m_kBarPoints;
    [Layout] public UILabel m_kLabPoints;
    [Layout] public UILabel m_kLabSeries;
    [Layout] public UIArenaBattleCount m_kSeries;
    [Layout] public UILabel m_kLabSeason;
    [Layout] public UIGridBox m_kGridTargets;
    [Layout] public UIArenaTargetItem m_kTarget;
    [Layout] public UIGridBox m_kGridRanks;
    [Layout] public UIArenaRankItem m_kRank;
    [Layout] public UIArenaRankItem m_kOwnRank;
    [Layout] public UILabel m_kLabRefresh;
    [Layout] public UILabel m_kLabToday;
    [Layout] public UIArenaChests m_kChests;
    [Layout] public UIArenaReward m_kReward;
    [Layout] public SceneObject m_kLevelUp;
    [Layout] public UIPicture m_kTexNewLevel;
    [Layout] public UILabel m_kLabNewLevel;
    [Layout] public SceneObject m_kNewTier;

    private readonly List<UIArenaTargetItem> _targets = [];
    private readonly List<UIArenaRankItem> _ranks = [];
    private int _chosen;
    private SceneObject? _quickFight;

    private static SYSArenaSystem Arena => SYSArenaSystem.Instance();

    private static CSVArenaConf.Item? Settings => CSVArenaConf.Instance().GetItem(ArenaRules.SettingsRow);

    private static long Now => (long)UT_TimeSystem.Instance().GetServerTime();

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Arena_Info);

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_ArenaCount, ERewardType.RT_Money,
            ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan(UIComingWindow.TitleKey(FULLSCREENUI.UI_Arena_Info)));
        this.Listen<ArenaBattleInfo>(ProtocolType.SC_ARENA_BATTLE_INFO, EnterFormation);
        this.Listen<ArenaAsset>(ProtocolType.SC_ARENA_ASSET, _ => EndRefusedFight());
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_ArenaAesst), ShowState);
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_ArenaTotalRank), ShowRanks);
        this.Watch(static () => Arena.m_bShowFX, ShowNewLevel);

        // A fight may have moved the player.
        this.Watch(static () => (SYSArenaSystem.State?.iArenaLevel, SYSArenaSystem.State?.iArenaPoint),
            SYSArenaSystem.AskForRanking);
    }

    protected void OnRefresh()
    {
        if (SYSArenaSystem.State is { } arena && Settings is { } settings && settings.FreeRefreshes(arena, Now) <= 0)
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("Arena_RefreshAsk", settings.nRefreshCost),
                SYSArenaSystem.ExchangeOpponents, null);
        }
        else
        {
            SYSArenaSystem.ExchangeOpponents();
        }
    }

    protected void OnFight() => Fight(_chosen);

    protected void OnQuickFight()
    {
        // Midnight may bring other opponents while the question is open.
        var opponent = _chosen;
        _quickFight = UIManager.Instance().ShowAutoFightResultUI(
            ConstString.Lan("Arena_QuickFight"), () => Fight(opponent), () => SYSArenaSystem.FightAlone(opponent));
    }

    protected void OnRewards() => m_kReward.Owner.SetActive(true);

    protected void OnTroops() => UIManager.Instance().ShowUI(FULLSCREENUI.UI_BUDUI, 0, 0);

    protected void OnLevelSeen() => m_kLevelUp.SetActive(false);

    private static void Fight(int opponent)
    {
        if (!SYSBuzhen.Instance().AsksBeforeOther(() => Fight(opponent)))
        {
            SYSArenaSystem.ChooseOpponent(opponent);
        }
    }

    private void EndRefusedFight()
    {
        if (Arena.TakeRefusal())
        {
            _quickFight.OrNull()?.Get<UIAutoFightResult>()?.ReturnSelectView();
        }
    }

    private static void EnterFormation(ArenaBattleInfo opponent)
    {
        var formation = SYSBuzhen.Instance();
        formation.SetBuzhenDataHead(ESide.SIDE_Blue, opponent.strName ?? "", opponent.iCardID,
            opponent.kTroopInfo?.ConvertAll(static card => card.cardSkinId), opponent.iZhanli, null);

        // The one before may have had a mark, if his formation was left without a battle.
        formation.SetArenaBuffData(0, "", "");
        if ((EArenaBuff)opponent.iType is EArenaBuff.Strong or EArenaBuff.Revenge)
        {
            var isStrong = opponent.iType == (int)EArenaBuff.Strong;
            var (key, percent) = isStrong ? ("Arena_Strong", Settings?.nStrongBuff) : ("Arena_Revenge", Settings?.nRevengeBuff);
            formation.SetArenaBuffData(opponent.iType, ConstString.Lan(key), ConstString.LanFormat(key + "_About", percent ?? 0));
        }

        formation.EnterBuzhenScene(EBattleType.EBT_Arena_PVP, opponent.iParam, false, false, false, 0);
    }

    private void ShowState()
    {
        if (SYSArenaSystem.State is not { } arena || CSVArenaLevel.Instance().GetItem(arena.iArenaLevel) is not { } level)
        {
            return;
        }

        var isSeriesOn = level.IsSeriesOn(arena.iArenaPoint);
        RenderUtility.LoadUITextureColored(m_kTexLevel, level.strIcon, true);
        m_kLabLevel.text = level.strName;
        m_kBarPoints.value = level.nAdvNeedPoint > 0 ? (float)arena.iArenaPoint / level.nAdvNeedPoint : 1;
        m_kLabPoints.text = level.nAdvNeedPoint > 0 ? $"{arena.iArenaPoint:N0}/{level.nAdvNeedPoint:N0}" : $"{arena.iArenaPoint:N0}";
        m_kLabSeries.text = isSeriesOn
            ? ConstString.LanFormat("Arena_Series", level.nAdvNeedWinCount, level.nTotalBattleCount, level.nAdvLoseReducePoint)
            : level.nAdvNeedPoint > 0 ? ConstString.LanFormat("Arena_SeriesAt", level.nAdvNeedPoint)
            : ConstString.Lan("Arena_TopLevel");
        m_kSeries.Owner.SetActive(false);
        m_kSeries.SetData(isSeriesOn ? arena : null);
        m_kLabSeason.text = Arena.GetSeasonTime();
        var free = Settings?.FreeRefreshes(arena, Now) ?? 0;
        m_kLabRefresh.text = free > 0
            ? ConstString.LanFormat("Arena_RefreshFree", free)
            : ConstString.LanFormat("Arena_RefreshPrice", Settings?.nRefreshCost ?? 0);
        m_kLabToday.text = ConstString.LanFormat("Arena_Today", arena.iPersonPoint);
        m_kChests.Show(EArenaChests.Arena, arena.iPersonPoint, arena.iChestInfo, SYSArenaSystem.OpenChest);
        ShowTargets(arena.ArenaTargets ?? [],
            target => isSeriesOn ? null : level.PointsOf((EArenaMatch)target.iPlayerType, true));
    }

    private void ShowTargets(List<ArenaTarget> targets, Func<ArenaTarget, int?> worth)
    {
        // At first the one who is nearest to the player.
        _chosen = targets.Exists(target => target.iPlayerId == _chosen)
            ? _chosen
            : targets.ElementAtOrDefault(targets.Count / 2)?.iPlayerId ?? 0;
        UIRows.Fill(_targets, m_kTarget, m_kGridTargets.Owner, targets.Count, (row, place) =>
        {
            row.SetData(targets[place], worth(targets[place]), targets[place].iPlayerId == _chosen);
            UIEventListener.Get(row.Owner).onClick = _ =>
            {
                _chosen = targets[place].iPlayerId;
                ShowTargets(targets, worth);
            };
        });
        m_kGridTargets.Reposition();
    }

    private void ShowRanks()
    {
        var ranking = PlayerData.Instance().GetDataObject<ArenaTotalRank>(DataTypeIndex.DTI_ArenaTotalRank);
        var (rows, own) = (ranking?.kTotalRank ?? [], PlayerData.Instance().GetPlayerID());
        UIRows.Fill(_ranks, m_kRank, m_kGridRanks.Owner, Math.Min(RanksShown, rows.Count), (row, place) =>
            row.SetData(rows[place].playerID == own, place + 1, rows[place].strName ?? "", TitleOf(rows[place].iZhanli),
                LevelOf(rows[place].iTotalValue)));
        m_kGridRanks.Reposition();
        m_kOwnRank.Owner.SetActive(ranking?.iMyRank > 0);
        if (ranking?.iMyRank > 0 && SYSArenaSystem.State is { } arena)
        {
            m_kOwnRank.SetData(true, ranking.iMyRank, PlayerData.Instance().GetPlayerName(),
                TitleOf(SYSInfoSystem.Instance().GetMaxZhanli()),
                LevelOf(ArenaRules.Standing(arena.iArenaLevel, arena.iArenaPoint)));
        }
    }

    private static string TitleOf(int power) => SYSInfoSystem.Instance().GetZhanliTitle(power);

    private static string LevelOf(int standing)
    {
        var (level, points) = ArenaRules.ReadStanding(standing);
        return CSVArenaLevel.Instance().GetItem(level) is { nAdvNeedPoint: < 1 } top
            ? $"{top.strName} ({points:N0})"
            : Arena.GetArenaLevelName(level);
    }

    private void ShowNewLevel()
    {
        if (!Arena.m_bShowFX || CSVArenaLevel.Instance().GetItem(Arena.m_iShowLevelUp) is not { } level)
        {
            return;
        }

        RenderUtility.LoadUITextureColored(m_kTexNewLevel, level.strIcon, true);
        m_kLabNewLevel.text = level.strName;
        m_kNewTier.SetActive(Arena.m_bShowOutLineFX);
        m_kLevelUp.SetActive(true);
        (Arena.m_bShowFX, Arena.m_bShowOutLineFX) = (false, false);
    }
}
