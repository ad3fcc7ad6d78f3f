-- The band of robbers of the season. The client keeps what the server tells; windows hear of it by the hook bandits_changed.
local hooks = require 'hooks'

local system = {}

local function bandits()
  return cs.CreateInstance('SYSBanditSystem')
end

-- Nil before the player may hunt them.
function system.season()
  return bandits():GetBanditInfo()
end

function system.ask()
  cs.SendMessageByGameEvent(ProtocolType.CS_BANDIT, {}, EBanditOperation.Ask)
end

-- The player has read who they are.
function system.notice()
  cs.SendMessageByGameEvent(ProtocolType.CS_BANDIT, {}, EBanditOperation.Noticed)
end

-- What a battle for a level costs now, in military orders.
function system.price(level)
  return bandits():GetOrders(level)
end

function system.stars(camp)
  return cs.GetLevelStar(camp.Place, EGuanQiaType.GQ_Bandit)
end

-- A camp opens with the victory over the one before.
function system.is_open(camp)
  return camp.nIndex == 1 or cs.GetLevelStar(camp.Place - 1, EGuanQiaType.GQ_Bandit) > 0
end

function system.camps()
  local season, found = system.season(), {}
  for _, camp in ipairs(cs.GetCsvList('CSVBanditLevel')) do
    if season and camp.nTheme == season.iTheme then
      found[#found + 1] = camp
    end
  end
  return found
end

function system.listen()
  cs.RegeditMsgScriptFunc(ProtocolType.SC_BANDIT, function(season)
    bandits():SetBanditInfoData(season)
    hooks.call('bandits_changed')
  end, 'velmorprotocol.BanditInfo')
end

return system
