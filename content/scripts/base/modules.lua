-- Systems written as scripts: a file system_NAME.lua returns its table, which is loaded when first asked for.
local modules = {}
local loaded = {}

function modules.find(name)
  local module = loaded[name]
  if module == nil then
    local chunk = loadfile(name)
    module = chunk and chunk() or false
    loaded[name] = module
  end
  return module or nil
end

return modules
