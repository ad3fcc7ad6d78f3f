using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The formation of the drill: either in peace, or against an opponent who waits.</summary>
public class SYSYanwuBuzhen : Singleton<SYSYanwuBuzhen>
{
    private const int Places = 5;

    // Seconds to form up when nobody has said how many.
    private const float UsualPreparation = 15;

    public YanwuBuzhenMode m_eMode = YanwuBuzhenMode.PendingFighting;
    public List<TroopBuzhenInfo>? m_kTroops;
    public YanwuPendingFightingInfo? m_kPendingFightInfo;
    public int m_nGlobalTroopTechLevel = -1;
    public Action? ReceiveBuzhenInfoCallback;
    public Action<bool>? ReceiveCheckSkillConfigCallback;

    /// <summary>The player comes from the draft, and goes on to the formation when he saves his troops.</summary>
    public bool m_bFirstEnterBuzhen { get; set; }

    /// <summary>The rank of the soldiers that the kungfu mode lends; -1 for none.</summary>
    public int GlobalTroopTechLevel => m_nGlobalTroopTechLevel = m_nGlobalTroopTechLevel > 0 ? m_nGlobalTroopTechLevel
        : CSVKungfuWarriorStrength.Instance().m_kItems.Values.LastOrDefault(static row => row.iTech >= 1)?.iTech ?? -1;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static SYSKungfuSystem Kungfu => SYSKungfuSystem.Instance();

    public static bool IsAnySkillConfiged(List<TroopBuzhenInfo> troops) =>
        troops.Exists(static troop => troop.SkillPriority != 0);

    public static float GetNeedMorale(int csvId, int advLevel) =>
        SYSBattleSystem.Instance().GetCSVSkill(Army.SkillId(csvId, advLevel), SkillType.NormalSkill)?.fNeedMorale ?? 0;

    public static CSSetBattleTroop TroopList2Proto(List<TroopBuzhenInfo> troops) => new()
    {
        battleType = (int)EBattleType.EBT_Kungfu,
        troopIndex = Kungfu.GetTroopThemeIndex(),
        troopWarrior =
        [
            .. from troop in troops
               where troop.CsvId != VelmorDef.INVALID_CARD_GUID
               let place = -Army.RelativePos2BattlePos(new(troop.PosX, troop.PosY))
               select new TroopWarrior
               {
                   nCsvId = troop.CsvId,
                   fStartPosX = place.X,
                   fStartPosY = place.Y,
                   nSkillPriority = troop.SkillPriority,
                   nZhanfa = troop.Zhanfa,
               },
        ],
    };

    /// <summary>Five troops at least, the last ones empty where there are fewer.</summary>
    public static List<TroopBuzhenInfo> Proto2TroopList(List<TroopData>? list)
    {
        if (list is not [var first, ..])
        {
            return [];
        }

        if (first.battleTroop?.warriors is not { Count: > 0 } warriors)
        {
            throw new ArgumentException("return troop data is broken!");
        }

        return
        [
            .. warriors.Select(Placed),
            .. Enumerable.Range(0, Math.Max(0, Places - warriors.Count))
                .Select(static _ => new TroopBuzhenInfo(VelmorDef.INVALID_CARD_GUID)),
        ];
    }

    /// <summary>Opens once the server has sent the troops.</summary>
    public void OpenBuzhen(YanwuBuzhenMode mode)
    {
        if (SYSBuzhen.Instance().AsksBeforeOther(() => OpenBuzhen(mode)))
        {
            return;
        }

        m_eMode = mode;
        RequestBuzhenInfo(EnterFormation);
    }

    public YanwuBuzhenMode GetMode() => m_eMode;

    public void RequestBuzhenInfo(Action callback)
    {
        ReceiveBuzhenInfoCallback = callback;
        Army.OnReqLoadBattleTroop(EBattleType.EBT_Kungfu, [Kungfu.GetTroopThemeIndex()]);
    }

    /// <summary>The troop system has taken the troops over; whoever asked for them is called back once.</summary>
    public void OnReceiveBuzhenInfo(List<TroopData>? listTroopData)
    {
        var asked = ReceiveBuzhenInfoCallback;
        ReceiveBuzhenInfoCallback = null;
        asked?.Invoke();
    }

    public void SetYanwuPendingFightingInfo(List<int> csvIds, float time, string name, int zhanli) =>
        m_kPendingFightInfo = new(csvIds, time, name, zhanli);

    public YanwuPendingFightingInfo GetPendingFightInfo() =>
        m_kPendingFightInfo ??= new([1, 45, 0, 3, 0], UsualPreparation, ConstString.Lan("Drill_Unnamed"), 0);

    /// <summary>Tells whether any troop's skill is in the order of skills.</summary>
    public void RequestCheckSkillConfig(Action<bool> callback)
    {
        ReceiveCheckSkillConfigCallback = callback;
        RequestBuzhenInfo(OnReceiveCheckSkillConfig);
    }

    // Asked of the drill's troops: the formation system may still have those of another battle.
    public void OnReceiveCheckSkillConfig() => ReceiveCheckSkillConfigCallback?.Invoke(
        Army.GetTroopPriority(EBattleType.EBT_Kungfu, Kungfu.GeCurTheme()).Exists(static priority => priority != 0));

    public void RequestSaveBuzhenInfo(List<TroopBuzhenInfo> troops) =>
        Send(TroopList2Proto(troops), ProtocolType.CS_BATTLE_TROOPS_SET);

    /// <summary>Does nothing: the formation reloads its troops whenever it opens.</summary>
    public void OnReceiveSaveBuzhenInfo(List<TroopData>? listTroopData)
    {
    }

    public List<TroopBuzhenInfo> GetTroops() => m_kTroops?.ConvertAll(static troop => troop.Clone()) ?? [];

    /// <summary>For working at the formation without a server: three troops, and an opponent.</summary>
    public List<TroopBuzhenInfo> GetLocalTroops()
    {
        CsvManager.PreloadAssets();
        SYSBattleSystem.Instance().Init();
        m_kTroops =
        [
            Sample(101, 0.5f, 0.2f, 1), Sample(102, 0.3f, 0.2f, 0), Sample(103, 0.7f, 0.2f, 0),
            new(VelmorDef.INVALID_CARD_GUID), new(VelmorDef.INVALID_CARD_GUID),
        ];
        SetYanwuPendingFightingInfo([104, 105, 106, 0, 0], UsualPreparation, "Sparring partner", 0);
        return GetTroops();
    }

    public void DisplayBattle(BattleData? battledata) => WatchRecordImmediately(battledata);

    public void DisplayBattle(string? battleId)
    {
        if (string.IsNullOrEmpty(battleId))
        {
            DebugEx.LogError("Battle ID is null. Please check it.");
        }
        else
        {
            Game.Instance()?.RunRoutine(RequestDisplayBattle(battleId));
        }
    }

    public IEnumerator RequestDisplayBattle(string battleId)
    {
        using var call = WebCall.Post(
            UT_IniConfigSystem.Instance().GetUrl("GBattleRecordUrl"),
            new WebForm().Add("m", "GETBRECORD").Add("battleid", battleId));
        yield return call;
        if (call.Error.Length > 0)
        {
            DebugEx.LogError("Network Request Failed!");
            yield break;
        }

        var record = SYSBattleSystem.ReadRecord(call.Bytes);
        yield return null;
        WatchRecordImmediately(record);
    }

    public void WatchRecordImmediately(BattleData? battledata) => SYSBuzhen.Instance().WatchRecordImmediately(battledata);

    private static TroopBuzhenInfo Placed(WarriorDesc warrior)
    {
        var place = Army.BattlePos2RelativePos(-new Vector2(warrior.fStartPosX, warrior.fStartPosY));
        return new(
            warrior.csvid, warrior.nZhanfa, place.X, place.Y, warrior.nSkillPriority,
            GetNeedMorale(warrior.csvid, warrior.nAdvLevel), warrior.nForce, warrior.nIntelligence, warrior.nTroops,
            warrior.nLevel, warrior.nMiliType);
    }

    private static TroopBuzhenInfo Sample(int general, float across, float depth, int priority)
    {
        var card = SYSCardSystem.Instance().KungfuCard(general)!;
        return new(
            general, CSVSoldireTech.Instance().Untrained(card.Militype())?.nDefaultZhanfa ?? 0, across, depth, priority,
            GetNeedMorale(general, card.GetAdvancedLevel()), card.GetWuli(), card.GetZhili(), card.GetBingli(), card.GetLevel(),
            card.Militype());
    }

    private void EnterFormation()
    {
        SYSBuzhen.Instance().EnterBuzhenScene(EBattleType.EBT_Kungfu, 0, bAuto: true, bExit: false, bEditor: true,
            Kungfu.GeCurTheme());
        if (m_eMode == YanwuBuzhenMode.PendingFighting)
        {
            var rival = GetPendingFightInfo();
            SYSBuzhen.Instance().SetBuzhenDataHead(ESide.SIDE_Blue, rival.PlayerName, rival.EnemyTroopCsvIds, [],
                rival.PlayerZhanLi, null);
        }
    }
}
