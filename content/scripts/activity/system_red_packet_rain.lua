-- The rain of red packets: asks the server for it, opens the game with what came, and brings the window below back.
local UI_RED_PACKET_RAIN = 198
local UI_RED_PACKET_RAIN_PLAY = 199
local CS_ACTIVITY_EVENT = 904
local GE_ACTIVITY = 15

local system = {}
local asked
local listens

-- The answer's text is the lucky code and the awards.
local function on_activity(event)
  if asked and event.intparam[1] == asked and event.strparam and event.strparam[1] then
    asked = nil
    cs.ShowScriptUi(UI_RED_PACKET_RAIN_PLAY, true, 0, 0, event.strparam[1])
  end
end

function system.start(activity)
  if not listens then
    listens = true
    cs.RegeditEventScriptFunc(GE_ACTIVITY, on_activity)
  end
  asked = activity
  cs.SendMessageByGameEvent(CS_ACTIVITY_EVENT, { activity })
end

-- The game closes itself without showing what lies below.
function system.on_close_red_packet_rain_play_panel()
  if cs.IsScriptUIOpen(UI_RED_PACKET_RAIN) then
    cs.HideUI(UI_RED_PACKET_RAIN)
  end
end

return system
