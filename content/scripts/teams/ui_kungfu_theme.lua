-- The theme of the day: what it says, and what its skills do.
-- From the layout: icon, title, content, bonuses, close_button.
local lists = require 'lists'
local window = require 'script_window' (FULLSCREENUI.UI_Kungfu_Theme)

function window.Awake()
  window:closes_by(window.close_button)
  local theme = cs.FindCsvItem('CSVKungfuTheme', cs.CreateInstance('SYSKungfuSystem'):GeCurTheme())
  if not theme then
    return
  end
  cs.LoadUITextureColored(window.icon, theme.strIcon)
  cs.SetText(window.title, theme.strTitle)
  cs.SetText(window.content, theme.strContent)
  local lines = {}
  for _, bonus in ipairs(lists.copy(theme.iBonusType)) do
    local skill = bonus ~= 0 and cs.FindCsvItem('CSVPassiveSkill', bonus)
    if skill then
      table.insert(lines, '[ffd70f]' .. skill.strName .. cs.Lan('Colon') .. '[-]' .. skill.strDesc)
    end
  end
  cs.SetText(window.bonuses, #lines > 0 and table.concat(lines, '\n') or cs.Lan('Kungfu_NoBonus'))
end

return window
