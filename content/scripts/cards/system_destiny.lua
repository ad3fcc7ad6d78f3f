-- The two requests of a general's destiny, and their answer.
local requests = require 'card_requests'

local destiny = {}

cs.RegeditMsgScriptFunc(ProtocolType.SC_TIANMING_INFO, function(answer)
  local numbers = answer.intparam
  if numbers and #numbers >= 3 then
    cs.UpdateCardTianMing(numbers[0], numbers[1], numbers[2])
  end
end, 'velmorprotocol.GameEvent')

function destiny.add_exp(guid, stones)
  requests.ask(ProtocolType.CS_MINGWEI_EXP, ProtocolType.SC_TIANMING_INFO, { guid, stones })
end

function destiny.open(guid)
  requests.ask(ProtocolType.CS_MINGHE_ACT, ProtocolType.SC_TIANMING_INFO, { guid })
end

return destiny
