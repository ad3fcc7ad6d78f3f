-- The heads and names of a team beside its field. Gives the function that draws them.
local system = require 'system_general_team'

return function(portraits, names)
  local heads = {}
  return function(shown)
    for place, holder in ipairs(portraits) do
      local member = system.fighter(place - 1)
      cs.SetActive(holder, member ~= nil)
      cs.SetText(names[place], member and member.kPlayerBase.strName or '')
      if member then
        heads[place] = heads[place] or cs.GetPlayerAvatarIcon(holder)
        heads[place]:EnableCollider(false)
        heads[place]:SetData(member.kPlayerBase.avatarInfo)
      end
      if shown then
        shown(place, member)
      end
    end
  end
end
