-- A line of the world boss's awards: its title, and what it brings.
local show_icons = require 'reward_icons'

return function(line, award)
  line.icons = line.icons or {}
  cs.SetText(cs.FindObjects(line.all, 'title', 'UILabel'), award.title)
  show_icons(line.icons, cs.FindRecursive(line.all, 'rewards'), award.awardItems)
end
