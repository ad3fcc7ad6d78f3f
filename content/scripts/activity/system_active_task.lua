-- What the server says of the task board. Each list has lines of four numbers: what is claimed, its id, how far it is, its state.
local hooks = require 'hooks'

local CS_CLAIM, SC_TASKS, SC_STATION, SC_CHESTS = 12000, 12001, 12002, 12005
local WAIT_SHOWS_AFTER, WAIT_ENDS_AFTER = 0.1, 5

local system = { MAIN_TASK = 1, STATION = 2, DAILY_TASK = 3, DAILY_CHEST = 4, FINISHED = 1, CLAIMABLE = 3 }
local told = { [SC_TASKS] = {}, [SC_STATION] = {}, [SC_CHESTS] = {} }

local function hear(message)
  cs.RegeditMsgScriptFunc(message, function(event)
    local lines, numbers = {}, event.intparam or {}
    for place = 1, #numbers, 4 do
      lines[#lines + 1] = { list = numbers[place], id = numbers[place + 1], progress = numbers[place + 2], state = numbers[place + 3] }
    end
    told[message] = lines
    hooks.call('tasks_changed')
  end, 'velmorprotocol.GameEvent')
end

function system.listen()
  hear(SC_TASKS)
  hear(SC_STATION)
  hear(SC_CHESTS)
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

function system.claim(line)
  cs.SendMessageByGameEvent(CS_CLAIM, { line.id }, line.list)
  cs.DisableScreenWaitForMsg(SC_TASKS, WAIT_SHOWS_AFTER, WAIT_ENDS_AFTER)
end

-- Any of these lists, or all of them, has something to claim.
function system.can_claim(...)
  for _, list in ipairs { ... } do
    for _, line in ipairs(system.lines(list)) do
      if line.state == system.CLAIMABLE then
        return true
      end
    end
  end
  return false
end

-- The red dot of the main screen's button.
function ActiveTaskHasAwardToGet()
  return system.can_claim(system.MAIN_TASK, system.STATION, system.DAILY_TASK, system.DAILY_CHEST)
    or cs.IsAccumulationActivityTaskHasRewward()
end

return system
