-- The scripts' entry table: the game keeps it and calls its functions by name.
local entry = {}

-- Once, before anything else runs.
function entry.init()
  Globals = Globals or {}
end

-- Calls a function of a script module that has been loaded; a module without it stays silent.
function entry.call_function(module, name, ...)
  local loaded = package.loaded[module]
  local wanted = type(loaded) == "table" and loaded[name]
  if wanted then
    return wanted(...)
  end
end

function entry.stackTrace()
  return debug.traceback("", 2)
end

return entry
