-- The three who fight, over their battle.
-- From the layout: portraits, names.
local panel = {}

function panel.Awake()
  require('team_members')(panel.portraits, panel.names)()
end

return panel
