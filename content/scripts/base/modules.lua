-- Systems written as scripts: a file system_NAME.lua returns its table, which is loaded when first asked for.
-- The client and the scripts that require it share that one table.
local modules = {}
local missing = {}

function modules.find(name)
  if not package.loaded[name] and not missing[name] then
    missing[name] = not loadfile(name)
  end
  return not missing[name] and require(name) or nil
end

return modules
