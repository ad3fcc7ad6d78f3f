-- The client runs this first and keeps the functions of the table that it returns.

Globals = Globals or {} -- the client writes here what scripts may want to know

require 'enums' -- ERewardType.RT_Money and all other names that both ends use, made from the code
local hooks = require 'hooks'
local modules = require 'modules'
local ui_events = require 'ui_events'

local entry = {}

function entry.init()
  require 'system_red_point'
  require('system_spirit').listen()
  require('system_battle_formation').listen()
  require('system_reminder').listen()
  require('system_active_task').listen()
  require('system_single_arena').listen()
  require('system_bandit').listen()
  require('system_general_team').listen()
  require 'system_globalboss_guide'
end

-- The player has entered the game.
function entry.enter()
  hooks.call('enter')
end

-- Every frame.
function entry.update(frame, time, real_time, delta)
  hooks.call('update', frame, time, real_time, delta)
end

-- A function of a system's module, as in call_function('system_kungfu', 'response_kungfu_info', info).
function entry.call_function(module_name, function_name, ...)
  local module = modules.find(module_name)
  local f = module and module[function_name]
  if f then
    return f(...)
  end
end

function entry.pollMessage(id, bytes)
  hooks.call('message', id, bytes)
end

function entry.processMsg_BattleServer(id, bytes)
  hooks.call('battle_server_message', id, bytes)
end

function entry.stackTrace()
  return debug.traceback('', 2)
end

entry.on_ui_event_listener = ui_events.raise
entry.unreg_event_listener = ui_events.remove

function entry.close_ui(window)
  hooks.call('window_closing', window)
end

return entry
