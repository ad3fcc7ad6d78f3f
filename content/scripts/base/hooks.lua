-- What happens in the client, for every script that wants to hear of it:
--   local hooks = require 'hooks'
--   hooks.add('level_loaded', function(level) ... end)
local hooks = {}
local listeners = {}

function hooks.add(name, listener)
  local list = listeners[name]
  if not list then
    list = {}
    listeners[name] = list
  end
  list[#list + 1] = listener
end

function hooks.remove(name, listener)
  local list = listeners[name] or {}
  for i = #list, 1, -1 do
    if list[i] == listener then
      table.remove(list, i)
    end
  end
end

-- One listener's mistake must not keep the others from hearing.
function hooks.call(name, ...)
  local list = listeners[name]
  if not list then
    return
  end
  for i = #list, 1, -1 do
    local ok, message = pcall(list[i], ...)
    if not ok then
      print(name, message)
    end
  end
end

-- The client calls these by name.
function on_level_loaded(level)
  hooks.call('level_loaded', level)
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
