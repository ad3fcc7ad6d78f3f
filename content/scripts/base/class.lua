-- A small class: local Soldier = class(); function Soldier:init(name) self.name = name end; local s = Soldier('Ru')
local function new(self, ...)
  local object = setmetatable({}, self)
  if object.init then
    object:init(...)
  end
  return object
end

return function(base)
  local class = {}
  class.__index = class
  return setmetatable(class, { __index = base, __call = new })
end
