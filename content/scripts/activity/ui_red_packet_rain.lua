-- The gate of the red packet rain. From the layout: title, tip, start, exit.
local rain = require 'system_red_packet_rain'
local window = require 'script_window' (FULLSCREENUI.UI_Red_Packet_Rain_Panel)
local activity

function window.Awake()
  window:closes_by(window.exit)
  cs.AddClick(window.start, function() rain.start(activity) end)
end

-- The activity that names this window.
function window.Start(_, id)
  activity = id
  local row = cs.FindCsvItem('CSVActivity', id)
  if row then
    cs.SetText(window.title, row.strDefaultTitle)
    cs.SetText(window.tip, row.strTip)
  end
end

return window
