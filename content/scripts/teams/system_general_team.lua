-- The team of three in which the player fights, as the server tells it. Windows hear of news by the hooks
-- team_changed (the player's own team, or none), teams_listed and team_helpers.
local hooks = require 'hooks'
local lists = require 'lists'

local WAIT_SHOWS_AFTER, WAIT_ENDS_AFTER = 0.3, 5
local GUILDS_YARD = 3 -- its kind of scene

local system = { teams = {}, helpers = {} }

-- What becomes of a member, by the error with which he leaves; whoever left by himself is told nothing.
local ENDS = { 'Team_SentAway', 'Team_TooLate', 'Team_Lost', 'Team_NoOrders' }

local is_in_field, is_fighting = false, false
local questions, asked = {}, nil -- the teams that invite, and the one about which the player is being asked
local talked_in -- the number of the team whose talk is kept

local function formation()
  return cs.CreateInstance('SYSBuzhen')
end

local function is_in_city()
  return cs.IsInCityScene(cs.GetCurScene())
end

local function tell(text)
  cs.CreateInstance('SYSInfoSystem'):AddUIMessageNotice(text, 0)
end

-- Unlike system.ask it doesn't block the screen until the answer comes.
function system.send(operation, ...)
  cs.SendMessageByGameEvent(ProtocolType.CS_TEAM, { ETeamType.Bandits, ... }, operation)
end

function system.ask(operation, ...)
  system.send(operation, ...)
  cs.DisableScreenWaitForMsg(ProtocolType.SC_TEAM, WAIT_SHOWS_AFTER, WAIT_ENDS_AFTER)
end

function system.leave()
  formation():SendLeaveTeam(ETeamType.Bandits)
end

function system.members()
  return lists.copy(system.own and system.own.kMembers)
end

local function seated(members, seat)
  for _, member in ipairs(members) do
    if member.iPos == seat then
      return member
    end
  end
end

-- Who sits on a seat; seats count from 0.
function system.member(seat)
  return seated(system.members(), seat)
end

-- The same in the team that forms up or fights, though some may have left it since; nobody in the record of a battle.
function system.fighter(seat)
  local team = (is_in_field or is_fighting) and formation():GetGeneralTeamMyTeam()
  return seated(lists.copy(team and team.kMembers), seat)
end

function system.me()
  for _, member in ipairs(system.members()) do
    if member.kPlayerBase.iPlayerId == cs.GetPlayerID() then
      return member
    end
  end
end

function system.is_captain()
  local me = system.me()
  return me ~= nil and me.bIsCaptain
end

-- Until the team breaks up, or its battle begins without those who aren't ready.
function system.time_left()
  local left = math.max(0, system.own.uiAutoDisbandTime - cs.GetServerTime())
  return string.format('%d:%02d', math.floor(left / 60), left % 60)
end

-- While a battle is shown, it must keep the team that fights it.
local function set_own(team)
  system.own = team
  if not is_fighting then
    local me = system.me()
    if team and team.iId ~= talked_in then
      -- What was said in the last team stays until there is another: its men may be invited again after the battle.
      talked_in = team.iId
      cs.CreateInstance('SYSChat'):ClearChatByChannel(EChatMsgType.CMT_TeamFight, 0)
    end
    cs.SetGeneralTeamInfo(team and ETeamType.Bandits or 0, team)
    cs.SetGeneralTeamMyPos(me and me.iPos or 0)
  end
  hooks.call('team_changed')
end

-- Whether the team forms up, and the player has a formation to go back to.
function system.is_in_field()
  return is_in_field
end

local function close_field()
  -- On a slow line the formation for another battle may have come in its place.
  local has_formation = is_in_field and formation():IsTeamBattleType()
  is_in_field = false
  if has_formation then
    cs.MsgBroadcast('MN_BuZhen_Close')
    if cs.GetSceneType(cs.GetCurScene()) == GUILDS_YARD then
      -- The player is there or on his way, and its way out led back to the formation.
      formation():ClearBuzhenData()
    end
  end
end

local function go_to_field(team)
  if not is_in_city() or cs.IsLoadingScene() then
    return system.leave()
  end
  set_own(team)
  is_in_field = true
  cs.EnterBuzhenScene(EBattleType.EBT_Bandit, team.iLevel)
end

-- Saves how the troops stand, and tells the others.
function system.get_ready()
  cs.MsgBroadcast('MN_BuZhen_Fight')
  system.ask(ETeamOperation.Ready)
end

local function answer(operation, accepts)
  operation(ETeamOperation.Answer, asked.iId, accepts)
  asked = nil
end

local function ask_about(team)
  local name = ''
  for _, member in ipairs(lists.copy(team.kMembers)) do
    name = member.kPlayerBase.iPlayerId == team.iInviter and member.kPlayerBase.strName or name
  end
  asked = team
  cs.ShowConfirmBox {
    content = cs.LanFormat('Team_Invitation', name, cs.FindCsvItem('CSVLevel', team.iLevel).strSectionName),
    confirm = function()
      answer(system.ask, 1)
      system.show()
    end,
    cancel = function() answer(system.send, 0) end,
  }
end

-- Each frame while there are questions. They wait until the player is in a city, where he could follow, and has no other
-- question before him. One that went with its scene comes again; one that he closed with the back key is declined.
local function ask_next()
  if not is_in_city() or cs.IsLoadingScene() then
    if asked then
      table.insert(questions, 1, asked)
      asked = nil
    end
  elseif not cs.CreateInstance('UIManager'):IsConfirmAskUIOpen() then
    if asked then
      answer(system.send, 0)
    end
    if #questions == 0 then
      hooks.remove('update', ask_next)
    elseif not cs.CreateInstance('UIManager'):HasDialog() then
      ask_about(table.remove(questions, 1))
    end
  end
end

-- The team's window, over that of the bandits.
function system.show(level)
  if not cs.IsScriptUIOpen(FULLSCREENUI.UI_Bandit, true) then
    cs.ShowScriptUi(FULLSCREENUI.UI_Bandit)
  end
  cs.ShowGeneralTeamMainUI(level or 0, 0, cs.GetUIObject(FULLSCREENUI.UI_Bandit))
end

-- Leaves another camp's team first: its window would lead back there. Asks before that if not only sellswords are in it.
function system.gather(level)
  local function change()
    system.leave()
    set_own(nil)
    system.show(level)
  end

  if not system.own or system.own.iLevel == level then
    return system.show(level)
  end
  for _, member in ipairs(system.members()) do
    if not member.isMercenary and member.kPlayerBase.iPlayerId ~= cs.GetPlayerID() then
      return cs.ShowConfirmBox {
        content = cs.LanFormat('Team_LeaveFor', cs.FindCsvItem('CSVLevel', system.own.iLevel).strSectionName),
        confirm = change, loses = true,
      }
    end
  end
  change()
end

local function take(told)
  local operation, team = told.iOpType, told.kTeams and told.kTeams[0]
  if operation == ETeamOperation.List then
    system.teams = lists.copy(told.kTeams)
    hooks.call('teams_listed')
  elseif operation == ETeamOperation.Helpers then
    system.helpers = lists.copy(told.kHelper)
    hooks.call('team_helpers')
  elseif operation == ETeamOperation.Invite then
    questions[#questions + 1] = team
    hooks.add('update', ask_next)
  elseif operation == ETeamOperation.Start then
    go_to_field(team)
  elseif operation == ETeamOperation.Own then
    set_own(team)
  elseif operation == ETeamOperation.Leave then
    local had_one = system.own ~= nil
    set_own(nil)
    close_field()
    if had_one and ENDS[told.iErrorCode] then
      tell(cs.Lan(ENDS[told.iErrorCode]))
    end
  end
end

function system.listen()
  cs.RegeditMsgScriptFunc(ProtocolType.SC_TEAM, take, 'velmorprotocol.TeamInfo')
  cs.RegeditMsgScriptFunc(ProtocolType.SC_PRO_BATTLE_INFO, function()
    is_fighting, is_in_field = is_in_field, false
    if is_fighting and not system.is_captain() then
      system.own = nil -- those who only followed have left the team with its battle
    end
  end)
  hooks.add('level_loaded', function(level)
    if not cs.IsInCityScene(level) then
      return
    end
    is_in_field = false
    if is_fighting then
      is_fighting = false
      system.send(ETeamOperation.Own)
    end
  end)
end

return system
