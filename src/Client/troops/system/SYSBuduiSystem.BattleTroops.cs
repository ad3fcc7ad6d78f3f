/*
 * Caches the troops of the special battle types in one static dictionary and turns them between
 * the server's form and the client's. Server replies go through Cache, which stores a troop and at
 * once turns it to the client's form; getters and setters then work on those stored objects
 * directly. Saving goes the other way: OnReqSetBattleTroop turns the stored troop back, copies it
 * into a request and leaves it in the server's form. m_nBattleTroopDirty rises when a reply has
 * put troops in the cache, which lets a reader notice the change by comparing numbers.
 */
using System.Numerics;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// The troops that the server keeps for the special battle types. It has them standing on the blue half, with effect ids for
/// their equipment; here they stand on the red half until they are saved.
/// </summary>
public partial class SYSBuduiSystem
{
    private const int KeysPerBattleType = 100;
    /// <summary>
    /// Plans 0 to 5 are dropped when a battle type other than EBT_Kungfu is cleared.
    /// </summary>
    private const int KeysCleared = 6;

    private static readonly Dictionary<int, TroopData> m_kDicBattleTroop = [];

    private int m_nBattleTroopDirty = -1;

    public bool IsGlobalArena(EBattleType eBattleType) =>
        eBattleType is EBattleType.EBT_GLOBAL_ARENA or EBattleType.EBT_GLOBAL_ARENA_2 or EBattleType.EBT_GLOBAL_ARENA_3;

    public bool IsGlobalBattle(EBattleType eBattleType) => eBattleType == EBattleType.EBT_TopTeam || IsGlobalArena(eBattleType);

    public bool IsSpecialBattle(EBattleType eBattleType) => eBattleType == EBattleType.EBT_Kungfu || IsGlobalBattle(eBattleType);

    /// <summary>
    /// Packs type and plan into one number: a type of value 7 with plan 3 gives 703. The plan must
    /// stay within 0 to 99, or it would run into the keys of the neighbouring type.
    /// </summary>
    public int GetTroopKey(EBattleType eBattleType, int nPlanIndex) => nPlanIndex + ((int)eBattleType * KeysPerBattleType);

    public int GetTopTeamTroopDirty() => m_nBattleTroopDirty;

    /// <summary>
    /// For EBT_Kungfu the current theme serves as the plan, so troops of other themes stay cached.
    /// Removing a key that isn't there does nothing, and the dirty counter is left alone.
    /// </summary>
    public void ClearBattleTroopData(int nBattleType)
    {
        var type = (EBattleType)nBattleType;
        foreach (var plan in type == EBattleType.EBT_Kungfu
            ? [SYSKungfuSystem.Instance().GeCurTheme()]
            : Enumerable.Range(0, KeysCleared))
        {
            m_kDicBattleTroop.Remove(GetTroopKey(type, plan));
        }
    }

    public void SetBattleTroopData(int nBattleType, List<TroopData>? listTroopData)
    {
        // A null list leaves the cache and the counter as they were, while an empty one still
        // raises the counter.
        if (listTroopData is null)
        {
            return;
        }

        var type = (EBattleType)nBattleType;
        foreach (var (place, troop) in listTroopData.Index())
        {
            // A top team is keyed by its place in the list, so the second troop becomes plan 1
            // whatever its iTroopIndex says. Other types are keyed by the troop's own index.
            Cache(type, type == EBattleType.EBT_TopTeam ? place : troop.iTroopIndex, troop);
        }

        m_nBattleTroopDirty++;
    }

    /// <summary>The kept list itself: the formation moves its warriors.</summary>
    public List<WarriorDesc> GetTroopWarriorList(EBattleType eBattleType, int nPlanIndex) =>
        Cached(eBattleType, nPlanIndex)?.battleTroop?.warriors ?? Missing<WarriorDesc>(eBattleType, nPlanIndex);

    /// <summary>
    /// Hands out the stored list, so changes to its pieces change the cache. Without a stored one
    /// it logs a warning and returns a new empty list, and anything added to that is lost.
    /// </summary>
    public List<EquipDesc> GetTroopEquipmentList(EBattleType eBattleType, int nPlanIndex) =>
        Cached(eBattleType, nPlanIndex)?.battleTroop?.equipments ?? Missing<EquipDesc>(eBattleType, nPlanIndex);

    /// <summary>
    /// A plan that isn't cached counts as 0, without the warning that the list getters log.
    /// </summary>
    public int GetTroopTotalZhanLi(EBattleType eBattleType, int nPlanIndex) =>
        Cached(eBattleType, nPlanIndex)?.battleTroop?.zhanli ?? 0;

    public List<int> GetBattleTroopCommanderCsvId(int nBattleType, int nPlanIndex) =>
        Cached((EBattleType)nBattleType, nPlanIndex)?.abstractTroop?.csvid ?? [];

    public List<int> GetBattleTroopCommanderCardSkinId(int nBattleType, int nPlanIndex) =>
        Cached((EBattleType)nBattleType, nPlanIndex)?.abstractTroop is { csvid: not null, cardskinid: { } skins } ? skins : [];

    /// <summary>
    /// Looks at each plan below m_nMaxTroopCountInTopTeam and is true as soon as one lacks its
    /// battle troop or its abstract. Types outside the global battles give false without a look at
    /// the cache.
    /// </summary>
    public bool HasNoneBattleTroopData(int nBattleType) =>
        IsGlobalBattle((EBattleType)nBattleType) && Enumerable.Range(0, m_nMaxTroopCountInTopTeam)
        .Any(plan => Cached((EBattleType)nBattleType, plan) is not { battleTroop: not null, abstractTroop: not null });

    /// <summary>No battle type has an order of its own on this side.</summary>
    public List<int> GetBattleTroopOrderIndex(int nBattleType) => [];

    public void OnReqLoadBattleTroop(EBattleType nBattleType, List<int> kOrderList) =>
        Send(new CSLoadBattleTroop { iBattleType = (int)nBattleType, iTroopIndex = kOrderList },
            ProtocolType.CS_BATTLE_TROOPS_LOAD);

    public void OnReqChangeOrderBattleTroop(EBattleType nBattleType, List<int> kOrderList) =>
        Send(new CSChangeBattleTroopOrder { iBattleType = (int)nBattleType, iOrder = kOrderList },
            ProtocolType.CS_BATTLE_TROOPS_CHANGE_ORDER);

    public void OnReqCopyBattleTroop(int troop1, int troop2, int troop3, int troop4) => Send(
        new CSCopyBattleTroop { dstBattleType = (int)EBattleType.EBT_TopTeam, troopIndex = [troop1, troop2, troop3, troop4] },
        ProtocolType.CS_BATTLE_TROOPS_COPY);

    public void OnReqSetBattleTroop(EBattleType nBattleType, int iTroopIndex, int nJianghunIndex)
    {
        // Has to come before the request is built, because the lists below are copied value by
        // value: turned later, the server would get client positions and equipment ids.
        AdjustEquipmentDataBack(nBattleType, iTroopIndex);
        var request = new CSSetBattleTroop
        {
            battleType = (int)nBattleType,
            troopIndex = iTroopIndex,
            jianghunIndex = nJianghunIndex,
            troopEquip = GetTroopEquipmentList(nBattleType, iTroopIndex)
                .ConvertAll(piece => new TroopEquip { nCsvId = piece.csvid, fPosX = piece.posx, fPosY = piece.posy }),
            troopWarrior = GetTroopWarriorList(nBattleType, iTroopIndex).ConvertAll(warrior => new TroopWarrior
            {
                nCsvId = warrior.csvid,
                nSkillPriority = warrior.nSkillPriority,
                nZhanfa = warrior.nZhanfa,
                fStartPosX = warrior.fStartPosX,
                fStartPosY = warrior.fStartPosY,
            }),
        };
        Send(request, ProtocolType.CS_BATTLE_TROOPS_SET);
    }

    /// <summary>
    /// Expects a position in the client's form. An X above 0 would make IsInServersForm take the
    /// whole troop for one already turned, and the next save would then send it unturned.
    /// </summary>
    public void SetTroopWarriorZhanfaAndPos(
        EBattleType eBattleType, int iTroopIndex, int iWarriorIndex, int iZhanfa, Vector2 pos2d)
    {
        if (GetTroopWarrior(iWarriorIndex, eBattleType, iTroopIndex) is { } warrior)
        {
            (warrior.nZhanfa, warrior.fStartPosX, warrior.fStartPosY) = (iZhanfa, pos2d.X, pos2d.Y);
        }
    }

    public void SetTroopEquipPos(EBattleType eBattleType, int iTroopIndex, int iEquipIndex, Vector2 pos2d)
    {
        // A negative or too large index finds no piece, and the call then changes nothing.
        if (GetTroopEquipmentList(eBattleType, iTroopIndex).ElementAtOrDefault(iEquipIndex) is { } piece)
        {
            (piece.posx, piece.posy) = (pos2d.X, pos2d.Y);
        }
    }

    /// <summary>Takes over what stands on the formation field, with pieces that were added or removed there.</summary>
    public void SetTroopEquipment(EBattleType eBattleType, int iTroopIndex, List<EquipmentManager.Equip> pieces)
    {
        // A drill saves twice; by then its troop may be in the server's form.
        if (Cached(eBattleType, iTroopIndex)?.battleTroop is { } troop && !IsInServersForm(troop))
        {
            // Builds a fresh list, so removed pieces disappear and new ones come in without any
            // matching. The field's X and Z become posx and posy, and the ids stay equipment ids
            // until a save swaps them for effect ids.
            troop.equipments = pieces.ConvertAll(
                piece => new EquipDesc { csvid = piece.GetEquipCSVID(), posx = piece.GetPos().X, posy = piece.GetPos().Z });
        }
    }

    public void SetTroopWarriorSkillPriorityData(EBattleType eBattleType, int iTroopIndex, List<int> lSkillPriority)
    {
        // Pairs warriors and priorities by position and stops at the shorter list; warriors beyond
        // it keep their old priority.
        foreach (var (warrior, priority) in GetTroopWarriorList(eBattleType, iTroopIndex).Zip(lSkillPriority))
        {
            warrior.nSkillPriority = priority;
        }
    }

    /// <summary>From the server's form to the client's.</summary>
    public void AdjustEquipmentData(EBattleType eBattleType, int nPlanIndex) =>
        TurnAround(Cached(eBattleType, nPlanIndex)?.battleTroop, GetEquipmentIdByEffectID);

    /// <summary>From the client's form to the server's, unless it is in that already.</summary>
    public void AdjustEquipmentDataBack(EBattleType eBattleType, int nPlanIndex)
    {
        var troop = Cached(eBattleType, nPlanIndex)?.battleTroop;
        // Turning is its own inverse for positions, so a second turn before a reply arrives would
        // put the troop back on the red half.
        if (!IsInServersForm(troop))
        {
            TurnAround(troop, GetEffectIDByEquipmentId);
        }
    }

    /// <summary>
    /// Judges by warriors alone: one with X above 0 is enough. Warriors at X -3 and -5 are in the
    /// client's form, and at 3 and 5 in the server's. A troop with no warriors counts as not in the
    /// server's form.
    /// </summary>
    private static bool IsInServersForm(BattleTroop? troop) => troop?.warriors?.Exists(warrior => warrior.fStartPosX > 0) == true;

    /// <summary>
    /// Negating both axes is a half turn about the origin, so (4, -2) becomes (-4, 2) and the same
    /// code serves both directions. Only the id lookup differs, which is why the caller passes it
    /// in.
    /// </summary>
    private static void TurnAround(BattleTroop? troop, Func<int, int> otherId)
    {
        troop?.equipments?.ForEach(piece =>
            (piece.csvid, piece.posx, piece.posy) = (otherId(piece.csvid), -piece.posx, -piece.posy));
        troop?.warriors?.ForEach(warrior =>
            (warrior.fStartPosX, warrior.fStartPosY) = (-warrior.fStartPosX, -warrior.fStartPosY));
    }

    private static List<T> Missing<T>(EBattleType type, int plan)
    {
        DebugEx.LogWarning($"Error key from eBattleType {type}and nPlanIndex {plan}");
        return [];
    }

    private static void TellTopTeam(List<TroopData>? troops) =>
        ScriptMgr.Instance().CallLuaFunction(
            "SYSTopCompetitor", "OnLoadBattleTroopHandle", troops?.ConvertAll(troop => troop.iTroopIndex) ?? []);

    private TroopData? Cached(EBattleType type, int plan) => m_kDicBattleTroop.GetValueOrDefault(GetTroopKey(type, plan));

    private void Cache(EBattleType type, int plan, TroopData troop)
    {
        // Stored first because AdjustEquipmentData finds the troop by its key. The troop must come
        // fresh from the server: this direction has no check, so caching the same object twice
        // would turn it back.
        m_kDicBattleTroop[GetTroopKey(type, plan)] = troop;
        AdjustEquipmentData(type, plan);
    }

    private void OnRecLoadBattleTroop(SCLoadBattleTroop? told)
    {
        if (told is null)
        {
            return;
        }

        // Clearing first keeps a plan that the reply no longer contains from surviving with old
        // data.
        ClearBattleTroopData(told.iBattleType);
        SetBattleTroopData(told.iBattleType, told.troopData);
        if (told.iBattleType == (int)EBattleType.EBT_Kungfu)
        {
            // Cache has changed these same objects in place, so the receiver sees them in the
            // client's form.
            SYSYanwuBuzhen.Instance().OnReceiveBuzhenInfo(told.troopData);
        }
        else if (told.iBattleType == (int)EBattleType.EBT_TopTeam)
        {
            TellTopTeam(told.troopData);
        }
    }

    private void OnRecChangeOrderBattleTroop(SCChangeBattleTroopOrder? told)
    {
        if (told is not null)
        {
            ClearBattleTroopData(told.iBattleType);
            SetBattleTroopData(told.iBattleType, told.troopData);
        }
    }

    private void OnRecCopyBattleTroop(SCCopyBattleTroop? told)
    {
        if (told?.troopData is null)
        {
            DebugEx.LogError("SCCopyBattleTroop:troopData is null");
            return;
        }

        SetBattleTroopData((int)EBattleType.EBT_TopTeam, told.troopData);
        if (told.dstBattleType == (int)EBattleType.EBT_TopTeam)
        {
            TellTopTeam(told.troopData);
        }
    }

    private void OnRecSetBattleTroop(SCSetBattleTroop? told)
    {
        if (told?.troopData is null)
        {
            DebugEx.LogError("SCSetBattleTroop:troopData is null");
        }
        else if (told.battleType == (int)EBattleType.EBT_Kungfu)
        {
            // A saved EBT_Kungfu troop bypasses the cache and the dirty counter; it is handed on
            // as it came, wrapped in a list of one.
            SYSYanwuBuzhen.Instance().OnReceiveSaveBuzhenInfo([told.troopData]);
        }
        else
        {
            Cache((EBattleType)told.battleType, told.troopData.iTroopIndex, told.troopData);
            m_nBattleTroopDirty++;
        }
    }
}
