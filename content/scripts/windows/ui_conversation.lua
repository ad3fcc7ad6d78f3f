-- A talk with somebody in the city: a greeting, and what he or she can do for the player.
-- From the layout: figure, speaker, words, choices, choice, farewell, outside.
local window = require 'script_window' (FULLSCREENUI.UI_CONVERSATION)

function window.Awake()
  window:closes_by(window.farewell, window.outside)
end

-- nContent names a window, and behind a "|" the number that it is opened with.
local function way(row)
  local ui, parameter = row.nContent:match('^(%d+)|?(%d*)')
  return tonumber(ui), tonumber(parameter) or 0
end

-- A row of CSVConversationLogic: strCheckOpen is the system that must be open (0 for none).
local function offer(row)
  local system = tonumber(row.strCheckOpen)
  local is_open = system == 0 or cs.IsOpened(system)
  local button = cs.CloneUi(window.choices, window.choice)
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
  for _, id in ipairs(cs.GetNpcFunctions(npc)) do
    local row = cs.FindCsvItem('CSVConversationLogic', id)
    if cs.HasWindow((way(row))) then
      offer(row)
    end
  end
  cs.RepositionNow(window.choices)
end

return window
