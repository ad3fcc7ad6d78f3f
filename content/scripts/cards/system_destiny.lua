-- The two requests of a general's destiny, and their answer.
local requests = require 'card_requests'

local CS_ADD_EXP, CS_OPEN, SC_DESTINY = 13606, 13607, 13608

local destiny = {}

cs.RegeditMsgScriptFunc(SC_DESTINY, function(answer)
  local numbers = answer.intparam
  if numbers and #numbers >= 3 then
    cs.UpdateCardTianMing(numbers[1], numbers[2], numbers[3])
  end
end, 'velmorprotocol.GameEvent')

function destiny.add_exp(guid, stones)
  requests.ask(CS_ADD_EXP, SC_DESTINY, { guid, stones })
end

function destiny.open(guid)
  requests.ask(CS_OPEN, SC_DESTINY, { guid })
end

return destiny
