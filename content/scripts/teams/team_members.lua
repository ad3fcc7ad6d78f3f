-- The heads and names of a team beside its field. Gives the function that draws them.
local system = require 'system_general_team'
local head = require 'head'

return function(plates, portraits, names)
  local heads = {}
  return function(shown)
    for place, plate in ipairs(plates) do
      local member = system.fighter(place - 1)
      cs.SetActive(plate, member ~= nil)
      if member then
        heads[place] = heads[place] or head(portraits[place])
        heads[place]:SetData(member.kPlayerBase.avatarInfo)
        cs.SetText(names[place], member.kPlayerBase.strName)
      end
      if shown then
        shown(place, member)
      end
    end
  end
end
