-- The icons of rewards side by side, each with its tip. They are kept in "icons", and filled again.
local lists = require 'lists'

local WITH_TIP, TIP_BELOW = 1, 0

return function(icons, parent, rewards)
  rewards = lists.copy(rewards)
  for i = 1, #rewards do
    if not icons[i] then
      icons[i] = cs.GetResIcon()
      cs.SetParent(icons[i].Owner, parent)
      icons[i]:SetTipForLua(WITH_TIP, TIP_BELOW)
    end
    icons[i]:SetResData(rewards[i])
  end
  for i, icon in ipairs(icons) do
    cs.SetActive(icon.Owner, i <= #rewards)
  end
  cs.RepositionNow(parent)
end
