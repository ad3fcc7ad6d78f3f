-- The battle formations that the player has learned, and the window in which he chooses one.
local lists = require 'lists'

local NUMBERS_PER_FORMATION = 3 -- its id, its level, and the one bound to it

local system = {}
local levels = {}
local steps

local function redraw()
  local window = cs.GetUIObject(FULLSCREENUI.UI_Battle_Formation)
  if window then
    cs.GetComponent(window, 'UIBattleFormation'):Refresh()
  end
end

-- From the start: the levels come with the login, and count toward every commander's power.
function system.listen()
  cs.RegeditMsgScriptFunc(ProtocolType.SC_BATTLE_FORMATION_DATA, function(told)
    cs.SetBattleFormationData(told)
    local numbers = lists.copy(told.intparam)
    levels = {}
    for i = 1, #numbers, NUMBERS_PER_FORMATION do
      levels[numbers[i]] = numbers[i + 1]
    end
    require('system_red_point').point_calculate_by_id()
    redraw()
  end, 'velmorprotocol.GameEvent')
end

local function can_pay(price)
  return cs.GetResourceNum(price[0], price[1]) >= price[2]
end

-- Whether a formation can be learned or raised now.
function system.can_raise()
  steps = steps or cs.GetCsvList('CSVBattleFormationLevel')
  for _, step in ipairs(steps) do
    if step.nLevel == (levels[step.nFormationID] or 0) + 1 and can_pay(step.arrCost) and can_pay(step.arrCost2) then
      return true
    end
  end
  return false
end

-- Levels don't help a lineup that uses none of the learned formations.
function system.is_idle()
  local plan = cs.CreateInstance('SYSBuduiSystem'):GetCurTroopData()
  return next(levels) ~= nil and plan ~= nil and plan.battle_formation == 0
end

system.response_formation_saveanduse = redraw
system.OnTroopChanged = redraw
system.OnWorriorChanged = redraw

return system
