-- The grand arena as the server tells it. Divisions, stages, matches and sides count from 0, as in every request.
-- Windows hear of news by hooks: arena_changed, arena_detail, arena_bets, arena_talk, arena_troops, arena_own_troops, arena_champions.
local hooks = require 'hooks'
local lists = require 'lists'

local CSV_SETTINGS, REGION = 'CSVGlobalArenaConf', 0
local LINES_KEPT = 5
local STATUE_HEIGHT = 4.6
local ROUNDS_TO_WIN = 2
local PLAY_OFFS, DIVISION_FINAL = 2, 2

local system = {
  divisions = {}, bets = {}, follows = {}, champions = {}, talk = {},
  standing = { is_told = false, phase = 0, finish = 0, closing = 0, rank = 0, seats = 0, is_ready = false },
  counts = { bets = 0, bought_bets = 0, cheers = 0, bought_cheers = 0 },
}

local function arena()
  return cs.CreateInstance('SYSSingleArenaSystem')
end

local function say(text)
  table.insert(system.talk, text)
  if #system.talk > LINES_KEPT then
    table.remove(system.talk, 1)
  end
  hooks.call('arena_talk')
end

function system.settings()
  return cs.FindCsvItem(CSV_SETTINGS, REGION)
end

-- The matches of a stage; none while it hasn't been drawn.
function system.matches(division, stage)
  local info = system.divisions[division]
  local found = info and info.kMatchStageInfo and info.kMatchStageInfo[stage]
  return lists.copy(found and found.kMatchInfo)
end

function system.player(division, match, side)
  return system.divisions[division].kPlayers[match.nPlayerIndex[side]]
end

function system.rounds_won(match, side)
  local won = 0
  for _, round in ipairs(lists.copy(match.kMatchResults)) do
    won = won + (round.nWinnerSide == side and 1 or 0)
  end
  return won
end

function system.are_bets_open()
  return system.standing.phase > 0 and cs.GetServerTime() < system.standing.closing
end

-- The first match of the player's for which the check holds: its division and its stage.
local function find_own(check)
  for division in pairs(system.divisions) do
    for stage = 0, 2 do
      for _, match in ipairs(system.matches(division, stage)) do
        for side = 0, 1 do
          if system.player(division, match, side).iPlayerId == cs.GetPlayerID() and check(match, side) then
            return division, stage
          end
        end
      end
    end
  end
end

-- The division and stage in which the player fights now.
function system.own_match()
  return find_own(function(match) return match.nCurrRound == 0 end)
end

-- Both who meet in the final of a division go on to the play-offs.
function system.is_out()
  return find_own(function(match, side)
    return system.rounds_won(match, 1 - side) == ROUNDS_TO_WIN
      and (match.nDivisionIdx == PLAY_OFFS or match.nStage ~= DIVISION_FINAL)
  end) ~= nil
end

function system.OnRankInfoHandle(told)
  system.standing = {
    is_told = true, is_ready = told[5] == 1,
    phase = told[0], finish = told[1], closing = told[2], rank = told[3], seats = told[4],
  }
  arena():OnResolveCompetitionData()
  hooks.call('arena_changed')
end

function system.OnRecieveData(division)
  system.divisions[division.DivisionIdx] = division
end

function system.OnMatchInfoDataHandle(detail)
  hooks.call('arena_detail', detail)
end

-- Only here stages and matches come counted from 1.
function system.OnMatchResultHandle(division, stage, place, match)
  local info = system.divisions[division]
  local found = info and info.kMatchStageInfo and info.kMatchStageInfo[stage - 1]
  if found then
    found.kMatchInfo[place - 1] = match
    hooks.call('arena_changed')
  end
end

function system.OnTimesHandle(told)
  system.counts = { bets = told[0], bought_bets = told[1], cheers = told[2], bought_cheers = told[3] }
  hooks.call('arena_bets')
end

function system.OnBetInfoHandle(bets)
  system.bets = lists.copy(bets)
  hooks.call('arena_bets')
end

function system.OnInitFocusList(pairs_told)
  system.follows = {}
  for _, pair in ipairs(lists.copy(pairs_told)) do
    system.follows[pair[1]] = true
  end
  hooks.call('arena_changed')
end

function system.AddFocus(_, player)
  system.follows[player] = true
  hooks.call('arena_changed')
end

function system.RemoveFocus(_, player)
  system.follows[player] = nil
  hooks.call('arena_changed')
end

function system.OnCheerAndBetMsg(told)
  hooks.call('arena_recommended', told[0], told[1])
end

function system.OnGetNewWatcherHandle(player)
  say(cs.LanFormat('GlobalArena_Came', player.strName))
end

function system.OnResolveChatMsg(line)
  if line.strParams and #line.strParams > 0 then
    say('[fed655]' .. line.strSrcName .. cs.Lan('Colon') .. '[-]' .. line.strParams[0])
  end
end

function system.OnBattleRecordHandle(_, record)
  if record and cs.IsScriptUIOpen(FULLSCREENUI.UI_SingleArena_Panel) then
    system.is_watching = true
    arena():OnWatchRecord(record)
  end
end

function system.OnPlayerTroopDataHandle(_, region, player, troops)
  hooks.call('arena_troops', region, player, lists.copy(troops))
end

function system.OnRecieveTroop(order, plans, troops)
  system.own = { order = lists.copy(order), plans = lists.copy(plans), troops = lists.copy(troops) }
  hooks.call('arena_own_troops')
end

function system.OnTroopOrderChangeHandle(told)
  if system.own then
    system.own.order = { told[2], told[3], told[4] }
    hooks.call('arena_own_troops')
  end
end

local function name_statue(statue, place, bar)
  local object, champion = cs.SceneObject_Find(statue), system.champions[place]
  if object and champion then
    cs.GetComponent(object, 'UICityStatue'):SetChampionInfo(champion.strName, champion.iZhanli, STATUE_HEIGHT, bar)
  end
end

function system.on_statues_handle(players, powers)
  system.champions, system.powers = lists.copy(players), lists.copy(powers)
  name_statue('statue_champion_gold', 1, 2)
  name_statue('statue_champion', 2, 1)
  hooks.call('arena_champions')
end

function system.listen()
  hooks.add('level_loaded', function()
    if cs.SceneObject_Find('statue_champion') then
      arena():RequestStatues()
    end
  end)
end

return system
