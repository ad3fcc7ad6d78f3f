-- The player's weapon spirits. No system of the client keeps them: a weapon asks here for those that are bound to it.
local hooks = require 'hooks'
local lists = require 'lists'

-- The list of a message is all spirits, or (1) those that are new or changed, or those that are gone.

local system = {}
local spirits = {}

local function take(told)
  local touched = {}
  if told.type == ESpiritList.All then
    for _, spirit in pairs(spirits) do
      touched[spirit.bindWeaponID] = true
    end
    spirits = {}
  end

  for _, spirit in ipairs(lists.copy(told.items)) do
    local before = spirits[spirit.guid]
    touched[before and before.bindWeaponID or 0] = true
    touched[spirit.bindWeaponID] = true
    spirits[spirit.guid] = told.type ~= ESpiritList.Gone and spirit or nil
  end

  for weapon in pairs(touched) do
    cs.UpDataWeaponSpiritAttr(weapon)
  end
  hooks.call('spirits_changed')
end

-- From the start: the spirits come with the login, and count toward their weapons' power.
function system.listen()
  cs.RegeditMsgScriptFunc(ProtocolType.SC_SPIRIT_LIST_SYNC, take, 'velmorprotocol.SCDataSpirit')
end

-- By guid, for reading only.
function system.all()
  return spirits
end

-- The client calls these by name.
function GetSpiritData(guid)
  return spirits[guid]
end

function GetSpiritDataCsvId(guid)
  return spirits[guid] and spirits[guid].csvID
end

return system
