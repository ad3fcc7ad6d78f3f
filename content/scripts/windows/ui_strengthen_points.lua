-- The list beside the button "Stronger": a line for everything that can be improved now.
-- From the layout: outside, place, list, frame, lines, line.
local MARGIN, LINE_WIDTH, LINE_HEIGHT, LINES_IN_A_COLUMN, MOST_COLUMNS = 12, 236, 54, 6, 3

-- From the button's middle to its right side, and to the highest place that is on the screen.
local ASIDE, ROOM_ABOVE = 48, 150

local red_point = require 'system_red_point'
local window = require 'script_window' (FULLSCREENUI.UI_Strengthen_Point_Panel)

local function offer(found)
  local line = cs.CloneUi(window.lines, window.line)
  cs.SetSceneObjectName(line, found.check.text)
  local caption, icon = cs.FindObjects(line, 'caption', 'UILabel', 'icon', 'UIPicture')
  cs.SetText(caption, cs.Lan(found.check.text))
  cs.LoadUITextureColored(icon, found.check.icon or cs.FindCsvItem('CSVSystemLimit', found.check.system).strIcon)
  cs.AddClick(line, function()
    window:close()
    found.check.open(found.id)
  end)
  return line
end

function window.Awake()
  window:closes_by(window.outside)
  local holding = red_point.holding()
  local columns = math.max(1, math.min(math.ceil(#holding / LINES_IN_A_COLUMN), MOST_COLUMNS))
  local rows = math.ceil(#holding / columns)
  for i, found in ipairs(holding) do
    local column, row = math.floor((i - 1) / rows), (i - 1) % rows
    cs.SetPosition(offer(found), MARGIN + (column + 0.5) * LINE_WIDTH, MARGIN + (rows - row - 0.5) * LINE_HEIGHT, 0)
  end

  local height = rows * LINE_HEIGHT + 2 * MARGIN
  cs.SetWidgetSize(window.frame, columns * LINE_WIDTH + 2 * MARGIN, height)
  cs.SetPosition(window.list, ASIDE, math.min(height / 2, ROOM_ABOVE) - height, 0)
end

function window.set_offset_pos(x, y)
  cs.SetGlobalPosition(window.place, x, y, 0)
end

return window
