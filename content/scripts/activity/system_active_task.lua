-- What the server says of the task board. Each list has lines of four numbers: what is claimed, its id, how far it is, its state.
local hooks = require 'hooks'
local lists = require 'lists'

local system = {}
local told = {} -- by message

local function hear(message)
  cs.RegeditMsgScriptFunc(message, function(event)
    local lines, numbers = {}, lists.copy(event.intparam)
    for place = 1, #numbers, 4 do
      lines[#lines + 1] = { list = numbers[place], id = numbers[place + 1], progress = numbers[place + 2], state = numbers[place + 3] }
    end
    told[message] = lines
    hooks.call('tasks_changed')
  end, 'velmorprotocol.GameEvent')
end

function system.listen()
  hear(ProtocolType.SC_ACTIVETASK_TASKSTATE)
  hear(ProtocolType.SC_ACTIVETASK_REWARDSTATE)
  hear(ProtocolType.SC_ACTIVETASK_DAILYBOXREWARD)
end

function system.lines(list)
  local found = {}
  for _, lines in pairs(told) do
    for _, line in ipairs(lines) do
      if line.list == list then
        found[#found + 1] = line
      end
    end
  end
  return found
end

-- On a slow connection several are claimed one after the other before the first is answered.
function system.claim(line)
  cs.SendOnce(ProtocolType.CS_ACTIVETASK_REWARD, { line.id }, line.list)
end

-- Any of these lists, or all of them, has something to claim.
function system.can_claim(...)
  for _, list in ipairs { ... } do
    for _, line in ipairs(system.lines(list)) do
      if line.state == EActivityrRewardState.EABT_Enable then
        return true
      end
    end
  end
  return false
end

-- The red dot of the main screen's button.
function ActiveTaskHasAwardToGet()
  return system.can_claim(EActiveTaskList.MainTask, EActiveTaskList.Station, EActiveTaskList.DailyTask, EActiveTaskList.DailyChest)
    or cs.IsAccumulationActivityTaskHasRewward()
end

return system
