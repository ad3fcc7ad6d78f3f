-- What happens in the client, for every script that wants to hear of it:
--   local hooks = require 'hooks'
--   hooks.add('level_loaded', function(level) ... end)
local hooks = {}
local listeners = {}

-- Lists are never changed, only replaced, so listeners may come and go while one is being told.
local function without(name, listener)
  local list = {}
  for _, other in ipairs(listeners[name] or {}) do
    if other ~= listener then
      list[#list + 1] = other
    end
  end
  return list
end

function hooks.add(name, listener)
  local list = without(name, listener)
  list[#list + 1] = listener
  listeners[name] = list
end

function hooks.remove(name, listener)
  listeners[name] = without(name, listener)
end

-- In the order of adding. One listener's mistake must not keep the others from hearing.
function hooks.call(name, ...)
  local list = listeners[name]
  if not list then
    return
  end
  local count, values = select('#', ...), { ... }
  for _, listener in ipairs(list) do
    local ok, trace = xpcall(function() return listener(unpack(values, 1, count)) end, debug.traceback)
    if not ok then
      cs.PrintError(name .. ': ' .. tostring(trace))
    end
  end
end

-- The client calls these by name.
function on_level_loaded(level)
  hooks.call('level_loaded', level)
end

-- Whether somebody in a city has begun to offer what a system brings.
function getNavNpcStatus(system)
  return cs.IsOpened(system)
end

function on_full_screen_ui_showed(window)
  hooks.call('window_shown', window)
end

function on_full_screen_ui_closed(window)
  hooks.call('window_closed', window)
end

function on_reward_box_closed()
  hooks.call('reward_box_closed')
end

function capture_camera_success(key, path)
  hooks.call('picture_taken', key, path)
end

return hooks
