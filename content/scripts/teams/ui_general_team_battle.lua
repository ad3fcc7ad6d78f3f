-- The three who fight, over their battle.
-- From the layout: plates, portraits, names.
local panel = {}

function panel.Awake()
  require('team_members')(panel.plates, panel.portraits, panel.names)()
end

return panel
