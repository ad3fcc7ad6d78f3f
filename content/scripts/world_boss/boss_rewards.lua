-- A line of the world boss's awards: its title, and the icons of what it brings, which are kept and filled anew.
local WITH_TIP, TIP_BELOW = 1, 0

return function(line, award)
  cs.SetText(cs.FindObjects(line.all, 'title', 'UILabel'), award.title)
  line.icons = line.icons or {}
  local place = cs.FindRecursive(line.all, 'rewards')
  for i = 1, #award.awardItems do
    if not line.icons[i] then
      line.icons[i] = cs.GetResIcon()
      cs.SetParent(line.icons[i].Owner, place)
      line.icons[i]:SetTipForLua(WITH_TIP, TIP_BELOW)
    end
    line.icons[i]:SetResData(award.awardItems[i])
  end
  for i, icon in ipairs(line.icons) do
    cs.SetActive(icon.Owner, i <= #award.awardItems)
  end
  cs.RepositionNow(place)
end
