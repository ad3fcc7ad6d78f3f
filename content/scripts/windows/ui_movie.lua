-- No films come with the game: whoever waits for one goes on at once.
local window = require 'script_window' (FULLSCREENUI.UI_Movie_Panel)

function window.ShowMovie(_, waiting, parameter)
  window:close()
  if waiting then
    waiting(parameter)
  end
end

return window
