-- What script-driven windows share. The file of a window begins with
--   local window = require 'script_window' (FULLSCREENUI.UI_Picture_Guide_Panel)
-- and returns that table. The layout puts its parts into it by their ids, and the client calls its functions.
local hooks = require 'hooks'
local class = require 'class'

local Window = class()

function Window:init(id)
  self.id = id
  self.heard = {}

  -- The back key and the title bar.
  function self.OnReturn() self:close() end
  self.OnTitleReturn = self.OnReturn

  function self.OnDestroy()
    for name, listener in pairs(self.heard) do
      hooks.remove(name, listener)
    end
  end
end

function Window:close()
  cs.HideUI(self.id)
end

function Window:closes_by(...)
  for _, button in ipairs { ... } do
    cs.AddClick(button, self.OnReturn)
  end
end

-- Listens to a hook for as long as the window lives.
function Window:hear(name, listener)
  hooks.remove(name, self.heard[name])
  self.heard[name] = listener
  hooks.add(name, listener)
end

return Window
