using System.Numerics;
using Shared;
using velmorprotocol;
using Desc = velmorprotocol.WarriorDesc;

namespace Client;

/// <summary>The three sides of the coming battle.</summary>
public partial class SYSBuzhen
{
    public const int KungfuSoldierLevel = 5;

    private const int NoSeat = -1;

    // An equipment's id carries its effect above the fourth digit.
    private const int EquipmentsPerEffect = 10000;
    private const int SummonsGolem = 5;
    private const int EquipmentLifeRounds = 100;

    private static readonly EBattleType[] _againstLevels =
    [
        EBattleType.EBT_PVE, EBattleType.EBT_Activity, EBattleType.EBT_Arena_PVE, EBattleType.EBT_Challenge,
        EBattleType.EBT_PlunderPVEBattle, EBattleType.EBT_Bandit, EBattleType.EBT_MASTER_LEVEL, EBattleType.EBT_MASTER_MIRROR,
        EBattleType.EBT_GLOBALBOSS_PVE,
    ];

    private readonly BuzhenData m_kDataRed = new();
    private readonly BuzhenData m_kDataBlue = new();
    private readonly BuzhenData m_kDataNeutral = new();
    private int m_nEquipIdCount;
    private (int? Plan, List<Place> Troops, List<Place> Equipment) _stored = (null, [], []);

    private List<Place> TroopPlaces => m_kDataRed.m_kListWarriors.ConvertAll(
        static warrior => new Place(warrior.csvid, warrior.fStartPosX, warrior.fStartPosY, warrior.nZhanfa));

    private List<Place> EquipmentPlaces => m_kDataRed.m_kListEquips.ConvertAll(
        static piece => new Place(piece.GetEquipCSVID(), piece.GetPos().X, piece.GetPos().Z, 0));

    // Level 0 is the first of the campaign; for the other battle types it stands for none.
    private CSVLevel.Item? EnemyLevel =>
        _againstLevels.Contains(m_eBattleType) && (m_nLevelId != 0 || (m_eBattleType == EBattleType.EBT_PVE && !m_bEditorMode))
        ? CSVLevel.Instance().GetItem(m_nLevelId)
        : null;

    /// <summary>Otherwise another player's army is the enemy, or none.</summary>
    public bool IsAgainstALevel => EnemyLevel is not null;

    /// <summary>Of the place where a level is fought; 0 where it stays calm.</summary>
    public int WeatherPool => CSVChapter.Instance().GetItem(EnemyLevel?.nMap ?? -1)?.nWeatherPool ?? 0;

    /// <summary>A power below 1 leaves the side's as it is.</summary>
    public void SetBuzhenDataHead(
        ESide eSide, string strName, List<int>? kList, List<int>? skinList, int nZhanLi, List<int>? skillList)
    {
        if (Side(eSide) is { } side)
        {
            (side.m_strName, side.m_kListHeadCardId, side.m_kSkinList, side.m_kSkillList) =
                (strName, kList ?? [], skinList ?? [], skillList);
            side.m_nTotleZhanli = nZhanLi > 0 ? nZhanLi : side.m_nTotleZhanli;
        }
    }

    public List<Desc> GetBuzhenWarriors(ESide eSide) => Side(eSide)?.m_kListWarriors ?? [];

    public List<UnitSkillData?> GetBuzhenWarriorSkillDatas(ESide eSide) => Side(eSide)?.m_kListUnitSkills ?? [];

    public List<EquipmentManager.Equip> GetBuzhenEquipmentData(ESide eSide) => (Side(eSide) ?? m_kDataNeutral).m_kListEquips;

    public int GetBuzhenWarriorZhanliBySide(ESide eSide) => eSide == ESide.SIDE_Neutral ? 0 : Side(eSide)?.m_nTotleZhanli ?? 0;

    public string GetEnemyName() => m_kDataBlue.m_strName;

    public List<int> GetEnemyHead() => m_kDataBlue.m_kListHeadCardId;

    public List<int> GetEnemySkin() => m_kDataBlue.m_kSkinList;

    public List<int>? GetEnemySkill() => m_kDataBlue.m_kSkillList;

    public int GetEnemySkillIdByCsvId(int csvid) =>
        m_kDataBlue.m_kListWarriors.Find(warrior => warrior.csvid == csvid)?.nSkillID ?? 0;

    public int OnGetTroopIndexByCSVID(int nCSVID) => Army.IsSpecialBattle(m_eBattleType)
        ? m_kDataRed.m_kListWarriors.FindLastIndex(warrior => warrior.csvid == nCSVID)
        : Army.OnGetTroopIndexByCSVID(nCSVID);

    public int GetWarriorBuzhenIndexByCSVID(int nCardCSVId) =>
        Math.Max(0, m_kDataRed.m_kListWarriors.FindIndex(warrior => warrior.csvid == nCardCSVId));

    public void UpdateWarriorZhanfaInBuzhen(ESide eSide, int nCSVID, int nZhanfaId) =>
        (Side(eSide) ?? m_kDataNeutral).m_kListWarriors.Find(warrior => warrior.csvid == nCSVID)?.nZhanfa = nZhanfaId;

    /// <param name="bBuzhen">The position is a battle position already, not a relative one.</param>
    public EquipmentManager.Equip? AddEquipmentRedData(int nTypeID, float fx, float fz, bool bBuzhen)
    {
        var effect = CSVEquipmentEffect.Instance().GetItem(nTypeID / EquipmentsPerEffect);
        var model = effect?.nEffectType1 == SummonsGolem
            ? CSVEquipmentGolem.Instance().GetItem((int)effect.fEffect1)?.strModel
            : effect?.strModel;
        if (effect is null || model is null)
        {
            return null;
        }

        var place = bBuzhen ? new Vector2(fx, fz) : OnOwnSeat(fx, fz);
        var piece = new EquipmentManager.Equip(
            m_nEquipIdCount++, EquipmentLifeRounds, effect.fTrigRange, effect.fEffectRange, new Vector3(place.X, 0, place.Y),
            true, effect.nBattleShowFlag, model, "", "", "", "", effect.id, nTypeID);
        m_kDataRed.m_kListEquips.Add(piece);
        return piece;
    }

    public void RemoveEquipInBuzhen(EquipmentManager.Equip data)
    {
        if (Placed(data) is { } piece)
        {
            m_kDataRed.m_kListEquips.Remove(piece);
        }
    }

    public void UpdateRedEquipment(EquipmentManager.Equip kData) => Placed(kData)?.SetPos(kData.GetPos().X, kData.GetPos().Z);

    /// <param name="kPos">The depth first.</param>
    public Vector2 TranslateTroopsPositionRelativeToWorld(Vector2 kPos)
    {
        if (FormationField.Box is null)
        {
            DebugEx.LogError("CSVBattlefield not find!");
        }

        return FormationField.ToBattle(new(kPos.Y, kPos.X));
    }

    private static int PowerOf(List<Desc> levelWarriors) => levelWarriors
        .Select(warrior => CSVLevelWarriors.Instance().GetItem(warrior.csvid)!)
        .Sum(row => (int)(row.fForce + row.fIntelligence + row.fTroops) * 2);

    /// <summary>
    /// What the player has moved and not saved stays where he put it, as long as it stands in the same plan and the stored
    /// places leave it room.
    /// </summary>
    private void KeepMoved(List<Place> troopsBefore, List<Place> troops, List<Place> equipmentBefore, List<Place> equipment)
    {
        var places = TroopPlaces.ConvertAll(stored =>
            troopsBefore.Contains(stored) && troops.Find(place => place.Id == stored.Id) is { } moved ? moved : stored);
        if (places.DistinctBy(static place => (place.X, place.Z)).Count() == places.Count)
        {
            foreach (var (warrior, place) in m_kDataRed.m_kListWarriors.Zip(places))
            {
                (warrior.fStartPosX, warrior.fStartPosY) = (place.X, place.Z);
                if (warrior.nZhanfa != place.Tactic)
                {
                    warrior.nZhanfa = place.Tactic;
                    Army.SaveZhanfa(Army.OnGetTroopIndexByCSVID(place.Id), place.Tactic, m_eBattleType, m_nPlanIndex);
                }
            }
        }

        if (EquipmentPlaces.SequenceEqual(equipmentBefore))
        {
            m_kDataRed.m_kListEquips = [];
            equipment.ForEach(piece => AddEquipmentRedData(piece.Id, piece.X, piece.Z, true));
        }
    }

    private BuzhenData? Side(ESide side) => side switch
    {
        ESide.SIDE_Red => m_kDataRed,
        ESide.SIDE_Blue => m_kDataBlue,
        ESide.SIDE_Neutral => m_kDataNeutral,
        _ => null,
    };

    private EquipmentManager.Equip? Placed(EquipmentManager.Equip like) =>
        m_kDataRed.m_kListEquips.Find(piece => piece.GetID() == like.GetID());

    private Vector2 OnOwnSeat(float across, float depth) =>
        TranslateTroopsPositionRelativeToWorld(new(depth, across)) + new Vector2(0, SeatOffset);

    private void InitNormalBuzhenWarriorDataRed()
    {
        m_nExAreaID = SYSRuneSystem.Instance().GetExBuZhenAreaID(null);
        m_kDataRed.m_kListWarriors = [];
        if (Army.GetCurTroopData()?.troops is not { } troops)
        {
            return;
        }

        m_kDataRed.m_nTotleZhanli = 0;
        var soldiers = PlayerData.Instance().GetDataObject<SCDataSoldiresTech>(DataTypeIndex.DTI_Tech)?.soldires;
        foreach (var troop in troops)
        {
            if (SYSCardSystem.Instance().FindOneCard(troop.commandercardguid) is not { } card)
            {
                continue;
            }

            var place = OnOwnSeat(troop.fx, troop.fy);
            m_kDataRed.m_kListUnitSkills.Add(Army.GetUnitSkillData(troop.commandercardguid));
            m_kDataRed.m_kListWarriors.Add(new Desc
            {
                csvid = card.GetCsvId(),
                nCardSkin = card.GetSkinId(),
                nSkillID = SYSBuduiSystem.SkillOf(card),
                fStartPosX = place.X,
                fStartPosY = place.Y,
                nMiliType = SysTrainingWarrior.Instance().GetCardTrainingAdvTechType(troop.commandercardguid),
                nZhanfa = troop.zhanfa,
                nSoldierLevel = soldiers?.ElementAtOrDefault(card.CsvCard?.nMiliType ?? 0)?.level ?? 0,
            });
        }

        RefreshPower();
        PlaceEquipment(inBattlePositions: false);
    }

    /// <summary>The power of the player's generals as it is now.</summary>
    public void RefreshPower()
    {
        if (!Army.IsSpecialBattle(m_eBattleType))
        {
            m_kDataRed.m_nTotleZhanli = m_kDataRed.m_kListWarriors.Count > 0 ? Army.GetTotalBattleWarriorZhanli() : 0;
        }
    }

    private void InitSpecialBuZhenWarriorDataRed()
    {
        var warriors = m_kDataRed.m_kListWarriors = Army.GetTroopWarriorList(m_eBattleType, m_nPlanIndex);
        m_kDataRed.m_nTotleZhanli = Army.GetTroopTotalZhanLi(m_eBattleType, m_nPlanIndex);
        m_nExAreaID = GetExBuZhenAreaIDByPSkill(warriors);
        if (m_eBattleType == EBattleType.EBT_Kungfu)
        {
            warriors.ForEach(warrior => warrior.nSoldierLevel = KungfuSoldierLevel);
            m_kDataRed.m_nTotleZhanli = 0;
        }

        PlaceEquipment(inBattlePositions: true);
    }

    private static int GetExBuZhenAreaIDByPSkill(List<Desc> warriors) =>
        warriors.SelectMany(warrior => warrior.kNewPassiveSkill?.values ?? [])
        .Select(skill => SYSRuneSystem.Instance().GetExBuZhenAreaIDByPSkill(skill.key)).FirstOrDefault(area => area != 0);

    private void PlaceEquipment(bool inBattlePositions)
    {
        m_kDataRed.m_kListEquips = [];
        foreach (var piece in Army.GetEquipmentDeployAsset(m_eBattleType, m_nPlanIndex)?.DeployData ?? [])
        {
            if (!float.IsNaN(piece.fPosx) && !float.IsNaN(piece.fPosy))
            {
                AddEquipmentRedData(piece.EquipmentTypeID, piece.fPosx, piece.fPosy, inBattlePositions);
            }
        }
    }

    private void InitNormalBuzhenWarriorDataBlue()
    {
        m_kDataBlue.m_kListWarriors = [];
        if (EnemyLevel is { } level)
        {
            m_kDataBlue.m_kListWarriors = IsTeamBattleType()
                ? [.. Brother(level.nBrother1, 0), .. LevelWarriors(level, 1), .. Brother(level.nBrother2, 2)]
                : LevelWarriors(level, NoSeat);
            m_kDataBlue.m_nTotleZhanli = IsTeamBattleType() ? PowerOf(m_kDataBlue.m_kListWarriors) : level.EnemyPower();
        }

        // One who joins later isn't seen yet.
        List<Desc> Brother(int id, int seat) =>
            id != 0 && CSVLevel.Instance().GetItem(id) is { nJoinRound: 0 } brother ? LevelWarriors(brother, seat) : [];
    }

    private void InitNormalBuzhenNeutralWarriorData()
    {
        m_kDataNeutral.m_kListWarriors = EnemyLevel is not null && MasterLevel is { } master
            ? LineUp(SYSLevelSystem.Instance().GetLevelNeutralWarriors(master.id), master.nExStrattegy, NoSeat,
                index => master.arrExWarriorJoinRound[index])
            : [];
        m_kDataNeutral.m_nTotleZhanli = PowerOf(m_kDataNeutral.m_kListWarriors);
    }

    private List<Desc> LevelWarriors(CSVLevel.Item level, int seat) =>
        LineUp(SYSLevelSystem.Instance().GetLevelWarriors(level.id), level.nStrategy, seat, _ => level.nJoinRound);

    private List<Desc> LineUp(List<int> ids, int strategy, int seat, Func<int, int> joinRound) =>
    [
        .. from entry in ids.Zip(CSVStrategy.Instance().PlacesOf(strategy)).Index()
           let row = CSVLevelWarriors.Instance().GetItem(entry.Item.First)
           let place = entry.Item.Second
           where row is not null
           select new Desc
           {
               csvid = row.id,
               fStartPosX = place.X,
               fStartPosY = place.Z + (seat == NoSeat ? 0 : GetTeamBuZhenOffSetZ(seat)),
               nMiliType = row.nType,
               nZhanfa = place.Tactic,
               nSoldierLevel = row.nQuality,
               nController = Math.Max(0, seat),
               nJoinRound = joinRound(entry.Index),
               nLevel = row.nLevel,
           },
    ];

    private sealed record Place(int Id, float X, float Z, int Tactic);
}
