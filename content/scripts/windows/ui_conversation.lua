-- A talk with somebody in the city: a greeting, and what he or she can do for the player.
-- From the layout: figure, speaker, words, choices, choice, many, narrow, farewell, outside.
local window = require 'script_window' (FULLSCREENUI.UI_CONVERSATION)

function window.Awake()
  window:closes_by(window.farewell, window.outside)
end

-- nContent names a window, and behind a stroke what that is opened with.
local function way(row)
  local ui, parameter = row.nContent:match('^(%d+)|?(%d*)')
  return tonumber(ui), tonumber(parameter) or 0
end

-- A row of CSVConversationLogic: strCheckOpen is the system that must be open (0 for none).
local function offer(row, grid, template)
  local system = tonumber(row.strCheckOpen)
  local is_open = system == 0 or cs.IsOpened(system)
  local button = cs.CloneUi(grid, template)
  cs.SetSceneObjectName(button, 'choice' .. row.id)
  local caption, icon = cs.FindObjects(button, 'caption', 'UILabel', 'icon', 'UIPicture')
  cs.SetText(caption, row.strTitle)
  cs.LoadUITextureColored(icon, row.nIcon)
  cs.SetWidgetGray(button, not is_open)
  cs.AddClick(button, function()
    if not is_open then
      return cs.SetText(window.words, cs.LanFormat('Talk_NotYet', cs.GetSystemOpenDesc(system)))
    end

    window:close()
    local ui, parameter = way(row)
    cs.ShowScriptUi(ui, true, parameter)
  end)
end

function window.SetParam(npc)
  local person = cs.FindCsvItem('CSVNPC', npc)
  if not person then
    window:close()
    return cs.PrintError(('nobody to talk to has the id %d'):format(npc))
  end

  cs.LoadUITextureColored(window.figure, person.strTexture)
  cs.SetText(window.speaker, person.strName)
  cs.SetText(window.words, cs.Lan('Talk_' .. npc))
  local offers = {}
  for _, id in ipairs(cs.GetNpcFunctions(npc)) do
    local row = cs.FindCsvItem('CSVConversationLogic', id)
    if cs.HasWindow((way(row))) then
      offers[#offers + 1] = row
    end
  end

  -- Two have room beside the farewell; where there is a third, all are narrow.
  local grid, template = window.choices, window.choice
  if #offers > 2 then
    grid, template = window.many, window.narrow
    cs.SetActive(grid, true)
  end
  for _, row in ipairs(offers) do
    offer(row, grid, template)
  end
  cs.RepositionNow(grid)
end

return window
