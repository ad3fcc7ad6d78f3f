-- Which members of the team are ready, over its formations. The battle begins when all are.
-- From the layout: plates, portraits, names, readies, left, ready, leave.
local hooks = require 'hooks'
local system = require 'system_general_team'
local show_members = require 'team_members'

local panel = {}
local draw, second
local was_ready = false

local function refresh()
  draw(function(place, member)
    cs.SetActive(panel.readies[place], member ~= nil and member.iState == ETeamMemberState.Ready)
  end)
  local me = system.me()
  if me and me.iState == ETeamMemberState.Ready and not was_ready then
    was_ready = true
    cs.SetActive(panel.ready, false)
    cs.MsgBroadcast('MN_BuZhen_Finish')
  end
end

function panel.Awake()
  draw = show_members(panel.plates, panel.portraits, panel.names)
  cs.AddClick(panel.ready, system.get_ready)
  cs.AddClick(panel.leave, function()
    cs.ShowConfirmBox { content = cs.Lan('Team_LeaveQuestion'), confirm = system.leave, loses = true }
  end)
  hooks.add('team_changed', refresh)
  refresh()
end

function panel.Start()
  if not system.is_in_field() then
    -- The team ended while the field was loaded.
    cs.MsgBroadcast('MN_BuZhen_Close')
  end
end

function panel.Update()
  if system.own and cs.GetServerTime() ~= second then
    second = cs.GetServerTime()
    cs.SetText(panel.left, system.time_left())
  end
end

function panel.OnDestroy()
  hooks.remove('team_changed', refresh)
end

return panel
