-- The rain of red packets: asks the server for it, opens the game with what came, and brings the window below back.
local WAIT_SHOWS_AFTER, WAIT_ENDS_AFTER = 0.3, 5

local system = {}
local asked
local listens

-- The answer's text is the lucky code and the awards.
local function on_activity(event)
  if asked and event.intparam[0] == asked and event.strparam and event.strparam[0] then
    asked = nil
    cs.ShowScriptUi(FULLSCREENUI.UI_Red_Packet_Rain_Play_Panel, true, 0, 0, event.strparam[0])
  end
end

function system.start(activity)
  if not listens then
    listens = true
    cs.RegeditEventScriptFunc(EGameEvent.GE_Activity, on_activity)
  end
  asked = activity
  cs.SendMessageByGameEvent(ProtocolType.CS_ACTIVITY_EVENT, { activity })
  cs.DisableScreenWaitForMsg(ProtocolType.SC_GAME_EVENT, WAIT_SHOWS_AFTER, WAIT_ENDS_AFTER)
end

-- The game closes itself without showing what lies below. That comes back with the gate's end, also when the gate was left
-- before the rain came.
function system.on_close_red_packet_rain_play_panel()
  cs.HideUI(FULLSCREENUI.UI_Red_Packet_Rain_Panel)
end

return system
