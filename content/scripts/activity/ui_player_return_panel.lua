-- Without a face of its own: it makes way for the window of returning players.
local window = require 'script_window' (FULLSCREENUI.UI_Player_Return_Panel)

function window.Start()
  window:close()
  cs.ShowScriptUi(FULLSCREENUI.UI_PLAYER_RETURN, true)
end

return window
