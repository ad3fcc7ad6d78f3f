-- Hears of the world boss's coming and going.
local SHOW_BOSS_DIE = 40 -- a setting of the device: the panel of the beaten boss may be shown

local scene = {}

-- Each boss is mourned once.
function scene.OnStateChanged(is_there)
  if not is_there then
    cs.SetConfigBool(SHOW_BOSS_DIE, true)
  end
end

return scene
