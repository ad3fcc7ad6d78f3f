-- An illustrated page of the guide. The client opens the window and calls set_data.
-- The layout puts its parts into this table by their ids: title, picture, content, confirm, exit.
local window = {}

local UI_Picture_Guide_Panel = 196
local SYSTEM_HAS_OPENED = 1

local function close()
  cs.HideUI(UI_Picture_Guide_Panel)
end

function window.Awake()
  cs.AddClick(window.confirm, close)
  cs.AddClick(window.exit, close)
end

-- The back key.
function window.OnReturn()
  close()
end

-- A row of CSVSystemLimit, why the page is shown, and a row of CSVPictureGuide.
function window.set_data(system, reason, guide)
  local about = cs.FindCsvItem('CSVSystemLimit', system)
  local page = cs.FindCsvItem('CSVPictureGuide', guide)
  if not about or not page then
    return close()
  end

  local title = about.strDesc
  if reason == SYSTEM_HAS_OPENED then
    title = cs.LanFormat('UI_PictureGuide_New', title)
  end
  cs.SetText(window.title, title)
  cs.SetText(window.content, page.strContent)
  cs.LoadUITextureColored(window.picture, page.strPathPic)
end

return window
