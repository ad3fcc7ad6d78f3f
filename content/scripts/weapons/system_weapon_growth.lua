-- Awakening a weapon, forging it and tuning it to a general: the requests, and what their answers change.
local requests = require 'card_requests'

local AWAKEN, FORGE, RESONATE = 4, 5, 6
local messages = { [AWAKEN] = { 777, 778 }, [FORGE] = { 779, 780 }, [RESONATE] = { 781, 782 } }

local growth = { AWAKEN = AWAKEN, FORGE = FORGE, RESONATE = RESONATE }

local function hear(operation, take)
  cs.RegeditMsgScriptFunc(messages[operation][2], function(answer)
    local numbers = answer.intparam
    if numbers and #numbers >= 2 then
      take(numbers)
    end
  end, 'velmorprotocol.GameEvent')
end

hear(AWAKEN, function(numbers) cs.SetWeaponAwakeState(numbers[1], true) end)
hear(FORGE, function(numbers) cs.SetWeaponStrengthenLevel(numbers[1], numbers[2]) end)
hear(RESONATE, function(numbers) cs.SetWeaponResonate(numbers[1], numbers[2], numbers[3]) end)

-- The partner is the general whose chips pay for a resonance.
function growth.ask(operation, weapon, partner)
  requests.ask(messages[operation][1], messages[operation][2], { weapon, partner })
end

return growth
