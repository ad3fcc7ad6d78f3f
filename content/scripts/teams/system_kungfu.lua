-- The kungfu mode as the server tells it, each time as a whole. It leads the player from the lobby to the formation and
-- to the fight; the fight panel hears of news by the hook kungfu_changed.
local hooks = require 'hooks'

local AGAINST_OPPONENT = 1

local system = {}
local formed

local function kungfu()
  return cs.CreateInstance('SYSKungfuSystem')
end

local function is_forming()
  local formation = cs.CreateInstance('SYSBuzhen')
  return formation:HasBuzhenData() and formation:GetBuzhenBattleType() == EBattleType.EBT_Kungfu
end

-- The player's own side of the room, and the other one.
function system.sides()
  local room = system.info.kRoom
  if room.kRed.iPlayerId == system.info.kMySelf.iPlayerId then
    return room.kRed, room.kBlue
  end
  return room.kBlue, room.kRed
end

function system.form_up()
  local own, room = system.info.kMySelf, system.info.kRoom
  local _, opponent = system.sides()
  formed = room.iRoomId
  kungfu():SetShowUIKungfuFight(true)
  cs.OpenKungfuBuzhen(
    AGAINST_OPPONENT, own.kWarriorCardToLook, cs.GetServerDeltaTime(room.iStateEndTime), opponent.strName, opponent.iZhanli)
end

-- Whoever has gone elsewhere reads how it went, and isn't taken away from there.
local function show_fight(room)
  system.is_new = true
  if is_forming() or cs.IsScriptUIOpen(FULLSCREENUI.UI_Kungfu_Lobby, true) then
    kungfu():SetShowUIKungfuFight(true)
    cs.DisplayKungfuBattle(room.kBattleInfo)
  else
    kungfu():TellResult()
  end
end

function system.response_kungfu_info(info)
  system.info = info
  local room = info.kRoom
  if room and room.iRoomState == KungfuRoomStage.Fought then
    show_fight(room)
  elseif room and room.iRoomState == KungfuRoomStage.Forms and formed ~= room.iRoomId
    and cs.IsScriptUIOpen(FULLSCREENUI.UI_Kungfu_Lobby, true) then
    system.form_up()
  end
  hooks.call('kungfu_changed')
end

return system
