-- Awakening a weapon, forging it and tuning it to a general: the requests, and what their answers change.
local requests = require 'card_requests'

local messages = {
  [EWeaponOperationUIType.EWOUT_Awake] = { ProtocolType.CS_MWEAPON_JUEXING, ProtocolType.SC_MWEAPON_JUEXING },
  [EWeaponOperationUIType.EWOUT_Forge] = { ProtocolType.CS_MWEAPON_STRENGTHEN, ProtocolType.SC_MWEAPON_STRENGTHEN },
  [EWeaponOperationUIType.EWOUT_Resonate] = { ProtocolType.CS_MWEAPON_RESONANCE, ProtocolType.SC_MWEAPON_RESONANCE },
}

local growth = {}

local function hear(operation, take)
  cs.RegeditMsgScriptFunc(messages[operation][2], function(answer)
    local numbers = answer.intparam
    if numbers and #numbers >= 2 then
      take(numbers)
    end
  end, 'velmorprotocol.GameEvent')
end

hear(EWeaponOperationUIType.EWOUT_Awake, function(numbers) cs.SetWeaponAwakeState(numbers[0], true) end)
hear(EWeaponOperationUIType.EWOUT_Forge, function(numbers) cs.SetWeaponStrengthenLevel(numbers[0], numbers[1]) end)
hear(EWeaponOperationUIType.EWOUT_Resonate, function(numbers) cs.SetWeaponResonate(numbers[0], numbers[1], numbers[2]) end)

-- The partner is the general whose chips pay for a resonance.
function growth.ask(operation, weapon, partner)
  requests.ask(messages[operation][1], messages[operation][2], { weapon, partner })
end

return growth
