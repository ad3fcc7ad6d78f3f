-- What the panels over the map of the world boss share.
local boss_panel = {}

-- A tap on any of these shuts the panel.
function boss_panel.closes_by(owner, ...)
  for _, button in ipairs { ... } do
    cs.AddClick(button, function() cs.SetActive(owner, false) end)
  end
end

-- Marks the chosen tab, and calls back with its number. Gives the function that turns to a tab.
function boss_panel.tabs(tabs, draw)
  local function turn(page)
    for i, tab in ipairs(tabs) do
      cs.SetActive(cs.FindRecursive(tab, 'chosen'), i == page)
      cs.SetActive(cs.FindRecursive(tab, 'other'), i ~= page)
    end
    draw(page)
  end
  for i, tab in ipairs(tabs) do
    cs.AddClick(tab, function() turn(i) end)
  end
  return turn
end

return boss_panel
