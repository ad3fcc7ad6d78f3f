-- Without a face of its own: it makes way for the window of returning players.
local UI_PLAYER_RETURN_PANEL, UI_PLAYER_RETURN = 179, 103

local window = require 'script_window' (UI_PLAYER_RETURN_PANEL)

function window.Start()
  window:close()
  cs.ShowScriptUi(UI_PLAYER_RETURN, true)
end

return window
