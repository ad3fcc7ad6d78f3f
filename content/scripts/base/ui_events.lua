-- Events of the client's windows, by the key under which a script asked for them.
local ui_events = {}
local listeners = {}

function ui_events.add(key, listener)
  listeners[key] = listener
end

function ui_events.remove(key)
  listeners[key] = nil
end

function ui_events.raise(key, ...)
  local listener = listeners[key]
  if listener then
    return listener(...)
  end
end

return ui_events
