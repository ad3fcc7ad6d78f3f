/*
 * Manages who holds each role in a troop and how troop positions are converted, checked and sent.
 * Role changes are written into Troops first and then requested from the server, so screens
 * needn't wait for the SC_TROOPS answer. Which roles are open follows from TroopRoles and the
 * commander's card. Positions go to the server in relative form; when they come from the formation
 * field they are first moved to the player's own seat, with IsErrorPos and GetErrorPosOffSet
 * correcting a formation that ended up in another.
 */
using System.Numerics;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Who serves in a troop, and where it stands.</summary>
public partial class SYSBuduiSystem
{
    // Two columns beyond either edge still belong to a seat of a team battle.
    private const float LowestAcross = -2f / FormationField.Columns;
    /// <summary>
    /// Column numbers divided by the field's Columns, the same scale as the relative positions they
    /// are compared with.
    /// </summary>
    private const float HighestAcross = 13f / FormationField.Columns;
    private const float SeatWidth = (float)FormationField.SeatColumns / FormationField.Columns;

    public void SaveAndSend_TroopsRoleChanged(int nTroopsIndex, ETroopRoles eRole, int nNewRoleIndex)
    {
        if (isTroopsRoleChanged(nTroopsIndex, eRole, nNewRoleIndex))
        {
            saveAndSendTroopsRoleChanged(nTroopsIndex, eRole, nNewRoleIndex);
        }
    }

    /// <summary>
    /// False for a role outside TroopRoles.All, for an index without a troop and for a card that
    /// already holds the role, so the guarded save sends nothing in those cases.
    /// </summary>
    public bool isTroopsRoleChanged(int nTroopsIndex, ETroopRoles eRole, int nNewRoleIndex) =>
        TroopRoles.All.Contains(eRole) && Troops.ElementAtOrDefault(nTroopsIndex) is { } troop
        && troop.CardIn(eRole) != nNewRoleIndex;

    /// <summary>Screens see the change at once; the server's answer undoes it if it was refused.</summary>
    public void saveAndSendTroopsRoleChanged(int nTroopsIndex, ETroopRoles eRole, int nNewRoleIndex)
    {
        const ProtocolType Id = ProtocolType.CS_TROOPS_ROLE_CHANGED;
        // Does no checking of its own; SaveAndSend_TroopsRoleChanged is the entry that tests for a
        // real change first.
        Troops.ElementAtOrDefault(nTroopsIndex)?.Appoint(eRole, nNewRoleIndex);
        var request = new CSTroopsRoleChanged
        {
            prototype = (int)Id,
            roletype = (int)eRole,
            troopindex = nTroopsIndex,
            newroleindex = nNewRoleIndex,
        };
        Ask(request, Id, ProtocolType.SC_TROOPS);
    }

    public bool GetOpen(int commander, ETroopRoles eRole) =>
        SYSCardSystem.Instance().FindOneCard(commander) is { } card && TroopRoles.IsOpen(eRole, card.Quality(), card.GetLevel());

    /// <summary>Counts by the commander's level alone.</summary>
    public bool GetRetinueOpenCount(int nTroopIndex, out int nCount)
    {
        // Without a commander the level is 0. The result tells whether the troop has a commander,
        // apart from the count. GetOpen is stricter, as it weighs the card's quality too.
        var level = Commander(Troops.ElementAtOrDefault(nTroopIndex))?.GetLevel() ?? 0;
        nCount = TroopRoles.Followers.Count(role => level >= TroopRoles.OpeningLevel(role));
        return GetTroopGuid(nTroopIndex) != 0;
    }

    /// <summary>
    /// Overwrites the caller's list, which ends up empty when false is returned. Empty places are
    /// removed, so an index in the list doesn't tell the role.
    /// </summary>
    public bool GetRetinueList(int nTroopIndex, List<int> rGuidList)
    {
        rGuidList.Clear();
        if (Troops.ElementAtOrDefault(nTroopIndex) is not { commandercardguid: not 0 } troop)
        {
            return false;
        }

        rGuidList.AddRange([troop.xianfengcardguid, troop.fujiangcardguid, troop.junshicardguid, troop.shinvcardguid]);
        rGuidList.RemoveAll(guid => guid == 0);
        return true;
    }

    public bool FindCommanderBtRetinue(int nRetinueGuid, out int nCommanderGuid)
    {
        // Expects a real guid: 0 marks an empty place and would match the first troop that has
        // one.
        var found = Troops.Find(troop => TroopRoles.Followers.Any(role => troop.CardIn(role) == nRetinueGuid));
        nCommanderGuid = found?.commandercardguid ?? 0;
        return found is not null;
    }

    /// <summary>A follower's place is open and empty.</summary>
    public bool IsSuicongEmpty(SCDataTroops.OneTroop? troop) =>
        troop is not null && TroopRoles.Followers.Any(role => troop.CardIn(role) == 0 && GetOpen(troop.commandercardguid, role));

    /// <summary>Only the first troop counts.</summary>
    public bool IsSuicongAllEmpty() => GetWarriorCountInTroop() > 0 && IsSuicongEmpty(Troops[0]);

    /// <summary>
    /// False while the weapon system is locked, even if the place is empty.
    /// </summary>
    public bool IsWeaponEmpty(SCDataTroops.OneTroop? troop) =>
        troop is { magicweaponguid: 0 } && ELimitIndex.LI_Weapon.IsOpen();

    /// <summary>Only the first troop counts.</summary>
    public bool IsWeaponAllEmpty() => GetWarriorCountInTroop() > 0 && IsWeaponEmpty(Troops[0]);

    public Vector2 BattlePos2RelativePos(Vector2 battlePos) => FormationField.ToRelative(battlePos);

    public Vector2 RelativePos2BattlePos(Vector2 relativePos) => FormationField.ToBattle(relativePos);

    /// <summary>A relative position that lies in another seat of a team battle.</summary>
    public bool IsErrorPos(float posY) => posY is < LowestAcross or > HighestAcross;

    /// <summary>By how many whole seats it is off.</summary>
    public float GetErrorPosOffSet(float posY) => SeatWidth * (
        posY < LowestAcross ? MathF.Floor((posY - LowestAcross) / SeatWidth)
        : posY > HighestAcross ? MathF.Ceiling((posY - HighestAcross) / SeatWidth)
        : 0);

    public void SaveAndSend_TroopsBuzhenInfo(Vector2[] arrPos)
    {
        var request = new CSTroopsBuzhenInfo { prototype = (int)ProtocolType.CS_TROOPS_BUZHEN_INFO, positions = [] };
        // Pairs by index and stops at the shorter side, so troops beyond arrPos are neither moved
        // nor sent.
        foreach (var (troop, position) in Troops.Zip(arrPos))
        {
            (troop.fx, troop.fy) = (position.X, position.Y);
            request.positions.Add(new() { fx = position.X, fy = position.Y, zhanfa = troop.zhanfa });
        }

        Send(request, ProtocolType.CS_TROOPS_BUZHEN_INFO);
    }

    /// <summary>Sends places and tactics as the warriors have them on the formation field.</summary>
    public void ExSaveAndSend_TroopsBuzhenInfo(List<WarriorDesc> kList)
    {
        if (m_kTroopData?.troops is not { } troops)
        {
            return;
        }

        var formation = SYSBuzhen.Instance();
        var seat = formation.GetGeneralTeamMyPos();
        var placed = troops.ConvertAll(troop =>
        {
            // Warriors are matched by the commander's table id, the last match winning. A troop
            // without a match still gets a blank entry, which keeps the list aligned with the
            // troops by index.
            if (Commander(troop) is not { } card
                || kList.FindLast(warrior => warrior.csvid == card.GetCsvId()) is not { } warrior)
            {
                return new TroopWarrior();
            }

            // The seat's offset comes off before the conversion, since relative positions are
            // measured within the player's own seat.
            var position = BattlePos2RelativePos(new(warrior.fStartPosX,
                warrior.fStartPosY - formation.GetTeamBuZhenOffSetZ(seat)));
            return new TroopWarrior
            {
                nCsvId = warrior.csvid,
                nZhanfa = warrior.nZhanfa,
                fStartPosX = position.X,
                fStartPosY = position.Y,
            };
        });
        // One position outside the limits is taken to mean that the whole formation stands in
        // another seat; the last such warrior sets the shift. The value tested is the relative X.
        if (placed.FindLast(warrior => IsErrorPos(warrior.fStartPosX)) is { } astray)
        {
            // Rounds away from the limits to whole seats. If a seat were 0.5 wide and the upper
            // limit 0.65, a position of 0.9 would be off by 0.5 and end at 0.4.
            var offset = GetErrorPosOffSet(astray.fStartPosX);
            SYSInfoSystem.Instance().AddClientLog(
                EClientLogType.ECLT_ErrorLog, FormattableString.Invariant(
                    $"Bandit BuZhen: Pos|{seat}|BT|{formation.m_eBattleType}|offSet|{offset}"));
            // Moving all entries by the same amount keeps the distances between the warriors.
            placed.ForEach(warrior => warrior.fStartPosX -= offset);
        }

        // Only the request carries the new places; unlike SaveAndSend_TroopsBuzhenInfo, this
        // leaves fx and fy of the stored troops unchanged.
        Send(new CSSetBattleTroop { troopWarrior = placed }, ProtocolType.CS_TROOPS_BUZHEN_INFO);
    }
}
