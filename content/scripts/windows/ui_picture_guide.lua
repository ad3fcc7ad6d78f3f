-- An illustrated page of the guide. The client opens the window and calls set_data.
-- From the layout: title, picture, content, page, confirm, exit.
local window = require 'script_window' (FULLSCREENUI.UI_Picture_Guide_Panel)

-- The window's own object takes the taps beside the frame.
function window.Awake(veil)
  window:closes_by(window.confirm, window.exit, veil)
end

-- A row of CSVSystemLimit, why the page is shown, and a row of CSVPictureGuide.
function window.set_data(system, reason, guide)
  local about = cs.FindCsvItem('CSVSystemLimit', system)
  local page = cs.FindCsvItem('CSVPictureGuide', guide)
  if not about or not page then
    return cs.PrintError(('no picture guide %d for the system %d'):format(guide, system))
  end

  local title = about.strDesc
  if reason == EPictureGuideReason.SystemHasOpened then
    title = cs.LanFormat('UI_PictureGuide_New', title)
    -- Now, not on closing: the main screen offers the page again until the server has answered.
    cs.GetOrSetGuildeFinish(guide, true)
  end
  cs.SetText(window.title, title)
  cs.SetText(window.content, page.strContent)
  cs.ResetScrollViewPosition(window.page)
  cs.LoadUITextureColored(window.picture, page.strPathPic)
end

return window
