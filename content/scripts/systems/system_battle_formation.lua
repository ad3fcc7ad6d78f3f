-- The battle formations that the player has learned, and the window in which he chooses one.
local SC_BATTLE_FORMATION_DATA = 13004
local UI_Battle_Formation = 176

local system = {}

local function redraw()
  local window = cs.GetUIObject(UI_Battle_Formation)
  if window then
    cs.GetComponent(window, 'UIBattleFormation'):Refresh()
  end
end

-- From the start: the levels come with the login, and count toward every commander's power.
function system.listen()
  cs.RegeditMsgScriptFunc(SC_BATTLE_FORMATION_DATA, function(levels)
    cs.SetBattleFormationData(levels)
    redraw()
  end, 'velmorprotocol.GameEvent')
end

system.response_formation_saveanduse = redraw
system.OnTroopChanged = redraw
system.OnWorriorChanged = redraw

return system
